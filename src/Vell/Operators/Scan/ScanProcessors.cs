using Dova.Engine;

namespace Vell;

/// <summary>The output variable is itself the running result.</summary>
public sealed class ScanVariableBindingProcessor<T>(
    BindingInfo bindingInfo, Component viewModel, Func<T, T, T> scanFunction, Func<T> initialAccumulatedValueGetter)
    : VariableBindingProcessor<T, T>(bindingInfo, viewModel)
{
    public override void Bind()
    {
        processedVariable.Value = initialAccumulatedValueGetter();
        // A view that heard the start value may have closed itself.
        if (variableBinding.Context.IsActiveAndEnabled)
            base.Bind();
    }

    protected override T ProcessValue(T value) => scanFunction(value, processedVariable.Value);
}

/// <summary>Executes the bound command with the running result of all parameters.</summary>
public sealed class ScanCommandBindingProcessor<T>(
    BindingInfo bindingInfo, Component viewModel, Func<T, T, T> scanFunction, Func<T> initialAccumulatedValueGetter)
    : CommandBindingProcessor<T, T>(bindingInfo, viewModel)
{
    T accumulatedValue = default!;

    public override void Bind()
    {
        accumulatedValue = initialAccumulatedValueGetter();
        base.Bind();
    }

    protected override T ProcessValue(T value) => accumulatedValue = scanFunction(value, accumulatedValue);
}

/// <summary>Raises the running result of all values.</summary>
public sealed class ScanEventBindingProcessor<T>(
    BindingInfo bindingInfo, Component viewModel, Func<T, T, T> scanFunction, Func<T> initialAccumulatedValueGetter)
    : EventBindingProcessor<T, T>(bindingInfo, viewModel)
{
    T accumulatedValue = default!;

    public override void Bind()
    {
        accumulatedValue = initialAccumulatedValueGetter();
        base.Bind();
    }

    protected override T ProcessValue(T value) => accumulatedValue = scanFunction(value, accumulatedValue);
}

/// <summary>Items stand on their own: a new one is folded into the start value, a replacing one into the item it replaces.</summary>
public sealed class ScanCollectionBindingProcessor<T>(
    BindingInfo bindingInfo, Component viewModel, Func<T, T, T> scanFunction, Func<T> initialAccumulatedValueGetter)
    : CollectionBindingProcessor<T, T>(bindingInfo, viewModel)
{
    protected override T ProcessValue(T newValue, T oldValue, bool isNewItem) =>
        scanFunction(newValue, isNewItem ? initialAccumulatedValueGetter() : oldValue);
}
