/*
 * Connects a widget to a view model that is held by a ViewModelComponent. A model passed to the
 * public SetViewModel is checked against T, handed to the typed overload and written to Target;
 * the component's change event then comes back through OnTargetViewModelChanged to
 * OnViewModelChanged and the view's own event. The components are fetched in Initialize, so
 * IsInteractable and the typed SetViewModel call EnsureInitialState first and work even before
 * OnCreate has run.
 */
using Dova.Engine;
using Vell;

namespace Panto;

/// <summary>A widget that shows a view model of type T.</summary>
[Companion(typeof(ViewModelComponent), typeof(InteractionBlockingTracker))]
public abstract class View<T> : Widget, IView, IViewModelInjector, IViewModelProvider<T> where T : class, IViewModel
{
    [Authored] ViewModelComponent? targetComponent;
    [Authored] InteractionBlockingTracker? blockingTracker;

    public event ViewEventHandler? CloseRequested;
    public event ViewEventHandler? ViewDestroyed;
    public event ViewModelChangeEventHandler<T>? ViewModelChanged;

    public virtual Type InjectionType => typeof(T);

    public virtual ViewModelComponent? Target => targetComponent.OrNull();

    /// <summary>Null until it is given one.</summary>
    public virtual T? ViewModel => Target?.ViewModel as T;

    public virtual bool IsInteractable
    {
        get
        {
            EnsureInitialState();
            return blockingTracker!.IsInteractable;
        }
        set
        {
            EnsureInitialState();
            blockingTracker!.IsInteractable = value;
        }
    }

    /// <summary>Takes only view models of the view's type; without one the view keeps the one it has.</summary>
    public virtual void SetViewModel(IViewModel? viewModel)
    {
        if (viewModel is T fitting)
            SetViewModel(fitting);
        else if (viewModel != null)
            Log.Error($"ViewModel passed have wrong type! ({viewModel.GetType().Name} instead of {typeof(T).Name})", this);
    }

    /// <summary>Asks to be closed; of a window, that closes the current one.</summary>
    public void Close() => CloseRequested?.Invoke(this);

    public virtual void Destroy() => Owner.Destroy();

    protected override void Initialize()
    {
        base.Initialize();
        RetrieveRequiredComponents();
        // The fetch above has to come first, or targetComponent could still be null here.
        // EnsureInitialState runs this method once, so there is one subscription.
        targetComponent!.ViewModelChanged += OnTargetViewModelChanged;
    }

    protected override void OnValidate()
    {
        RetrieveRequiredComponents();
        // Fills in T where no type is set; a type chosen before is kept.
        targetComponent!.expectedType.Type ??= typeof(T);
    }

    protected override void OnDestroy() => ViewDestroyed?.Invoke(this);

    protected virtual void SetViewModel(T context)
    {
        EnsureInitialState();
        if (Target is { } target)
            target.ViewModel = context;
    }

    protected virtual void OnViewModelChanged(T? lastViewModel, T? newViewModel) =>
        ViewModelChanged?.Invoke(this, lastViewModel, newViewModel);

    /// <summary>
    /// A model that isn't a T arrives as null, so handlers must expect null on either side.
    /// </summary>
    void OnTargetViewModelChanged(IViewModelProvider<IViewModel> source, IViewModel? last, IViewModel? current) =>
        OnViewModelChanged(last as T, current as T);

    void RetrieveRequiredComponents()
    {
        // A reference that is already set wins; GetComponent is asked when OrNull yields null.
        targetComponent = targetComponent.OrNull() ?? GetComponent<ViewModelComponent>();
        blockingTracker = blockingTracker.OrNull() ?? GetComponent<InteractionBlockingTracker>();
    }
}
