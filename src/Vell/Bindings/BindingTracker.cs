using Dova.Engine;

namespace Vell;

/// <summary>The bindings of one view component, bound and unbound together in the order in which they were registered.</summary>
public sealed class BindingTracker(Component viewModel) : IDisposable
{
    readonly List<Binding> bindings = [];
    int switches; // on and off, so that a handler who switches again is noticed

    /// <summary>Adds a binding that mirrors a variable.</summary>
    public VariableBindingSubscriber<T> RegisterVariable<T>(BindingInfo bindingInfo) =>
        new(Add(new VariableBinding<T>(bindingInfo, viewModel)));

    /// <summary>Adds a binding that mirrors a collection.</summary>
    public CollectionBindingSubscriber<T> RegisterCollection<T>(BindingInfo bindingInfo) =>
        new(Add(new CollectionBinding<T>(bindingInfo, viewModel)));

    /// <summary>Adds a binding that executes a command.</summary>
    public CommandBindingSubscriber RegisterCommand(BindingInfo bindingInfo) => new(Add(new CommandBinding(bindingInfo, viewModel)));

    /// <summary>Adds a binding that executes a command with a value.</summary>
    public CommandBindingSubscriber<T> RegisterCommand<T>(BindingInfo bindingInfo) =>
        new(Add(new CommandBinding<T>(bindingInfo, viewModel)));

    /// <summary>Adds a binding that hears an event.</summary>
    public EventBindingSubscriber RegisterEvent(BindingInfo bindingInfo) => new(Add(new EventBinding(bindingInfo, viewModel)));

    /// <summary>Adds a binding that hears an event and its value.</summary>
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

    /// <summary>In the order of registration too.</summary>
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
