using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Tutorial.Controls;

namespace Dova.Tutorial.UI;

/// <summary>Lifts its element above the tutorial's fade and points at it; afterwards it leaves all as it was.</summary>
public sealed class ControlHighlighter : Component, ILockable, IDisposable
{
    public const int CanvasOrder = 999;
    public const string PointerResourcePath = "UI/Tutorial/Pointer";

    public PointerAlignment Alignment;
    public bool ShowPointer;
    public bool UsePointerRectOffset;

    Canvas? canvas;
    GraphicRaycaster? raycaster;
    Selectable? selectable;
    HighlightPointer? pointer;

    /// <summary>Null for what the highlighter has added itself.</summary>
    (bool OverrideSorting, int SortOrder)? canvasSettings;
    bool? raycasterWasEnabled;
    bool isLocked;
    bool wasMain;
    bool isDisposed;

    public bool IsLocked() => isLocked;

    public void SetLocked(bool newLockedState)
    {
        isLocked = newLockedState;
        raycaster?.Enabled = !isLocked;
    }

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        selectable?.IsMain = wasMain;
        // Nobody sees any more that the keys are on it: the next Enter would buy what a skipped lesson has pointed at.
        if (selectable != null && EventSystem.Selected == Owner)
            EventSystem.Selected = null;
        pointer.OrNull()?.Owner.Destroy();
        if (raycasterWasEnabled is { } wasEnabled)
            raycaster.OrNull()?.Enabled = wasEnabled;
        else
            raycaster.OrNull()?.Destroy();
        if (canvas.IsAlive())
        {
            (canvas.OverrideSorting, canvas.SortOrder) = canvasSettings ?? default;
            if (canvasSettings == null)
                canvas.Destroy();
        }
        this.Destroy();
    }

    protected override void OnStart()
    {
        canvas = GetComponent<Canvas>();
        canvasSettings = canvas == null ? null : (canvas.OverrideSorting, canvas.SortOrder);
        canvas ??= Owner.AddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortOrder = CanvasOrder;
        for (var at = Owner; at != null; at = at.Parent)
            canvas.SortOrder += at.GetComponent<ControlHighlighter>() == null ? 0 : 1;

        raycaster = GetComponent<GraphicRaycaster>();
        raycasterWasEnabled = raycaster?.Enabled;
        raycaster ??= Owner.AddComponent<GraphicRaycaster>();
        SetLocked(isLocked);

        // Not what has a key of its own, like nitro.
        selectable = GetComponent<Selectable>() is { IsNavigable: true } control ? control : null;
        wasMain = selectable?.IsMain == true;
        selectable?.IsMain = true;
        if (ShowPointer)
            AddPointer();
    }

    /// <summary>The keys stay on the control, so that a player without a mouse needs only to confirm.</summary>
    protected override void OnLateUpdate()
    {
        if (selectable is { IsReachable: true } && EventSystem.Selected != Owner)
            selectable.Select();
    }

    protected override void OnDestroy() => Dispose();

    void AddPointer()
    {
        var size = Transform.Rectangle!.Size;
        var toEdge = Alignment is PointerAlignment.Left or PointerAlignment.Right ? size.X / 2 : -size.Y / 2;
        if (Templates.Find(PointerResourcePath)?.GetComponent<HighlightPointer>() is not { } template)
            return;
        pointer = Templates.Instantiate(template);
        pointer.Initialize(UsePointerRectOffset ? toEdge : 0, (int)Alignment, Transform);
    }
}
