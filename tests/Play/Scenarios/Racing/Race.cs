using Dova.Core.Levels;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>Riders of different skill race on every level: is it fair, close and alive?</summary>
static class Race
{
    /// <summary>Win rates that bring the weakest, the middle and the strongest rivals.</summary>
    public const float Beginner = 0, Middle = 0.5f, Champion = 1;

    /// <summary>After so many races there are nitro, tricks, ramps and bottles.</summary>
    public const int Seasoned = 10;

    /// <param name="args">How many races each, then levels, if not all.</param>
    [Scenario("race", When.Released, IsLong = true)]
    public static Report Run(string[] args) =>
        new Season(args.Length > 0 ? int.Parse(args[0]) : Season.Whole, args.Length > 1 ? args[1..] : [.. LevelFiles.Names]).Judge();

    /// <summary>Too few races to count victories: everybody finishes, close but in no heap, and the lead changes.</summary>
    [Scenario("race-quick", IsLong = true)]
    public static Report RunQuick(string[] args) => new Season(1, [.. LevelFiles.Names]).Judge();

    public static RaceRecord[] Ride(TestGame game, string level, RiderSkill skill, int count, float winRate, int racesBefore = Seasoned) =>
        [.. Enumerable.Range(1, count).Select(seed =>
        {
            game.Levels.CompletedCount.Value = racesBefore;
            game.SetWinRate(winRate);
            var record = RaceRecord.Ride(game, level, skill, seed);
            Console.WriteLine($"{level}, {skill.Name} {seed}: {record}");
            return record;
        })];

    public static int Victories(RaceRecord[] records) => records.Count(record => record.PlayerPlace == 1);
}
