using System.Globalization;
using Dova.Engine;

namespace Vell;

/// <summary>The opposite of a flag.</summary>
public sealed class BoolInvertOperator : ToOperator<bool, bool>
{
    protected override bool Convert(bool value) => !value;
}

/// <summary>The nearest float.</summary>
public sealed class IntToFloatOperator : ToOperator<int, float>
{
    protected override float Convert(int value) => value;
}

/// <summary>Keeps the low 32 bits.</summary>
public sealed class LongToIntOperator : ToOperator<long, int>
{
    protected override int Convert(long value) => unchecked((int)value);
}

/// <summary>Values beyond the whole numbers give the nearest one.</summary>
public sealed class FloatToIntOperator : ToOperator<float, int>
{
    /// <summary>Which way fractions go.</summary>
    public CrunchMode mode;

    /// <summary>Rounding takes halves to the even neighbour.</summary>
    public enum CrunchMode { Round, Floor, Ceil }

    protected override int Convert(float value) => int.CreateSaturating(mode switch
    {
        CrunchMode.Floor => MathF.Floor(value),
        CrunchMode.Ceil => MathF.Ceiling(value),
        _ => MathF.Round(value),
    });
}

/// <summary>Reads a number. A text that is none is reported once and leaves the last number.</summary>
public sealed class StringToFloatOperator : ToOperator<string?, float>
{
    float lastNumber;
    bool hasReported;

    protected override float Convert(string? value)
    {
        if (float.TryParse(value, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.CurrentCulture, out var number))
            return lastNumber = number;
        if (!hasReported)
            Log.Error($"\"{value}\" is not a number", this);
        hasReported = true;
        return lastNumber;
    }
}
