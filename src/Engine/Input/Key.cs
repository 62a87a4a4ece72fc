namespace Dova.Engine.Input;

/// <summary>Keys by their place on a keyboard, named as on an American one.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Enter, Escape, Backspace, Tab, Space,
    Minus, Equals, LeftBracket, RightBracket, Backslash, Semicolon, Quote, Backquote, Comma, Period, Slash,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Insert, Delete, Home, End, PageUp, PageDown,
    Right, Left, Down, Up,
    KeypadDivide, KeypadMultiply, KeypadMinus, KeypadPlus, KeypadEnter,
    LeftControl, LeftShift, LeftAlt, RightControl, RightShift, RightAlt,
}

public enum MouseButton { Left, Right, Middle }

/// <summary>By their place, whatever is printed on them.</summary>
public enum GamepadButton
{
    /// <summary>The lower one of the four on the right, then round: right, left, upper.</summary>
    South, East, West, North,
    Back, Start, LeftStickPress, RightStickPress, LeftShoulder, RightShoulder, Up, Down, Left, Right,
}

public enum GamepadAxis { LeftStick, RightStick, LeftTrigger, RightTrigger }

/// <summary>What makers print on the four buttons at the right.</summary>
public enum ButtonSigns
{
    /// <summary>A is the lower one, B the right one.</summary>
    LettersFromBelow,

    /// <summary>A is the right one, B the lower one.</summary>
    LettersFromTheRight,

    /// <summary>Cross, circle, square and triangle.</summary>
    Shapes,
}
