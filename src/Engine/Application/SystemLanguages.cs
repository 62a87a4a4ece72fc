using static SDL.SDL3;

namespace Dova.Engine;

/// <summary>The languages that the user has told the system to prefer.</summary>
public static class SystemLanguages
{
    static SystemLanguages() => App.Resetting += () => Codes = [];

    /// <summary>Such as "de", the best liked first. Empty until the system is asked, so that tests don't depend on their machine.</summary>
    public static IReadOnlyList<string> Codes { get; set; } = [];

    /// <summary>Fills <see cref="Codes"/>.</summary>
    public static unsafe void AskSystem()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        var codes = new List<string>();
        for (var i = 0; locales != null && i < count; i++)
            codes.Add(PtrToStringUTF8(locales[i]->language) ?? "");
        SDL_free(locales);
        Codes = codes;
    }
}
