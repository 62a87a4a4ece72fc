using Dova.Engine;

namespace Vell;

/// <summary>The bindings of one view component, bound and unbound together in the order in which they were registered.</summary>
public sealed class BindingTracker(Component viewModel) : IDisposable
{
    readonly List<Binding> bindings = [];
    int switches; // between bound and unbound

    public VariableBindingSubscriber<T> RegisterVariable<T>(BindingInfo bindingInfo) =>
        new(Add(new VariableBinding<T>(bindingInfo, viewModel)));

    public CollectionBindingSubscriber<T> RegisterCollection<T>(BindingInfo bindingInfo) =>
        new(Add(new CollectionBinding<T>(bindingInfo, viewModel)));

    public CommandBindingSubscriber RegisterCommand(BindingInfo bindingInfo) => new(Add(new CommandBinding(bindingInfo, viewModel)));

    public CommandBindingSubscriber<T> RegisterCommand<T>(BindingInfo bindingInfo) =>
        new(Add(new CommandBinding<T>(bindingInfo, viewModel)));

    public EventBindingSubscriber RegisterEvent(BindingInfo bindingInfo) => new(Add(new EventBinding(bindingInfo, viewModel)));

    public EventBindingSubscriber<T> RegisterEvent<T>(BindingInfo bindingInfo) => new(Add(new EventBinding<T>(bindingInfo, viewModel)));

    /// <summary>Registering binds nothing: the next call of this does.</summary>
    public void Bind()
    {
        var mine = ++switches;
        foreach (var binding in bindings)
        {
            binding.Bind();
            // The first value may have switched the component off, and even on again.
            if (switches != mine)
                return;
        }
    }

    public void Unbind()
    {
        switches++;
        foreach (var binding in bindings)
            binding.Unbind();
    }

    /// <summary>Unbinds and forgets all bindings.</summary>
    public void Dispose()
    {
        Unbind();
        bindings.Clear();
    }

    T Add<T>(T binding) where T : Binding
    {
        bindings.Add(binding);
        return binding;
    }
}
