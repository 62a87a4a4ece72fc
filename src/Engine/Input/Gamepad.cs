namespace Dova.Engine.Input;

/// <summary>All gamepads as one: whichever the player picks up works.</summary>
public static class Gamepad
{
    static readonly Control[] Buttons = [.. Enum.GetNames<GamepadButton>().Select(name => Control.Find($"gamepad/{name}"))];
    static readonly Control[] Axes = [.. Enum.GetNames<GamepadAxis>().Select(name => Control.Find($"gamepad/{name}"))];

    public static bool IsPressed(GamepadButton button) => Buttons[(int)button].IsPressed;

    public static Vector2 Read(GamepadAxis axis) => Axes[(int)axis].Value;

    internal static Control Of(GamepadButton button) => Buttons[(int)button];

    internal static Control Of(GamepadAxis axis) => Axes[(int)axis];
}
