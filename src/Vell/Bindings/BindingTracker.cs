using Dova.Engine;

namespace Vell;

/// <summary>The bindings of one view component, bound and unbound together in the order in which they were registered.</summary>
public sealed class BindingTracker(Component viewModel) : IDisposable
{
    readonly List<Binding> bindings = [];
    int switches; // on and off, so that a handler who switches again is noticed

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
            if (switches != mine)
                return;
        }
    }

    public void Unbind()
    {
        var mine = ++switches;
        foreach (var binding in bindings)
        {
            binding.Unbind();
            if (switches != mine)
                return;
        }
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
