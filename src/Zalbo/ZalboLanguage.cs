namespace Brimlo;

/// <summary>The languages that the SDK can be told to speak. <see cref="None"/> leaves it to the system.</summary>
public enum ZalboLanguage { None, English, French, German, Spanish, Italian, Portuguese, Russian, Turkish, Japanese, Korean, Chinese }

static class LanguageConverter
{
    /// <summary>In the order of <see cref="ZalboLanguage"/>.</summary>
    static readonly string[] Codes = ["", "en", "fr", "de", "es", "it", "pt", "ru", "tr", "ja", "ko", "zh"];

    public static string ToCode(ZalboLanguage language) => Codes[(int)language];

    /// <summary>Takes a language's code or its name; anything else is none.</summary>
    public static ZalboLanguage FromText(string text) =>
        Array.Find(Enum.GetValues<ZalboLanguage>(), language => text == ToCode(language) || text == language.ToString());
}
