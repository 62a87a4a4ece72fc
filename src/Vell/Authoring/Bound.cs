namespace Vell;

/// <summary>A value of a view model that the parts of a template can show.</summary>
public class Bound(ViewModelComponent container, string path, Type valueType)
{
    /// <summary>Its object is switched on for as long as the view is.</summary>
    public ViewModelComponent Container => container;

    /// <summary>The type of its values.</summary>
    public Type ValueType => valueType;

    /// <summary>Points a slot at it.</summary>
    public void Bind(BindingInfo slot) => slot.To(container, path);
}

/// <inheritdoc/>
public sealed class Bound<T>(ViewModelComponent container, string path, Type valueType) : Bound(container, path, valueType)
{
    /// <summary>The same value in another form.</summary>
    public Bound<TTo> As<TTo>(Func<T, TTo> convert) => Through<ConvertOperator<T, TTo>, TTo>(step => step.convert = convert);

    /// <summary>What a converter makes of it.</summary>
    public Bound<TTo> Through<TOperator, TTo>(Action<TOperator>? configure = null) where TOperator : ToOperator<T, TTo>, new()
    {
        var step = Container.Owner.AddComponent(configure);
        Bind(step.fromBinding);
        return new(step, nameof(OperatorVariableViewModel<>.Value), typeof(TTo));
    }
}

/// <summary>A converter whose rule the template gives.</summary>
sealed class ConvertOperator<TFrom, TTo> : ToOperator<TFrom, TTo>
{
    public Func<TFrom, TTo> convert = null!;

    protected override TTo Convert(TFrom value) => convert(value);
}
