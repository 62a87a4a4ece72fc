namespace Vell;

/// <summary>Converts everything that arrives, whatever the kind of the input. Converters only say how.</summary>
public abstract class ToOperator<TFrom, TTo> : ProcessorOperator<TFrom, TTo>
{
    protected abstract TTo Convert(TFrom value);

    protected override IBindingProcessor? GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding) => bindingType switch
    {
        BindingType.Variable => new ToVariableBindingProcessor<TFrom, TTo>(fromBinding, this, Convert),
        BindingType.Collection => new ToCollectionBindingProcessor<TFrom, TTo>(fromBinding, this, Convert),
        BindingType.Command => new ToCommandBindingProcessor<TFrom, TTo>(fromBinding, this, Convert),
        BindingType.Event => new ToEventBindingProcessor<TFrom, TTo>(fromBinding, this, Convert),
        _ => null,
    };
}
