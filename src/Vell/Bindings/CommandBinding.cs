using Dova.Engine;

namespace Vell;

/// <summary>Passes a view's requests on to a command of a view model and mirrors its gate.</summary>
public sealed class CommandBinding : Binding
{
    readonly CommandGate gate = new();
    readonly ObservableCommand exposedProperty;
    IObservableCommand? boundProperty;

    public CommandBinding(BindingInfo bindingInfo, Component viewModel) : base(bindingInfo, viewModel) =>
        exposedProperty = new ObservableCommand(gate.Flag, OnExecuteRequested);

    public override bool IsBound => boundProperty != null;

    /// <summary>What views execute: the same object for the binding's whole life, refusing while unbound.</summary>
    public IObservableCommand Property => exposedProperty;

    protected override Type GetBindingType() => typeof(IObservableCommand);

    protected override void BindProperty(object property)
    {
        boundProperty = property as IObservableCommand;
        if (boundProperty != null)
            gate.Follow(boundProperty.CanExecute);
        else
            LogDifference(property);
    }

    protected override void UnbindProperty()
    {
        boundProperty = null;
        gate.Release();
    }

    void OnExecuteRequested() => boundProperty?.Execute();
}

/// <summary>Passes a view's requests on, with their value, to a command of a view model and mirrors its gate.</summary>
public sealed class CommandBinding<T> : Binding
{
    readonly CommandGate gate = new();
    readonly ObservableCommand<T> exposedProperty;
    IObservableCommand<T>? boundProperty;

    public CommandBinding(BindingInfo bindingInfo, Component viewModel) : base(bindingInfo, viewModel) =>
        exposedProperty = new ObservableCommand<T>(gate.Flag, OnExecuteRequested);

    public override bool IsBound => boundProperty != null;

    /// <inheritdoc cref="CommandBinding.Property"/>
    public IObservableCommand<T> Property => exposedProperty;

    protected override Type GetBindingType() => typeof(IObservableCommand<T>);

    protected override void BindProperty(object property)
    {
        boundProperty = property as IObservableCommand<T> ?? Boxers.Make<IObservableCommand<T>>(property);
        if (boundProperty != null)
            gate.Follow(boundProperty.CanExecute);
        else
            LogMismatch(property);
    }

    protected override void UnbindProperty()
    {
        boundProperty = null;
        gate.Release();
    }

    void OnExecuteRequested(T value) => boundProperty?.Execute(value);
}

/// <summary>The gate of a command binding: false until it follows the gate of a bound command.</summary>
sealed class CommandGate
{
    IObservableVariable<bool>? source;

    public ObservableVariable<bool> Flag { get; } = new(false);

    public void Follow(IObservableVariable<bool> canExecute)
    {
        source = canExecute;
        source.Changed += OnChanged;
        source.Cleared += OnCleared;
        // Controls that registered before must hear the gate once, even when it is what they start with.
        if (source.HasValue && source.Value == Flag.Value)
            Flag.OnChanged();
        else
            Flag.Value = source.GetValue(false);
    }

    public void Release()
    {
        if (source == null)
            return;
        source.Changed -= OnChanged;
        source.Cleared -= OnCleared;
        source = null;
        Flag.Value = false;
    }

    /// <summary>Takes the value of this moment, as another subscriber may have written again.</summary>
    void OnChanged(bool canExecute)
    {
        if (source is { HasValue: true })
            Flag.Value = source.Value;
    }

    void OnCleared()
    {
        if (source is { HasValue: false })
            Flag.Clear();
    }
}

/// <summary>Attaches a view's triggers and handlers to its binding.</summary>
public sealed class CommandBindingSubscriber(CommandBinding binding)
{
    /// <summary>Executes the command each time the event is raised.</summary>
    public CommandBindingSubscriber AddExecuteTrigger(SceneEvent eventToTrack)
    {
        eventToTrack.Raised += () => binding.Property.Execute();
        return this;
    }

    /// <summary>Hands the function a callback that executes the command.</summary>
    public CommandBindingSubscriber AddExecuteTrigger(Action<Action> eventToTrack)
    {
        eventToTrack(() => binding.Property.Execute());
        return this;
    }

    /// <summary>Hears the gate once at the bind, then its changes; it shuts at the unbind.</summary>
    public CommandBindingSubscriber OnCanExecuteChanged(ObservableVariableEventHandler<bool> callback)
    {
        binding.Property.CanExecute.Changed += callback;
        return this;
    }

    /// <summary>For views that read the binding later.</summary>
    public CommandBinding GetBinding() => binding;
}

/// <inheritdoc/>
public sealed class CommandBindingSubscriber<T>(CommandBinding<T> binding)
{
    /// <inheritdoc cref="CommandBindingSubscriber.AddExecuteTrigger(SceneEvent)"/>
    public CommandBindingSubscriber<T> AddExecuteTrigger(SceneEvent<T> eventToTrack)
    {
        eventToTrack.Raised += value => binding.Property.Execute(value);
        return this;
    }

    /// <inheritdoc cref="CommandBindingSubscriber.AddExecuteTrigger(Action{Action})"/>
    public CommandBindingSubscriber<T> AddExecuteTrigger(Action<Action<T>> eventToTrack)
    {
        eventToTrack(value => binding.Property.Execute(value));
        return this;
    }

    /// <summary>Hears the gate once at the bind, then its changes; it shuts at the unbind.</summary>
    public CommandBindingSubscriber<T> OnCanExecuteChanged(ObservableVariableEventHandler<bool> callback)
    {
        binding.Property.CanExecute.Changed += callback;
        return this;
    }

    /// <summary>For views that read the binding later.</summary>
    public CommandBinding<T> GetBinding() => binding;
}
