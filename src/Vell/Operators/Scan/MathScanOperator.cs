namespace Vell;

/// <summary>A running sum, difference, product, quotient or power.</summary>
public abstract class MathScanOperator<T> : ScanOperator<T> where T : INumber<T>
{
    /// <summary>What stands between the result so far and each new value.</summary>
    public MathOperationType operation;

    int callCount;

    protected override void OnEnable()
    {
        callCount = 0;
        base.OnEnable();
    }

    protected override T GetInitialAccumulatedValue() =>
        operation is MathOperationType.Addition or MathOperationType.Subtraction ? T.Zero : T.One;

    protected override T Scan(T value, T accumulatedValue)
    {
        var isFirst = callCount++ == 0;
        return operation switch
        {
            // The first value is the base, not an exponent of the start value.
            MathOperationType.Power => isFirst ? value : T.CreateSaturating(MathOperations.SinglePower(accumulatedValue, value)),
            >= MathOperationType.Addition and < MathOperationType.Power => MathOperations.Calculate(operation, accumulatedValue, value),
            _ => value,
        };
    }
}

public sealed class DoubleScanOperator : MathScanOperator<double>;
public sealed class FloatScanOperator : MathScanOperator<float>;
public sealed class IntScanOperator : MathScanOperator<int>;
public sealed class LongScanOperator : MathScanOperator<long>;
