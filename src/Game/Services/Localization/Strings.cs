using Dova.Engine;
using Dova.Engine.Input;

namespace Dova.Localization;

/// <summary>The texts of the game in the chosen language. What a table lacks is taken from the English one.</summary>
public static class Strings
{
    const string DefaultCode = "en";

    static readonly HashSet<string> Reported = [];
    static Locale[]? locales;
    static Locale? selected;

    static Strings()
    {
        App.Resetting += () =>
        {
            (locales, selected, Changed) = (null, null, null);
            Reported.Clear();
        };
        Gamepad.SignsChanged += () => Changed?.Invoke();
    }

    /// <summary>Another language is chosen, or a gamepad whose buttons are called otherwise.</summary>
    public static event Action? Changed;

    /// <summary>English, then the others by code.</summary>
    public static IReadOnlyList<Locale> Locales => locales ??= FindLocales();

    public static Locale Default => Locales[0];

    public static Locale Selected
    {
        get => selected ??= Default;
        set
        {
            if (value == Selected)
                return;
            selected = value;
            Changed?.Invoke();
        }
    }

    public static Locale? Find(string? code) => Locales.FirstOrDefault(locale => locale.Code == code);

    public static bool Has(string key) => Default.Entries.ContainsKey(key);

    /// <summary>
    /// The entry with the arguments put in for {0}, {1} and so on. Without arguments it is given as it is written, but for {south}, {east}
    /// and {north}: they stand for what is printed on those buttons of the player's gamepad.
    /// </summary>
    public static string Get(string key, params object?[] arguments)
    {
        if (key.Length == 0)
            return "";
        var locale = Selected.Entries.ContainsKey(key) ? Selected : Default;
        if (!locale.Entries.TryGetValue(key, out var entry) || entry == null)
            return Fault(key, "is in no table.", key);
        entry = NameButtons(entry);
        try
        {
            return arguments.Length == 0 ? entry : locale.Format(entry, arguments);
        }
        catch (Exception e)
        {
            return Fault(key, $"of '{locale.Code}' can't be filled in: {e.Message}", entry);
        }
    }

    static string NameButtons(string entry)
    {
        if (!entry.Contains("{south}") && !entry.Contains("{east}") && !entry.Contains("{north}"))
            return entry;
        var (south, east, north) = Gamepad.Signs switch
        {
            ButtonSigns.Shapes => ("✕", "○", "△"),
            ButtonSigns.LettersFromTheRight => ("B", "A", "X"),
            _ => ("A", "B", "Y"),
        };
        return entry.Replace("{south}", south).Replace("{east}", east).Replace("{north}", north);
    }

    static string Fault(string key, string fault, string shown)
    {
        if (Reported.Add(key))
            Log.Warning($"[Strings] '{key}' {fault}");
        return shown;
    }

    static Locale[] FindLocales()
    {
        var folder = Path.Combine(Assets.ContentPath, "strings");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [];
        return [.. files.Select(file => Path.GetFileNameWithoutExtension(file)).Order().Prepend(DefaultCode).Distinct()
            .Select(code => new Locale(code, Path.Combine(folder, code + ".json")))];
    }
}
