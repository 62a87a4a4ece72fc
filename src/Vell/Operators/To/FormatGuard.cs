using System.Globalization;
using Dova.Engine;

namespace Vell;

/// <summary>Fills formats that people wrote. A faulty one is reported once, not at every change of a value.</summary>
sealed class FormatGuard
{
    string? faulty;

    /// <summary>Null for a faulty format.</summary>
    public string? Format(string format, Component owner, params ReadOnlySpan<object?> arguments)
    {
        if (format == faulty)
            return null;
        try
        {
            return string.Format(CultureInfo.CurrentCulture, format, arguments);
        }
        catch (FormatException e)
        {
            faulty = format;
            Log.Error($"The format \"{format}\" can't be filled with {arguments.Length} values: {e.Message}", owner);
            return null;
        }
    }
}

static class Seconds
{
    /// <summary>To whole milliseconds, halves away from zero; what no time span holds gives the nearest one.</summary>
    public static TimeSpan ToTimeSpan(float seconds)
    {
        var milliseconds = Math.Round(seconds * 1000.0, MidpointRounding.AwayFromZero);
        return new TimeSpan(long.CreateSaturating(milliseconds * TimeSpan.TicksPerMillisecond));
    }
}
