namespace Dova.Engine.Input;

/// <summary>The keys right now. What the player does by name belongs into <see cref="InputActions"/>.</summary>
public static class Keyboard
{
    static readonly Control[] Keys = [.. Enum.GetNames<Key>().Select(name => Control.Find($"keyboard/{name}"))];

    /// <summary>For as long as it is held.</summary>
    public static bool IsPressed(Key key) => Keys[(int)key].IsPressed;

    /// <summary>Only in the frame in which it went down.</summary>
    public static bool WasPressed(Key key) => Keys[(int)key].WasPressed;

    /// <summary>Only in the frame in which it came up.</summary>
    public static bool WasReleased(Key key) => Keys[(int)key].WasReleased;

    internal static Control Of(Key key) => Keys[(int)key];
}

/// <summary>The mouse right now. Its left button also acts as the first touch.</summary>
public static class Mouse
{
    static readonly Control[] Buttons = [.. Enum.GetNames<MouseButton>().Select(name => Control.Find($"mouse/{name}"))];

    /// <summary>In pixels with y up.</summary>
    public static Vector2 Position { get; internal set; }

    /// <summary>For as long as it is held.</summary>
    public static bool IsPressed(MouseButton button) => Buttons[(int)button].IsPressed;

    /// <summary>Only in the frame in which it went down.</summary>
    public static bool WasPressed(MouseButton button) => Buttons[(int)button].WasPressed;

    internal static Control Of(MouseButton button) => Buttons[(int)button];
}
