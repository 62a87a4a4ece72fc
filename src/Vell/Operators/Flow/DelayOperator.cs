using Dova.Engine;

namespace Vell;

/// <summary>Shows everything some seconds of real time late. What is still on its way when the operator is disabled is lost.</summary>
public abstract class DelayOperator<T>() : FlowOperator<T>("delay")
{
    /// <summary>Seconds; even 0 waits for the next update. Read once, when the component is created.</summary>
    public float delay;

    protected override BindingType[]? AllowedTypes => null;

    protected override IBindingProcessor? GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding)
    {
        if (bindingType != BindingType.Collection)
            return base.GetBindingProcessor(bindingType, fromBinding);
        var rule = new DelayRule<CollectionChange<T>>(delay);
        return new FlowProcessor<CollectionChange<T>>(rule, new CollectionFlowAdapter<T>(fromBinding, this, rule));
    }

    protected override FlowRule<T> MakeRule(BindingType bindingType) => new DelayRule<T>(delay);

    protected override void OnUpdate() => UpdateProcessor();
}

sealed class DelayRule<T>(float delay) : FlowRule<T>
{
    readonly Queue<(T Value, double DueTime)> waiting = [];

    internal override void End() => waiting.Clear();

    internal override void Receive(T value) => waiting.Enqueue((value, Time.RealNow + delay));

    internal override void Update()
    {
        // What arrives because something passes waits for the next frame, or an echo without delay would never end.
        for (var count = waiting.Count; count > 0 && waiting.TryPeek(out var next) && next.DueTime <= Time.RealNow; count--)
        {
            waiting.Dequeue();
            Pass(next.Value);
        }
    }
}

public sealed class BoolDelayOperator : DelayOperator<bool>;
public sealed class DoubleDelayOperator : DelayOperator<double>;
public sealed class FloatDelayOperator : DelayOperator<float>;
public sealed class IntDelayOperator : DelayOperator<int>;
public sealed class LongDelayOperator : DelayOperator<long>;
public sealed class ObjectDelayOperator : DelayOperator<object>;
