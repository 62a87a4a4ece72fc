/*
 * Throws random input and disturbances at a running game, one deed for each call of Act. Choices
 * come from one seeded source, so the order and number of draws decide what a seed replays. Some
 * deeds leave keys, throttle or stick held on purpose, so that later ones meet them. PressesToRace
 * lets go of everything and then tries to reach a running race by plain key presses. Closing and
 * killing restart the same TestGame and report it through the callback.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI;

namespace Dova.Play.Playing;

/// <summary>Somebody who presses everything, at any moment, and never the same way twice unless he has the same seed.</summary>
sealed class Wanderer
{
    /// <summary>
    /// Enter stands twice, so it comes in 2 of 16 draws.
    /// </summary>
    static readonly Key[] Keys =
        [Key.Escape, Key.Enter, Key.Enter, Key.Space, Key.Tab, Key.Up, Key.Down, Key.Left, Key.Right, Key.A, Key.D, Key.S, Key.Q, Key.E, Key.N, Key.LeftShift];

    static readonly (int Width, int Height)[] Sizes = [(1920, 1080), (1440, 1080), (2520, 1080), (640, 360), (900, 900), (3840, 2160)];

    const uint Pad = 1;

    readonly TestGame game;
    readonly Gamepads pads = new();
    readonly Action<bool> restarted;
    readonly RandomSource dice;
    /// <summary>
    /// Weights are shares of their sum, not percentages. They add up to 120.9, so clicking a
    /// control comes about every third time.
    /// </summary>
    readonly (float Weight, string Name, Action Do)[] deeds;

    /// <param name="restarted">Called when the program is a new one, with whether the last was killed.</param>
    public Wanderer(TestGame game, int seed, Action<bool> restarted)
    {
        (this.game, this.restarted, dice) = (game, restarted, new RandomSource(seed));
        // The lambdas draw their numbers when they run, so a deed that isn't chosen uses up none.
        // Adding, moving or reweighting a deed changes what a given seed does.
        deeds =
        [
            (40, "click a control", ClickControl),
            (6, "click anywhere", () => TestGame.ClickAt(Anywhere)),
            (5, "drag", () => TestGame.Drag(Anywhere, Anywhere, dice.Range(0.03f, 0.5f))),
            (3, "scroll", () => Devices.Scroll(new Vector2(0, dice.Range(-9, 10)))),
            (16, "key", () => TestGame.Press(OneOf(Keys))),
            (10, "pad", () => TestGame.Press(OneOf(Enum.GetValues<GamepadButton>()))),
            (6, "hold a key", () => Devices.Press(OneOf(Keys))),
            (6, "press two at once", PressTwo),
            (2, "push the stick of a gamepad", () => pads.Move(Pad, GamepadAxis.LeftStick, new Vector2(dice.Range(-1f, 1), dice.Range(-1f, 1)))),
            (2, "plug a gamepad in or out", Plug),
            (1, "change the language", () => Strings.Selected = OneOf([.. Strings.Locales])),
            (1, "type", () => Devices.Type(OneOf(["Zoë", "<b>", " ", "Гонщик на самокате"]))),
            (10, "wait", () => TestGame.Run(dice.Range(0.1f, 3))),
            (2, "ride", () => Ride(dice.Range(1f, 100))),
            (4, "hold the throttle", () => TestGame.Steer(0, 1)),
            (2, "let go", Devices.ReleaseAll),
            (1, "resize", Resize),
            (1.5f, "look away", LookAway),
            (0.4f, "set the clock", () => game.TurnCalendar(Jump)),
            (1, "close", () => End(isKilled: false)),
            (1, "be killed", () => End(isKilled: true)),
        ];
    }

    /// <summary>
    /// Each read draws a new point within the present screen size, so a drag gets two different
    /// reads for its ends.
    /// </summary>
    Vector2 Anywhere => new(dice.Range(0f, Screen.Width), dice.Range(0f, Screen.Height));

    /// <summary>
    /// Hours, drawn anew at each read: from no time at all to 400 days ahead, and as far back.
    /// </summary>
    TimeSpan Jump => TimeSpan.FromHours(OneOf([0, 0.4, 3, 25, 24 * 8, 24 * 400, -0.5, -30, -24 * 400]));

    /// <summary>
    /// Asks for IsLoaded first, so that the race is not touched while there is none.
    /// </summary>
    bool IsRacing => game.IsLoaded && game.Race.Resolve<RaceSystem>().IsRaceActive;

    /// <summary>Does one thing and says which.</summary>
    public string Act()
    {
        var draw = dice.Range(0, deeds.Sum(deed => deed.Weight));
        // Takes weights off the draw until nothing is left: 43 less 40 leaves 3, less 6 falls
        // below 0, so "click anywhere" is done. The first deed steps in should rounding leave a
        // rest at the end.
        var (_, name, act) = deeds.FirstOrDefault(deed => (draw -= deed.Weight) <= 0, deeds[0]);
        // Read before the deed, which may close or change the window.
        var window = game.Window?.GetType().Name;
        act();
        // Often no frame at all lies between two presses.
        FrameLoop.RunFrames(OneOf([0, 0, 1, 3, 20]), TestGame.Frame);
        return $"{name} on {window}";
    }

    /// <summary>Comes to his senses. Gives the presses until a race runs, or null when there is no way.</summary>
    public int? PressesToRace()
    {
        const int Most = 30;

        // Earlier deeds may have left keys or the throttle down, which would spoil the way back.
        Devices.ReleaseAll();
        for (var presses = 0; presses <= Most; presses++)
        {
            // The wait also ends at a grid or a way out, so IsRacing is asked once more. When the
            // time runs out a press follows all the same.
            if (TestGame.RunUntil(() => IsRacing || game.IsAtStart || HasWayOut(), 20) && IsRacing)
                return presses;
            // On a free grid W stays down through the second that follows. Elsewhere Escape takes
            // a way out, and Enter is tried where there is none.
            if (game.IsAtStart && !HasWayOut())
                Devices.Press(Key.W);
            else
                TestGame.Press(HasWayOut() ? Key.Escape : Key.Enter);
            TestGame.Run(1);
            Devices.ReleaseAll();
        }
        return null;

        static bool HasWayOut() => Array.Exists(TestGame.Controls(), control => control is Button { IsWayOut: true });
    }

    /// <summary>
    /// Needs at least one choice, so callers check the list of controls for being empty first.
    /// </summary>
    T OneOf<T>(T[] choices) => choices[dice.Range(0, choices.Length)];

    void End(bool isKilled)
    {
        // The new game's seed comes from the same dice, so the first seed settles the later runs
        // as well. The callback follows the restart and so meets the new program.
        game.Restart(Jump, isKilled, seed: dice.Range(0, int.MaxValue));
        restarted(isKilled);
    }

    void ClickControl()
    {
        if (TestGame.Controls() is [_, ..] controls)
            TestGame.ClickAt(TestGame.PlaceOf(OneOf(controls).Owner));
    }

    /// <summary>In one frame, so that each acts on what the other leaves.</summary>
    void PressTwo()
    {
        // Found once for both presses. No frame runs in between, so the second may hit a control
        // that the first has already put out of use.
        var controls = TestGame.Controls();
        for (var i = 0; i < 2; i++)
        {
            var key = OneOf(Keys);
            Devices.Press(key);
            Devices.Release(key);
            if (controls.Length == 0)
                continue;
            var place = TestGame.PlaceOf(OneOf(controls).Owner);
            Devices.Touch(i, TouchPhase.Began, place);
            Devices.Touch(i, TouchPhase.Ended, place);
        }
    }

    void Plug()
    {
        // A plugged pad goes first in either case. In 6 of 10 cases one comes back, perhaps with
        // other button signs; otherwise it stays out.
        pads.Remove(Pad);
        if (dice.Chance(0.6))
            pads.Add(Pad, OneOf(Enum.GetValues<ButtonSigns>()));
    }

    void Resize()
    {
        var (width, height) = OneOf(Sizes);
        Screen.Set(width, height);
    }

    void LookAway()
    {
        // In 3 of 10 cases the game is paused too, otherwise it loses just the focus. Both are
        // given back in reverse order.
        var isMinimised = dice.Chance(0.3);
        App.SetFocus(false);
        App.SetPaused(isMinimised, this);
        TestGame.Run(dice.Range(0f, 1));
        App.SetPaused(false, this);
        App.SetFocus(true);
    }

    void Ride(float seconds)
    {
        if (!game.IsLoaded || game.Window is not (RaceStartScreen or RaceScreen))
            return;
        var rider = new ScriptedRider(RiderSkill.Average, game.Cars, dice);
        var start = Time.RealNow;
        TestGame.RunUntil(() =>
        {
            // At the grid the race isn't running yet, so its first second doesn't count as over.
            // After that the ride ends with the race, or at once when the game is no longer
            // loaded.
            var isOver = !game.IsLoaded || Time.RealNow > start + 1 && !IsRacing;
            if (!isOver)
                rider.Ride(TestGame.Frame);
            return isOver;
        }, seconds);
        // The ride may end by its time limit in the middle of a race, with the rider's keys still
        // down.
        Devices.ReleaseAll();
    }
}
