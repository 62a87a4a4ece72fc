using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inputs;
using Dova.Inventory;
using Dova.Testing;
using static Dova.Testing.ProvingGround;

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
        CheckUnlocking(report);
        using var film = Film.For(args);
        using var game = new TestGame(film: film, save: Veteran());
        foreach (var device in Enum.GetValues<Device>())
        {
            CheckNitro(game, report, device);
            CheckTricks(game, report, device);
        }
        CheckChains(game, report);
        CheckSteering(game, report);
        TrackThings.Check(game, report);
        if (film != null)
        {
            Show(game);
            TrackThings.Show(game);
        }
        report.Check("faults", string.Join("; ", game.Faults.Distinct()), game.Faults.Count == 0);
        return report;
    }

    static Persistence.SaveData Veteran() => TestGame.After(10);

    static void CheckUnlocking(Report report)
    {
        foreach (var (races, hasNitro, hasTricks) in ((int, bool, bool)[])[(1, false, false), (2, true, false), (4, true, true)])
        {
            using var game = new TestGame(save: TestGame.After(races));
            var ground = new ProvingGround(game).From(0, RunUp);
            var tricks = Watch(ground);
            var hasButton = TestGame.Controls().Any(control => control.Owner.Name == "Nitro");
            ground.RideUntil(() => ground.IsFlying);
            TestGame.Press(Key.Up);
            report.Check($"after {races} races: nitro's button, tricks", $"{hasButton}, {tricks.Count > 0}",
                hasButton == hasNitro && tricks.Count > 0 == hasTricks);
        }
    }

    static void CheckNitro(TestGame game, Report report, Device device)
    {
        var inventory = game.Resolve<InventoryStorage>();
        inventory.Add(ItemType.NitroToken, 1, null);
        var ground = new ProvingGround(game).From(0, 760);
        var tokens = inventory.QuantityOf(ItemType.NitroToken);
        ground.FillNitro();
        Fire(isEarly: false);
        ground.Ride(1);
        var (speed, isFree) = (ground.Speed, inventory.QuantityOf(ItemType.NitroToken) == tokens);
        ground.RideUntil(() => !ground.Nitro.IsBoosting.Value);
        Fire(isEarly: true);
        report.Check($"nitro by {device}: m/s after a second; early for a token", FormattableString.Invariant($"{speed:0.0}; {ground.Nitro.IsEarlyNitroActivated}"),
            speed > 42 && isFree && ground.Nitro.IsEarlyNitroActivated && inventory.QuantityOf(ItemType.NitroToken) == tokens - 1);

        void Fire(bool isEarly)
        {
            var button = TestGame.PlaceOf(TestGame.Controls().First(control => control.Owner.Name == "Nitro").Owner);
            if (device == Device.Keys)
                TestGame.Press(isEarly ? Key.N : Key.LeftShift);
            else if (device == Device.Gamepad)
                TestGame.Press(isEarly ? GamepadButton.North : GamepadButton.South);
            else if (device == Device.Finger || isEarly)
                Stroke(ground, device, button, button);
            else
                Tap(ground, () => Devices.Press(MouseButton.Right), () => Devices.Release(MouseButton.Right));
        }
    }

    static void CheckTricks(TestGame game, Report report, Device device)
    {
        var bindings = game.Resolve<PlayerTricksConfig>().Bindings;
        var done = Enum.GetValues<SwipeDirection>().Where(direction =>
        {
            var ground = new ProvingGround(game).From(0, RunUp);
            var (tricks, rig) = (Watch(ground), game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!);
            ground.RideUntil(() => ground.IsFlying);
            ground.Line = null;
            Ask(ground, device, direction);
            ground.Ride(0.3f);
            var isPosing = rig.TricksController is { IsTrickActive: true, TricksLayerWeight: 1 };
            ground.RideUntil(() => !ground.IsFlying);
            return isPosing && !ground.IsWrecked && (direction == SwipeDirection.Down ? tricks.Count == 0
                : tricks is [{ IsComplete: true } trick] && bindings.First(binding => binding.Direction == direction).Tricks.Contains(trick.Config));
        }).ToArray();
        report.Check($"tricks by {device}", string.Join(", ", done), done.Length == 4);
    }

    static void CheckChains(TestGame game, Report report)
    {
        var airTime = 0f;
        foreach (var rate in (int[])[30, 60, 144])
        {
            var ground = new ProvingGround(game).From(0, RunUp);
            var (tricks, paid) = (Watch(ground), 0f);
            ground.Nitro.ChargeAdded += (kind, amount) => paid += kind == ChargeHolderType.Trick ? amount : 0;
            ground.Frame = 1f / rate;
            ground.RideUntil(() => ground.IsFlying);
            var takeOff = Time.Now;
            Ask(ground, Device.Keys, SwipeDirection.Up);
            ground.RideUntil(() => tricks is [{ IsTrickActive.Value: false }]);
            Ask(ground, Device.Keys, SwipeDirection.Left);
            ground.RideUntil(() => !ground.IsFlying);
            airTime = (float)(Time.Now - takeOff);
            report.Check($"two chained tricks at {rate} Hz pay", paid, paid == 40 && TestGame.Texts().Contains("2×"));
        }

        var late = new ProvingGround(game).From(0, RunUp);
        var flips = Watch(late);
        late.RideUntil(() => late.IsFlying);
        late.Ride(airTime - 0.3f);
        Ask(late, Device.Keys, SwipeDirection.Up);
        late.Ride(1);
        report.Check(FormattableString.Invariant($"a flip begun 0.3 s before the end of a jump of {airTime:0.0} s fails"), flips.Count,
            flips is [{ IsComplete: false, IsTrickActive.Value: false }] && !late.IsWrecked);
    }

    /// <summary>By keys, by stick, and by brisk strokes of the mouse, which lets go after each while on the road.</summary>
    static void CheckSteering(TestGame game, Report report)
    {
        var ground = new ProvingGround(game).From(0, 60);
        var (tricks, jumps) = (0, 0);
        game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!.TricksController!.TrickStarted += () => tricks++;
        ground.Player.DispatchTricksController!.TrickSequenceFinished += _ => jumps++;
        ground.Line = null;
        for (var i = 0; ground.Along < 2150; i++)
        {
            var side = i % 2 * 2 - 1;
            var key = side < 0 ? i % 3 == 0 ? Key.A : Key.Left : i % 3 == 0 ? Key.D : Key.Right;
            if (ground.Player.Car.CurrentTrackPoint.DistanceToJump is > 6 and < 60)
                Stroke(ground, Device.Mouse, Middle, Middle + Vector2.UnitX * (side * Screen.Width / 5f));
            else if (i % 5 < 3)
                Tap(ground, () => Devices.Press(key), () => Devices.Release(key), 0.25f);
            else
                Tap(ground, () => TestGame.Steer(side, 0), () => TestGame.Steer(0, 0), 0.25f);
        }
        report.Check("tricks in a lap of hard steering", $"{tricks} in {jumps} jumps", tricks == 0 && jumps >= 2);
    }

    static void Show(TestGame game)
    {
        var ground = new ProvingGround(game, rivals: 2).From(0, RunUp);
        ground.Put(ground.Cars[1], -4, RunUp + 9, 29);
        ground.Put(ground.Cars[2], 4, RunUp + 16, 29);
        ground.RideTo(Lip + 1);
        Ask(ground, Device.Keys, SwipeDirection.Up);
        ground.Strip("flip", 6, 0.155f);

        ground = new ProvingGround(game, plan => plan.Objects = [Thing("Track/Barrier", 2, 1300), Thing("Track/NitroBottle", 2, 1262)]).From(2, 1225);
        ground.FillNitro();
        ground.Ride(0.6f);
        game.Picture("nitro-ready");
        TestGame.Press(Key.LeftShift);
        ground.RideTo(1291);
        ground.Strip("nitro", 6, 0.11f);
    }

    static List<TrickData> Watch(ProvingGround ground)
    {
        List<TrickData> tricks = [];
        ground.Player.DispatchTricksController!.TrickStarted += (_, trick) => tricks.Add(trick);
        return tricks;
    }

    static void Ask(ProvingGround ground, Device device, SwipeDirection direction)
    {
        var (key, way) = (((Key, Vector2)[])[(Key.Up, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.Q, -Vector2.UnitX), (Key.E, Vector2.UnitX)])[(int)direction];
        if (device == Device.Keys)
            Tap(ground, () => Devices.Press(key), () => Devices.Release(key));
        else if (device == Device.Gamepad)
            Tap(ground, () => Devices.Move(GamepadAxis.RightStick, way), () => Devices.Move(GamepadAxis.RightStick, Vector2.Zero));
        else
            Stroke(ground, device, Middle, Middle + way * (Screen.Height / 5f));
    }

    static void Tap(ProvingGround ground, Action press, Action release, float seconds = 0.02f)
    {
        press();
        ground.Ride(seconds);
        release();
        ground.Ride(0.02f);
    }

    static void Stroke(ProvingGround ground, Device device, Vector2 from, Vector2 to)
    {
        const int Steps = 4;
        for (var step = 0; step <= Steps + 1; step++)
        {
            var place = Vector2.Lerp(from, to, Math.Min(1, (float)step / Steps));
            if (device == Device.Finger)
                Devices.Touch(0, step == 0 ? TouchPhase.Began : step > Steps ? TouchPhase.Ended : TouchPhase.Moved, place);
            else if (step > Steps)
                Devices.Release(MouseButton.Left);
            else
                Devices.MoveMouse(place);
            if (device == Device.Mouse && step == 0)
                Devices.Press(MouseButton.Left);
            ground.Ride(0.015f);
        }
    }
}
