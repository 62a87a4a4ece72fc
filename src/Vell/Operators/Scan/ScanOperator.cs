namespace Vell;

/// <summary>Folds everything that arrives into a running result, from a start value at each enabling.</summary>
public abstract class ScanOperator<T> : ProcessorOperator<T, T>
{
    protected abstract T Scan(T value, T accumulatedValue);

    protected abstract T GetInitialAccumulatedValue();

    protected override IBindingProcessor? GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding) => bindingType switch
    {
        BindingType.Variable => new ScanVariableBindingProcessor<T>(fromBinding, this, Scan, GetInitialAccumulatedValue),
        BindingType.Collection => new ScanCollectionBindingProcessor<T>(fromBinding, this, Scan, GetInitialAccumulatedValue),
        BindingType.Command => new ScanCommandBindingProcessor<T>(fromBinding, this, Scan, GetInitialAccumulatedValue),
        BindingType.Event => new ScanEventBindingProcessor<T>(fromBinding, this, Scan, GetInitialAccumulatedValue),
        _ => null,
    };
}
