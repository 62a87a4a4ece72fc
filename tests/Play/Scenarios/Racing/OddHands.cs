using Dova.Core.Levels;
using Dova.Engine;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>Whatever a hand does on a track, nothing stops its rider but what he hits, and nobody rides inside another.</summary>
static class OddHands
{
    /// <summary>Seconds at a time, and in a race on average.</summary>
    const float LongestInside = 0.5f, MostInside = 0.5f;

    /// <param name="args">Levels, if not all.</param>
    [Scenario("odd-hands", IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var game = new TestGame(seed: 1, save: TestGame.After(Race.Seasoned));
        foreach (var level in args.Length > 0 ? args : [.. LevelFiles.Names])
        {
            // Faults and overlap seconds add up over all hands on this level and start again at
            // zero for the next.
            var (faults, inside) = (0, 0f);
            var longest = (Seconds: 0f, Place: "nobody");
            for (var i = 0; i < OddHand.All.Length; i++)
            {
                // The seed is the hand's place in the list plus one, so the first hand rides with
                // seed 1 on every level.
                var clumps = Ride(game, level, OddHand.All[i], i + 1, ref faults);
                inside += clumps.Seconds;
                // Only a strictly longer time replaces the record, so the first of equals keeps
                // its place, and "nobody" stays if no two overlapped.
                if (clumps.Longest.Seconds > longest.Seconds)
                    longest = (clumps.Longest.Seconds, $"{clumps.Longest.Place}, player {OddHand.All[i].Name}");
            }
            // From a sum to a mean for each ride: four hands with 1.2 s together would give 0.3 s.
            inside /= OddHand.All.Length;
            report.Check($"{level}: moments that no rider understands", faults, faults == 0);
            report.Check($"{level}: longest that two were inside each other", FormattableString.Invariant($"{longest.Seconds:0.00} s, {longest.Place}"),
                longest.Seconds <= LongestInside);
            report.Check($"{level}: seconds a race in which riders are inside each other", MathF.Round(inside, 2), inside <= MostInside);
        }
        return report;
    }

    static ClumpWatch Ride(TestGame game, string level, OddHand hand, int seed, ref int faults)
    {
        // All rides share one game, so the count and the difficulty are set anew before each load.
        game.Levels.CompletedCount.Value = Race.Seasoned;
        game.SetMiddleDifficulty();
        game.Load(level, seed);
        var (cars, riders, line) = (game.Cars, game.Race.Resolve<RaceSystem>().Cars.ToArray(), RaceWay.LengthOf(game));
        var clumps = new ClumpWatch(riders);
        // A local function can't capture a ref parameter, so Note counts here and the sum goes to
        // the caller's faults after the ride.
        var found = 0;
        var watches = cars.Select((car, i) => new SpeedWatch(car, riders[i], Note)).ToArray();
        var ride = new OddHand.Ride(hand, game, seed);
        // Ends when the player reaches the line or time runs out, wherever the rivals are.
        while (ride.Seconds < RaceRecord.Longest && riders[0].Along() < line)
        {
            // The hand acts first, then one frame runs, and only then do the watches look at its
            // result.
            ride.Go(TestGame.Frame);
            FrameLoop.RunFrames(1, TestGame.Frame);
            clumps.Look();
            Array.ForEach(watches, watch => watch.Look());
        }
        // Still short of the line means that time ran out, which counts as one more fault.
        if (riders[0].Along() < line)
            Note(FormattableString.Invariant($"the player is still at {riders[0].Along():0} m"));
        faults += found;
        return clumps;

        void Note(string fault)
        {
            found++;
            Console.WriteLine($"{level}, {hand.Name}: {fault}");
        }
    }
}
