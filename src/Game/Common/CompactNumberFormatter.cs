using System.Globalization;
using System.Text;

namespace Dova.Common;

/// <summary>Short texts for large numbers: 12345 becomes 12.3K.</summary>
public static class CompactNumberFormatter
{
    const ulong LargestPlain = 9999;

    static readonly string[] Suffixes = ["", "K", "M", "B", "T"];
    static readonly StringBuilder sb = new(16);

    /// <summary>Digits are cut, not rounded, so that nobody sees more than there is.</summary>
    public static string Format(long value, int decimals)
    {
        var magnitude = value < 0 ? 0UL - (ulong)value : (ulong)value;
        if (magnitude <= LargestPlain)
            return value.ToString(CultureInfo.InvariantCulture);

        // Whole numbers throughout: as a fraction, 10,200 lies just below 10.2 thousand.
        var unit = 1UL;
        var suffix = 0;
        for (; magnitude / unit >= 1000 && suffix < Suffixes.Length - 1; suffix++)
            unit *= 1000;

        sb.Clear();
        if (value < 0)
            sb.Append('-');
        sb.Append(magnitude / unit);
        AppendFraction(magnitude % unit, unit, decimals);
        return sb.Append(Suffixes[suffix]).ToString();
    }

    static void AppendFraction(ulong rest, ulong unit, int decimals)
    {
        var end = sb.Length;
        sb.Append('.');
        for (var i = 0; i < decimals && rest > 0; i++)
        {
            var digit = rest * 10 / unit;
            rest = rest * 10 % unit;
            sb.Append((char)('0' + digit));
            if (digit > 0)
                end = sb.Length;
        }
        sb.Length = end;
    }
}
