/*
 * Turns the window's SDL events into calls on Devices and Gamepads. Receive takes one event at a
 * time and translates its codes, buttons and coordinates; mouse presses and fingers go through
 * Press and Report, which remember earlier events. In the Events phase of each frame two more
 * steps follow the text fields and the mouse's arrow. It must be disposed, or its subscriptions to
 * the window and to App.Resetting keep it alive.
 */
using Dova.Engine.Interface;
using Dova.Engine.Windowing;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Input;

/// <summary>Reports what the window's devices do.</summary>
public sealed unsafe class WindowInput : IDisposable
{
    readonly GameWindow window;
    readonly bool hasGamepads;
    /// <summary>
    /// The index is the touch's number, the value SDL's id; a default entry is a free number, so
    /// the list never shrinks.
    /// </summary>
    readonly List<SDL_FingerID> fingers = [];
    readonly PointerSight pointer = new();
    readonly Gamepads gamepads = new();
    (SDL_MouseButtonEvent Event, long Frame) lastPress;
    /// <summary>
    /// isTyping is what SDL was last told. isHeldOver means that the last key event was a repeat of
    /// a key that already counts as pressed, and it mutes the text that comes with it.
    /// </summary>
    bool isTyping, isHeldOver;

    public WindowInput(GameWindow window)
    {
        this.window = window;
        // A failure costs only the gamepads, and Dispose then leaves the subsystem alone.
        hasGamepads = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        if (!hasGamepads)
            Log.Warning($"Gamepads can't be used: {SDL_GetError()}");
        window.EventReceived += Receive;
        // Or the first key would make the tables of all keys, in the frame that also starts a race.
        _ = Keyboard.IsPressed(ScanCodes.KeyOf(SDL_Scancode.SDL_SCANCODE_W));
        Clipboard.System = (() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        Attach();
        App.Resetting += Attach;
    }

    public void Dispose()
    {
        // Goes first, so that a reset can't put back the two steps removed below.
        App.Resetting -= Attach;
        FrameLoop.Remove(FramePhase.Events, FollowTyping);
        FrameLoop.Remove(FramePhase.Events, pointer.Follow);
        window.EventReceived -= Receive;
        Clipboard.System = null;
        if (hasGamepads)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    /// <summary>Some window managers take a quick click first and then play it again, and it would buy twice. No finger is that fast.</summary>
    void Press(MouseButton button, in SDL_MouseButtonEvent press)
    {
        const ulong EchoNanoseconds = 50_000_000;

        var (before, frame) = lastPress;
        // Replaced before the test, so each press is measured against the one directly before it,
        // even if that was dropped.
        lastPress = (press, Devices.Frame);
        // A second click of the same button at the same place is an echo after 20 ms, but not
        // after 60. In a later frame it is dropped and the first press stands; in the same frame
        // it replaces the first.
        var isEcho = (press.button, press.x, press.y) == (before.button, before.x, before.y) && press.timestamp - before.timestamp < EchoNanoseconds;
        if (isEcho && frame != Devices.Frame)
            return;
        // Only the second knows where a drag has gone.
        if (isEcho)
            Devices.TakeBack(button);
        Devices.MoveMouse(Pixels(press.x, press.y));
        Devices.Press(button);
    }

    /// <summary>
    /// Runs at the start and at each App.Resetting, so that the steps are registered anew after a
    /// reset.
    /// </summary>
    void Attach()
    {
        FrameLoop.Add(FramePhase.Events, FollowTyping);
        FrameLoop.Add(FramePhase.Events, pointer.Follow);
    }

    /// <summary>Letters are asked for only while a text field wants them: on some systems that opens a keyboard on the screen.</summary>
    void FollowTyping()
    {
        if (isTyping == EventSystem.IsTyping)
            return;
        // The two differ here, so flipping takes over the new state, and SDL hears of each change
        // once.
        isTyping = !isTyping;
        if (isTyping)
            SDL_StartTextInput(window.Handle);
        else
            SDL_StopTextInput(window.Handle);
    }

    void Receive(SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                gamepads.RepeatAxes();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !GameWindow.IsFullScreenKey(e.key):
                var pressed = ScanCodes.KeyOf(e.key.scancode);
                // A field has the keys that were pressed for it, and a throttle that is still held from the race writes nothing.
                isHeldOver = e.key.repeat && Keyboard.IsPressed(pressed);
                // Repeats count only while a text field is in use; elsewhere a held key is a
                // single press.
                if (pressed != Key.None && !isHeldOver && (!e.key.repeat || EventSystem.IsTyping))
                    Devices.Press(pressed);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                isHeldOver = false;
                // Has no condition on typing: a key that went down before a field took over must
                // still come up.
                if (ScanCodes.KeyOf(e.key.scancode) is not Key.None and var released)
                    Devices.Release(released);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when !isHeldOver:
                if (e.text.GetText() is { Length: > 0 } text)
                    Devices.Type(text);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Devices.MoveMouse(Pixels(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when ButtonOf(e.button) is { } button:
                Press(button, e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(e.button) is { } button:
                Devices.MoveMouse(Pixels(e.button.x, e.button.y));
                Devices.Release(button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Devices.Scroll(new Vector2(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Report(e.tfinger, TouchPhase.Began);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Report(e.tfinger, TouchPhase.Moved);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Report(e.tfinger, TouchPhase.Ended);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Report(e.tfinger, TouchPhase.Canceled);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                // SDL reports a gamepad's buttons and axes only once it is opened. The handle
                // isn't kept, as SDL finds it again by id for closing.
                gamepads.Add((uint)e.gdevice.which, SignsOf(SDL_OpenGamepad(e.gdevice.which)));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                SDL_CloseGamepad(SDL_GetGamepadFromID(e.gdevice.which));
                gamepads.Remove((uint)e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN when ButtonOf(e.gbutton) is { } button:
                gamepads.Press((uint)e.gbutton.which, button);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP when ButtonOf(e.gbutton) is { } button:
                gamepads.Release((uint)e.gbutton.which, button);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                Report(e.gaxis);
                break;
        }
    }

    /// <summary>Fingers get the lowest free number, so that the first is 0 like the mouse.</summary>
    void Report(in SDL_TouchFingerEvent finger, TouchPhase phase)
    {
        var id = fingers.IndexOf(finger.fingerID);
        if (id < 0)
        {
            if (phase != TouchPhase.Began)
                return;
            // With fingers 0 and 1 down and 0 lifted, the next gets 0 while the other stays 1.
            id = fingers.IndexOf(default);
            if (id < 0)
            {
                id = fingers.Count;
                fingers.Add(default);
            }
            fingers[id] = finger.fingerID;
        }
        // Frees the number at once, so a new finger can get it while TouchScreen still lists the
        // ended touch; MustWait is true for it then.
        if (phase is TouchPhase.Ended or TouchPhase.Canceled)
            fingers[id] = default;
        // SDL gives fractions of the window with y down: (0.25, 0.25) on 1920 by 1080 becomes
        // (480, 810).
        Devices.Touch(id, phase, new Vector2(finger.x * Screen.Width, (1 - finger.y) * Screen.Height));
    }

    /// <summary>The system tells of one axis at a time, and a stick has two.</summary>
    void Report(SDL_GamepadAxisEvent e)
    {
        var pad = SDL_GetGamepadFromID(e.which);
        var moved = (SDL_GamepadAxis)e.axis;
        switch (moved)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                // Both axes go out together, or a move in x would lose y. SDL's y grows downwards,
                // hence the minus.
                Move(GamepadAxis.LeftStick, Read(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX), -Read(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY));
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY:
                Move(GamepadAxis.RightStick, Read(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX), -Read(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY));
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER: Move(GamepadAxis.LeftTrigger, Read(moved), 0); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER: Move(GamepadAxis.RightTrigger, Read(moved), 0); break;
        }

        // The moved axis comes from the event, the other from SDL's current state. 32767 gives 1,
        // while -32768 ends a hair below -1.
        float Read(SDL_GamepadAxis axis) => (axis == moved ? e.value : SDL_GetGamepadAxis(pad, axis)) / (float)short.MaxValue;

        void Move(GamepadAxis axis, float x, float y) => gamepads.Move((uint)e.which, axis, new Vector2(x, y));
    }

    /// <summary>
    /// The label on the lowest button tells the layout; an A or an unknown label falls to the last
    /// case.
    /// </summary>
    static ButtonSigns SignsOf(SDL_Gamepad* pad) => SDL_GetGamepadButtonLabel(pad, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH) switch
    {
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => ButtonSigns.Shapes,
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => ButtonSigns.LettersFromTheRight,
        _ => ButtonSigns.LettersFromBelow,
    };

    /// <summary>
    /// Scales window units to pixels and turns y up: at density 2 and a height of 1440, (100, 50)
    /// becomes (200, 1340).
    /// </summary>
    Vector2 Pixels(float x, float y) => new(x * window.PixelDensity, Screen.Height - y * window.PixelDensity);

    static MouseButton? ButtonOf(in SDL_MouseButtonEvent e) => e.Button switch
    {
        SDLButton.SDL_BUTTON_LEFT => MouseButton.Left,
        SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
        SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
        _ => null,
    };

    /// <summary>
    /// Null makes the guard in Receive fail, so a button that isn't listed, such as the guide
    /// button, does nothing.
    /// </summary>
    static GamepadButton? ButtonOf(in SDL_GamepadButtonEvent e) => e.Button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => GamepadButton.South,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => GamepadButton.East,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => GamepadButton.West,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => GamepadButton.North,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => GamepadButton.Back,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => GamepadButton.Start,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK => GamepadButton.LeftStickPress,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK => GamepadButton.RightStickPress,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => GamepadButton.LeftShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => GamepadButton.RightShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => GamepadButton.Up,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => GamepadButton.Down,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => GamepadButton.Left,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => GamepadButton.Right,
        _ => null,
    };
}
