using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Vell;

/// <summary>Follows a variable, but shows a start value first each time it is enabled. Shows none while disabled.</summary>
public abstract class StartWithOperator<T> : VariableOperator<T>
{
    /// <summary>Read once at each enabling, not followed.</summary>
    public ConstantBindingInfo<T> initialValue = new();

    /// <summary>The variable that is followed afterwards.</summary>
    public BindingInfo source = BindingInfo.Variable<T>();

    VariableBinding<T> initialBinding = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<T>(source).OnChanged(newValue => exposedVariable.Value = newValue).OnCleared(exposedVariable.Clear);
        initialBinding = new VariableBinding<T>(initialValue, this);
    }

    protected override void OnEnable()
    {
        initialBinding.Bind();
        if (initialBinding.Property.HasValue)
            exposedVariable.Value = initialBinding.Property.Value;
        // A view that heard the start value may have closed itself.
        if (IsActiveAndEnabled)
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
