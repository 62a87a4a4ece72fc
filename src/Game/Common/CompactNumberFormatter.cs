using System.Globalization;
using System.Text;

namespace Dova.Common;

/// <summary>Short texts for large numbers: 12345 becomes 12.3K.</summary>
public static class CompactNumberFormatter
{
    const ulong LargestPlain = 9999;
    const double SmallestFraction = 1e-7;

    static readonly string[] Suffixes = ["", "K", "M", "B", "T"];
    static readonly StringBuilder sb = new(16);

    /// <summary>Digits are cut, not rounded, so that nobody sees more than there is.</summary>
    public static string Format(long value, int decimals)
    {
        var magnitude = value < 0 ? 0UL - (ulong)value : (ulong)value;
        if (magnitude <= LargestPlain)
            return value.ToString(CultureInfo.InvariantCulture);

        double x = magnitude;
        var suffix = 0;
        while (x >= 1000 && suffix < Suffixes.Length - 1)
        {
            x /= 1000;
            suffix++;
        }

        sb.Clear();
        if (value < 0)
            sb.Append('-');
        var whole = (long)x;
        sb.Append(whole);
        AppendFraction(x - whole, decimals);
        return sb.Append(Suffixes[suffix]).ToString();
    }

    static void AppendFraction(double fraction, int decimals)
    {
        if (decimals < 1 || fraction <= SmallestFraction)
            return;
        var end = sb.Length;
        sb.Append('.');
        for (var i = 0; i < decimals; i++)
        {
            fraction *= 10;
            var digit = (int)fraction;
            fraction -= digit;
            sb.Append((char)('0' + digit));
            if (digit > 0)
                end = sb.Length;
        }
        sb.Length = end;
    }
}
