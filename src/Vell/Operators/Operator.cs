namespace Vell;

/// <summary>
/// Stands between view models and views: binds to observables above it, transforms them, and shows the result as a small view model
/// with one property, Value. The output is made once and never replaced, so that views keep their subscriptions.
/// </summary>
public abstract class Operator : ViewModelComponent, IViewModelInjector
{
    BindingTracker bindingTracker = null!;

    /// <summary>The type of the output view model, which is what the component announces.</summary>
    public override Type? ExpectedType => GetInjectionType();

    public Type InjectionType => GetInjectionType();

    public ViewModelComponent Target => this;

    protected abstract Type GetInjectionType();

    protected override void OnCreate()
    {
        base.OnCreate();
        bindingTracker = new BindingTracker(this);
    }

    // The output outlives its operator's pauses: enabling binds the inputs and leaves the view model alone.
    protected override void OnEnable() => bindingTracker.Bind();

    protected override void OnDisable() => bindingTracker.Unbind();

    protected VariableBindingSubscriber<T> RegisterVariable<T>(BindingInfo bindingInfo) => bindingTracker.RegisterVariable<T>(bindingInfo);

    protected CollectionBindingSubscriber<T> RegisterCollection<T>(BindingInfo bindingInfo) =>
        bindingTracker.RegisterCollection<T>(bindingInfo);

    protected CommandBindingSubscriber RegisterCommand(BindingInfo bindingInfo) => bindingTracker.RegisterCommand(bindingInfo);

    protected CommandBindingSubscriber<T> RegisterCommand<T>(BindingInfo bindingInfo) => bindingTracker.RegisterCommand<T>(bindingInfo);

    protected EventBindingSubscriber RegisterEvent(BindingInfo bindingInfo) => bindingTracker.RegisterEvent(bindingInfo);

    protected EventBindingSubscriber<T> RegisterEvent<T>(BindingInfo bindingInfo) => bindingTracker.RegisterEvent<T>(bindingInfo);

    protected BindingList<T> RegisterList<T>(BindingInfoList infoList) => new(bindingTracker, infoList);
}
