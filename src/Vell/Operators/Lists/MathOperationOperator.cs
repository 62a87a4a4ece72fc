namespace Vell;

/// <summary>Calculates with all inputs from left to right: the first minus all others, say.</summary>
public abstract class MathOperationOperator<T> : BindingListOperator<T, T> where T : INumber<T>
{
    /// <summary>What stands between each two inputs.</summary>
    public MathOperationType operation;

    protected override T Process(int triggerIndex, IReadOnlyList<T> list)
    {
        if (operation is < MathOperationType.Addition or > MathOperationType.Power)
            return T.Zero;
        var result = list[0];
        for (var i = 1; i < list.Count; i++)
            result = MathOperations.Calculate(operation, result, list[i]);
        return result;
    }
}

public sealed class DoubleMathOperationOperator : MathOperationOperator<double>;
public sealed class FloatMathOperationOperator : MathOperationOperator<float>;
public sealed class IntMathOperationOperator : MathOperationOperator<int>;
public sealed class LongMathOperationOperator : MathOperationOperator<long>;
