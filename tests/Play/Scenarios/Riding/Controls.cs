/*
 * Plays the start of a race through the input devices and checks that the bike answers the rider's
 * hands and nothing else. Run loads the level anew for each steering device and lets Try measure
 * speed, answer and way; one game serves all devices. Two further checks then use that game: one
 * with a trembling second gamepad beside the held one, one that goes from a finish to the next
 * race with keys held down. Keys and sticks stay as they were last set, so what a check presses it
 * must also release.
 */
using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Play.Riding;
using Dova.UI;
using Panto;

namespace Dova.Play.Scenarios;

/// <summary>The first seconds of the real game on every device: one press starts the race, and the bike goes where it is told.</summary>
static class Controls
{
    [Scenario("controls")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var game = new TestGame(seed: 1);
        foreach (var device in Enum.GetValues<SteeringDevice>())
        {
            game.Load("Beach");
            // Resolved after the load, so that it belongs to the race just loaded and not to the
            // one of the device before.
            var car = game.Player.Resolve<CarController>();
            // Only the hands move the bike here, no rival.
            car.RigidBody.ExcludeLayers = LayerMask.OfLayer(GameLayers.Car);
            Try(report, new Hands(device), car, game.Player.Resolve<CarTrackController>());
        }
        TryTwoGamepads(report, game);
        ChangeScreensUnderHeldKeys(report, game);
        return report;
    }

    /// <summary>One in the hands; another, whose worn triggers tremble, on the table.</summary>
    static void TryTwoGamepads(Report report, TestGame game)
    {
        const uint Held = 1, OnTheTable = 2;
        var (pads, dice) = (new Gamepads(), new RandomSource(3));
        pads.Add(OnTheTable, ButtonSigns.Shapes);
        pads.Add(Held, ButtonSigns.LettersFromBelow);
        game.Load("Beach");
        Tremble(5);
        // Has to be read before the held trigger is pulled, or a start by the player would be
        // taken for one by the trembling pad.
        var hasStarted = game.Race.Resolve<RaceSystem>().IsRaceActive;
        report.Check("a worn trigger starts the race by itself", hasStarted, !hasStarted);

        var inputs = game.Resolve<CarInputsProvider>();
        pads.Move(Held, GamepadAxis.RightTrigger, Vector2.UnitX);
        pads.Move(Held, GamepadAxis.LeftStick, new Vector2(0.9f, 0));
        Tremble(2);
        var (throttle, steering) = (inputs.AccelerationAxis, inputs.SteeringAxis.X);
        report.Check("throttle and steering beside a second gamepad", $"{throttle:0.0}, {steering:0.0}", throttle == 1 && steering > 0.8f);
        // A released trigger that rests at 0.06 instead of 0, within the range of the trembling
        // one, must still give a throttle of exactly 0.
        pads.Move(Held, GamepadAxis.RightTrigger, new Vector2(0.06f, 0));
        Tremble(0.5f);
        report.Check("throttle after a worn trigger is let go", inputs.AccelerationAxis, inputs.AccelerationAxis == 0);

        void Tremble(float seconds)
        {
            for (var time = 0f; time < seconds; time += TestGame.Frame)
            {
                foreach (var axis in Enum.GetValues<GamepadAxis>())
                    pads.Move(OnTheTable, axis, new Vector2(dice.Range(0, 0.12f), 0));
                TestGame.Run(TestGame.Frame);
            }
        }
    }

    /// <summary>From a finish into the next race, with the fingers still where they steered.</summary>
    static void ChangeScreensUnderHeldKeys(Report report, TestGame game)
    {
        Key[] keys = [Key.W, Key.Space, Key.Right, Key.Up];
        game.Load("Beach");
        Devices.Press(keys[0]);
        game.WaitFor<RaceScreen>();
        Array.ForEach(keys[1..], Devices.Press);
        Devices.Move(GamepadAxis.LeftStick, Vector2.UnitX);
        TestGame.Run(2);
        var race = game.Race;
        TestGame.End(race.Resolve<RaceSystem>(), 2);

        var (frame, screens, strays) = (game.Resolve<UIFrame>(), new List<string>(), 0);
        while (true)
        {
            // The old race's own screen may still be up after its end, so a RaceScreen counts only
            // once game.Race is another race.
            game.Expect(() => game.Window is not null && frame.IsInteractable && (game.Window is not RaceScreen || game.Race != race), 20, "screen");
            var window = game.Window!;
            screens.Add(window.GetType().Name);
            if (window is RaceScreen or RaceStartScreen)
                break;
            // The screen gets 0.3 s to choose its first selection. From then on a whole second
            // must pass without a change of window or selection, though the keys are still down.
            TestGame.Run(0.3f);
            var selected = EventSystem.Selected;
            TestGame.Run(1);
            strays += game.Window != window || EventSystem.Selected != selected ? 1 : 0;
            // Enter isn't among the held keys, so this is a fresh press. It is let go only when
            // the window has changed, ready to be pressed anew on the next screen.
            Devices.Press(Key.Enter);
            game.Expect(() => game.Window != window, 5, "way on");
            Devices.Release(Key.Enter);
        }
        report.Check("screens passed under held keys", string.Join(", ", screens), screens.Count > 3);
        report.Check("of them those on which held keys did something", strays, strays == 0);

        game.WaitFor<RaceScreen>();
        Array.ForEach(keys, Devices.Release);
        Devices.Move(GamepadAxis.LeftStick, Vector2.Zero);
        TestGame.Run(0.5f);
        var inputs = game.Resolve<CarInputsProvider>();
        report.Check("throttle and steering when all is let go", $"{inputs.AccelerationAxis}, {inputs.SteeringAxis}",
            inputs.AccelerationAxis == 0 && inputs.SteeringAxis == Vector2.Zero);
    }

    static void Try(Report report, Hands hands, CarController car, CarTrackController track)
    {
        const float Noticeable = 0.1f, Steered = 0.3f, Settling = 0.6f;
        hands.Accelerate();
        Hold(0, 1.8f);
        report.Check($"{hands}: speed 1.8 s after the first press (m/s)", car.Speed.ToString("0.0"), car.Speed > 28);

        var from = track.TrackPosition.X;
        // Steers towards the middle, or to the positive side from the middle itself. Way() turns
        // the sign with it: from 1.5 to -3 is (-3 - 1.5) * -1 = 4.5 m.
        var side = from > 0 ? -1 : 1;
        var answer = 0f;
        for (var time = Hands.Frame; time <= Steered + 0.001f; time += Hands.Frame)
        {
            hands.Steer(side);
            // Zero stands for no answer yet. If the bike never gets 0.1 m aside while steered, it
            // stays zero and the check below fails.
            if (answer == 0 && Way() > Noticeable)
                answer = time;
        }
        Hold(0, Settling);
        var way = Way();
        Hold(0, 0.5f);
        // What the bike still drifts in another half second after it had 0.6 s to settle; a bike
        // that doesn't hold its new line shows here.
        var creep = MathF.Abs(Way() - way);
        report.Check($"{hands}: seconds until the bike answers", answer.ToString("0.00"), answer is > 0 and < 0.2f);
        report.Check($"{hands}: way of {Steered} s of steering (m)", way.ToString("0.0"), way is > 3.5f and < 5.5f);
        report.Check($"{hands}: way left {Settling} s later (m)", creep.ToString("0.00"), creep < 0.4f);

        float Way() => (track.TrackPosition.X - from) * side;

        void Hold(float wish, float seconds)
        {
            for (var time = 0f; time < seconds; time += Hands.Frame)
                hands.Steer(wish);
        }
    }
}
