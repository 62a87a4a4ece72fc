/*
 * Translates SDL scancodes into Key through a table built once by matching names; a code without
 * an entry gives the default Key, which WindowInput tests as Key.None.
 */
using SDL;

namespace Dova.Engine.Input;

/// <summary>The system's numbers for keys.</summary>
static class ScanCodes
{
    static readonly Dictionary<SDL_Scancode, Key> Keys = Read();

    public static Key KeyOf(SDL_Scancode code) => Keys.GetValueOrDefault(code);

    static Dictionary<SDL_Scancode, Key> Read()
    {
        var keys = new Dictionary<SDL_Scancode, Key>();
        // A key whose name doesn't parse gets no entry, without an error.
        foreach (var key in Enum.GetValues<Key>())
            if (key != Key.None && Enum.TryParse<SDL_Scancode>("SDL_SCANCODE_" + NameOf(key), ignoreCase: true, out var code))
                keys[code] = key;
        return keys;
    }

    /// <summary>
    /// Digit7 becomes 7 and so SDL_SCANCODE_7; the range relies on Key listing the digits together,
    /// Digit1 first and Digit0 last.
    /// </summary>
    static string NameOf(Key key) => key switch
    {
        >= Key.Digit1 and <= Key.Digit0 => key.ToString()["Digit".Length..],
        Key.Enter => "RETURN",
        Key.Quote => "APOSTROPHE",
        Key.Backquote => "GRAVE",
        Key.KeypadDivide => "KP_DIVIDE",
        Key.KeypadMultiply => "KP_MULTIPLY",
        Key.KeypadMinus => "KP_MINUS",
        Key.KeypadPlus => "KP_PLUS",
        Key.KeypadEnter => "KP_ENTER",
        Key.LeftControl => "LCTRL",
        Key.LeftShift => "LSHIFT",
        Key.LeftAlt => "LALT",
        Key.RightControl => "RCTRL",
        Key.RightShift => "RSHIFT",
        Key.RightAlt => "RALT",
        _ => key.ToString(),
    };
}
