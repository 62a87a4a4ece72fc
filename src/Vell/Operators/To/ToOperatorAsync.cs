using Dova.Engine;

namespace Vell;

/// <summary>Converts everything that arrives by a task, whatever the kind of the input.</summary>
public abstract class ToOperatorAsync<TFrom, TTo> : ProcessorOperator<TFrom, TTo>
{
    protected abstract Task<TTo> ConvertAsync(TFrom value);

    protected override IBindingProcessor? GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding) => bindingType switch
    {
        BindingType.Variable => new ToVariableBindingAsyncProcessor<TFrom, TTo>(fromBinding, this, ConvertAsync),
        BindingType.Collection => new ToCollectionBindingAsyncProcessor<TFrom, TTo>(fromBinding, this, ConvertAsync),
        BindingType.Command => new ToCommandBindingAsyncProcessor<TFrom, TTo>(fromBinding, this, ConvertAsync),
        BindingType.Event => new ToEventBindingAsyncProcessor<TFrom, TTo>(fromBinding, this, ConvertAsync),
        _ => null,
    };
}

/// <summary>Converts the values of a variable by a function that takes time.</summary>
public sealed class ToVariableBindingAsyncProcessor<TFrom, TTo>(
    BindingInfo bindingInfo, Component viewModel, Func<TFrom, Task<TTo>> processFunction)
    : VariableBindingAsyncProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override Task<TTo> ProcessValueAsync(TFrom value) => processFunction(value);
}

/// <summary>Converts new and replacing items by a function that takes time.</summary>
public sealed class ToCollectionBindingAsyncProcessor<TFrom, TTo>(
    BindingInfo bindingInfo, Component viewModel, Func<TFrom, Task<TTo>> processFunction)
    : CollectionBindingAsyncProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override Task<TTo> ProcessValueAsync(TFrom newValue, TFrom oldValue, bool isNewItem) => processFunction(newValue);
}

/// <summary>Converts the parameters of a command by a function that takes time.</summary>
public sealed class ToCommandBindingAsyncProcessor<TFrom, TTo>(
    BindingInfo bindingInfo, Component viewModel, Func<TFrom, Task<TTo>> processFunction)
    : CommandBindingAsyncProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override Task<TTo> ProcessValueAsync(TFrom value) => processFunction(value);
}

/// <summary>Converts the values of an event by a function that takes time.</summary>
public sealed class ToEventBindingAsyncProcessor<TFrom, TTo>(
    BindingInfo bindingInfo, Component viewModel, Func<TFrom, Task<TTo>> processFunction)
    : EventBindingAsyncProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override Task<TTo> ProcessValueAsync(TFrom value) => processFunction(value);
}
