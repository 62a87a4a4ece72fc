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
