using Dova.Engine;
using Dova.Engine.Tasks;

namespace Vell;

/// <summary>Shows a variable converted, each value when its conversion is done. The output keeps its last value.</summary>
public abstract class VariableBindingAsyncProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly ObservableVariable<TTo> processedVariable = new();
    protected readonly VariableBinding<TFrom> variableBinding;
    readonly Component context;

    protected VariableBindingAsyncProcessor(BindingInfo bindingInfo, Component context)
    {
        this.context = context;
        ViewModel = new OperatorVariableViewModel<TTo>(processedVariable);
        variableBinding = new VariableBinding<TFrom>(bindingInfo, context);
        variableBinding.Property.Changed += BoundVariableChangedHandler;
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => variableBinding.Bind();

    public virtual void Unbind() => variableBinding.Unbind();

    protected abstract Task<TTo> ProcessValueAsync(TFrom value);

    protected virtual void BoundVariableChangedHandler(TFrom newValue) => PublishAsync(newValue).Forget(context);

    async Task PublishAsync(TFrom value) => processedVariable.Value = await ProcessValueAsync(value);
}

/// <summary>Executes a command when the conversion of its parameter is done, if it still may.</summary>
public abstract class CommandBindingAsyncProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly CommandBinding<TTo> commandBinding;
    readonly Component context;

    protected CommandBindingAsyncProcessor(BindingInfo bindingInfo, Component context)
    {
        this.context = context;
        commandBinding = new CommandBinding<TTo>(bindingInfo, context);
        ViewModel = new OperatorCommandViewModel<TFrom>(new ObservableCommand<TFrom>(
            commandBinding.Property.CanExecute, ProcessedCommandExecuteRequestedHandler));
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => commandBinding.Bind();

    public virtual void Unbind() => commandBinding.Unbind();

    protected abstract Task<TTo> ProcessValueAsync(TFrom value);

    protected virtual void ProcessedCommandExecuteRequestedHandler(TFrom parameter) => ExecuteAsync(parameter).Forget(context);

    async Task ExecuteAsync(TFrom parameter) => commandBinding.Property.Execute(await ProcessValueAsync(parameter));
}

/// <summary>Raises an event again when the conversion of its value is done, in the order in which conversions end.</summary>
public abstract class EventBindingAsyncProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly ObservableEvent<TTo> processedEvent = new();
    protected readonly EventBinding<TFrom> eventBinding;
    readonly Component context;

    protected EventBindingAsyncProcessor(BindingInfo bindingInfo, Component context)
    {
        this.context = context;
        ViewModel = new OperatorEventViewModel<TTo>(processedEvent);
        eventBinding = new EventBinding<TFrom>(bindingInfo, context);
        eventBinding.Property.Raised += BoundEventRaisedHandler;
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => eventBinding.Bind();

    public virtual void Unbind() => eventBinding.Unbind();

    protected abstract Task<TTo> ProcessValueAsync(TFrom value);

    protected virtual void BoundEventRaisedHandler(TFrom eventData) => RaiseAsync(eventData).Forget(context);

    async Task RaiseAsync(TFrom eventData) => processedEvent.Raise(await ProcessValueAsync(eventData));
}
