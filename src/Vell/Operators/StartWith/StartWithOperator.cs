using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Vell;

/// <summary>Follows a variable, but shows a start value first each time it is enabled. Shows none while disabled.</summary>
public abstract class StartWithOperator<T> : Operator
{
    /// <summary>Read once at each enabling, not followed.</summary>
    public ConstantBindingInfo<T> initialValue = new();

    public BindingInfo source = BindingInfo.Variable<T>();

    readonly ObservableVariable<T> exposedProperty = new();
    VariableBinding<T> initialBinding = null!;

    protected override Type GetInjectionType() => typeof(OperatorVariableViewModel<T>);

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<T>(source).OnChanged(newValue => exposedProperty.Value = newValue).OnCleared(exposedProperty.Clear);
        initialBinding = new VariableBinding<T>(initialValue, this);
        ViewModel = new OperatorVariableViewModel<T>(exposedProperty);
    }

    protected override void OnEnable()
    {
        initialBinding.Bind();
        if (initialBinding.Property.HasValue)
            exposedProperty.Value = initialBinding.Property.Value;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        initialBinding.Unbind();
    }
}

public sealed class BoolStartWithOperator : StartWithOperator<bool>;
public sealed class ColorStartWithOperator : StartWithOperator<Color>;
public sealed class DoubleStartWithOperator : StartWithOperator<double>;
public sealed class FloatStartWithOperator : StartWithOperator<float>;
public sealed class IntStartWithOperator : StartWithOperator<int>;
public sealed class LongStartWithOperator : StartWithOperator<long>;
public sealed class SpriteStartWithOperator : StartWithOperator<Sprite?>;
public sealed class StringStartWithOperator : StartWithOperator<string?>;
public sealed class TransformStartWithOperator : StartWithOperator<Transform?>;
public sealed class Vector2StartWithOperator : StartWithOperator<Vector2>;
public sealed class Vector3StartWithOperator : StartWithOperator<Vector3>;
