using Dova.Localization;

namespace Dova.UI.Motion;

/// <summary>Numbers as text, made once: those of a race change in every frame.</summary>
static class Numerals
{
    static readonly string[] Plain = [.. Enumerable.Range(0, 1000).Select(number => $"{number}")];
    static readonly string[] Seconds = [.. Enumerable.Range(0, 60).Select(number => $":{number:00}")];
    static string[] written = []; // hundredths, in this language
    static Locale? language;

    public static string Of(int number) => number >= 0 && number < Plain.Length ? Plain[number] : Strings.Selected.Group(number);

    /// <summary>With its colon.</summary>
    public static string OfSeconds(int seconds) => Seconds[seconds];

    /// <summary>With its point, or the comma of the language.</summary>
    public static string OfHundredths(int hundredths)
    {
        if (language != Strings.Selected)
            Write(Strings.Selected);
        return written[hundredths];
    }

    static void Write(Locale locale)
    {
        language = locale;
        var point = locale.Culture.NumberFormat.NumberDecimalSeparator;
        written = [.. Enumerable.Range(0, 100).Select(number => $"{point}{number:00}")];
    }
}
