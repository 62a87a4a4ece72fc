using Dova.Engine;
using Dova.Engine.Tasks;

namespace Vell;

/// <summary>Shows a variable converted, each value when its conversion is done, unless a newer one is there already.</summary>
public abstract class VariableBindingAsyncProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component context)
    : VariableRelay<TFrom, TTo>(bindingInfo, context)
{
    int started, published;

    protected abstract Task<TTo> ProcessValueAsync(TFrom value);

    protected override void OnBoundVariableChanged(TFrom newValue) => PublishAsync(newValue).Forget(variableBinding.Context);

    async Task PublishAsync(TFrom value)
    {
        var turn = ++started;
        var result = await ProcessValueAsync(value);
        if (turn < published)
            return;
        published = turn;
        processedVariable.Value = result;
    }
}

/// <summary>Executes a command when the conversion of its parameter is done, if it still may.</summary>
public abstract class CommandBindingAsyncProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component context)
    : CommandRelay<TFrom, TTo>(bindingInfo, context)
{
    protected abstract Task<TTo> ProcessValueAsync(TFrom value);

    protected override void ProcessedCommandExecuteRequestedHandler(TFrom parameter) =>
        ExecuteAsync(parameter).Forget(commandBinding.Context);

    async Task ExecuteAsync(TFrom parameter) => commandBinding.Property.Execute(await ProcessValueAsync(parameter));
}

/// <summary>Raises an event again when the conversion of its value is done, in the order in which conversions end.</summary>
public abstract class EventBindingAsyncProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component context)
    : EventRelay<TFrom, TTo>(bindingInfo, context)
{
    protected abstract Task<TTo> ProcessValueAsync(TFrom value);

    protected override void BoundEventRaisedHandler(TFrom eventData) => RaiseAsync(eventData).Forget(eventBinding.Context);

    async Task RaiseAsync(TFrom eventData) => processedEvent.Raise(await ProcessValueAsync(eventData));
}
