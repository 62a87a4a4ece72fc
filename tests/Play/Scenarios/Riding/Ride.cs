/*
 * Rides bikes and other vehicles over courses, levels and through collisions, and reports for each
 * ride whether its figures keep their limits. Run goes from short courses, ridden at normal and
 * slowed time, to drift, the characters of three vehicles, whole levels, rams, steering devices
 * and the cost of a step. The checks share no bike: each builds its own through TestBike, steps it
 * with Ride or Steer and gathers RideFigures or maxima of its own. Limits on Time.Now are plain
 * numbers, so they need a clock that starts at zero with every new ride.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Play.Measuring;
using Dova.Play.Riding;
using Dova.Riding;
using Weftline;

namespace Dova.Play.Scenarios;

/// <summary>How the bike rides: over everything that a track can be, into others, and by the hands of a clumsy rider.</summary>
static class Ride
{
    /// <summary>
    /// The same limits hold at this pace of time as at the normal one, so riding that depends on it
    /// is found out.
    /// </summary>
    const float SlowMotion = 0.25f;

    /// <summary>Seconds after which a bike on a level counts as stuck.</summary>
    const float LongestRide = 200;

    /// <summary>
    /// The bend lies from 100 to 260 m. Drift and Feel both start at 40 m and stop measuring at
    /// 260, so a change of these lengths needs a change of those numbers too.
    /// </summary>
    static readonly StretchPlan[] WideBend = [new() { Length = 100 }, new() { Length = 160, Turn = 90, Lean = 10 }, new() { Length = 200 }];

    [Scenario("ride")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        foreach (var timeScale in new[] { 1, SlowMotion })
        {
            // Part of each check's name, so that the two rounds can be told apart in the report.
            var manner = timeScale == 1 ? "" : ", slowly";
            Start(report, manner, timeScale);
            ChangeLane(report, manner, timeScale);
            Slalom(report, manner, timeScale);
            Follow(report, Course.Bend, manner, timeScale, f => f is { IsAtRidingHeight: true, MostError: <= 0.3f, MostTilt: < 12 });
            // A landing takes the springs to their end; the body begins 0.1 m above the root.
            Follow(report, Course.Jump, manner, timeScale, f => f is { LowestHeight: > -0.1f, MostError: < 0.05f, MostTilt: < 10, Jumps.Count: 1 });
            Follow(report, Course.Drop, manner, timeScale, f => f is { LowestHeight: > -0.1f, MostError: < 0.05f, MostTilt: < 20, Jumps.Count: 1 });
            Follow(report, Course.Loop, manner, timeScale, f => f is { IsAtRidingHeight: true, MostError: <= 0.3f, MostTilt: < 5, SlowestSpeed: > 20 });
            Follow(report, Course.Slope, manner, timeScale,
                f => f is { IsAtRidingHeight: true, MostError: < 0.05f, SlowestSpeed: > 24 and < 27, HighestSpeed: > 34 and < 38 });
            // The height has an upper bound as well, so a bike that is flung far above the course
            // fails just as one that hardly leaves the ground.
            Follow(report, Course.Flight, manner, timeScale, f => f is { MostError: < 0.05f, MostTilt: < 10, HighestFlight: > 2 and < 5, Jumps.Count: 1 });
            FlyFreely(report, manner, timeScale);
        }
        Drift(report);
        TellApart(report);
        // A bare bike can't change into the wing: levels with flights are ridden in the races.
        foreach (var level in LevelFiles.Names.Where(level => LevelFiles.Load(level).Gates.All(gate => gate.Vehicle != VehicleType.Wing)))
            foreach (var boost in new[] { 0, 20 })
            {
                RideLevel(report, level, boost);
                RideWildly(report, level, boost);
            }
        Ram(report, 0.9f, isDestabilized: false, isExploded: false);
        Ram(report, 2, isDestabilized: true, isExploded: false);
        Ram(report, 5, isDestabilized: true, isExploded: true);
        foreach (var device in Enum.GetValues<SteeringDevice>())
        {
            var (passed, pace) = GateRun.Ride(device);
            // The pace is demanded along with the gates, so that creeping from gate to gate
            // doesn't pass.
            report.Check($"gates by {device.ToString().ToLowerInvariant()}", $"{passed} of {GateRun.Gates} at {pace:0.0} m/s", passed >= 18 && pace > 29);
        }
        Cost(report);
        return report;
    }

    static void Start(Report report, string manner, float timeScale)
    {
        var bike = TestBike.On(Course.Straight, timeScale);
        var (to15, to28) = (0.0, 0.0);
        var figures = new RideFigures();
        while (bike.Along < Course.Straight.To)
        {
            bike.Ride(0);
            figures.Add(bike, 0);
            // Moves on as long as the bike is slower than 15 m/s and then stands still. A bike
            // that falls below it once more gets the later time.
            to15 = bike.Body.Speed < 15 ? Time.Now : to15;
            to28 = bike.Body.Speed < 28 ? Time.Now : to28;
        }
        report.Check($"straight{manner}", figures, figures is { IsAtRidingHeight: true, MostError: < 0.01f, MostTilt: < 2 });
        report.Check($"seconds to 15 m/s{manner}", to15.ToString("0.00"), to15 < 1);
        report.Check($"seconds to 28 m/s{manner}", to28.ToString("0.00"), to28 <= 1.7);
    }

    static void ChangeLane(Report report, string manner, float timeScale)
    {
        const float Way = 5;
        var bike = TestBike.On(Course.Lanes, timeScale);
        // Lets the bike get under way in the middle first; the change of lanes is timed from the
        // end of this second.
        while (Time.Now < 1)
            bike.Ride(0);
        var start = Time.Now;
        var (done, farthest) = (0f, 0f);
        while (Time.Now < start + 3)
        {
            bike.Ride(Way);
            // The last step within 0.6 s leaves its value: 4.7 m of 5 are the 94 % that are
            // needed. The 0.001 is slack for rounding in the clock.
            if (Time.Now <= start + 0.6 + 0.001)
                done = bike.Across / Way;
            farthest = Math.Max(farthest, bike.Across);
        }
        report.Check($"lane change done after 0.6 s{manner} (%)", (done * 100).ToString("0"), done >= 0.94f);
        report.Check($"lane change overshoots by{manner} (cm)", ((farthest - Way) * 100).ToString("0.0"), farthest <= Way + 0.01f);
    }

    static void Slalom(Report report, string manner, float timeScale)
    {
        const float Every = 45, Aside = 3;
        var bike = TestBike.On(Course.Lanes, timeScale);
        var figures = new RideFigures();
        var late = 0f;
        while (bike.Along < Course.Lanes.To)
        {
            var across = (int)(bike.Along / Every) % 2 == 0 ? Aside : -Aside;
            // Steers as a hand on a stick would, by what the target still lacks. After a turn from
            // 3 to -3 the way is -6 and the stick goes fully over; with the target at -2.5 it is
            // -0.5, half the stick, so the target eases onto its line.
            var way = across - bike.Track.TargetTrackPosition.X;
            bike.Steer(new Vector2(Math.Clamp(way, -1, 1), 0));
            // Measured against the target that the stick has reached so far. Against the line
            // itself each turn would look like an error of 6 m.
            figures.Add(bike, bike.Track.TargetTrackPosition.X);
            // Only the last 2 m before a turn count, where the bike should have arrived, and none
            // of the run-up before Course.Lanes.From.
            if (bike.Along > Course.Lanes.From && bike.Along % Every > Every - 2)
                late = Math.Max(late, MathF.Abs(bike.Across - across));
        }
        report.Check($"slalom{manner}", figures, figures is { IsAtRidingHeight: true, MostTilt: < 10, HighestSpeed: < 36, HasLeftTrack: false });
        report.Check($"slalom, left at each turn{manner} (m)", late.ToString("0.00"), late < 0.3f);
    }

    static void Follow(Report report, Course course, string manner, float timeScale, Func<RideFigures, bool> holds)
    {
        var bike = TestBike.On(course, timeScale);
        var figures = new RideFigures();
        // The time limit ends the ride of a bike that can't reach the end of the course and would
        // keep the loop going for ever.
        while (bike.Along < course.To && Time.Now < 60)
        {
            bike.Ride(0);
            if (bike.Along >= course.From)
                figures.Add(bike, 0);
        }
        // The state after the last step: a bike that got through but still sways, or stands on too
        // few wheels, fails here even if holds is content.
        var isCalm = bike.Body.IsFullyGrounded && bike.Tilt < 1 && bike.Height is > 0.15f and < 0.25f;
        report.Check(course.Name + manner, figures, isCalm && figures is { HasLeftTrack: false, LongestHop: < 0.1f } && holds(figures));
    }

    /// <summary>A vehicle with wings climbs to where it is steered, and stays there without swinging.</summary>
    static void FlyFreely(Report report, string manner, float timeScale)
    {
        var wanted = new Vector2(4, 6);
        var bike = TestBike.On(Course.Lanes, timeScale);
        bike.Track.UseFreeFly = true;
        var (error, tilt) = (0f, 0f);
        while (Time.Now < 12)
        {
            // Each direction is clamped on its own, so the stick stays full over until the target
            // is within 1 m and then gives way in proportion.
            var way = wanted - bike.Track.TargetTrackPosition.AsVector2();
            bike.Steer(Vector2.Clamp(way, -Vector2.One, Vector2.One));
            // The first 6 s are for the climb and aren't judged. The other 6 s are, so any
            // swinging about the wanted place shows in the greatest error and tilt.
            if (Time.Now < 6)
                continue;
            error = Math.Max(error, Vector2.Distance(wanted, bike.Track.TrackPosition.AsVector2()));
            tilt = Math.Max(tilt, bike.Tilt);
        }
        report.Check($"free flight{manner}", $"off its line {error:0.00} m, tilt {tilt:0.0} degrees, {bike.Body.Speed:0.0} m/s",
            error < 1.5f && tilt < 2 && bike.Body.Speed is > 29 and < 31 && bike.Track.IsFlying);
    }

    /// <summary>The player runs into the back of another rider.</summary>
    static void Ram(Report report, float speed, bool isDestabilized, bool isExploded)
    {
        const float Pace = 20;
        var ride = TestBike.Build(Course.Straight.Track);
        var player = TestBike.Add(ride, 0, 40, Pace + speed);
        var other = TestBike.Add(ride, 0, 43, Pace, index: 1);
        // Sets the top speed by way of the boost, which may be negative: were MaxSpeed 30, the
        // other bike would get -10 and keep to 20 m/s.
        player.Body.MaxSpeedBoost = Pace + speed - player.Body.MaxSpeed;
        other.Body.MaxSpeedBoost = Pace - other.Body.MaxSpeed;
        var health = other.Scope.Resolve<CarHealth>();
        object? source = null;
        health.Exploded += damage => source = damage.DamageSource;
        var (wasThrown, wasTouched) = (false, false);
        while (Time.Now < 4)
        {
            // Only input for the player; the step itself is run by Ride on the other bike, once a
            // round for both.
            player.Track.UpdateTargetTrackPositionInputs(1, Vector2.Zero, TestBike.Step);
            other.Ride(0);
            wasThrown |= other.Track.IsDestabilized;
            // Without a touch the gentlest ram would pass for the wrong reason, since nothing
            // happens to a bike that is never reached. Both flags hold on to what was true in a
            // single step.
            wasTouched |= other.IsTouching;
        }
        var result = health.IsExploded ? "exploded" : wasThrown ? "destabilised" : "nothing";
        report.Check($"rammed with {speed} m/s", result, wasTouched && wasThrown == isDestabilized && health.IsExploded == isExploded
            && source == (isExploded ? player.Scope.Resolve<CarCollisionsProcessor>() : null));
    }

    /// <summary>The bike is seen to slide through a wide bend while it keeps to its line.</summary>
    static void Drift(Report report)
    {
        var ride = TestBike.Build(WideBend);
        var bike = TestBike.Add(ride, 0, 40, 30);
        bike.Body.ActivateDriftMode();
        var (widest, error) = (0f, 0f);
        while (bike.Along < 260)
        {
            bike.Ride(0);
            widest = Math.Max(widest, bike.Body.Root.LocalEulerAngles.Y);
            error = Math.Max(error, MathF.Abs(bike.Across));
        }
        bike.Body.DeactivateDriftMode();
        while (bike.Along < 380)
            bike.Ride(0);
        report.Check("drift in a bend (degrees)", widest.ToString("0"), widest is > 15 and < 35 && error < 0.2f);
        // Asks for exactly no rotation, not for little: the slide has to end within the 120 m of
        // straight, not just fade.
        report.Check("drift left on the straight behind it", bike.Body.Root.LocalEulerAngles.Y, bike.Body.Root.LocalRotation == Quaternion.Identity);
    }

    /// <summary>Each vehicle has a character that its rider feels. The skateboard has the most of each figure, the scooter the least.</summary>
    static void TellApart(Report report)
    {
        var (board, bike, scooter) = (Feel("skateboard_blaze"), Feel("bike_blaze"), Feel("scooter_blaze"));
        Compare("seconds to 25 m/s", 0.2f, felt => felt.Start);
        Compare("seconds for 10 m/s more by nitro", 0.1f, felt => felt.Nitro);
        Compare("m/s gained downhill", 2, felt => felt.Downhill);
        Compare("m/s lost uphill", 1.5f, felt => felt.Uphill);
        Compare("degrees of a drift", 5, felt => felt.Drift);

        // Wants the order skateboard, bike, scooter with a clear gap each time. With 0.2 apart,
        // 1.9, 1.6 and 1.3 would pass, while 1.9, 1.8 and 1.3 would not, as the first two are too
        // close. The text is written in the invariant culture, so it reads the same on every
        // machine.
        void Compare(string name, float apart, Func<Character, float> figure) =>
            report.Check($"skateboard, bike, scooter: {name}",
                FormattableString.Invariant($"{figure(board):0.0#}, {figure(bike):0.0#}, {figure(scooter):0.0#}"),
                figure(board) - figure(bike) >= apart && figure(bike) - figure(scooter) >= apart);
    }

    /// <summary>
    /// Takes the five figures on three fresh rides, straight, slope and bend, and mounts the skin
    /// anew on each, since a new bike knows nothing of the one before.
    /// </summary>
    static Character Feel(string skin)
    {
        const float Pace = 30;
        var bike = TestBike.On(Course.Straight);
        bike.Mount(skin);
        var start = SecondsTo(25);
        // Brings the vehicle up to its steady speed first, so that the nitro is timed from there
        // and not from 25 m/s.
        while (bike.Along < 200)
            bike.Ride(0);
        var nitro = bike.Scope.Resolve<CarNitroSystem>();
        nitro.Enabled.Value = true;
        nitro.StartWithParams(1, recoverCharge: false);
        var boost = SecondsTo(Pace + 10);

        bike = TestBike.On(Course.Slope);
        bike.Mount(skin);
        // Both begin at the pace of 30, so neither difference can be negative: a vehicle that
        // never gets beyond it has gained 0.
        var (slowest, fastest) = (Pace, Pace);
        while (bike.Along < Course.Slope.To)
        {
            bike.Ride(0);
            (slowest, fastest) = (Math.Min(slowest, bike.Body.Speed), Math.Max(fastest, bike.Body.Speed));
        }

        bike = TestBike.Add(TestBike.Build(WideBend), 0, 40, Pace);
        bike.Mount(skin);
        bike.Body.ActivateDriftMode();
        var widest = 0f;
        while (bike.Along < 260)
        {
            bike.Ride(0);
            widest = Math.Max(widest, bike.Body.Root.LocalEulerAngles.Y);
        }
        return new Character(start, boost, fastest - Pace, Pace - slowest, widest);

        // Works on whichever bike the variable holds at the time, so both calls must come before
        // it is given the next one. It has no time limit: ask only for speeds that the vehicle
        // does reach. If it is already that fast, the result is 0.
        float SecondsTo(float speed)
        {
            var from = Time.Now;
            while (bike.Body.Speed < speed)
                bike.Ride(0);
            return (float)(Time.Now - from);
        }
    }

    /// <summary>The middle of every level can be ridden, as fast as the most boosts take a bike, and every jump is a flight.</summary>
    static void RideLevel(Report report, string level, float boost)
    {
        const float ShortestFlight = 1.6f;
        var bike = TestBike.OnLevel(level);
        bike.Body.MaxSpeedBoost = boost;
        var deaths = 0;
        // The zones belong to the level that OnLevel has just set up, so they can be found only
        // after it. Each needs a CarPhysicalTrigger beside it, and each entry counts, even into
        // the same zone.
        foreach (var zone in Scenes.FindComponents<DeathZoneTrigger>())
            zone.GetComponent<CarPhysicalTrigger>()!.TriggerEntered += _ => deaths++;
        var figures = new RideFigures();
        while (IsUnderWay(bike))
        {
            bike.Ride(0);
            figures.Add(bike, 0);
        }
        // The time is asked once more because the loop also ends when it runs out, and a stuck
        // bike must fail. A level without jumps passes the test of flights, as TrueForAll holds
        // for an empty list.
        report.Check($"{level} with {boost} m/s more", figures, figures is { HasLeftTrack: false, MostError: < 0.5f, LongestHop: < 0.2f }
            && figures.Jumps.TrueForAll(time => time >= ShortestFlight) && Time.Now < LongestRide);
        report.Check($"{level} with {boost} m/s more, death zones ridden through", deaths, deaths == 0);
    }

    /// <summary>Whoever throws the stick about at random, from edge to edge and in the air, stays on the road and on his wheels.</summary>
    static void RideWildly(Report report, string level, float boost)
    {
        const int Rides = 3;
        // One set of figures for all three rides, so the report shows the worst of them.
        var figures = new RideFigures();
        var isThrough = true;
        for (var seed = 0; seed < Rides; seed++)
        {
            // The seeds are fixed at 0, 1 and 2, so a failure can be ridden again with the same
            // throws.
            var dice = new RandomSource(seed);
            var bike = TestBike.OnLevel(level);
            bike.Body.MaxSpeedBoost = boost;
            var (stick, until) = (0, 0.0);
            while (IsUnderWay(bike))
            {
                // Draws a new stick position and holds it for 0.1 to 1.5 s. As until begins at 0,
                // the first draw comes in the first step.
                if (Time.Now >= until)
                    (stick, until) = (dice.Range(-1, 2), Time.Now + dice.Range(0.1f, 1.5f));
                bike.Steer(new Vector2(stick, 0));
                figures.Add(bike, bike.Track.TargetTrackPosition.X);
            }
            // One ride that runs out of time is enough to fail the check, whatever the later ones
            // do.
            isThrough &= Time.Now < LongestRide;
        }
        report.Check($"{level} with {boost} m/s more, wildly", $"tilt {figures.MostTilt:0.0} degrees, longest hop {figures.LongestHop:0.00} s",
            isThrough && figures is { HasLeftTrack: false, MostTilt: < 30, LongestHop: < 0.5f });
    }

    /// <summary>
    /// Stops 60 m short of the end of the track. Callers must look at the time afterwards to tell a
    /// finished ride from a stuck one.
    /// </summary>
    static bool IsUnderWay(TestBike bike) => bike.Along < Racetrack.Instance!.RacetrackLength - 60 && Time.Now < LongestRide;

    static void Cost(Report report)
    {
        const int Cars = 6;
        var ride = TestBike.Build([new() { Length = 9000, Width = 21 }]);
        var bikes = new TestBike[Cars];
        // Side by side at 3 m from each other, from -7.5 to 7.5 m, which fits the road of 21 m.
        for (var i = 0; i < Cars; i++)
            bikes[i] = TestBike.Add(ride, i * 3 - 7.5f, 40, 20, i);
        // Ridden before measuring, so that what is set up in the first steps counts neither as
        // time nor as memory.
        for (var i = 0; i < 2000; i++)
            Step();
        var cost = StepCost.Of(Step);
        report.Check($"step of {Cars} cars (us)", cost.Microseconds.ToString("0.0"), cost.Microseconds < 150);
        report.Check($"bytes allocated in {StepCost.Steps} steps", cost.Bytes, cost.Bytes == 0);

        // Every bike has its input before the one frame that moves them all, so a step costs what
        // it does with six cars in a race.
        void Step()
        {
            foreach (var bike in bikes)
                bike.Track.UpdateInputs(1, Vector2.Zero, TestBike.Step);
            FrameLoop.RunFrames(1, TestBike.Step);
        }
    }

    /// <summary>
    /// Start and Nitro are in seconds, Downhill and Uphill in m/s against the pace of 30, Drift in
    /// degrees. More seconds mean a slower vehicle, so the greatest figure isn't always the best.
    /// </summary>
    sealed record Character(float Start, float Nitro, float Downhill, float Uphill, float Drift);
}
