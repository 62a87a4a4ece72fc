using static SDL.SDL3;

namespace Dova.Engine;

/// <summary>Pages outside the game, shown by the system's browser.</summary>
public static class WebAddress
{
    static WebAddress() => App.Resetting += () => Opener = AskSystem;

    /// <summary>Hands an address to the system; gives false when it can't.</summary>
    public static Func<string, bool> Opener { get; set; } = AskSystem;

    /// <summary>
    /// Opens a page. Anything but an absolute http or https address is refused: addresses come from outside, and a system would
    /// start programs for others.
    /// </summary>
    public static bool Open(string? address)
    {
        if (IsValid(address))
            return Opener(new Uri(address!).AbsoluteUri);
        Log.Warning($"'{address}' is no web address and stays closed.");
        return false;
    }

    /// <summary>Whether <see cref="Open"/> would take it.</summary>
    public static bool IsValid(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    static bool AskSystem(string address) => SDL_OpenURL(address);
}
