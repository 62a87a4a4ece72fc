using Dova.Core.Levels;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>
/// A race must be ridden. Whoever holds the throttle and never steers, or leans on one side of the road, wrecks on every track and
/// loses even to the weakest rivals. But he always gets past what has wrecked him.
/// </summary>
static class HandsOff
{
    static readonly (RiderSkill Rider, int Races)[] Riders = [(RiderSkill.HandsOff, 3), (RiderSkill.LeansLeft, 1), (RiderSkill.LeansRight, 1)];

    [Scenario("hands-off", IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var game = new TestGame(seed: 1, save: TestGame.After(Race.Seasoned));
        foreach (var (rider, count) in Riders)
        {
            var levels = LevelFiles.Names.Select(level => (Name: level, Races: Race.Ride(game, level, rider, count, Race.Beginner).ToArray())).ToArray();
            var unharmed = levels.Where(level => level.Races.Any(record => record.Respawns[0] == 0)).Select(level => level.Name);
            report.Expect($"who {rider.Name}: levels without a wreck", string.Join(' ', unharmed), "");
            var races = levels.SelectMany(level => level.Races).ToArray();
            var (victories, podiums) = (Race.Victories(races), races.Count(record => record.PlayerPlace <= 3));
            report.Check($"who {rider.Name}: victories", $"{victories} of {races.Length}", victories <= Math.Max(races.Length / 20, 1));
            report.Check($"who {rider.Name}: podiums", $"{podiums} of {races.Length}", podiums <= races.Length / 5);
            var (wrecks, place) = LevelFiles.Names.Select(level => UnluckyRide.Ride(game, level, rider.HeldStick ?? 0)).Max();
            report.Check($"who {rider.Name} after each wreck: most wrecks at one barrier", $"{wrecks}, {place}", wrecks == 1);
        }
        return report;
    }
}
