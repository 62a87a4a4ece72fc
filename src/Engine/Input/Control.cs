namespace Dova.Engine.Input;

/// <summary>
/// One thing that can be moved or pressed, known by a path such as "keyboard/space", "gamepad/leftStick" or "screen/steering".
/// </summary>
public sealed class Control
{
    /// <summary>From here on something counts as pressed.</summary>
    const float PressPoint = 0.5f;

    static readonly Dictionary<string, Control> Known = new(StringComparer.OrdinalIgnoreCase);

    Control(string path) => Path = path;

    internal event Action? Changed;

    /// <summary>Device and name; case doesn't count.</summary>
    public string Path { get; }

    /// <summary>Both axes, or the pressure in x.</summary>
    public Vector2 Value { get; private set; }

    /// <summary>From half its way on.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>Whether it went down in this frame.</summary>
    public bool WasPressed => pressedIn == Devices.Frame;

    /// <summary>Whether it came up in this frame.</summary>
    public bool WasReleased => releasedIn == Devices.Frame;

    long pressedIn = -1, releasedIn = -1;

    /// <summary>The control at a path. One that no device has stays at rest until something on screen moves it.</summary>
    public static Control Find(string path)
    {
        if (!Known.TryGetValue(path, out var control))
            Known[path] = control = new Control(path);
        return control;
    }

    /// <summary>Whether a change to this value would be a second press or release within one frame, which nobody could see.</summary>
    internal bool MustWait(Vector2 value) => (WasPressed || WasReleased) && IsDown(value) != IsPressed;

    /// <summary>Moves it at once; for controls that no device has.</summary>
    public void Set(Vector2 value)
    {
        if (value == Value)
            return;
        Value = value;
        var isDown = IsDown(value);
        if (isDown != IsPressed)
        {
            IsPressed = isDown;
            if (isDown)
                pressedIn = Devices.Frame;
            else
                releasedIn = Devices.Frame;
        }
        Changed?.Invoke();
    }

    internal static void ReleaseAll()
    {
        foreach (var control in Known.Values.ToArray())
            control.Set(Vector2.Zero);
    }

    internal static void Forget()
    {
        foreach (var control in Known.Values)
        {
            control.Changed = null;
            control.Value = default;
            control.IsPressed = false;
            control.pressedIn = control.releasedIn = -1;
        }
    }

    static bool IsDown(Vector2 value) => value.LengthSquared() >= PressPoint * PressPoint;
}
