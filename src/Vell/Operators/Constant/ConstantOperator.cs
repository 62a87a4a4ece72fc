/*
 * Carries the value of one binding, a constant or a variable, over to exposedVariable. OnCreate
 * registers both callbacks: a change writes the new value, a clear empties the output. The sealed
 * classes add no code and only fix the type.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Vell;

/// <summary>Shows a fixed value, or follows a variable instead. Shows none while disabled.</summary>
public abstract class ConstantOperator<T> : VariableOperator<T>
{
    /// <summary>Uses its constant unless told otherwise.</summary>
    public ConstantBindingInfo<T> value = new(true, default!);

    protected override void OnCreate()
    {
        base.OnCreate();
        // exposedVariable.Clear is tied to the object that exposedVariable holds when this line
        // runs, while the lambda looks the member up at each call. So exposedVariable must exist
        // by now.
        RegisterVariable<T>(value).OnChanged(newValue => exposedVariable.Value = newValue).OnCleared(exposedVariable.Clear);
    }
}

public sealed class BoolConstantOperator : ConstantOperator<bool>;
public sealed class ColorConstantOperator : ConstantOperator<Color>;
public sealed class DoubleConstantOperator : ConstantOperator<double>;
public sealed class FloatConstantOperator : ConstantOperator<float>;
public sealed class IntConstantOperator : ConstantOperator<int>;
public sealed class LongConstantOperator : ConstantOperator<long>;
public sealed class SpriteConstantOperator : ConstantOperator<Sprite?>;
public sealed class StringConstantOperator : ConstantOperator<string?>;
public sealed class TransformConstantOperator : ConstantOperator<Transform?>;
public sealed class Vector2ConstantOperator : ConstantOperator<Vector2>;
public sealed class Vector3ConstantOperator : ConstantOperator<Vector3>;
