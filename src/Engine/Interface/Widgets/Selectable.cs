namespace Dova.Engine.Interface;

/// <summary>What a control shows: highlighted is under the mouse, selected is where the keys are.</summary>
public enum SelectableState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>A graphic that shows itself how its control feels: a button that sinks, a frame that glows.</summary>
public interface IStateGraphic
{
    void ShowState(SelectableState state, bool isInstant);
}

/// <summary>Something that the player can point at, select and use.</summary>
[Companion(typeof(RectTransform))]
public abstract class Selectable : Component, IPointerHover, IPointerPress, ISelect
{
    /// <summary>A thumb needs this many units; smaller controls catch the pointer in a margin around them.</summary>
    public const float SmallestTouchArea = 96;

    const float FadeSeconds = 0.1f;

    [Authored] bool interactable = true;
    [Authored] Graphic? targetGraphic;

    bool isHovered;
    bool isPressed;
    bool isPressedByKey;

    /// <summary>Off for a control that has keys of its own, so that arrows which steer don't select it.</summary>
    public bool IsNavigable = true;

    /// <summary>It takes the selection when it comes within reach, and whenever nothing else has it.</summary>
    public bool IsMain;

    /// <summary>It has a price, or gives up something for good: whoever taps on doesn't press it until he has paused.</summary>
    public bool IsCostly;

    /// <summary>No press on it can be one too many: whoever taps on, as from one prize to the next, means it too.</summary>
    public bool OnlyGives;

    /// <summary>It looks chosen among its siblings, as the tab of the open screen does: arrows set out from it when nothing is selected.</summary>
    public bool IsChosen;

    /// <summary>The state that the control shows has changed.</summary>
    public event Action<SelectableState>? StateChanged;

    /// <summary>All controls that are active now.</summary>
    internal static List<Selectable> All { get; } = [];

    /// <summary>What it shows now.</summary>
    public SelectableState State { get; private set; }

    /// <summary>Its own switch; off, it still catches the pointer but does nothing.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            if (!value)
                isPressed = false;
            Refresh();
        }
    }

    /// <summary>Whether it reacts: by its own switch and that of the groups above.</summary>
    public bool IsInteractable => interactable && CanvasGroup.IsInteractable(Rectangle);

    /// <summary>Whether the player can use it now: it is there, it reacts, and input isn't blocked.</summary>
    public bool IsReachable => IsActiveAndEnabled && IsInteractable && GraphicRaycaster.IsOpen(Rectangle);

    /// <summary>Shows the state: by itself, when it is an <see cref="IStateGraphic"/>, else by its opacity.</summary>
    public Graphic? TargetGraphic
    {
        get => targetGraphic;
        set
        {
            targetGraphic = value;
            Refresh(isInstant: true);
        }
    }

    internal bool HasBeenSelectedAsMain { get; set; }

    protected RectTransform Rectangle => Transform.Rectangle!;

    /// <summary>Makes it the one that keyboard and gamepad act on.</summary>
    public void Select() => EventSystem.Selected = Owner;

    public virtual void OnPointerEnter(PointerEvent e)
    {
        isHovered = true;
        Refresh();
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        isHovered = false;
        Refresh();
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        isHovered = true;
        isPressed = IsInteractable;
        Refresh();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        Refresh();
    }

    public virtual void OnSelect()
    {
        Refresh();
        if (EventSystem.IsNavigating)
            for (var at = Owner; at != null; at = at.Parent)
                at.GetComponent<ScrollRect>()?.Show(Rectangle);
    }

    public virtual void OnDeselect() => Refresh();

    protected internal override void OnEnable()
    {
        All.Add(this);
        HasBeenSelectedAsMain = false;
        isHovered = isPressed = isPressedByKey = false;
        Refresh(isInstant: true);
    }

    protected internal override void OnDisable()
    {
        All.Remove(this);
        if (EventSystem.Selected == Owner)
            EventSystem.Selected = null;
    }

    protected internal override void OnDestroy() => EventSystem.Forget(this);

    /// <summary>An element without a named graphic shows its state with the one it carries, and that catches the pointer.</summary>
    protected internal override void OnCreate()
    {
        targetGraphic ??= GetComponent<Graphic>();
        if (targetGraphic != null)
            targetGraphic.RaycastTarget = true;
    }

    internal static void RefreshAll()
    {
        for (var i = 0; i < All.Count; i++)
            All[i].Refresh();
    }

    internal void ShowKeyPress(bool isDown)
    {
        isPressedByKey = isDown;
        Refresh();
    }

    internal void Refresh(bool isInstant = false)
    {
        if (!IsActiveAndEnabled)
            return;
        // A button comes up when the finger slides off, to say that letting go there does nothing. A handle stays held.
        var isHeld = isPressedByKey || isPressed && (isHovered || this is IPointerDrag);
        var state = !IsInteractable ? SelectableState.Disabled
            : isHeld ? SelectableState.Pressed
            : EventSystem.IsNavigating && EventSystem.Selected == Owner ? SelectableState.Selected
            : isHovered ? SelectableState.Highlighted
            : SelectableState.Normal;
        if (state == State && !isInstant)
            return;
        State = state;
        if (targetGraphic is IStateGraphic stateGraphic)
            stateGraphic.ShowState(state, isInstant);
        else
            targetGraphic.OrNull()?.CrossFadeAlpha(OpacityOf(state), isInstant ? 0 : FadeSeconds);
        StateChanged?.Invoke(state);
    }

    static float OpacityOf(SelectableState state) => state switch
    {
        SelectableState.Disabled => 0.5f,
        SelectableState.Pressed => 0.75f,
        SelectableState.Highlighted or SelectableState.Selected => 0.9f,
        _ => 1,
    };
}
