namespace Vell;

/// <summary>Lets only the first values after each enabling through.</summary>
public class TakeOperator<T>() : FlowOperator<T>("take")
{
    /// <summary>How many to take; stored under the name that the skip operator uses.</summary>
    public int skipAmount = 1;

    protected override FlowRule<T> MakeRule(BindingType bindingType) => new TakeRule<T>(skipAmount);
}

sealed class TakeRule<T>(int takeAmount) : FlowRule<T>
{
    int taken;

    internal override void Begin() => taken = 0;

    internal override void Receive(T value)
    {
        if (taken >= takeAmount)
            return;
        taken++;
        Pass(value);
    }
}

public sealed class BoolTakeOperator : TakeOperator<bool>;
public sealed class DoubleTakeOperator : TakeOperator<double>;
public sealed class FloatTakeOperator : TakeOperator<float>;
public sealed class IntTakeOperator : TakeOperator<int>;
public sealed class LongTakeOperator : TakeOperator<long>;
public sealed class ObjectTakeOperator : TakeOperator<object>;
