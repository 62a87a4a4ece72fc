using System.Globalization;

namespace Dova.Play;

/// <summary>The figures of one scenario: a line each, a summary at the end, and whether all of them hold.</summary>
public sealed class Report
{
    readonly List<string> misses = [];
    int figures;

    /// <summary>A figure for the reader.</summary>
    public void Add(string name, object value)
    {
        figures++;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value}"));
    }

    /// <summary>A figure that must hold.</summary>
    public void Check(string name, object value, bool holds)
    {
        Add(name, value);
        if (!holds)
            misses.Add(name);
    }

    /// <summary>Prints the summary and gives the exit code.</summary>
    public int Finish(string scenario)
    {
        Console.WriteLine(misses.Count == 0
            ? $"{scenario}: {figures} figures, all as asked"
            : $"{scenario}: {misses.Count} of {figures} figures missed: {string.Join(", ", misses)}");
        return misses.Count == 0 ? 0 : 1;
    }
}
