using Dova.Engine;

namespace Vell;

/// <summary>
/// Base of the components that show observables of a view model on their object. A binder registers its slots in
/// <see cref="OnCreate"/>, after the base; they are bound while it is enabled.
/// </summary>
public class ComponentBinder : Component
{
    BindingTracker bindingTracker = null!;

    protected override void OnCreate() => bindingTracker = new BindingTracker(this);

    protected override void OnEnable() => Bind();

    protected override void OnDisable() => Unbind();

    protected override void OnDestroy() => bindingTracker.Dispose();

    protected VariableBindingSubscriber<T> RegisterVariable<T>(BindingInfo bindingInfo) => bindingTracker.RegisterVariable<T>(bindingInfo);

    protected CollectionBindingSubscriber<T> RegisterCollection<T>(BindingInfo bindingInfo) =>
        bindingTracker.RegisterCollection<T>(bindingInfo);

    protected CommandBindingSubscriber RegisterCommand(BindingInfo bindingInfo) => bindingTracker.RegisterCommand(bindingInfo);

    protected CommandBindingSubscriber<T> RegisterCommand<T>(BindingInfo bindingInfo) => bindingTracker.RegisterCommand<T>(bindingInfo);

    protected EventBindingSubscriber RegisterEvent(BindingInfo bindingInfo) => bindingTracker.RegisterEvent(bindingInfo);

    protected EventBindingSubscriber<T> RegisterEvent<T>(BindingInfo bindingInfo) => bindingTracker.RegisterEvent<T>(bindingInfo);

    protected void Bind() => bindingTracker.Bind();

    protected void Unbind() => bindingTracker.Unbind();
}
