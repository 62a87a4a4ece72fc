namespace Dova.Engine.Input;

/// <summary>All gamepads as one: whichever the player picks up works.</summary>
public static class Gamepad
{
    static readonly Control[] Buttons = [.. Enum.GetNames<GamepadButton>().Select(name => Control.Find($"gamepad/{name}"))];
    static readonly Control[] Axes = [.. Enum.GetNames<GamepadAxis>().Select(name => Control.Find($"gamepad/{name}"))];

    static ButtonSigns signs;

    static Gamepad() => App.Resetting += () => (signs, Leading) = (default, 0);

    /// <summary>The player has taken a gamepad with other signs on its buttons.</summary>
    public static event Action? SignsChanged;

    /// <summary>What is printed on the buttons of the one in use.</summary>
    public static ButtonSigns Signs
    {
        get => signs;
        internal set
        {
            if (signs == value)
                return;
            signs = value;
            SignsChanged?.Invoke();
        }
    }

    /// <summary>The system's number for the one that leads; 0 while there is none.</summary>
    internal static uint Leading { get; set; }

    public static bool IsPressed(GamepadButton button) => Buttons[(int)button].IsPressed;

    /// <summary>A stick's two axes from -1 to 1, or a trigger's pressure from 0 to 1 in x.</summary>
    public static Vector2 Read(GamepadAxis axis) => Axes[(int)axis].Value;

    internal static Control Of(GamepadButton button) => Buttons[(int)button];

    internal static Control Of(GamepadAxis axis) => Axes[(int)axis];
}
