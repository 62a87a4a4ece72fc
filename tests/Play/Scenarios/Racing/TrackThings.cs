/*
 * Puts obstacles, boost lanes, ramps, traffic, movers and a rival on the track and checks how the
 * player's ride goes past, over or through them. Check runs the trials in turn on one shared game,
 * and Show stages many of the same things for pictures only. A trial describes its track in a plan
 * callback, places the player with From or Put, and advances with To or Until. Conditions given to
 * Until often gather measurements as well, so they have effects each time they are evaluated.
 * CheckTraffic also feeds the place of its first wreck into its last ride.
 */
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.SplineExtensions;
using Dova.Tracks;
using static Dova.Testing.TrialRide;

namespace Dova.Play.Scenarios;

/// <summary>What stands, lies and moves on the track, met by the player on the beach's bridge and the straight behind it.</summary>
static class TrackThings
{
    /// <summary>
    /// Expects a game whose save has nitro and tricks unlocked, since several trials below use
    /// them. The sides of the ramp are tried once for each vehicle, as each has its own rig.
    /// </summary>
    public static void Check(TestGame game, Report report)
    {
        CheckBreaking(game, report);
        CheckLanes(game, report);
        CheckRamp(game, report);
        foreach (var vehicle in (VehicleType[])[VehicleType.Bike, VehicleType.Scooter, VehicleType.Skateboard])
            CheckRampSides(game, report, vehicle);
        CheckTraffic(game, report);
        CheckMovers(game, report);
        CheckCatchingUp(game, report);
    }

    /// <summary>Each kind of thing as the player comes up to it.</summary>
    public static void Show(TestGame game)
    {
        var ride = new TrialRide(game, plan =>
        {
            plan.Objects =
            [
                Thing("Track/Crates", -3.5f, 1250), Thing("Track/Stall", 3.5f, 1252), Thing("Track/DeckChairs", -3.5f, 1290),
                Thing("Track/DeckChair", 2.5f, 1288), Thing("Track/Crate", 4.5f, 1291), Thing("Track/TrickRamp", 3, 1328),
                new() { Template = "Track/NitroBottle", Position = new(-2, 0, 1318), Count = 4, Step = new(0, 0, 8) },
            ];
            plan.Lanes = [new() { From = 1380, To = 1480, Across = [0, 3, -2, 0] }];
            plan.Drifts = [new(1080, 1220)];
            plan.Traffic = [new() { From = 700, To = 900, Across = -3.5f, IsOncoming = true, Spacing = 12 },
                new() { From = 640, To = 900, Across = 3.5f, Spacing = 12, Speed = 8 }];
            plan.Movers =
            [
                new() { Template = "Mover/Container", Route = [new(-6, 2, 1010), new(0, 0.4f, 1010), new(6, 2, 1010)], Phase = 0.5f },
                new() { Template = "Mover/Drone", Route = [new(-4, 2.5f, 940), new(4, 3.5f, 940)] },
                new() { Template = "Mover/Boat", Route = [new(30, 0, 1660), new(32, 0, 1684), new(46, 0, 1672)], Loop = LoopMode.Loop,
                    Easing = EasingMode.None, Seconds = 12, Steers = true, IsAfloat = true },
            ];
        }, rivals: 2).From(0, 470);
        // The player drives straight through the things shown, so health is made invincible and
        // the obstacle layer is left out of the collisions; a wreck would end the tour before the
        // last picture.
        ride.Player.CarHealth.IsInvincible = true;
        ride.Player.CarController.RigidBody.ExcludeLayers = LayerMask.OfLayer(Core.GameLayers.Obstacle);
        // The places must rise, because the ride only goes forward. Most lie a little before their
        // subject, such as 985 for the container at 1010; drift and lane lie inside their stretch.
        foreach (var (name, along) in ((string, float)[])[("traffic", 700), ("oncoming", 745), ("drone", 926), ("container", 985), ("drift", 1130),
            ("crates", 1240), ("chairs", 1281), ("ramp", 1308), ("lane", 1385), ("boat", 1632)])
        {
            ride.To(along);
            game.Picture(name);
        }
    }

    /// <summary>
    /// Takes the breakable templates from the game itself, so a new one is tried without a change
    /// here. Each is met twice: under nitro it must burst and cost less than 1 m/s, and without
    /// nitro it must wreck the car.
    /// </summary>
    static void CheckBreaking(TestGame game, Report report)
    {
        foreach (var template in Templates.Paths.Where(path => path.StartsWith("Track/")
            && Templates.Find(path)!.GetComponent<DestructibleFracturedDeathObstacle>() != null).Order().ToArray())
        {
            // Moves wide things outwards so that they do not reach over the middle of the track: a
            // half width of 4 puts the thing at 4, a half width of 2 leaves it at 3.
            var across = Math.Max(3, TrackObjectRules.HalfWidth(template));
            var ride = new TrialRide(game, plan => plan.Objects = [Thing(template, across, 1300)]).From(across, 1225);
            ride.FillNitro();
            TestGame.Press(Key.LeftShift);
            ride.To(1288);
            var (before, slowest) = (ride.Speed, float.MaxValue);
            // The comparison with zero is there to take the lowest speed at each evaluation. It
            // stands first because the conditions after it are skipped once one is true; the ride
            // really ends at 1315 m or with a wreck.
            ride.Until(() => (slowest = Math.Min(slowest, ride.Speed)) < 0 || ride.Along > 1315 || ride.IsWrecked);
            var isBurst = !Scenes.FindComponent<BakedFracturedObject>()!.destructibleRoot.IsActive;
            report.Check($"{template} bursts under nitro and costs m/s", Math.Round(before - slowest, 2), isBurst && !ride.IsWrecked && before - slowest < 1);

            // The burst thing belongs to the earlier ride, so a new one is built. Starting 20 m
            // before it, with no nitro filled, makes this the plain collision.
            ride = new TrialRide(game, plan => plan.Objects = [Thing(template, across, 1300)]).From(across, 1280);
            report.Check($"{template} wrecks without nitro", !ride.To(1315), ride.IsWrecked);
        }
    }

    /// <summary>
    /// Measures the share of evaluations in which the car is boosted along the lane. On the lane it
    /// must be nearly all, 2 m aside none, and 5 m past the end the boost must be over in each
    /// case.
    /// </summary>
    static void CheckLanes(TestGame game, Report report)
    {
        const float From = 800, To = 910;
        foreach (var (name, aside, hasPad, least, most) in ((string, float, bool, float, float)[])
            [("on its line", 0, false, 0.97f, 1), ("from a pad", 0, true, 0.85f, 1), ("2 m aside", 2, false, 0, 0)])
        {
            var ride = new TrialRide(game, plan =>
            {
                plan.Lanes = [new() { From = From, To = To, Across = [1] }];
                plan.Objects = hasPad ? [Thing("Track/BoostPad", 1, From - 6)] : [];
            }).From(1 + aside, From - 40);
            ride.To(From);
            var (frames, boosted, isLaneAtEnd) = (0, 0, false);
            ride.Until(() =>
            {
                frames++;
                boosted += ride.Player.CarSpeedModifySystem.IsBoosting.Value ? 1 : 0;
                // Overwritten at each evaluation, so it keeps the state from the last one, within
                // 2 m of the end. This shows that the lane still carries the car there, and not a
                // boost left over from the pad.
                isLaneAtEnd = ride.Player.CarSpeedModifySystem.IsBoostedBy("Boostlane");
                return ride.Along > To - 2;
            });
            var (share, speed) = (boosted / (float)frames, ride.Speed);
            ride.To(To + 5);
            // The comparison with most is made before the equality, so the lane must be boosting
            // at its end exactly when a share above 0 is allowed.
            report.Check($"a lane {name}: boosted share, m/s at its end", FormattableString.Invariant($"{share:0.00}, {speed:0.0}"),
                share >= least && share <= most && isLaneAtEnd == most > 0 && !ride.Player.CarSpeedModifySystem.IsBoosting.Value);
        }
    }

    /// <summary>Also for those who clip its edge, or swerve onto it half way up.</summary>
    static void CheckRamp(TestGame game, Report report)
    {
        const float Lip = 1270;
        var signals = 0;
        // One handler serves all four runs, so the count is set back to 0 at the start of each.
        game.Resolve<PlayerTricksProvider>().TrickRampTriggered += () => signals++;
        foreach (var (name, from, swerve) in ((string, float, float)[])
            [("its middle", 3, 0), ("its edge", 1.05f, 0), ("the side, low", -1, 19), ("the side, high", -1, 12)])
        {
            signals = 0;
            var ride = new TrialRide(game, plan => plan.Objects = [Thing("Track/TrickRamp", 3, Lip)]).From(from, Lip - 45);
            ride.To(Lip - swerve);
            // A swerve of 19 or 12 is the distance before the lip at which the car turns from -1
            // towards the ramp's middle at 3. With a swerve of 0 it stays on the line it came on.
            ride.Line = swerve > 0 ? 3 : from;
            var (air, slowest, highest, charge) = (0f, float.MaxValue, 0f, ride.Nitro.Charge);
            ride.Until(() =>
            {
                air += ride.IsInAir ? ride.Frame : 0;
                (slowest, highest) = (Math.Min(slowest, ride.Player.CarController.ForwardSpeed), Math.Max(highest, ride.Player.Car.TrackPosition.Y));
                return ride.Along > Lip + 90;
            }, 6);
            // Entering from the front must signal once and from the side not at all. No run may
            // wreck, drop to 22 m/s or rise to 9 m; only the one over the middle must also fly for
            // more than 1.5 s and gain more than 14 nitro.
            report.Check($"a trick ramp taken from {name}", FormattableString.Invariant(
                    $"{air:0.00} s in the air, {highest:0.0} m high, never under {slowest:0} m/s, {ride.Nitro.Charge - charge:0} nitro, {signals} signals"),
                signals == (swerve > 0 ? 0 : 1) && !ride.IsWrecked && slowest > 22 && highest < 9
                && (from != 3 || air > 1.5f && ride.Nitro.Charge - charge > 14));
        }
    }

    /// <summary>Whoever comes at a side of the ramp rides on beside it, on every vehicle.</summary>
    static void CheckRampSides(TestGame game, Report report, VehicleType vehicle)
    {
        const float Lip = 1290, Across = 3, OnDeck = 1.2f, HighestLeap = 12.5f;
        // The gate lies 200 m before the lip and the start only 60 m before it, so the gate is
        // already behind the player. The report still checks that the wanted vehicle is active, as
        // the result would otherwise say nothing about it.
        var ride = new TrialRide(game, plan => (plan.Objects, plan.Gates) =
            ([Thing("Track/TrickRamp", Across, Lip)], [new() { At = Lip - 200, Vehicle = vehicle }])).From(0, Lip - 60);
        ride.Line = null;
        // Totals over all passes of one vehicle. The lowest speed ratio starts at 1, so only a
        // loss of speed can move it.
        var (rides, leaps, thrown, paid, slowest, charges) = (0, 0, 0, 0, 1f, 0);
        ride.Nitro.JumpChargeStarted += () => charges++;
        // Two speeds, two sides, four distances and five swerves make 80 passes. The swerve of -50
        // sets the turn 50 m past the lip, while a pass ends at 45 m, so those passes go straight
        // on.
        foreach (var isBoosted in (bool[])[false, true])
            foreach (var side in (int[])[-1, 1])
                foreach (var aside in (float[])[1.9f, 2.1f, 2.8f, 4.5f])
                    foreach (var swerve in (float[])[25, 11, 7, 3, -50])
                        Pass(isBoosted, side, Across + side * aside, Lip - swerve);
        // Some passes must leap and some must not, so that both outcomes are really tried.
        report.Check($"past a trick ramp on the {ride.Player.Rigs.ActiveVehicleRigType}", FormattableString.Invariant(
                $"{rides} rides, {leaps} leaps, {thrown} thrown up, {paid} paid beside it, at least {slowest:0.00} of the speed kept"),
            ride.Player.Rigs.ActiveVehicleRigType == vehicle && leaps > 0 && leaps < rides && thrown == 0 && paid == 0 && slowest > 0.7f);

        void Pass(bool isBoosted, int side, float across, float swerveAt)
        {
            // All passes share one ride, so nitro left from the last one is purged before the car
            // is put back.
            ride.Nitro.Stop(isPurge: true);
            ride.Put(ride.Player, across, Lip - 40, isBoosted ? 45 : 15);
            if (isBoosted)
                ride.Nitro.StartWithParams(1, recoverCharge: false);
            var (leapt, highest, chargesBefore) = (false, 0f, charges);
            Queue<float> speeds = new();
            ride.Until(() =>
            {
                TestGame.Steer(ride.Along > swerveAt ? -side : 0, 1);
                var (height, speed) = (ride.Player.Car.TrackPosition.Y, ride.Player.CarController.RigidBody.Velocity.Length());
                // A leap means being higher than 1.2 m within 1.5 m of the lip, which is to say up
                // on the deck. It is kept once seen, since later samples lie beyond that stretch.
                leapt |= MathF.Abs(ride.Along - Lip) < 1.5f && height > OnDeck;
                highest = Math.Max(highest, height);
                speeds.Enqueue(speed);
                // Compares the speed with that of 20 samples ago, so a sudden stop shows and a
                // slow loss hardly does. Falling from 30 to 20 m/s within that span gives 0.67,
                // which fails the limit of 0.7.
                if (speeds.Count > 20)
                    slowest = Math.Min(slowest, speed / speeds.Dequeue());
                return ride.Along > Lip + 45;
            }, 6);
            rides++;
            leaps += leapt ? 1 : 0;
            // A car that leapt may rise to 12.5 m, but one that stayed beside the ramp only to
            // deck height; going higher there means that the side threw it up.
            thrown += highest > (leapt ? HighestLeap : OnDeck) ? 1 : 0;
            paid += !leapt && charges > chargesBefore ? 1 : 0;
        }
    }

    /// <summary>
    /// Rides into the same traffic after 0 and 60 s of waiting and expects the wreck at the same
    /// place within 1 m, so the wait must not shift the cars.
    /// </summary>
    static void CheckTraffic(TestGame game, Report report)
    {
        var places = Array.ConvertAll([0f, 60], wait =>
        {
            var ride = new TrialRide(game, Furnish);
            TestGame.Run(wait);
            ride.From(3, 480).To(1000);
            // A ride without a wreck gives NaN, and as comparisons with NaN are false, the check
            // then fails.
            return ride.IsWrecked ? ride.Along : float.NaN;
        });
        report.Check("traffic is run into at m, after 0 and 60 s on the grid", string.Join(", ", places), MathF.Abs(places[0] - places[1]) <= 1);

        var boosted = new TrialRide(game, Furnish).From(3, 480);
        // Starts the boost 45 m before the known place of the wreck, so that nitro is still on
        // when the car is met. Exactly one follower must end up disabled: the car that was hit.
        boosted.To(places[0] - 45);
        boosted.FillNitro();
        TestGame.Press(Key.LeftShift);
        report.Check("nitro gets through traffic", boosted.To(places[0] + 20), !boosted.IsWrecked
            && Scenes.FindComponents<TrackPointFollower>().Count(car => !car.Enabled) == 1);

        static void Furnish(LevelPlan plan) => plan.Traffic = [new() { From = 650, To = 1000, Across = 3 }];
    }

    /// <summary>
    /// Starts the container at four phases, a quarter of its cycle apart. It must stop the player
    /// in one or two of them: none would mean it is never in the way, and more would leave too
    /// little chance to pass.
    /// </summary>
    static void CheckMovers(TestGame game, Report report)
    {
        var wrecks = Enumerable.Range(0, 4).Count(quarter => !new TrialRide(game, plan => plan.Movers =
            [new() { Template = "Mover/Container", Route = [new(-6, 2, 1280), new(0, 0.4f, 1280), new(6, 2, 1280)], Phase = quarter / 4f }])
            .From(0, 1240).To(1300));
        report.Check("a swinging container is in the way at so many of four moments", wrecks, wrecks is 1 or 2);
    }

    static void CheckCatchingUp(TestGame game, Report report)
    {
        var ride = new TrialRide(game, rivals: 1).From(0, 100);
        var (rival, camera) = (ride.Cars[1], game.Camera.Transform);
        var (returns, seen) = (0, 0);
        // Runs from 400 to 2090 in steps of 130, which gives the 14 tries named in the report.
        for (var along = 400; along < 2100; along += 130)
        {
            ride.Put(ride.Player, 0, along, 29);
            ride.Put(rival, 0, along - 60, 20);
            ride.For(1);
            ride.Put(rival, 0, ride.Along - 130, 20);
            // The player is put at 29 m/s and the rival at 20, so the gap would grow by driving
            // alone. Shrinking from 130 to under 110 m within the limit therefore shows that the
            // rival was brought back.
            if (!ride.Until(() => ride.Along - rival.Car.TrackPosition.Z < 110, 1))
                continue;
            returns++;
            ride.For(0.05f);
            // A positive product means that the rival is in front of the camera; it has to come
            // back behind it, where the player cannot see it appear.
            seen += Vector3.Dot(rival.Car.Transform.Position - camera.Position, camera.Forward) > 0 ? 1 : 0;
            ride.For(4.1f);
        }
        report.Check("a rival 130 m back returns, and of these times in view", $"{returns} of 14, {seen}", returns >= 10 && seen == 0);
    }
}
