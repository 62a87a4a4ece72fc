using Dova.Engine;

namespace Vell;

/// <summary>Converts the values of a variable by a function.</summary>
public sealed class ToVariableBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel, Func<TFrom, TTo> processFunction)
    : VariableBindingProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    /// <summary>Converts the current input again, after something that the conversion depends on has changed.</summary>
    public void Refresh()
    {
        if (variableBinding.IsBound && variableBinding.Property.HasValue)
            OnBoundVariableChanged(variableBinding.Property.Value);
    }

    protected override TTo ProcessValue(TFrom value) => processFunction(value);
}

/// <summary>Converts new and replacing items by a function.</summary>
public sealed class ToCollectionBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel, Func<TFrom, TTo> processFunction)
    : CollectionBindingProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override TTo ProcessValue(TFrom newValue, TFrom oldValue, bool isNewItem) => processFunction(newValue);
}

/// <summary>Converts the parameters of a command by a function.</summary>
public sealed class ToCommandBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel, Func<TFrom, TTo> processFunction)
    : CommandBindingProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override TTo ProcessValue(TFrom value) => processFunction(value);
}

/// <summary>Converts the values of an event by a function.</summary>
public sealed class ToEventBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel, Func<TFrom, TTo> processFunction)
    : EventBindingProcessor<TFrom, TTo>(bindingInfo, viewModel)
{
    protected override TTo ProcessValue(TFrom value) => processFunction(value);
}
