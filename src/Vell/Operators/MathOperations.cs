namespace Vell;

/// <summary>What operators calculate with.</summary>
public enum MathOperationType { Addition, Subtraction, Multiplication, Division, Power }

/// <summary>Arithmetic that never fails on a screen: whole numbers wrap around, and a division by zero gives zero.</summary>
static class MathOperations
{
    public static T Calculate<T>(MathOperationType operation, T a, T b) where T : INumber<T> => operation switch
    {
        MathOperationType.Addition => a + b,
        MathOperationType.Subtraction => a - b,
        MathOperationType.Multiplication => a * b,
        MathOperationType.Division => Divide(a, b),
        MathOperationType.Power => Round<T>(Power(a, b)),
        _ => T.Zero,
    };

    /// <summary>In double precision for the types that have more digits than a float.</summary>
    public static double Power<T>(T a, T b) where T : INumber<T> =>
        typeof(T) == typeof(long) || typeof(T) == typeof(double)
            ? Math.Pow(double.CreateTruncating(a), double.CreateTruncating(b))
            : SinglePower(a, b);

    public static float SinglePower<T>(T a, T b) where T : INumber<T> =>
        MathF.Pow(float.CreateTruncating(a), float.CreateTruncating(b));

    /// <summary>The number itself, for whole types the nearest that they hold; halves go to the even neighbour.</summary>
    public static T Round<T>(double value) where T : INumber<T> => T.CreateSaturating(IsWhole<T>() ? Math.Round(value) : value);

    static T Divide<T>(T a, T b) where T : INumber<T>
    {
        if (!IsWhole<T>())
            return a / b;
        if (b == T.Zero)
            return T.Zero;
        // The smallest number has no opposite; it stays what it is instead of failing.
        return b == -T.One ? T.Zero - a : a / b;
    }

    static bool IsWhole<T>() where T : INumber<T> => typeof(T) == typeof(int) || typeof(T) == typeof(long);
}
