using Dova.Engine;

namespace Vell;

/// <summary>
/// Lets a number glide to its new value. A change shows at once and is replaced by the gliding value in the operator's next update,
/// so what happens before the updates of a frame never jumps on screen.
/// </summary>
public abstract class DampingOperator<T> : ProcessorOperator<T, T> where T : INumber<T>
{
    /// <summary>About how many seconds the value takes.</summary>
    public float damping = 1;

    public bool useUnscaledTime;

    /// <summary>Only variables glide, whatever kind is chosen.</summary>
    protected override IBindingProcessor GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding) =>
        new VariableDampingProcessor<T>(fromBinding, this, damping, useUnscaledTime);

    protected override void OnUpdate() => UpdateProcessor();
}

/// <summary>Follows a variable with a critically damped spring; whole numbers show it rounded.</summary>
public sealed class VariableDampingProcessor<T>(BindingInfo bindingInfo, Component viewModel, float damping, bool useUnscaledTime)
    : VariableBindingProcessor<T, T>(bindingInfo, viewModel), IUpdatableBindingProcessor where T : INumber<T>
{
    bool isDampedValueInitialized;
    float dampedValue;
    float currentVelocity;

    /// <summary>Begins at the input: enabling never shows a way from an old value.</summary>
    public override void Bind()
    {
        base.Bind();
        isDampedValueInitialized = false;
    }

    public void Update()
    {
        var target = float.CreateTruncating(variableBinding.Property.Value);
        if (!isDampedValueInitialized)
        {
            dampedValue = target;
            currentVelocity = 0;
            isDampedValueInitialized = true;
        }
        var deltaTime = useUnscaledTime ? Time.UnscaledDeltaTime : Time.DeltaTime;
        dampedValue = Smooth.Damp(dampedValue, target, ref currentVelocity, damping, deltaTime);
        OnBoundVariableChanged(MathOperations.Round<T>(dampedValue));
    }

    protected override T ProcessValue(T value) => value;
}

public sealed class FloatDampingOperator : DampingOperator<float>;
public sealed class IntDampingOperator : DampingOperator<int>;
