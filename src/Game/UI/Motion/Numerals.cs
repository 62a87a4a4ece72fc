namespace Dova.UI.Motion;

/// <summary>Numbers as text, made once: those of a race change in every frame.</summary>
static class Numerals
{
    static readonly string[] Plain = [.. Enumerable.Range(0, 1000).Select(number => $"{number}")];
    static readonly string[] Seconds = [.. Enumerable.Range(0, 60).Select(number => $":{number:00}")];
    static readonly string[] Hundredths = [.. Enumerable.Range(0, 100).Select(number => $".{number:00}")];

    public static string Of(int number) => number >= 0 && number < Plain.Length ? Plain[number] : $"{number}";

    /// <summary>With its colon.</summary>
    public static string OfSeconds(int seconds) => Seconds[seconds];

    /// <summary>With its point.</summary>
    public static string OfHundredths(int hundredths) => Hundredths[hundredths];
}
