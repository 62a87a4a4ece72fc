namespace Vell;

/// <summary>How the left side must relate to the right one.</summary>
public enum MathComparisonType { Equals, NotEquals, Greater, GreaterOrEquals, Less, LessOrEquals }

/// <summary>Compares numbers exactly. What is not a number differs from everything and is neither greater nor less.</summary>
public abstract class MathComparerOperator<T> : ComparerOperator<T> where T : INumber<T>
{
    /// <summary>What must hold for the output to be true.</summary>
    public MathComparisonType operation;

    protected override bool Compare(T a, T b) => operation switch
    {
        MathComparisonType.Equals => a == b,
        MathComparisonType.NotEquals => a != b,
        MathComparisonType.Greater => a > b,
        MathComparisonType.GreaterOrEquals => a >= b,
        MathComparisonType.Less => a < b,
        MathComparisonType.LessOrEquals => a <= b,
        _ => false,
    };
}

public sealed class DoubleComparerOperator : MathComparerOperator<double>;
public sealed class FloatComparerOperator : MathComparerOperator<float>;
public sealed class IntComparerOperator : MathComparerOperator<int>;
public sealed class LongComparerOperator : MathComparerOperator<long>;
