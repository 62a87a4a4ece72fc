using Dova.Engine.Interface;

namespace Dova.Engine.Input;

/// <summary>Brings keys and gamepads to the interface: moving the selection, using it, editing text.</summary>
static class InterfaceKeys
{
    /// <summary>Seconds until a direction that is held moves the selection again, and between the moves after that.</summary>
    const float FirstRepeat = 0.4f, Repeat = 0.11f;

    /// <summary>A stick points somewhere from the first on, and until it is back within the second.</summary>
    const float StickOut = 0.6f, StickBack = 0.4f;

    static MoveDirection? held;
    static SceneObject? moved;
    static double nextMove;

    static bool IsShift => Keyboard.IsPressed(Key.LeftShift) || Keyboard.IsPressed(Key.RightShift);

    static bool IsControl => Keyboard.IsPressed(Key.LeftControl) || Keyboard.IsPressed(Key.RightControl);

    public static void Reset() => (held, moved) = (null, null);

    /// <summary>True when the key wrote into a text field or pressed a control, so that it means nothing else.</summary>
    public static bool Press(Key key)
    {
        var wasTyping = EventSystem.IsTyping;
        if (wasTyping && IsEditing(key) is { } edit)
        {
            EventSystem.Edit(edit, IsShift, IsControl);
            return true;
        }
        switch (key)
        {
            case Key.Left: Hold(MoveDirection.Left); break;
            case Key.Right: Hold(MoveDirection.Right); break;
            case Key.Up: Hold(MoveDirection.Up); break;
            case Key.Down: Hold(MoveDirection.Down); break;
            case Key.Tab: EventSystem.MoveNext(backwards: IsShift); break;
            case Key.Enter or Key.KeypadEnter: return EventSystem.Confirm();
            case Key.Space when !wasTyping: return EventSystem.Submit();
            case Key.Escape: EventSystem.Cancel(); break;
        }
        return wasTyping && key is not (Key.LeftShift or Key.RightShift or Key.LeftControl or Key.RightControl);
    }

    public static void Press(GamepadButton button)
    {
        switch (button)
        {
            case GamepadButton.Left: Hold(MoveDirection.Left); break;
            case GamepadButton.Right: Hold(MoveDirection.Right); break;
            case GamepadButton.Up: Hold(MoveDirection.Up); break;
            case GamepadButton.Down: Hold(MoveDirection.Down); break;
            case GamepadButton.South: EventSystem.Confirm(); break;
            case GamepadButton.East: EventSystem.Cancel(); break;
        }
    }

    /// <summary>
    /// Once a frame, after the reports: follows the stick, and repeats a direction that is held. What is held while another screen comes,
    /// as from the end of a race, means nothing there.
    /// </summary>
    public static void Follow()
    {
        if (held is not { } direction || !IsHeld(direction))
        {
            held = null;
            if (Stick(StickOut) is { } pointed)
                Hold(pointed);
        }
        else if (Time.UnscaledNow >= nextMove && moved != null && moved == EventSystem.Selected)
            Move(direction, Repeat);
    }

    static void Hold(MoveDirection direction)
    {
        held = direction;
        Move(direction, FirstRepeat);
    }

    static void Move(MoveDirection direction, float pause)
    {
        nextMove = Time.UnscaledNow + pause;
        EventSystem.Move(direction);
        moved = EventSystem.Selected;
    }

    static bool IsHeld(MoveDirection direction) => Stick(StickBack) == direction || direction switch
    {
        MoveDirection.Left => Keyboard.IsPressed(Key.Left) || Gamepad.IsPressed(GamepadButton.Left),
        MoveDirection.Right => Keyboard.IsPressed(Key.Right) || Gamepad.IsPressed(GamepadButton.Right),
        MoveDirection.Up => Keyboard.IsPressed(Key.Up) || Gamepad.IsPressed(GamepadButton.Up),
        _ => Keyboard.IsPressed(Key.Down) || Gamepad.IsPressed(GamepadButton.Down),
    };

    static MoveDirection? Stick(float least)
    {
        var stick = Gamepad.Read(GamepadAxis.LeftStick);
        return stick.Length() < least ? null
            : Math.Abs(stick.X) > Math.Abs(stick.Y) ? stick.X < 0 ? MoveDirection.Left : MoveDirection.Right
            : stick.Y < 0 ? MoveDirection.Down : MoveDirection.Up;
    }

    static EditKey? IsEditing(Key key) => key switch
    {
        Key.Left => EditKey.Left,
        Key.Right => EditKey.Right,
        Key.Home => EditKey.Home,
        Key.End => EditKey.End,
        Key.Backspace => EditKey.Backspace,
        Key.Delete => EditKey.Delete,
        Key.A when IsControl => EditKey.SelectAll,
        Key.C when IsControl => EditKey.Copy,
        Key.X when IsControl => EditKey.Cut,
        Key.V when IsControl => EditKey.Paste,
        _ => null,
    };
}
