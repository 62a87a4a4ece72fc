using System.Diagnostics.CodeAnalysis;
using Dova.Engine;
using Dova.Engine.Interface;
using Vell.Utils;

namespace Panto;

/// <summary>
/// The way into the interface: knows every window and panel, one of each type, takes the requests to show and hide them, and lets
/// nothing be used while one of them is on its way in or out.
/// </summary>
public sealed class UIFrame : Component
{
    readonly Dictionary<Type, IView> registeredViews = [];
    readonly HashSet<object> blockInteractionRequesters = [];
    Canvas? mainCanvas;
    PanelLayer? panelLayer;
    WindowLayer? windowLayer;
    InteractionBlockingTracker? mainBlockingTracker;

    /// <summary>Off for a frame whose layers are added later.</summary>
    public bool initializeOnCreation = true;

    /// <summary>Raised before the windows learn of their focus and the new one comes in.</summary>
    public event WindowLayer.WindowChangeHandler? CurrentWindowChanged;

    /// <summary>A window was skipped on the way back to a destination.</summary>
    public event WindowLayer.HistoryEntryDiscardHandler? HistoryEntryDiscarded;

    /// <summary>The first transition has begun, or the last has ended.</summary>
    public event InteractionBlockingTracker.StateChangeEventHandler? IsInteractableChanged;

    /// <summary>The first canvas on or below the frame.</summary>
    public Canvas? MainCanvas => mainCanvas ??= Owner.GetComponentInChildren<Canvas>();

    /// <summary>Null while no window is open.</summary>
    public IWindow? CurrentWindow => windowLayer?.CurrentWindow;

    /// <summary>The windows that led here, the oldest first, and the current one.</summary>
    public IReadOnlyList<IWindow> CurrentWindowPath => windowLayer?.CurrentPath ?? [];

    /// <summary>False while anybody blocks.</summary>
    public bool IsInteractable => mainBlockingTracker!.IsInteractable;

    /// <summary>Finds the layers below.</summary>
    public void Initialize()
    {
        if (panelLayer == null)
        {
            panelLayer = Owner.GetComponentInChildren<PanelLayer>();
            if (panelLayer == null)
                Log.Error("UI Frame lacks Panel Layer!", this);
            panelLayer?.Initialize(this);
        }
        if (windowLayer == null)
        {
            windowLayer = Owner.GetComponentInChildren<WindowLayer>();
            if (windowLayer == null)
                Log.Error("UI Frame lacks Window Layer!", this);
            else
                Follow(windowLayer);
        }
        if (mainBlockingTracker != null)
            mainBlockingTracker.IsInteractableChanged -= OnIsInteractableChanged;
        mainBlockingTracker = (MainCanvas?.Owner ?? Owner).GetOrAddComponent<InteractionBlockingTracker>();
        mainBlockingTracker.IsInteractableChanged += OnIsInteractableChanged;
    }

    /// <summary>Takes in a window or panel, which is hidden at once.</summary>
    public void RegisterView<T>(T? view) where T : IView
    {
        if (view is not Component component)
        {
            Log.Error("The View to register must derive from Component", this);
            return;
        }
        if (registeredViews.ContainsKey(view.GetType()))
        {
            Log.Error($"{view.GetType().Name} already registered.", this);
            return;
        }
        if (view is IPanel panel)
            Register(panel, component, panelLayer!);
        else if (view is IWindow window)
            Register(window, component, windowLayer!);
        else
            Log.Error($"The View type {typeof(T).Name} must implement IPanel or IWindow.", this);
    }

    /// <summary>Lets a view go: it is switched off and belongs to nobody.</summary>
    public void UnregisterView<T>(T view) where T : IView
    {
        if (!registeredViews.ContainsKey(view.GetType()))
            Log.Error($"Provided view {view.GetType().Name} was not registered.", this);
        else if (view is IPanel panel)
            Unregister(panel, panelLayer!);
        else if (view is IWindow window)
            Unregister(window, windowLayer!);
    }

    /// <summary>Whether a view of exactly that type is registered.</summary>
    public bool IsViewRegistered(Type type) => registeredViews.ContainsKey(type);

    /// <summary>Whether a view of exactly that type is registered.</summary>
    public bool IsViewRegistered<T>() => IsViewRegistered(typeof(T));

    /// <summary>Whether this very view is registered, and not another of its type.</summary>
    public bool IsViewRegistered<T>(T view) where T : IView =>
        registeredViews.TryGetValue(view.GetType(), out var registered) && ReferenceEquals(registered, view);

    /// <summary>Finds a view by its exact type.</summary>
    public bool TryFindRegisteredView<T>([MaybeNullWhen(false)] out T view) where T : IView
    {
        var isFound = registeredViews.TryGetValue(typeof(T), out var registered);
        view = isFound ? (T)registered! : default;
        return isFound;
    }

    /// <summary>Destroys the view's object; its type stays taken.</summary>
    public void DestroyView<T>() where T : IView
    {
        if (TryFindRegisteredView<T>(out var view))
            view.Destroy();
    }

    /// <summary>Begins a request, which does nothing until it is executed.</summary>
    public IWindowShowLauncher ShowWindow<T>() where T : IWindow => ShowWindow(typeof(T))!;

    /// <summary>Null for a type that isn't a window.</summary>
    public IWindowShowLauncher? ShowWindow(Type type) =>
        IsViewType<IWindow>(type) ? new WindowShowLauncher(type, settings => windowLayer!.ShowView(settings)) : null;

    /// <summary>Begins a request, which does nothing until it is executed.</summary>
    public IPanelShowLauncher ShowPanel<T>() where T : IPanel => ShowPanel(typeof(T))!;

    /// <summary>Null for a type that isn't a panel.</summary>
    public IPanelShowLauncher? ShowPanel(Type type) =>
        IsViewType<IPanel>(type) ? new PanelShowLauncher(type, settings => panelLayer!.ShowView(settings)) : null;

    /// <summary>Begins a request; it is ignored unless the window is the current one then.</summary>
    public IWindowHideLauncher HideWindow<T>() where T : IWindow => HideWindow(typeof(T));

    /// <summary>Begins a request; it is ignored unless the window is the current one then.</summary>
    public IWindowHideLauncher HideWindow(Type type) => new WindowHideLauncher(type, settings => windowLayer!.HideView(settings));

    /// <summary>Begins a request, which does nothing until it is executed.</summary>
    public IPanelHideLauncher HidePanel<T>() where T : IPanel => HidePanel(typeof(T))!;

    /// <summary>Null for a type that isn't a panel.</summary>
    public IPanelHideLauncher? HidePanel(Type type) =>
        IsViewType<IPanel>(type) ? new PanelHideLauncher(type, settings => panelLayer!.HideView(settings)) : null;

    /// <summary>The request does nothing when no window is open now.</summary>
    public IWindowHideLauncher CloseCurrentWindow() => CurrentWindow is { } window
        ? HideWindow(window.GetType())
        : new WindowHideLauncher(typeof(IWindow), _ => Task.CompletedTask);

    /// <summary>Ends when all windows and panels have gone.</summary>
    public Task HideAll() => Task.WhenAll(HideAllWindows(), HideAllPanels());

    /// <summary>Forgets the history too; windows that wait go on waiting.</summary>
    public Task HideAllWindows() => windowLayer!.HideAll();

    /// <summary>Ends when all panels have gone.</summary>
    public Task HideAllPanels() => panelLayer!.HideAll();

    /// <summary>Lets nothing be used until the requester unblocks again.</summary>
    public void BlockInteraction(object requester)
    {
        blockInteractionRequesters.Add(requester);
        if (blockInteractionRequesters.Count == 1)
            SetInteractable(false);
    }

    /// <summary>Input returns with the last requester.</summary>
    public void UnblockInteraction(object requester)
    {
        blockInteractionRequesters.Remove(requester);
        if (blockInteractionRequesters.Count == 0)
            SetInteractable(true);
    }

    /// <summary>What is open, waiting and visible now.</summary>
    public UIFrameState GetCurrentState() => new(windowLayer!.GetCurrentState(), panelLayer!.GetCurrentState());

    /// <summary>Brings a state back at once; refused when one of its views isn't registered.</summary>
    public void SetState(UIFrameState state)
    {
        var windows = state.WindowLayerState.WindowHistory.Concat(state.WindowLayerState.WindowQueue).Select(entry => (IView)entry.Window);
        var panels = state.PanelLayerState.VisiblePanels.Select(entry => (IView)entry.Panel);
        if (!windows.Concat(panels).All(IsViewRegistered))
        {
            Log.Error("All Views included in the state must be already registered.", this);
            return;
        }
        windowLayer!.SetState(state.WindowLayerState);
        panelLayer!.SetState(state.PanelLayerState);
    }

    protected override void OnCreate()
    {
        if (initializeOnCreation)
            Initialize();
    }

    void Follow(WindowLayer layer)
    {
        layer.Initialize(this);
        layer.CurrentWindowChanged += (oldWindow, newWindow, fromBack) => CurrentWindowChanged?.Invoke(oldWindow, newWindow, fromBack);
        layer.HistoryEntryDiscarded += entry => HistoryEntryDiscarded?.Invoke(entry);
    }

    void Register<TView, TShow, THide>(TView view, Component component, Layer<TView, TShow, THide> layer)
        where TView : IView where TShow : IViewShowSettings where THide : IViewHideSettings
    {
        view.Hide(Transition.Null).RunAndForget();
        component.Owner.SetActive(false);
        layer.ReparentView(view, component.Transform);
        registeredViews.Add(view.GetType(), view);
        layer.RegisterView(view);
        view.IsInteractable = blockInteractionRequesters.Count == 0;
        view.Showing += OnTransitionStarted;
        view.Hiding += OnTransitionStarted;
        view.Shown += OnTransitionEnded;
        view.Hidden += OnTransitionEnded;
        view.ViewDestroyed += OnViewDestroyed;
    }

    void Unregister<TView, TShow, THide>(TView view, Layer<TView, TShow, THide> layer)
        where TView : IView where TShow : IViewShowSettings where THide : IViewHideSettings
    {
        var sceneObject = ((Component)(object)view).Owner;
        sceneObject.SetActive(false);
        sceneObject.SetParent(null);
        registeredViews.Remove(view.GetType());
        layer.UnregisterView(view);
        view.Showing -= OnTransitionStarted;
        view.Hiding -= OnTransitionStarted;
        view.Shown -= OnTransitionEnded;
        view.Hidden -= OnTransitionEnded;
        view.ViewDestroyed -= OnViewDestroyed;
        OnViewDestroyed(view);
    }

    void OnTransitionStarted(ITransitionable view) => BlockInteraction(view);

    void OnTransitionEnded(ITransitionable view) => UnblockInteraction(view);

    /// <summary>A view that leaves in the middle of its transition never reports its end.</summary>
    void OnViewDestroyed(IView view)
    {
        if (blockInteractionRequesters.Contains(view))
            UnblockInteraction(view);
    }

    void OnIsInteractableChanged(bool isInteractable) => IsInteractableChanged?.Invoke(isInteractable);

    void SetInteractable(bool isInteractable)
    {
        if (mainBlockingTracker != null)
            mainBlockingTracker.IsInteractable = isInteractable;
        foreach (var view in registeredViews.Values)
            view.IsInteractable = isInteractable;
    }

    bool IsViewType<TView>(Type type)
    {
        if (typeof(TView).IsAssignableFrom(type))
            return true;
        Log.Error($"The requested type {type.Name} must implement {typeof(TView).Name}", this);
        return false;
    }
}

/// <summary>What was open, waiting and visible at one moment.</summary>
public sealed record UIFrameState(WindowLayerState WindowLayerState, PanelLayerState PanelLayerState);
