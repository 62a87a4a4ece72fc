/*
 * Drives a test game over the proving ground and reports whether vehicles change, climb, respawn,
 * leave marks, raise dust, get rammed, get culled and allocate as expected. Run builds one level,
 * one optional film and one game, and hands the same game and report to each check in turn. A
 * check begins with Load, which sets the skin and the bots and starts the race anew, then uses
 * RideTo to bring the player to the stretch in question. Cars, components and event handlers
 * belong to the race just loaded, so they are fetched after Load.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Riding;
using Dova.Vehicles;
using EasyPooling;

namespace Dova.Play.Scenarios;

/// <summary>Races over a level that has every gate and every ground, and with a folder films each vehicle there.</summary>
static partial class Vehicles
{
    /// <summary>
    /// The vehicles in the order in which the gates give them, the first being the one at the
    /// start. CheckGates compares the player's whole list with it, and the first three entries with
    /// every rider's.
    /// </summary>
    static readonly VehicleType[] Order = [VehicleType.Bike, VehicleType.Wing, VehicleType.Bike, VehicleType.Skateboard, VehicleType.Scooter];

    /// <param name="args">A folder for the pictures, and a part of the names of those that are wanted.</param>
    [Scenario("vehicles")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        // Disposal runs in reverse order of declaration, so the game goes first and its level
        // last.
        using var ground = new ProvingGround();
        using var film = Film.For(args);
        using var game = new TestGame(film: film);
        // A second argument picks vehicles for the film by name, and then only the filming is
        // done.
        if (args.Length < 2)
        {
            CheckGates(report, game);
            CheckClimbing(report, game);
            CheckRespawns(report, game);
            CheckMarks(report, game);
            CheckGrounds(report, game);
            CheckRamming(report, game);
            CheckCulling(report, game);
            CheckAllocations(report, game);
        }
        if (film != null)
            FilmAll(film, game, args.ElementAtOrDefault(1) ?? "");
        // Read last, so that it also covers faults from the filming. Repeated messages are printed
        // once, but a single one is enough to fail.
        report.Check("warnings and errors", string.Join(" | ", game.Faults.Distinct().DefaultIfEmpty("none")), game.Faults.Count == 0);
        return report;
    }

    /// <summary>
    /// Everything is set before game.Load, because the race is built from these values. With
    /// isAlone the bots' count is overridden by 0; without it the override is off, and the 0 isn't
    /// meant to count.
    /// </summary>
    static void Load(TestGame game, string skinId = "bike_blaze", bool isAlone = false)
    {
        var skin = game.Resolve<VehiclesSkinsDataManager>().Skins[skinId];
        var type = skin.Config.Vehicle.VehicleType;
        game.Resolve<VehiclesDataManager>().Data[type].Skin.Value = skin;
        var level = Assets.Require<LevelConfig>(LevelFiles.RaceOf(ProvingGround.Name));
        (level.DefaultVehicle, level.OverrideBotsCount, level.BotsCount) = (type == VehicleType.Wing ? VehicleType.Bike : type, isAlone, 0);
        game.Load(ProvingGround.Name);
    }

    static Vector3 Place(CarScope car) => car.Resolve<CarTrackController>().TrackPosition;

    static VehicleType VehicleOf(CarScope car) => car.Resolve<VehicleRigController>().ActiveVehicleRigType;

    /// <summary>
    /// Steers in proportion to the distance from the wanted line: 0.3 m to its left gives 0.3, and
    /// from 1 m on the stick is full. It ends at once when the player is already past the point,
    /// and can't bring him back, so the calls in one race must go forward.
    /// </summary>
    static void RideTo(TestGame game, float along, float aside = 0)
    {
        var track = game.Player.Resolve<CarTrackController>();
        game.Expect(() =>
        {
            TestGame.Steer(Math.Clamp(aside - track.TargetTrackPosition.X, -1, 1), 1);
            return track.TrackPosition.Z >= along;
        }, 90, $"arrival at {along} m");
    }

    static void CheckGates(Report report, TestGame game)
    {
        Load(game);
        // The lists start with the vehicle at the start, since RigChanged tells only of later
        // ones. Index 0 is the player.
        var (cars, respawns) = (game.Cars, 0);
        var ridden = Array.ConvertAll(cars, car => new List<VehicleType> { VehicleOf(car) });
        foreach (var (car, list) in cars.Zip(ridden))
        {
            // The handler reads the active type anew, so it relies on that being set before
            // RigChanged is raised.
            car.Resolve<VehicleRigController>().RigChanged += _ => list.Add(VehicleOf(car));
            car.Resolve<CarRespawnTrigger>().Respawned += _ => respawns++;
        }
        RideTo(game, ProvingGround.ScooterGate + 120);
        // Rivals may still be short of the later gates when the player arrives, so only their
        // first three vehicles are compared.
        report.Check("riders who had bike, wing, bike", ridden.Count(list => list.Take(3).SequenceEqual(Order[..3])),
            ridden.All(list => list.Take(3).SequenceEqual(Order[..3])));
        report.Check("the player's vehicles", string.Join(", ", ridden[0]), ridden[0].SequenceEqual(Order));
        report.Check("respawns of all six", respawns, respawns == 0);
    }

    static void CheckClimbing(Report report, TestGame game)
    {
        Load(game, isAlone: true);
        RideTo(game, ProvingGround.Gap);
        var bottles = 0;
        Scenes.FindComponent<CollectibleTrigger>()!.TriggerEntered += _ => bottles++;
        var track = game.Player.Resolve<CarTrackController>();
        // The key is let go once the target height passes 7.5 m, so that he levels out near the
        // bottle 8 m up rather than climbing past it.
        var highest = HeightAfter(() =>
        {
            Devices.Press(Key.Up);
            TestGame.RunUntil(() => track.TargetTrackPosition.Y > 7.5f, 1);
            Devices.Release(Key.Up);
        });
        report.Check("height by the arrow up, m; bottles caught 8 m up", $"{highest:0.0}; {bottles}", highest > 7 && bottles == 1);
        // The key stays down for the whole measure: even so he must keep between 0.5 and 3 m,
        // above the road.
        var lowest = HeightAfter(() => Devices.Press(Key.Down));
        report.Check("height by the arrow down, m", $"{lowest:0.0}", lowest is > 0.5f and < 3);
        // The stick is held for the full two seconds, so this finds the ceiling, between 8 and 12
        // m.
        highest = HeightAfter(() => Devices.Move(GamepadAxis.LeftStick, Vector2.UnitY));
        report.Check("height by the stick, m", $"{highest:0.0}", highest is > 8 and < 12);

        // From up there he must come down on his wheels.
        var respawns = 0;
        game.Player.Resolve<CarRespawnTrigger>().Respawned += _ => respawns++;
        RideTo(game, ProvingGround.BikeGate + 90);
        report.Check("on the road 90 m after the gate", $"{Place(game.Player).Y:0.0} m", Place(game.Player).Y < 0.5f && respawns == 0);

        // The gap now lies behind him, so the drag needs a race of its own.
        Load(game, isAlone: true);
        RideTo(game, ProvingGround.Gap);
        highest = HeightAfter(() =>
            TestGame.Drag(new(Screen.Width / 2, Screen.Height / 4), new(Screen.Width / 2, Screen.Height * 3 / 4), 0.6f));
        report.Check("height by a drag up, m", $"{highest:0.0}", highest > 5);

        // Lets go of what the measure before has left pressed, such as the arrow down before the
        // stick, then gives the act two seconds to show. It reads game.Player when called, so it
        // also serves after the second Load.
        float HeightAfter(Action act)
        {
            Devices.ReleaseAll();
            act();
            TestGame.Run(2);
            return Place(game.Player).Y;
        }
    }

    static void CheckRespawns(Report report, TestGame game)
    {
        // Pairs of a place of the wreck and the vehicle he must come back on. One metre before the
        // bike gate he is still on the wing, 80 m after it on the bike.
        foreach (var (wreck, expected) in ((float, VehicleType)[])
            [(ProvingGround.WingGate - 40, VehicleType.Bike), (ProvingGround.Gap + 100, VehicleType.Wing),
                (ProvingGround.BikeGate - 1, VehicleType.Wing),
                (ProvingGround.BikeGate + 80, VehicleType.Bike)])
        {
            Load(game, isAlone: true);
            RideTo(game, wreck);
            var health = game.Player.Resolve<CarHealth>();
            health.Explode(null);
            game.Expect(() => !health.IsExploded, 5, "respawn");
            // Read right after the respawn, before CheckInvincible lets two seconds and more go
            // by.
            var (back, vehicle) = (Place(game.Player).Z, VehicleOf(game.Player));
            if (game.Film != null && wreck == ProvingGround.Gap + 100)
                CheckInvincible(report, game);
            // Riding on proves that the gates still work after a respawn: whoever came back on the
            // wing must have changed to the bike before the board gate.
            RideTo(game, ProvingGround.BoardGate - 10);
            report.Check($"wrecked at {wreck} m", $"back at {back:0} m on the {vehicle}",
                vehicle == expected && VehicleOf(game.Player) == VehicleType.Bike);
        }
    }

    static void CheckInvincible(Report report, TestGame game)
    {
        // Only the meshes enabled now are watched, so those that are switched off anyway don't
        // lower the count.
        var meshes = game.Player.Owner.GetComponentsInChildren<SkinnedMeshRenderer>().Where(mesh => mesh.Enabled).ToList();
        var counts = new HashSet<int>();
        // The condition adds the present count to the set and is false each time, so the run lasts
        // its full two seconds. Blinking would leave a second number in the set, such as 0 beside
        // 12, and fail the check.
        TestGame.RunUntil(() => counts.Add(meshes.Count(mesh => mesh.Enabled)) && false, 2);
        game.Expect(() => !game.Player.Resolve<CarHealth>().IsInvincible, 10, "end of the glow");
        report.Check($"of {meshes.Count} meshes of vehicle and rider, those shown while invincible", string.Join(" or ", counts),
            counts.SetEquals([meshes.Count]));
    }

    static void CheckMarks(Report report, TestGame game)
    {
        // The same ride at two frame rates: the length of the marks must hardly depend on the step
        // of time.
        var (slow, fast) = (Measure(1 / 30f), Measure(1 / 144f));
        foreach (var (name, metres) in slow)
        {
            // A calm straight must leave nothing at either rate. Elsewhere 20 m at 30 Hz allow
            // between 14 and 28 m at 144 Hz, and at least a metre is asked for, so that two empty
            // results don't pass as equal.
            var isRight = name == "calm straight" ? metres + fast[name] == 0 : metres > 1 && fast[name] / metres is > 0.7f and < 1.4f;
            report.Check($"skid marks of a {name} at 30 and 144 Hz, m", $"{metres:0.0}, {fast[name]:0.0}", isRight);
        }

        Dictionary<string, float> Measure(float frame)
        {
            Load(game, isAlone: true);
            var (marks, found) = (SkidMarks.Current!, new Dictionary<string, float>());
            // Marks must outlive the ride, because each stretch is measured as the growth of their
            // total length.
            marks.Lifetime = 1000;
            Ride("start", 0, 70);
            Ride("calm straight", 0, 150);
            Ride("swerve", 1, 170);
            Ride("swerve", -1, 200);
            // The way to the ramp is ridden outside Ride, so its marks are in no stretch.
            RideTo(game, ProvingGround.Ramp);
            Ride("landing", 0, ProvingGround.Ramp + 160);
            return found;

            // Holds the stick until the place is reached, or for 20 seconds at most. The frames
            // are run one by one here, because their length is what is being compared.
            void Ride(string name, float stick, float along)
            {
                var before = marks.Length;
                TestGame.Steer(stick, 1);
                for (var time = 0f; time < 20 && Place(game.Player).Z < along; time += frame)
                    FrameLoop.RunFrames(1, frame);
                // Adds to what the name already has, so the swerves to both sides make one sum.
                found[name] = found.GetValueOrDefault(name) + marks.Length - before;
            }
        }
    }

    static void CheckGrounds(Report report, TestGame game)
    {
        Load(game, isAlone: true);
        WheelSurfaceMaterial[] grounds =
            [.. ((string[])["Sand", "Steel"]).Select(name => Assets.Require<WheelSurfaceMaterial>($"configs/cars/surfaces/{name}"))];
        // The places lie in the order of riding. Each also shows that the ground before has fallen
        // silent: on steel any sand left over would lengthen the text, and after the bend both
        // must be gone.
        foreach (var (along, expected) in ((float, string)[])
            [(ProvingGround.Sand + 70, "Sand Effects/Sand"), (ProvingGround.Steel + 70, "Steel Effects/Steel"), (ProvingGround.Bend + 70, "")])
        {
            RideTo(game, along);
            // Names of the sounds come first, then those of the dust, so sand gives "Sand" and
            // "Effects/Sand" joined by a space. Clouds of five particles or fewer, such as the
            // rest of an old one, don't count.
            var found = string.Join(' ', grounds.Where(ground => ground.RollSound!.IsPlaying).Select(ground => ground.Name).Concat(
                Scenes.FindComponents<PoolableParticles>().Where(dust => dust.ParticleSystem.ParticleCount > 5)
                    .Select(dust => dust.Owner.Name)));
            report.Check($"heard and thrown up at {along} m", found.Length > 0 ? found : "nothing", found == expected);
        }
    }

    static void CheckRamming(Report report, TestGame game)
    {
        Load(game);
        RideTo(game, 150);
        var (player, rival) = (game.Player.Resolve<CarController>(), game.Cars[1]);
        var ahead = player.Transform.Position + player.Transform.Forward * 8;
        // The rival is put 8 m ahead on the player's own line, so that the player runs into him.
        rival.Resolve<CarTrackController>().ResetPosition(ahead, player.Transform.Rotation, player.Transform.Forward * 8);
        game.Player.Resolve<CarCollisionsProcessor>().DestroyObstacles = true;
        var health = rival.Resolve<CarHealth>();
        // The wreck must have begun before the loop below, which would otherwise end at once and
        // report 0 seconds.
        game.Expect(() => health.IsExploded, 2, "wreck of the rival");
        var together = 0f;
        while (health.IsExploded)
        {
            TestGame.Run(TestGame.Frame);
            // In the player's own axes, so the box turns with his bike; absolute values cover both
            // sides of it.
            var apart = Vector3.Abs(player.Transform.InverseTransformPoint(rival.Transform.Position));
            // Adds a frame's time while the wreck's origin is within the box. Two frames inside,
            // one out and one inside make three frames.
            together += apart is { X: < 0.6f, Y: < 1.2f, Z: < 1.9f } ? TestGame.Frame : 0;
        }
        report.Check("seconds that a rammed wreck spends in the player's bike", $"{together:0.00}", together < 0.35f);
    }

    static void CheckAllocations(Report report, TestGame game)
    {
        // The wing is measured from beyond the gap, because until its gate the rider is on a bike.
        foreach (var (skin, from) in ((string, float)[])
            [("bike_volt", 150), ("skateboard_blaze", 150), ("skateboard_nova", 150), ("scooter_blaze", 150), ("wing_blaze", ProvingGround.Gap + 50)])
        {
            Load(game, skin, isAlone: true);
            RideTo(game, from);
            // Counts this thread's allocations alone. The ride before it keeps loading and first
            // use out of the window, and the text of the report is made after the second reading.
            var before = GC.GetAllocatedBytesForCurrentThread();
            TestGame.Run(3);
            var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            report.Check($"bytes in three seconds on {skin}", bytes, bytes == 0);
        }
    }

    static void CheckCulling(Report report, TestGame game)
    {
        Load(game);
        RideTo(game, 100);
        var (player, rival) = (game.Player.Transform, game.Cars[1]);
        var rig = rival.Resolve<VehicleRigController>().ActiveVehicleRig!;
        // Behind the player, beyond the sight, and within it. The third case shows that the first
        // two hide him for his place and not for good.
        foreach (var (ahead, far, isSeen) in ((float, float, bool)[])[(-30, 250, false), (60, 50, false), (60, 250, true)])
        {
            // Changes the config itself, so the last value, 250, remains after the check.
            Assets.Require<VehiclesCullingConfig>("configs/cars/VehiclesCullingConfig").FarClippingPlane = far;
            rival.Resolve<CarTrackController>().ResetPosition(player.Position + player.Forward * ahead, player.Rotation, player.Forward * 30);
            TestGame.Run(0.1f);
            // Taken besides the root's own state, because a hidden rival must have no mesh left on
            // outside that root either.
            var drawn = rig.Owner.GetComponentsInChildren<SkinnedMeshRenderer>().Count;
            report.Check($"a rival {ahead} m ahead, with a sight of {far} m",
                rig.vehicleRigLOD!.cullingRoot.IsActive ? "shown" : $"hidden, {drawn} meshes on",
                rig.vehicleRigLOD.cullingRoot.IsActive == isSeen && (isSeen || drawn == 0));
        }
    }
}
