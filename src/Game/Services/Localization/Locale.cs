using System.Globalization;
using System.Text.RegularExpressions;
using Dova.Engine;
using Jeffijoe.MessageFormat;
using Newtonsoft.Json;

namespace Dova.Localization;

/// <summary>A language and its table, "strings/CODE.json", which is read when the first text is asked for.</summary>
public sealed partial class Locale(string code, string file)
{
    const string NameKey = "language.name", DecimalKey = "language.decimal";

    Dictionary<string, string>? entries;
    MessageFormatter? formatter;
    CultureInfo? culture;

    public string Code => code;

    /// <summary>As its own speakers call it.</summary>
    public string Name => Entries.GetValueOrDefault(NameKey, code);

    public IReadOnlyDictionary<string, string> Entries => entries ??= Read();

    /// <summary>Writes numbers as this language does. Thousands stand apart in each: 12 480.</summary>
    public CultureInfo Culture
    {
        get
        {
            if (culture != null)
                return culture;
            culture = (CultureInfo)CultureInfo.GetCultureInfo(code).Clone();
            culture.NumberFormat.NumberGroupSeparator = " ";
            culture.NumberFormat.NumberDecimalSeparator = Entries.GetValueOrDefault(DecimalKey, ".");
            return culture;
        }
    }

    /// <summary>Fills in an entry by this language's rules for plurals. Throws when the entry is broken or lacks an argument.</summary>
    public string Format(string entry, object?[] arguments)
    {
        formatter ??= new MessageFormatter(useCache: true, culture: Culture);
        var named = new Dictionary<string, object?>(arguments.Length);
        for (var i = 0; i < arguments.Length; i++)
            named[i.ToString()] = arguments[i] is LocalizedString inner ? inner.ToString() : arguments[i];
        var text = formatter.FormatMessage(entry, named);
        // The formatter doesn't set thousands apart.
        return arguments.Any(argument => argument is >= 1000 or <= -1000)
            ? LongNumber().Replace(text, number => int.TryParse(number.Value, out var value) && arguments.Any(argument =>
                argument is int given && (given == value || given == -value)) ? Group(value) : number.Value)
            : text;
    }

    /// <summary>12480 as 12 480.</summary>
    public string Group(int number) => number.ToString("#,0", Culture);

    /// <summary>A whole number, not the end of a name or a part of another number.</summary>
    [GeneratedRegex(@"(?<![\p{L}\d.,])\d{4,}(?![.,]?\d)")]
    private static partial Regex LongNumber();

    Dictionary<string, string> Read()
    {
        try
        {
            return Json.Parse(File.ReadAllText(file)).ToObject<Dictionary<string, string>>() ?? [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Strings] content/strings/{code}.json can't be read: {e.Message}");
            return [];
        }
    }
}
