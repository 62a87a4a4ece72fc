using Dova.Engine.Interface;

namespace Dova.Engine.Input;

/// <summary>Brings keys and gamepad buttons to the interface: moving the selection, using it, editing text.</summary>
public static class InterfaceKeys
{
    /// <summary>Off while keys steer a vehicle; text fields still work.</summary>
    public static bool MovesSelection { get; set; } = true;

    static bool IsShift => Keyboard.IsPressed(Key.LeftShift) || Keyboard.IsPressed(Key.RightShift);

    static bool IsControl => Keyboard.IsPressed(Key.LeftControl) || Keyboard.IsPressed(Key.RightControl);

    internal static void Reset() => MovesSelection = true;

    /// <summary>True when a text field took the key, so that it means nothing else.</summary>
    internal static bool Press(Key key)
    {
        if (EventSystem.IsTyping && IsEditing(key) is { } edit)
        {
            EventSystem.Edit(edit, IsShift, IsControl);
            return true;
        }
        var wasTyping = EventSystem.IsTyping;
        if (wasTyping || MovesSelection || key == Key.Escape)
            switch (key)
            {
                case Key.Left: EventSystem.Move(MoveDirection.Left); break;
                case Key.Right: EventSystem.Move(MoveDirection.Right); break;
                case Key.Up: EventSystem.Move(MoveDirection.Up); break;
                case Key.Down: EventSystem.Move(MoveDirection.Down); break;
                case Key.Tab: EventSystem.MoveNext(backwards: IsShift); break;
                case Key.Enter or Key.KeypadEnter: EventSystem.Submit(); break;
                case Key.Space when !wasTyping: EventSystem.Submit(); break;
                case Key.Escape: EventSystem.Cancel(); break;
            }
        return wasTyping && key is not (Key.LeftShift or Key.RightShift or Key.LeftControl or Key.RightControl);
    }

    internal static void Press(GamepadButton button)
    {
        if (!MovesSelection && button != GamepadButton.East)
            return;
        switch (button)
        {
            case GamepadButton.Left: EventSystem.Move(MoveDirection.Left); break;
            case GamepadButton.Right: EventSystem.Move(MoveDirection.Right); break;
            case GamepadButton.Up: EventSystem.Move(MoveDirection.Up); break;
            case GamepadButton.Down: EventSystem.Move(MoveDirection.Down); break;
            case GamepadButton.South: EventSystem.Submit(); break;
            case GamepadButton.East: EventSystem.Cancel(); break;
        }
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
