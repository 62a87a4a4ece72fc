using Dova.Audio;
using Dova.CarPhysics;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Play.Measuring;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>What nobody should do for long: odd players for ten minutes each, and one level after the other.</summary>
static class Soak
{
    const float OddMinutes = 10;

    /// <summary>So often every level is loaded.</summary>
    const int Rounds = 4;

    /// <summary>Later loads may keep so much more than the first ones.</summary>
    const double MostGrowth = 1.02;
    const double LongestLoad = 0.5;

    /// <summary>Seconds of a race for each second of one core.</summary>
    const float SlowestRace = 100;

    /// <summary>Toasts, tricks and wrecks take some memory: in no more than this share of a race's frames, and never much at once.</summary>
    const float MostAllocating = 0.05f;
    const int MostBytesAtOnce = 32768;

    /// <summary>Metres in which the race screen opens, and at which the player is wrecked so that this is counted too.</summary>
    const float GetAway = 100, Wreck = 900;

    /// <param name="args">Minutes for each odd player.</param>
    [Scenario("soak", When.ReleasedAlone, IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var faults = 0;
        // Tutorials build their screens in the middle of a race, which is no player's everyday.
        var game = new TestGame(seed: 2, save: TestGame.After(Race.Seasoned));
        // A machine's first run makes all sounds in the background, which takes more time and memory than any level.
        SoundLibrary.OpenAsync().Wait();
        Log.Written += entry =>
        {
            if (entry.Level != LogLevel.Info)
                faults++;
        };
        LoadLevels(report, game);
        var minutes = args.Length > 0 ? float.Parse(args[0]) : OddMinutes;
        Annoy("does nothing", _ => Vector2.Zero);
        Annoy("rides backwards", _ => Vector2.UnitY, TurnRound);
        Annoy("holds full left", _ => new Vector2(-1, 1));
        Annoy("alternates at random", dice => new Vector2(dice.Range(-1, 2), dice.Range(0, 2)));
        foreach (var level in LevelFiles.Names)
            MeasureRace(report, game, level);
        report.Check("warnings and errors", faults, faults == 0);
        return report;

        void Annoy(string name, Func<RandomSource, Vector2> choose, Action<TestGame>? further = null) =>
            report.Check($"a player who {name}", OddPlayer.Ride(game, minutes * 60, choose, further, out var isGood), isGood);
    }

    static void LoadLevels(Report report, TestGame game)
    {
        string[] names = [.. LevelFiles.Names];
        var first = (Memory: 0L, Objects: 0);
        var slowest = 0.0;
        for (var i = 0; i < Rounds * names.Length; i++)
        {
            var clock = new WorkClock();
            game.Load(names[i % names.Length]);
            slowest = Math.Max(slowest, clock.Seconds);
            TestGame.RunUntil(() => false, 1);
            // The first rounds fill what is kept on purpose.
            if (i == 2 * names.Length)
                first = Measure();
        }
        game.Load(names[0]);
        TestGame.RunUntil(() => false, 1);
        var last = Measure();
        report.Check("objects after two rounds and the last", $"{first.Objects}, {last.Objects}", last.Objects == first.Objects);
        report.Check("megabytes", FormattableString.Invariant($"{first.Memory / 1e6:0.0}, {last.Memory / 1e6:0.0}"), last.Memory < first.Memory * MostGrowth);
        report.Check("seconds of the slowest load", Math.Round(slowest, 2), slowest < LongestLoad);
    }

    static (long Memory, int Objects) Measure() =>
        (GC.GetTotalMemory(forceFullCollection: true), Scenes.FindComponents<Component>(includeInactive: true).Count);

    static void MeasureRace(Report report, TestGame game, string level)
    {
        game.Levels.CompletedCount.Value = Race.Seasoned;
        game.SetMiddleDifficulty();
        game.Load(level);
        var rider = new ScriptedRider(RiderSkill.Average, game.Cars, new RandomSource(1));
        var player = game.Race.Resolve<RaceSystem>().Cars[0];
        var (frames, allocating, most) = (0, 0, 0L);
        RideTo(GetAway);
        var (began, work) = (Time.Now, new WorkClock());
        (frames, allocating, most) = (0, 0, 0);
        RideTo(Wreck);
        player.CarHealth.Explode(null);
        RideTo(RaceWay.LengthOf(game) - 2);
        var speed = (Time.Now - began) / work.Seconds;
        report.Check($"{level}: a race, times real time", Math.Round(speed), speed >= SlowestRace);
        report.Check($"{level}: frames that allocate, and the most bytes in one", $"{allocating} of {frames}, {most}",
            allocating < frames * MostAllocating && most < MostBytesAtOnce);

        void RideTo(float place)
        {
            for (var end = Time.Now + RaceRecord.Longest; player.Along() < place && Time.Now < end;)
            {
                rider.Ride(TestGame.Frame);
                var before = GC.GetAllocatedBytesForCurrentThread();
                FrameLoop.RunFrames(1, TestGame.Frame);
                var made = GC.GetAllocatedBytesForCurrentThread() - before;
                (frames, allocating, most) = (frames + 1, allocating + Math.Sign(made), Math.Max(most, made));
            }
        }
    }

    static void TurnRound(TestGame game)
    {
        var car = game.Player;
        var back = Quaternion.CreateFromAxisAngle(car.Transform.Up, MathF.PI) * car.Transform.Rotation;
        car.Resolve<CarTrackController>().ResetPosition(car.Transform.Position, back, -car.Transform.Forward * 15);
    }
}
