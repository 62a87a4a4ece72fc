using Dova.Localization;

namespace Dova.UI.Motion;

/// <summary>Numbers as text, made once: those of a race change in every frame.</summary>
static class Numerals
{
    static readonly string[] Plain = [.. Enumerable.Range(0, 1000).Select(number => $"{number}")];
    static readonly string[] Seconds = [.. Enumerable.Range(0, 60).Select(number => $":{number:00}")];
    static string[] hundredthsNow = [];
    static string point = "";

    public static string Of(int number) => number >= 0 && number < Plain.Length ? Plain[number] : Strings.Selected.Group(number);

    /// <summary>With its colon.</summary>
    public static string OfSeconds(int seconds) => Seconds[seconds];

    /// <summary>With its point, or the comma of the language.</summary>
    public static string OfHundredths(int hundredths)
    {
        var pointNow = Strings.Selected.Culture.NumberFormat.NumberDecimalSeparator;
        if (point != pointNow)
            (point, hundredthsNow) = (pointNow, [.. Enumerable.Range(0, 100).Select(number => $"{pointNow}{number:00}")]);
        return hundredthsNow[hundredths];
    }
}
