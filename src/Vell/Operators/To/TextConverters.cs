using System.Globalization;
using System.Text;

namespace Vell;

/// <summary>The value's own text; nothing gives the empty text.</summary>
public sealed class ToStringOperator : ToOperator<object?, string>
{
    protected override string Convert(object? value) => value?.ToString() ?? "";
}

/// <summary>Short date and long time.</summary>
public sealed class DateTimeToStringOperator : ToOperator<DateTime, string>
{
    protected override string Convert(DateTime value) => value.ToString("G", CultureInfo.CurrentCulture);
}

/// <summary>Seconds as a clock shows them.</summary>
public sealed class FloatToTimeSpanStringOperator : ToOperator<float, string>
{
    /// <summary>Gets the time span as its one value.</summary>
    public string format = @"{0:mm\:ss\:ff}";

    readonly FormatGuard guard = new();
    string lastText = "";

    protected override string Convert(float value) =>
        guard.Format(format, this, Seconds.ToTimeSpan(value)) is { } text ? lastText = text : lastText;
}

/// <summary>Nothing for zero and below, which have no Roman numeral.</summary>
public sealed class IntToRomanOperator : ToOperator<int, string>
{
    static readonly (int Number, string RomanSymbol)[] Map =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"),
        (4, "IV"), (1, "I"),
    ];

    static readonly StringBuilder StringBuilder = new();

    protected override string Convert(int value)
    {
        StringBuilder.Clear();
        foreach (var (number, romanSymbol) in Map)
            for (; value >= number; value -= number)
                StringBuilder.Append(romanSymbol);
        return StringBuilder.ToString();
    }
}
