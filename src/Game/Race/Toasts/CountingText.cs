using Dova.Localization;

namespace Dova.UI.Toasts;

/// <summary>A text with a number that counts while a race runs: each number's text is written once and kept.</summary>
public sealed class CountingText(Func<int, string> write)
{
    readonly Dictionary<int, string> written = [];
    Locale? language;

    public string Of(int number)
    {
        if (language != Strings.Selected)
            written.Clear();
        language = Strings.Selected;
        if (!written.TryGetValue(number, out var text))
            written.Add(number, text = write(number));
        return text;
    }
}
