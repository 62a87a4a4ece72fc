using System.Diagnostics.CodeAnalysis;
using Dova.Engine;
using Vell;

namespace Panto;

/// <inheritdoc cref="IWindow"/>
public abstract class Window<T> : View<T>, IWindow where T : class, IViewModel, new()
{
    /// <summary>Raised after the events of the same names.</summary>
    public WindowEvents windowEvents = new();
    WindowLayer? currentLayer;
    Dictionary<string, object?>? payload;

    /// <summary>Hears of a window's focus.</summary>
    public delegate void FocusEventHandler(IWindow window);

    /// <summary>It has become the current window.</summary>
    public event FocusEventHandler? FocusGained;

    /// <summary>It is no longer the current window.</summary>
    public event FocusEventHandler? FocusLost;

    [field: Authored] public bool HideOnForegroundLost { get; set; } = true;

    [field: Authored] public bool IsPopup { get; set; }

    [field: Authored] public bool CloseOnShadowClick { get; set; } = true;

    /// <summary>Counts when a request to show the window names none.</summary>
    [field: Authored] public WindowPriority WindowPriority { get; set; }

    /// <summary>Whether this is the current window.</summary>
    public bool HasFocus { get; private set; }

    /// <summary>Comes in front of its siblings.</summary>
    public override Task Show(ITransition? overrideTransition = null)
    {
        Owner.SiblingIndex = int.MaxValue;
        return base.Show(overrideTransition);
    }

    /// <summary>Without a view model the window gets a new one.</summary>
    public override void SetViewModel(IViewModel? viewModel) => base.SetViewModel(viewModel ?? GetNewViewModel());

    public virtual IViewModel GetNewViewModel() => new T();

    public void SetLayer(WindowLayer? layer)
    {
        if (currentLayer != null)
            currentLayer.CurrentWindowChanged -= OnCurrentWindowChanged;
        currentLayer = layer;
        if (layer != null)
            layer.CurrentWindowChanged += OnCurrentWindowChanged;
    }

    public void SetPayload(Dictionary<string, object?>? newPayload) => payload = newPayload;

    public bool GetFromPayload<TValue>(string key, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        if (payload == null || !payload.TryGetValue(key, out var stored))
            return false;
        value = (TValue)stored!;
        return true;
    }

    public bool RemoveFromPayload(string key) => payload != null && payload.Remove(key);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SetLayer(null);
    }

    protected virtual void OnFocusGained()
    {
        FocusGained?.Invoke(this);
        windowEvents.OnFocusGained.Invoke();
    }

    protected virtual void OnFocusLost()
    {
        FocusLost?.Invoke(this);
        windowEvents.OnFocusLost.Invoke();
    }

    void OnCurrentWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        HasFocus = newWindow == this;
        if (oldWindow == newWindow)
            return;
        if (oldWindow == this)
            OnFocusLost();
        else if (HasFocus)
            OnFocusGained();
    }
}

/// <summary>A window without state of its own.</summary>
public abstract class Window : Window<NullViewModel>;

/// <summary>What a template wires to the focus of its window.</summary>
public sealed class WindowEvents
{
    /// <summary>It has become the current window.</summary>
    public SceneEvent OnFocusGained = new();

    /// <summary>It is no longer the current window.</summary>
    public SceneEvent OnFocusLost = new();
}
