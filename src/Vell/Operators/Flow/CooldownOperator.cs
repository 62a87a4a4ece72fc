using Dova.Engine;

namespace Vell;

/// <summary>
/// Lets a value through at once when the last one is long enough ago; else the latest waits until then. Slow motion doesn't stretch it.
/// </summary>
public class CooldownOperator<T>() : FlowOperator<T>("cooldown")
{
    /// <summary>The least seconds between two values; read once, when the component is created.</summary>
    public float cooldown = 1;

    protected override FlowRule<T> MakeRule(BindingType bindingType) =>
        new CooldownRule<T>(cooldown, dropsHeld: bindingType == BindingType.Variable);

    protected override void OnUpdate() => UpdateProcessor();
}

/// <summary>Of a variable only the latest value counts; a request or event that waits is still due after a newer one has passed.</summary>
sealed class CooldownRule<T>(float cooldown, bool dropsHeld) : FlowRule<T>
{
    double lastPassed;
    double timeLeft;
    T held = default!;

    internal override void Begin() => lastPassed = double.NegativeInfinity;

    internal override void Receive(T value)
    {
        var elapsed = Time.UnscaledNow - lastPassed;
        if (elapsed >= cooldown)
        {
            lastPassed = Time.UnscaledNow;
            if (dropsHeld)
                timeLeft = 0;
            Pass(value);
            return;
        }
        timeLeft = cooldown - elapsed;
        held = value;
    }

    internal override void Update()
    {
        if (timeLeft <= 0)
            return;
        timeLeft -= Time.UnscaledDeltaTime;
        if (timeLeft > 0)
            return;
        lastPassed = Time.UnscaledNow;
        Pass(held);
    }
}

public sealed class BoolCooldownOperator : CooldownOperator<bool>;
public sealed class DoubleCooldownOperator : CooldownOperator<double>;
public sealed class FloatCooldownOperator : CooldownOperator<float>;
public sealed class IntCooldownOperator : CooldownOperator<int>;
public sealed class ObjectCooldownOperator : CooldownOperator<object>;
public sealed class StringCooldownOperator : CooldownOperator<string>;
