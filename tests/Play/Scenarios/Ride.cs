/*
 * Sends test bikes over built courses and whole levels, measures each ride and enters the figures
 * with a verdict in one report. Run calls the checks in turn: the short courses twice, at normal
 * and at slowed time, then drift, levels, collisions, steering devices and the cost of a step. A
 * check sets up its own bikes through TestBike and loops until a distance or a time is reached.
 * Calling Ride on a bike also moves the clock on, and the loops compare Time.Now with plain
 * numbers, so they count on a clock that begins at zero for each new ride.
 */
using System.Diagnostics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Play.Riding;
using Dova.Riding;
using Weftline;

namespace Dova.Play.Scenarios;

/// <summary>How the bike rides: over everything that a track can be, into others, and by the hands of a clumsy rider.</summary>
static class Ride
{
    /// <summary>
    /// The limits are the same in both rounds, so a bike whose riding depends on how fast time
    /// passes fails in the second.
    /// </summary>
    const float SlowMotion = 0.25f;

    public static Report Run(string[] args)
    {
        var report = new Report();
        foreach (var timeScale in new[] { 1, SlowMotion })
        {
            var manner = timeScale == 1 ? "" : ", slowly";
            Start(report, manner, timeScale);
            ChangeLane(report, manner, timeScale);
            Slalom(report, manner, timeScale);
            Follow(report, Course.Bend, manner, timeScale, f => f.MostError <= 0.3f && f.MostTilt < 25);
            Follow(report, Course.Jump, manner, timeScale, f => f.MostError < 0.05f && f.MostTilt < 20 && f.LowestHeight > -0.1f);
            Follow(report, Course.Drop, manner, timeScale, f => f.MostError < 0.05f && f.MostTilt < 20 && f.LowestHeight > -0.1f);
            Follow(report, Course.Loop, manner, timeScale, f => f.MostError <= 0.3f && f.MostTilt < 10 && f.HighestHeight < 0.3f && f.SlowestSpeed > 20);
            // The slope must be felt both ways: a bike that ignored it would break the bounds at
            // 27 and 34 m/s, one that is nearly stopped or runs away those at 24 and 38.
            Follow(report, Course.Slope, manner, timeScale, f => f.MostError < 0.05f && f.SlowestSpeed is > 24 and < 27 && f.HighestSpeed is > 34 and < 38);
        }
        Drift(report);
        foreach (var level in LevelScene.Names)
            foreach (var boost in new[] { 0, 20 })
                RideLevel(report, level, boost);
        // The three rams cover the three outcomes: 0.9 m/s does nothing, 2 m/s only throws the
        // other rider off balance, 5 m/s also makes him explode.
        Ram(report, 0.9f, isDestabilized: false, isExploded: false);
        Ram(report, 2, isDestabilized: true, isExploded: false);
        Ram(report, 5, isDestabilized: true, isExploded: true);
        foreach (var device in Enum.GetValues<SteeringDevice>())
        {
            var passed = GateRun.Ride(device);
            report.Check($"gates passed by {device.ToString().ToLowerInvariant()} (of {GateRun.Gates})", passed, passed >= 18);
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
            // Keeps the last moment below the speed, not the first above it, so a bike that
            // reaches 15 m/s and falls back under it gets the later time.
            to15 = bike.Body.Speed < 15 ? Time.Now : to15;
            to28 = bike.Body.Speed < 28 ? Time.Now : to28;
        }
        report.Check($"straight{manner}", figures, figures.LowestHeight > 0.08f && figures.HighestHeight < 0.3f && figures.MostError < 0.01f);
        report.Check($"seconds to 15 m/s{manner}", to15.ToString("0.00"), to15 < 1);
        report.Check($"seconds to 28 m/s{manner}", to28.ToString("0.00"), to28 < 1.75);
    }

    static void ChangeLane(Report report, string manner, float timeScale)
    {
        const float Way = 5;
        var bike = TestBike.On(Course.Lanes, timeScale);
        // A second of straight riding first, so that what is timed below is the lane change and
        // not the start.
        while (Time.Now < 1)
            bike.Ride(0);
        var start = Time.Now;
        var (done, farthest) = (0f, 0f);
        while (Time.Now < start + 3)
        {
            bike.Ride(Way);
            // Overwritten until 0.6 s are up, so the value of the last step in time stays: 4.65 m
            // of the 5 give 93 %. The extra 0.001 keeps the step at 0.6 s itself in, should the
            // clock be a hair over.
            if (Time.Now <= start + 0.6 + 0.001)
                done = bike.Across / Way;
            farthest = Math.Max(farthest, bike.Across);
        }
        report.Check($"lane change done after 0.6 s{manner} (%)", (done * 100).ToString("0"), done > 0.93f);
        report.Check($"lane change overshoots by{manner} (cm)", ((farthest - Way) * 100).ToString("0.0"), farthest < Way + 0.02f);
    }

    static void Slalom(Report report, string manner, float timeScale)
    {
        const float Every = 45, Aside = 3;
        var bike = TestBike.On(Course.Lanes, timeScale);
        var figures = new RideFigures();
        var late = 0f;
        while (bike.Along < Course.Lanes.To)
        {
            // Sections of 45 m take turns: at 44 m the whole quotient is 0 and the bike is sent to
            // 3, at 46 m it is 1 and the bike is sent to -3. The target jumps 6 m at once, so the
            // error only tells something in the last 2 m of a section, which is where it is taken.
            var across = (int)(bike.Along / Every) % 2 == 0 ? Aside : -Aside;
            bike.Ride(across);
            figures.Add(bike, across);
            if (bike.Along % Every > Every - 2)
                late = Math.Max(late, MathF.Abs(bike.Across - across));
        }
        report.Check($"slalom{manner}", figures, figures.LowestHeight > 0 && figures.HighestHeight < 0.35f && figures.MostTilt < 25 && figures.StepsOffTrack == 0);
        report.Check($"slalom, left at each turn{manner} (m)", late.ToString("0.00"), late < 0.3f);
    }

    /// <summary>
    /// Makes the demands that all courses share and leaves those of the single course to holds.
    /// Figures count from course.From on, so the run-up has no part in them.
    /// </summary>
    static void Follow(Report report, Course course, string manner, float timeScale, Func<RideFigures, bool> holds)
    {
        var bike = TestBike.On(course, timeScale);
        var figures = new RideFigures();
        while (bike.Along < course.To && Time.Now < 60)
        {
            bike.Ride(0);
            if (bike.Along >= course.From)
                figures.Add(bike, 0);
        }
        // Read after the last step, unlike the figures: whatever happened on the way, the bike
        // must end on its wheels, upright and at its usual height.
        var isCalm = bike.Body.IsFullyGrounded && bike.Tilt < 1 && bike.Height is > 0.15f and < 0.25f;
        report.Check(course.Name + manner, figures, isCalm && figures.StepsOffTrack == 0 && holds(figures));
    }

    /// <summary>The player runs into the back of another rider.</summary>
    static void Ram(Report report, float speed, bool isDestabilized, bool isExploded)
    {
        const float Pace = 20;
        var ride = TestBike.Build(Course.Straight.Track);
        // The bikes start 3 m apart on one line. Closing at 0.9 m/s takes at most 3.3 s, so even
        // the slowest ram happens within the 4 s of the loop.
        var player = TestBike.Add(ride, 0, 40, Pace + speed);
        var other = TestBike.Add(ride, 0, 43, Pace, index: 1);
        player.Body.MaxSpeedBoost = Pace + speed - player.Body.MaxSpeed;
        other.Body.MaxSpeedBoost = Pace - other.Body.MaxSpeed;
        var health = other.Scope.Resolve<CarHealth>();
        object? source = null;
        health.Exploded += damage => source = damage.DamageSource;
        var wasThrown = false;
        while (Time.Now < 4)
        {
            // The player only gets his input here. Ride on the other bike runs the step for both,
            // so calling it on each would take two steps a round.
            player.Track.UpdateTargetTrackPositionInputs(1, Vector2.Zero, TestBike.Step);
            other.Ride(0);
            wasThrown |= other.Track.IsDestabilized;
        }
        var result = health.IsExploded ? "exploded" : wasThrown ? "destabilised" : "nothing";
        report.Check($"rammed with {speed} m/s", result, wasThrown == isDestabilized && health.IsExploded == isExploded
            && source == (isExploded ? player.Scope.Resolve<CarCollisionsProcessor>() : null));
    }

    /// <summary>The bike is seen to slide through a wide bend while it keeps to its line.</summary>
    static void Drift(Report report)
    {
        // The bend lies between 100 and 260 m, where the first loop ends. The second leaves the
        // slide 120 m of straight to die out completely.
        var ride = TestBike.Build([new() { Length = 100 }, new() { Length = 160, Turn = 90, Lean = 10 }, new() { Length = 200 }]);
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
        report.Check("drift left on the straight behind it", bike.Body.Root.LocalEulerAngles.Y, bike.Body.Root.LocalRotation == Quaternion.Identity);
    }

    /// <summary>The middle of every level can be ridden, as fast as the most boosts take a bike.</summary>
    static void RideLevel(Report report, string level, float boost)
    {
        const float LongestHop = 0.2f;
        var bike = TestBike.OnLevel(level);
        bike.Body.MaxSpeedBoost = boost;
        var (figures, hop, longest) = (new RideFigures(), 0f, 0f);
        while (bike.Along < Racetrack.Instance!.RacetrackLength - 60 && Time.Now < 200)
        {
            bike.Ride(0);
            figures.Add(bike, 0);
            // Adds up steps off the ground in a row. Touching the road or being at a jump, where
            // flight is expected, sets it back to 0, so only unwanted hops grow.
            hop = bike.Body.IsGrounded || bike.IsAtJump ? 0 : hop + TestBike.Step;
            longest = Math.Max(longest, hop);
        }
        report.Check($"{level} with {boost} m/s more", figures, figures is { StepsOffTrack: 0, MostError: < 0.4f } && Time.Now < 200);
        report.Check($"{level} with {boost} m/s more, longest hop off the road (s)", longest.ToString("0.00"), longest < LongestHop);
    }

    static void Cost(Report report)
    {
        const int Steps = 1000, Parts = 10, Cars = 6;
        var ride = TestBike.Build([new() { Length = 9000, Width = 21 }]);
        var bikes = new TestBike[Cars];
        for (var i = 0; i < Cars; i++)
            bikes[i] = TestBike.Add(ride, i * 3 - 7.5f, 40, 20, i);
        RideAll(2000);
        // Counted only after 2000 steps, so that memory taken once at the start isn't charged to
        // the steps.
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var best = double.MaxValue;
        for (var part = 0; part < Parts; part++)
        {
            var start = Stopwatch.GetTimestamp();
            RideAll(Steps);
            // The fastest of ten parts counts, so a pause by something else on the machine spoils
            // one part and not the result.
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMicroseconds / Steps);
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        report.Check($"step of {Cars} cars (us)", best.ToString("0.0"), best < 150);
        report.Check($"bytes allocated in {Steps * Parts} steps", bytes, bytes == 0);

        void RideAll(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                foreach (var bike in bikes)
                    bike.Track.UpdateInputs(1, Vector2.Zero, TestBike.Step);
                FrameLoop.RunFrames(1, TestBike.Step);
            }
        }
    }
}
