/*
 * Rides the real game through scripted trials and writes each outcome to the Report that Run
 * returns. Given a picture folder, Run first films a race and some scenes; it then checks
 * unlocking on separate saves and sends one shared TestGame through nitro, tricks, chains,
 * steering and TrackThings. A trial puts a TrialRide on the track, runs it until a condition
 * holds, and gives input through Ask, Tap or Stroke, which advance the ride themselves. Watch has
 * to subscribe before a trick starts, because the list it returns fills while the ride runs. The
 * faults are read last, so they cover every trial on the shared game.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inputs;
using Dova.Inventory;
using Dova.Play.Racing;
using static Dova.Testing.TrialRide;

namespace Dova.Play.Scenarios;

/// <summary>Nitro, tricks and what stands on the track, in the real game and by real input.</summary>
static class Stunts
{
    /// <summary>Metres along the beach: a place before its first jump, and the lip.</summary>
    const float RunUp = 262, Lip = 308;

    enum Device { Keys, Mouse, Finger, Gamepad }

    static Vector2 Middle => new(Screen.Width / 2f, Screen.Height / 2f);

    /// <param name="args">A folder for pictures, if any are wanted.</param>
    [Scenario("action")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        if (film != null)
        {
            var unseen = RideRace(null);
            // Both rides use the same rider, seed and save, so their records must match as text; a
            // difference means that drawing changed the race.
            report.Check("a drawn race is the one that is ridden without a window", unseen, unseen == RideRace(film));
            using var filmed = new TestGame(film: film, save: TestGame.After(10));
            Show(filmed);
            TrackThings.Show(filmed);
        }
        CheckUnlocking(report);
        // The games before this one are disposed by now, so only one TestGame exists at a time.
        // The trials below share this one, and each puts its own ride on the track.
        using var game = new TestGame(save: TestGame.After(10));
        foreach (var device in Enum.GetValues<Device>())
        {
            CheckNitro(game, report, device);
            CheckTricks(game, report, device);
        }
        CheckChains(game, report);
        CheckSteering(game, report);
        TrackThings.Check(game, report);
        report.Check("faults", string.Join("; ", game.Faults.Distinct()), game.Faults.Count == 0);
        return report;
    }

    /// <summary>
    /// Gives the race record as a string so that two rides can be compared by value. The seed is
    /// fixed, and the game is new for each call and disposed before the next.
    /// </summary>
    static string RideRace(Film? film)
    {
        using var game = new TestGame(film: film, save: TestGame.After(10));
        return RaceRecord.Ride(game, "Harbour", RiderSkill.Average, seed: 3).ToString();
    }

    /// <summary>
    /// Needs a new game for each count, since what is unlocked follows from the save: after 1 race
    /// neither, after 2 the nitro button only, after 4 both.
    /// </summary>
    static void CheckUnlocking(Report report)
    {
        foreach (var (races, hasNitro, hasTricks) in ((int, bool, bool)[])[(1, false, false), (2, true, false), (4, true, true)])
        {
            using var game = new TestGame(save: TestGame.After(races));
            var ride = new TrialRide(game).From(0, RunUp);
            var tricks = Watch(ride);
            var hasButton = TestGame.Controls().Any(control => control.Owner.Name == "Nitro");
            // The key is pressed only in the air, where an unlocked trick would start; the
            // TrickStarted event adds to the list during the press, so no further run is needed
            // before the count is read.
            ride.Until(() => ride.IsInAir);
            TestGame.Press(Key.Up);
            report.Check($"after {races} races: nitro's button, tricks", $"{hasButton}, {tricks.Count > 0}",
                hasButton == hasNitro && tricks.Count > 0 == hasTricks);
        }
    }

    /// <summary>
    /// Fires twice: first with a filled charge, which must cost no token, then early, which must
    /// cost exactly one. A token is added beforehand so that the early one can be paid for.
    /// </summary>
    static void CheckNitro(TestGame game, Report report, Device device)
    {
        var inventory = game.Resolve<InventoryStorage>();
        inventory.Add(ItemType.NitroToken, 1, null);
        var ride = new TrialRide(game).From(0, 760);
        // Counted after the token is added and before anything is fired, so both later counts are
        // compared with the same number.
        var tokens = inventory.QuantityOf(ItemType.NitroToken);
        ride.FillNitro();
        Fire(isEarly: false);
        ride.For(1);
        var (speed, isFree) = (ride.Speed, inventory.QuantityOf(ItemType.NitroToken) == tokens);
        // The first boost must be over before the early one is asked for, or the two could not be
        // told apart. The charge is not filled again, which is what makes the second one early.
        ride.Until(() => !ride.Nitro.IsBoosting.Value);
        Fire(isEarly: true);
        report.Check($"nitro by {device}: m/s after a second; early for a token",
            FormattableString.Invariant($"{speed:0.0}; {ride.Nitro.IsEarlyNitroActivated}"),
            speed > 42 && isFree && ride.Nitro.IsEarlyNitroActivated && inventory.QuantityOf(ItemType.NitroToken) == tokens - 1);

        // Keys and gamepad have separate buttons for early and ordinary nitro. A finger strokes
        // from the button to the same place, which is a tap; the mouse does so only for early
        // nitro and otherwise uses its right button.
        void Fire(bool isEarly)
        {
            var button = TestGame.PlaceOf(TestGame.Controls().First(control => control.Owner.Name == "Nitro").Owner);
            if (device == Device.Keys)
                TestGame.Press(isEarly ? Key.N : Key.LeftShift);
            else if (device == Device.Gamepad)
                TestGame.Press(isEarly ? GamepadButton.North : GamepadButton.South);
            else if (device == Device.Finger || isEarly)
                Stroke(ride, device, button, button);
            else
                Tap(ride, () => Devices.Press(MouseButton.Right), () => Devices.Release(MouseButton.Right));
        }
    }

    /// <summary>
    /// Tries each swipe direction in a new ride and keeps those that behave as wanted; all four
    /// must remain. The query has side effects, so ToArray runs it once and the report reads the
    /// stored result.
    /// </summary>
    static void CheckTricks(TestGame game, Report report, Device device)
    {
        var bindings = game.Resolve<PlayerTricksConfig>().Bindings;
        var done = Enum.GetValues<SwipeDirection>().Where(direction =>
        {
            var ride = new TrialRide(game).From(0, RunUp);
            var (tricks, rig) = (Watch(ride), game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!);
            ride.Until(() => ride.IsInAir);
            ride.Line = null;
            Ask(ride, device, direction);
            ride.For(0.3f);
            // Read 0.3 s after the input, while still in the air: the trick must be active and its
            // layer at full weight. For Down this pose is the only sign, as no trick may be
            // reported.
            var isPosing = rig.TricksController is { IsTrickActive: true, TricksLayerWeight: 1 };
            ride.Until(() => !ride.IsInAir);
            // Up, Left and Right need exactly one trick, completed, and taken from those bound to
            // that direction. Down must add none to the list, but has to pose and land unwrecked
            // like the rest.
            return isPosing && !ride.IsWrecked && (direction == SwipeDirection.Down ? tricks.Count == 0
                : tricks is [{ IsComplete: true } trick] && bindings.First(binding => binding.Direction == direction).Tricks.Contains(trick.Config));
        }).ToArray();
        report.Check($"tricks by {device}", string.Join(", ", done), done.Length == 4);
    }

    /// <summary>
    /// Chains two tricks in one jump at three frame rates, which must pay the same 40, then begins
    /// a flip too late to finish. The late flip depends on the air time measured in the loop, so it
    /// has to come second.
    /// </summary>
    static void CheckChains(TestGame game, Report report)
    {
        var airTime = 0f;
        foreach (var rate in (int[])[30, 60, 144])
        {
            var ride = new TrialRide(game).From(0, RunUp);
            var (tricks, paid) = (Watch(ride), 0f);
            // Adds up only charge that comes from tricks, so charge of other kinds cannot make up
            // the 40.
            ride.Nitro.ChargeAdded += (kind, amount) => paid += kind == ChargeHolderType.Trick ? amount : 0;
            ride.Frame = 1f / rate;
            ride.Until(() => ride.IsInAir);
            var takeOff = Time.Now;
            Ask(ride, Device.Keys, SwipeDirection.Up);
            // Waits until the first trick has ended but the car still flies; the second then
            // follows it in the same jump.
            ride.Until(() => tricks is [{ IsTrickActive.Value: false }]);
            Ask(ride, Device.Keys, SwipeDirection.Left);
            ride.Until(() => !ride.IsInAir);
            airTime = (float)(Time.Now - takeOff);
            report.Check($"two chained tricks at {rate} Hz pay", paid, paid == 40 && TestGame.Texts().Contains("2×"));
        }

        var late = new TrialRide(game).From(0, RunUp);
        var flips = Watch(late);
        late.Until(() => late.IsInAir);
        // Uses the air time of the last ride, at 144 Hz. With a jump of 2 s, for example, the flip
        // would begin after 1.7 s, and the second run below would carry on past the landing.
        late.For(airTime - 0.3f);
        Ask(late, Device.Keys, SwipeDirection.Up);
        late.For(1);
        report.Check(FormattableString.Invariant($"a flip begun 0.3 s before the end of a jump of {airTime:0.0} s fails"), flips.Count,
            flips is [{ IsComplete: false, IsTrickActive.Value: false }] && !late.IsWrecked);
    }

    /// <summary>By keys, by stick, and by brisk strokes of the mouse, which end before the ramp: on it they are tricks.</summary>
    static void CheckSteering(TestGame game, Report report)
    {
        var ride = new TrialRide(game).From(0, 60);
        var (tricks, jumps) = (0, 0);
        // Two separate signals: tricks counts starts on the active rig, jumps counts finished
        // sequences. At least 2 jumps are required, so a lap that never leaves the ground cannot
        // pass for one without tricks.
        game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!.TricksController!.TrickStarted += () => tricks++;
        ride.Player.DispatchTricksController!.TrickSequenceFinished += _ => jumps++;
        ride.Line = null;
        for (var i = 0; ride.Along < 2150; i++)
        {
            // Alternates -1 and 1, so the car swings from side to side. Each third turn uses A or
            // D and the others the arrows; of five turns, the first three go by key and the last
            // two by stick.
            var side = i % 2 * 2 - 1;
            var key = side < 0 ? i % 3 == 0 ? Key.A : Key.Left : i % 3 == 0 ? Key.D : Key.Right;
            // The mouse is used only between 32 and 90 m before a jump. A stroke takes 0.09 s, so
            // it ends before the ramp, where it would count as a trick.
            if (ride.Player.Car.CurrentTrackPoint.DistanceToJump is > 32 and < 90)
                Stroke(ride, Device.Mouse, Middle, Middle + Vector2.UnitX * (side * Screen.Width / 5f));
            else if (i % 5 < 3)
                Tap(ride, () => Devices.Press(key), () => Devices.Release(key), 0.25f);
            else
                Tap(ride, () => TestGame.Steer(side, 0), () => TestGame.Steer(0, 0), 0.25f);
        }
        report.Check("tricks in a lap of hard steering", $"{tricks} in {jumps} jumps", tricks == 0 && jumps >= 2);
    }

    /// <summary>
    /// Stages three scenes for pictures: a flip among rivals, nitro through a barrier, and nitro in
    /// traffic. Each builds a new ride, and Surround works on whichever one the variable holds at
    /// that moment.
    /// </summary>
    static void Show(TestGame game)
    {
        var ride = new TrialRide(game, rivals: 5).From(0, RunUp);
        Surround(4);
        ride.To(Lip + 1);
        Ask(ride, Device.Keys, SwipeDirection.Up);
        ride.Strip("flip", 6, 0.155f);

        ride = new TrialRide(game, plan => plan.Objects = [Thing("Track/Barrier", 2, 1300), Thing("Track/NitroBottle", 2, 1282)], rivals: 5)
            .From(2, 1225);
        Surround(22);
        ride.FillNitro();
        ride.For(0.6f);
        game.Picture("nitro-ready");
        TestGame.Press(Key.LeftShift);
        ride.To(1291);
        ride.Strip("nitro", 6, 0.11f);

        ride = new TrialRide(game, plan => plan.Traffic = [new() { From = 640, To = 860, Across = 3, Speed = 8, Spacing = 16 }], level: "Neon").From(3, 480);
        ride.To(660);
        ride.FillNitro();
        TestGame.Press(Key.LeftShift);
        ride.To(684);
        ride.Strip("nitro-traffic", 6, 0.2f);

        void Surround(float ahead)
        {
            // Starts at 1 to leave the player's own car alone. With ahead = 4, cars 1 to 3 stand
            // 8, 12 and 16 m in front, and cars 4 and 5 stand 48 and 60 m behind.
            for (var i = 1; i < ride.Cars.Length; i++)
                ride.Put(ride.Cars[i], i % 2 == 0 ? 5.5f : -3.5f, ride.Along + (i < 4 ? ahead + 4 * i : -12 * i), 29);
        }
    }

    /// <summary>
    /// The returned list is live: callers read it during and after the ride, and its entries change
    /// as the tricks go on.
    /// </summary>
    static List<TrickData> Watch(TrialRide ride)
    {
        List<TrickData> tricks = [];
        ride.Player.DispatchTricksController!.TrickStarted += (_, trick) => tricks.Add(trick);
        return tricks;
    }

    /// <summary>
    /// The table is indexed by the direction's number, so its rows must keep the order of
    /// SwipeDirection. Its keys differ from those that steer in CheckSteering. Mouse and finger
    /// stroke a fifth of the screen height from the middle, 216 pixels on a screen 1080 high.
    /// </summary>
    static void Ask(TrialRide ride, Device device, SwipeDirection direction)
    {
        var (key, way) = (((Key, Vector2)[])
            [(Key.Up, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.Q, -Vector2.UnitX), (Key.E, Vector2.UnitX)])[(int)direction];
        if (device == Device.Keys)
            Tap(ride, () => Devices.Press(key), () => Devices.Release(key));
        else if (device == Device.Gamepad)
            Tap(ride, () => Devices.Move(GamepadAxis.RightStick, way), () => Devices.Move(GamepadAxis.RightStick, Vector2.Zero));
        else
            Stroke(ride, device, Middle, Middle + way * (Screen.Height / 5f));
    }

    /// <summary>
    /// Runs the ride after the release too, so that the game gets time to see it before the next
    /// input.
    /// </summary>
    static void Tap(TrialRide ride, Action press, Action release, float seconds = 0.02f)
    {
        press();
        ride.For(seconds);
        release();
        ride.For(0.02f);
    }

    static void Stroke(TrialRide ride, Device device, Vector2 from, Vector2 to)
    {
        const int Steps = 4;
        // Steps 0 to 4 go from start to end in quarters; step 5 stays at the end and lets go. At
        // 0.015 s each, that is 0.09 s in all.
        for (var step = 0; step <= Steps + 1; step++)
        {
            var place = Vector2.Lerp(from, to, Math.Min(1, (float)step / Steps));
            if (device == Device.Finger)
                Devices.Touch(0, step == 0 ? TouchPhase.Began : step > Steps ? TouchPhase.Ended : TouchPhase.Moved, place);
            else if (step > Steps)
                Devices.Release(MouseButton.Left);
            else
                Devices.MoveMouse(place);
            // Pressed after the mouse has been moved, so that the press lands at the start of the
            // stroke and not where the pointer was before.
            if (device == Device.Mouse && step == 0)
                Devices.Press(MouseButton.Left);
            ride.For(0.015f);
        }
    }
}
