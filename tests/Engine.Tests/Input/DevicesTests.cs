/*
 * Feeds made-up key, mouse, touch and gamepad events to the engine and reads back what a game
 * would see. Events go in through Devices or a Gamepads object, and FrameLoop.RunFrames then lets
 * them arrive, so a test is mostly about which events share a frame and how many frames pass
 * before the next look. Device state is static, which is why the constructor resets the engine
 * before each test.
 */
using Dova.Engine.Input;

namespace Dova.Engine.Tests.Input;

public sealed class DevicesTests
{
    public DevicesTests() => App.Reset();

    [Fact]
    public void A_key_pressed_twice_within_a_frame_is_seen_twice()
    {
        Devices.Press(Key.Space);
        Devices.Release(Key.Space);
        Devices.Press(Key.Space);
        Devices.Release(Key.Space);

        // Four events are queued before the first frame, and each of the first four frames shows
        // one of them: pressed, released, pressed, released. The fifth has nothing left and gives
        // the dash. If a frame took in all events at once, the second tap would be lost.
        var seen = "";
        for (var i = 0; i < 5; i++)
        {
            FrameLoop.RunFrames(1);
            seen += Keyboard.WasPressed(Key.Space) ? 'v' : Keyboard.WasReleased(Key.Space) ? '^' : '-';
        }
        Assert.Equal("v^v^-", seen);
    }

    [Fact]
    public void The_mouse_is_the_first_touch()
    {
        // The touch begins where the mouse was when the button went down. The two moves after it
        // are merged into one frame, so (130, 50) is never seen and only (160, 90) is. An end
        // takes one frame as well, and then the touch is gone.
        Devices.MoveMouse(new Vector2(100, 50));
        Devices.Press(MouseButton.Left);
        Devices.MoveMouse(new Vector2(130, 50));
        Devices.MoveMouse(new Vector2(160, 90));
        var phases = new List<(TouchPhase, Vector2)>();
        Follow(3);
        Devices.Release(MouseButton.Left);
        Follow(2);

        Assert.Equal(
        [
            (TouchPhase.Began, new Vector2(100, 50)), (TouchPhase.Moved, new Vector2(160, 90)), (TouchPhase.Stationary, new Vector2(160, 90)),
            (TouchPhase.Ended, new Vector2(160, 90)), (TouchPhase.None, default),
        ], phases);

        void Follow(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                FrameLoop.RunFrames(1);
                phases.Add((TouchScreen.Primary.Phase, TouchScreen.Primary.Position));
            }
        }
    }

    [Fact]
    public void A_flick_within_one_frame_begins_and_ends_where_the_finger_did()
    {
        // Beginning and end each get a frame of their own even though they came together, and the
        // move between them leaves no phase. Finger 1 has been down all along but becomes the
        // primary touch only once finger 0 has had its last frame.
        Devices.Touch(0, TouchPhase.Began, new Vector2(10, 10));
        Devices.Touch(1, TouchPhase.Began, new Vector2(500, 10));
        Devices.Touch(0, TouchPhase.Moved, new Vector2(10, 200));
        Devices.Touch(0, TouchPhase.Ended, new Vector2(10, 400));
        FrameLoop.RunFrames(1);
        Assert.Equal((TouchPhase.Began, new Vector2(10, 10)), (TouchScreen.Primary.Phase, TouchScreen.Primary.Position));
        FrameLoop.RunFrames(1);
        Assert.Equal((TouchPhase.Ended, new Vector2(10, 400)), (TouchScreen.Primary.Phase, TouchScreen.Primary.Position));
        FrameLoop.RunFrames(1);
        Assert.Equal(1, TouchScreen.Primary.Id);
    }

    [Fact]
    public void The_mouse_pointer_is_seen_only_while_the_mouse_is_in_use()
    {
        var pointer = new PointerSight();
        // Shown after 1 second without a further move and hidden after 1.5 more, so the limit lies
        // between 1 and 2.5 seconds of rest. A click brings the pointer back, a key hides it
        // within two frames, and a move shows it again.
        Assert.True(IsShown(() => Devices.MoveMouse(new Vector2(5, 5)), seconds: 1));
        Assert.False(IsShown(() => { }, seconds: 1.5f));
        Assert.True(IsShown(() => Devices.Press(MouseButton.Left), seconds: 0.1f));
        Assert.False(IsShown(() => Devices.Press(Key.W), seconds: 0.1f));
        Assert.True(IsShown(() => Devices.MoveMouse(new Vector2(9, 5)), seconds: 0.1f));

        // Runs frames of 0.05 seconds and lets the pointer follow after each, so that resting time
        // adds up as in a game: 0.1 seconds make two frames.
        bool IsShown(Action act, float seconds)
        {
            act();
            for (var time = 0f; time < seconds; time += 0.05f)
            {
                FrameLoop.RunFrames(1, 0.05f);
                pointer.Follow();
            }
            return pointer.IsShown;
        }
    }

    [Fact]
    public void Of_two_gamepads_the_one_last_used_on_purpose_leads()
    {
        var pads = new Gamepads();
        pads.Add(7, ButtonSigns.LettersFromBelow);
        pads.Add(9, ButtonSigns.Shapes);
        pads.Move(7, GamepadAxis.RightTrigger, Vector2.UnitX);
        pads.Press(7, GamepadButton.South);
        Assert.Equal((1, 0, true), Read());

        // Neither a stick at 0.4 nor a trigger at zero counts as use, so pad 7 keeps the lead. The
        // full push further down does count.
        pads.Move(9, GamepadAxis.LeftStick, new Vector2(-0.4f, 0));
        pads.Move(9, GamepadAxis.RightTrigger, Vector2.Zero);
        Assert.Equal((1, 0, true), Read());

        pads.Move(9, GamepadAxis.LeftStick, new Vector2(-1, 0));
        Assert.Equal((0, -1, false), Read());
        Assert.Equal(ButtonSigns.Shapes, Gamepad.Signs);
        // Pad 7 gets the lead back by a new press. Its trigger hasn't been moved since the start,
        // so the 1 that is read shows that values are kept for a pad while another leads.
        pads.Release(7, GamepadButton.South);
        pads.Press(7, GamepadButton.East);
        Assert.Equal((1, 0, false), Read());
        pads.Remove(7);
        // With pad 7 gone the other takes over at once, its stick still held to the left.
        Assert.Equal((0, -1, false), Read());

        static (float Throttle, float Steering, bool IsSouthDown) Read()
        {
            // Several frames, because queued changes of a button may need one each before the last
            // of them shows.
            FrameLoop.RunFrames(3);
            return (Gamepad.Read(GamepadAxis.RightTrigger).X, Gamepad.Read(GamepadAxis.LeftStick).X, Gamepad.IsPressed(GamepadButton.South));
        }
    }

    [Fact]
    public void A_gamepad_that_was_used_last_counts_as_in_use_while_it_is_there()
    {
        // And so does one that meets a new player.
        Preferences.DeleteAll();
        new Gamepads().Add(1, ButtonSigns.Shapes);
        Assert.Equal(InputDevice.Gamepad, Devices.InUse);
        Devices.Press(GamepadButton.North);
        FrameLoop.RunFrames(1);
        Restart();
        // Last used was the gamepad, but none is plugged in after the restart, so keys are in use
        // until one is added.
        Assert.Equal(InputDevice.Keys, Devices.InUse);
        var pads = new Gamepads();
        pads.Add(1, ButtonSigns.Shapes);
        Assert.Equal(InputDevice.Gamepad, Devices.InUse);
        pads.Press(1, GamepadButton.South);
        FrameLoop.RunFrames(1);
        pads.Remove(1);
        FrameLoop.RunFrames(2);
        Assert.Equal(InputDevice.Keys, Devices.InUse);
        pads.Add(2, ButtonSigns.Shapes);
        Assert.Equal(InputDevice.Gamepad, Devices.InUse);

        // The key is now the last device used, and that has to survive the restart: the same pad
        // that took over before no longer does.
        Devices.Press(Key.W);
        FrameLoop.RunFrames(1);
        Restart();
        new Gamepads().Add(1, ButtonSigns.Shapes);
        Assert.Equal(InputDevice.Keys, Devices.InUse);

        // Stands for leaving the game and starting it again. Quit comes first, while there is
        // still a state to end; Reset then clears it.
        static void Restart()
        {
            App.Quit();
            App.Reset();
        }
    }

    [Fact]
    public void Losing_the_focus_releases_everything()
    {
        var steering = new InputAction { Bindings = [new InputBinding { Left = "keyboard/a", Right = "keyboard/d" }] };
        steering.Enable();
        Devices.Press(Key.D);
        Devices.Press(MouseButton.Left);
        FrameLoop.RunFrames(2);
        Assert.Equal(Vector2.UnitX, steering.Axes);

        // No release event follows here, so the loss of focus alone has to let go of the key and
        // the button. The touch is canceled rather than ended, which lets a game tell it from a
        // lifted finger, and is gone a frame later.
        App.SetFocus(false);
        FrameLoop.RunFrames(1);
        Assert.Equal(Vector2.Zero, steering.Axes);
        Assert.False(Mouse.IsPressed(MouseButton.Left));
        Assert.Equal(TouchPhase.Canceled, TouchScreen.Primary.Phase);
        FrameLoop.RunFrames(1);
        Assert.False(TouchScreen.IsPressed);
        Assert.Equal(TouchPhase.None, TouchScreen.Primary.Phase);
    }

    [Fact]
    public void Actions_are_performed_by_name_while_they_are_enabled()
    {
        var actions = Assets.Load<InputActions>("input/game")!;
        var nitro = actions.Find("Nitro")!;
        var activate = actions.Find("ActivateNitro")!;
        var heard = new List<string>();
        nitro.Performed += action => heard.Add($"nitro {action.Value}");
        activate.Performed += _ => heard.Add("activate");

        // Both actions are still disabled, so this tap must leave no trace. Of the two later ones
        // only the first is heard, because "ActivateNitro" is disabled again before the last.
        Tap();
        nitro.Enable();
        activate.Enable();
        Tap();
        // Sets the on-screen control directly, without a key. Both the push and the return to zero
        // are performed, which gives "nitro 1" and "nitro 0".
        Control.Find("screen/nitro").Set(Vector2.UnitX);
        Control.Find("screen/nitro").Set(Vector2.Zero);
        activate.Disable();
        Tap();

        Assert.Equal(["activate", "nitro 1", "nitro 0"], heard);

        static void Tap()
        {
            Devices.Press(Key.LeftShift);
            Devices.Release(Key.LeftShift);
            FrameLoop.RunFrames(3);
        }
    }
}
