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

    /// <summary>Glides on through slow motion and pauses.</summary>
    public bool useUnscaledTime;

    protected override BindingType[]? AllowedTypes => [BindingType.Variable];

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
    double dampedValue;
    float currentVelocity;

    float DeltaTime => useUnscaledTime ? Time.UnscaledDeltaTime : Time.DeltaTime;

    /// <summary>Begins at the input: enabling never shows a way from an old value.</summary>
    public override void Bind()
    {
        base.Bind();
        isDampedValueInitialized = false;
    }

    public void Update()
    {
        var target = double.CreateTruncating(variableBinding.Property.Value);
        if (!isDampedValueInitialized || !float.IsFinite((float)(dampedValue - target)))
        {
            dampedValue = target;
            currentVelocity = 0;
            isDampedValueInitialized = true;
        }
        // The spring works on the distance: steps added to a large number itself get lost, and a million would end at 999,999.
        if (double.IsFinite(target))
            dampedValue = target + Smooth.Damp((float)(dampedValue - target), 0, ref currentVelocity, damping, DeltaTime);
        OnBoundVariableChanged(MathOperations.Round<T>(dampedValue));
    }

    protected override T ProcessValue(T value) => value;
}

public sealed class FloatDampingOperator : DampingOperator<float>;
public sealed class IntDampingOperator : DampingOperator<int>;
