namespace Vell;

/// <summary>Leaves out the first values after each enabling: an amount of n lets the n-th through as the first.</summary>
public class SkipOperator<T>() : FlowOperator<T>("skip")
{
    /// <summary>The number of the first value to pass: 1 leaves nothing out.</summary>
    public int skipAmount = 1;

    protected override FlowRule<T> MakeRule(BindingType bindingType) => new SkipRule<T>(skipAmount);
}

sealed class SkipRule<T>(int skipAmount) : FlowRule<T>
{
    int received;

    internal override void Begin() => received = 0;

    internal override void Receive(T value)
    {
        if (received < skipAmount)
            received++;
        if (received >= skipAmount)
            Pass(value);
    }
}

public sealed class BoolSkipOperator : SkipOperator<bool>;
public sealed class DoubleSkipOperator : SkipOperator<double>;
public sealed class FloatSkipOperator : SkipOperator<float>;
public sealed class IntSkipOperator : SkipOperator<int>;
public sealed class LongSkipOperator : SkipOperator<long>;
public sealed class ObjectSkipOperator : SkipOperator<object>;
