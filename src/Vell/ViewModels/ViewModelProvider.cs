using Dova.Engine;

namespace Vell;

/// <summary>A typed front on the view-model component of its object, for code that hands over a view model of its own.</summary>
[Companion(typeof(ViewModelComponent))]
public abstract class ViewModelProvider<T> : Component, IViewModelInjector, IViewModelProvider<T> where T : class, IViewModel
{
    /// <summary>The component that gets the view model; the first on the same object when left out.</summary>
    public ViewModelComponent? targetComponent;

    public event ViewModelChangeEventHandler<T>? ViewModelChanged;

    public virtual Type InjectionType => typeof(T);

    public virtual ViewModelComponent? Target => targetComponent;

    /// <summary>Null while the component is missing or empty.</summary>
    public T? ViewModel => (T?)targetComponent.OrNull()?.ViewModel;

    /// <summary>Takes only view models of the provider's type.</summary>
    public virtual void SetViewModel(IViewModel? viewModel)
    {
        if (viewModel is T fitting)
            SetViewModel(fitting);
        else if (viewModel != null)
            Log.Error($"ViewModel passed have wrong type! ({viewModel.GetType().Name} instead of {typeof(T).Name})", this);
    }

    protected virtual void SetViewModel(T? viewModel)
    {
        if (targetComponent.IsAlive())
            targetComponent.ViewModel = viewModel;
    }

    protected override void OnCreate()
    {
        FindTarget();
        if (targetComponent != null)
            targetComponent.ViewModelChanged += OnTargetChanged;
    }

    protected override void OnDestroy()
    {
        if (targetComponent != null)
            targetComponent.ViewModelChanged -= OnTargetChanged;
    }

    protected override void OnValidate() => FindTarget();

    protected virtual void OnViewModelChanged(T? lastViewModel, T? newViewModel) =>
        ViewModelChanged?.Invoke(this, lastViewModel, newViewModel);

    void OnTargetChanged(IViewModelProvider<IViewModel> source, IViewModel? last, IViewModel? current) =>
        OnViewModelChanged((T?)last, (T?)current);

    void FindTarget()
    {
        if (!targetComponent.IsAlive())
            targetComponent = GetComponent<ViewModelComponent>();
    }
}
