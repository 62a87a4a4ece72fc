/*
 * Sends events through SDL itself, with virtual gamepads and pushed key events, to check how
 * WindowInput passes them on to the engine. Plug creates a pad, Set moves an axis, Type sends a
 * key with its letter, and Read runs frames and returns what the game would see. Rumble goes the
 * other way: SDL calls Shake, which notes the pad in the static Shaken set. The tests need a
 * TestWindow, and WindowInput must live as long as events are sent.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Tests.Interface;
using Dova.Engine.Tests.Rendering;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Tests.Input;

public sealed unsafe class WindowInputTests
{
    /// <summary>By the gamepad's vendor.</summary>
    static readonly HashSet<nint> Shaken = [];

    [GraphicsFact]
    public void Gamepads_of_the_system_arrive_with_their_sticks_triggers_and_signs()
    {
        // A window without a display never comes to the front.
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        using var test = new TestWindow(withWorld: false);
        using var input = new WindowInput(test.Window);
        // The two pads differ in their ids alone, and those decide which button signs are shown.
        var held = Plug(vendor: 0, product: 0);
        var other = Plug(vendor: 0x054C, product: 0x0CE6);
        Read();
        Set(held, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 1);
        Set(held, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, -1);
        // Triggers begin at -1.
        Set(other, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, -0.8f);
        Assert.Equal((1, -1), Read());
        Assert.Equal(ButtonSigns.LettersFromBelow, Gamepad.Signs);

        SDL_SetJoystickVirtualButton(other, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, true);
        Assert.Equal((0, 0), Read());
        Assert.Equal(ButtonSigns.Shapes, Gamepad.Signs);
        SDL_CloseJoystick(held);
        SDL_CloseJoystick(other);
    }

    [GraphicsFact]
    public void Only_the_gamepad_in_use_shakes()
    {
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        using var test = new TestWindow(withWorld: false);
        using var input = new WindowInput(test.Window);
        // The vendor ids serve as names for the pads in Shaken, so they have to differ.
        var held = Plug(vendor: 1, product: 0);
        var other = Plug(vendor: 2, product: 0);
        Read();
        Assert.Equal([1], ShakenAfter(() => SDL_SetJoystickVirtualButton(held, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, true)));
        Assert.Equal([2], ShakenAfter(() => SDL_SetJoystickVirtualButton(other, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, true)));
        Assert.Equal([], ShakenAfter(() => Devices.Press(Key.W)));
        SDL_CloseJoystick(held);
        SDL_CloseJoystick(other);

        // Ends the shaking left from the step before, then starts a new one, so that the set holds
        // what the device now in use receives. The result is the live set and not a copy: compare
        // it before the next call. After a key press no pad may shake.
        static IEnumerable<nint> ShakenAfter(Action press)
        {
            press();
            Read();
            Haptics.Stop();
            Haptics.PlayConstant(1, 0, 5);
            return Shaken;
        }
    }

    [GraphicsFact]
    public void A_key_that_is_still_held_from_before_writes_nothing_into_a_field()
    {
        using var test = new TestWindow(withWorld: false);
        using var input = new WindowInput(test.Window);
        var stage = new Stage(() => new Element("field").Size(600, 100).With<Image>()[new Element("text").With<RichText>()].With<InputField>());
        var field = stage.Find<InputField>("field");
        field.TextComponent = stage.Find<RichText>("text");

        // The key goes down before the field is active, so its repeats belong to something else,
        // such as walking. A repeat counts only when its first press reached the field, as with
        // the "k", which is written twice.
        Type("w"u8, SDL_Scancode.SDL_SCANCODE_W);
        field.Activate();
        Type("w"u8, SDL_Scancode.SDL_SCANCODE_W, isRepeated: true);
        Type("k"u8, SDL_Scancode.SDL_SCANCODE_K);
        Type("k"u8, SDL_Scancode.SDL_SCANCODE_K, isRepeated: true);

        Assert.Equal("kk", field.Text);
    }

    /// <summary>
    /// Called by SDL from native code, so it has to be static and can't reach a test instance; the
    /// vendor comes back as the user data given in Plug. A deep strength of 0 means the pad has
    /// stopped. Returning true reports success to SDL.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Shake(nint vendor, ushort deep, ushort sharp)
    {
        _ = deep > 0 ? Shaken.Add(vendor) : Shaken.Remove(vendor);
        return true;
    }

    static void Type(ReadOnlySpan<byte> letter, SDL_Scancode code, bool isRepeated = false)
    {
        // SDL copies the event but not the text it points to, so the frame that handles it runs
        // inside this block while the bytes are pinned. The zero byte that ends the string comes
        // with the u8 literal. The key event goes first: a text event doesn't tell whether its key
        // was repeated.
        fixed (byte* text = letter)
        {
            var key = new SDL_Event { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = code, down = true, repeat = isRepeated } };
            var typed = new SDL_Event { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = text } };
            SDL_PushEvent(&key);
            SDL_PushEvent(&typed);
            FrameLoop.RunFrames(1);
        }
    }

    static (float Throttle, float Steering) Read()
    {
        FrameLoop.RunFrames(4);
        return (Gamepad.Read(GamepadAxis.RightTrigger).X, Gamepad.Read(GamepadAxis.LeftStick).X);
    }

    /// <summary>
    /// The value must lie within -1 and 1, as the cast to short is not clamped: -1 gives -32767.
    /// </summary>
    static void Set(SDL_Joystick* pad, SDL_GamepadAxis axis, float value) =>
        SDL_SetJoystickVirtualAxis(pad, (int)axis, (short)(value * short.MaxValue));

    static SDL_Joystick* Plug(ushort vendor, ushort product)
    {
        // SDL checks the version field against the size of the description. The caller owns the
        // opened joystick and has to close it.
        var plan = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            vendor_id = vendor,
            product_id = product,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
            userdata = vendor,
            Rumble = &Shake,
        };
        return SDL_OpenJoystick(SDL_AttachVirtualJoystick(&plan));
    }
}
