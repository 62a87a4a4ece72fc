using Dova.Core.Levels;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>Riders of different skill race on every level: is it fair, close and alive?</summary>
static class Race
{
    const int Races = 20, QuickRaces = 2;

    /// <summary>Five riders within so many seconds, which are some eight bike lengths, are one heap.</summary>
    const float Heap = 0.5f;

    /// <summary>Seconds behind the winner.</summary>
    const float LatestFifth = 8, LatestLast = 15;
    const int FewestLeadChanges = 3;

    /// <summary>Of the race's time, on average.</summary>
    const float LeastRivalSeen = 0.6f;

    /// <summary>Win rates that bring the weakest, the middle and the strongest rivals.</summary>
    const float Beginner = 0, Middle = 0.5f, Champion = 1;

    /// <summary>After so many races there are nitro, tricks, ramps and bottles.</summary>
    public const int Seasoned = 10;

    /// <param name="args">How many races each, then levels, if not all.</param>
    [Scenario("race")]
    public static Report Run(string[] args) =>
        Run(args.Length > 0 ? int.Parse(args[0]) : Races, args.Length > 1 ? args[1..] : [.. LevelFiles.Names]);

    /// <summary>Too few races to count victories: everybody finishes, close but in no heap, and the lead changes.</summary>
    [Scenario("race-quick")]
    public static Report RunQuick(string[] args) => Run(QuickRaces, [.. LevelFiles.Names]);

    static Report Run(int races, string[] levels)
    {
        var report = new Report();
        var game = new TestGame(seed: 1);
        var firstLevel = game.Level;
        foreach (var mishap in Mishap.All)
            foreach (var (rider, index) in ((string, int)[])[("the player", 0), ("a rival", 1)])
            {
                var (isGood, text) = mishap.Try(game, firstLevel, index);
                report.Check($"{mishap.Name}, {rider}", text, isGood);
            }
        foreach (var level in levels)
        {
            CheckRaces(level, RiderSkill.Clumsy, 0, 0.3f);
            var average = CheckRaces(level, RiderSkill.Average, 0.3f, 0.7f);
            CheckRaces(level, RiderSkill.Skilled, 0.7f, 1);
            var (fewest, most) = (average.Min(record => record.Nitros[0]), average.Max(record => record.Nitros[0]));
            report.Check($"{level}, average: nitros fired", $"{fewest} to {most}", fewest >= 2 && most <= 4);
            if (races < Races)
                continue;
            var seen = average.Average(record => record.RivalSeen);
            report.Check($"{level}, average: a rival in view", Math.Round(seen, 2), seen >= LeastRivalSeen);
        }
        if (races < Races || !levels.Contains(firstLevel))
            return report;
        CheckVictories("a clumsy beginner", Ride(firstLevel, RiderSkill.Clumsy, Beginner, racesBefore: 0), 0.6f, 1);
        var podiums = Ride(firstLevel, RiderSkill.Passenger, Middle).Count(record => record.PlayerPlace <= 3);
        report.Check("who only holds the throttle: podiums", $"{podiums} of {races}", podiums <= races / 10);
        CheckVictories("an average champion", Ride(firstLevel, RiderSkill.Average, Champion), 0, 0.35f);
        return report;

        RaceRecord[] Ride(string level, RiderSkill skill, float winRate, int racesBefore = Seasoned) => [.. Enumerable.Range(1, races).Select(seed =>
        {
            game.Levels.CompletedCount.Value = racesBefore;
            game.SetWinRate(winRate);
            var record = RaceRecord.Ride(game, level, skill, seed);
            Console.WriteLine($"{level}, {skill.Name} {seed}: {record}");
            return record;
        })];

        RaceRecord[] CheckRaces(string level, RiderSkill skill, float least, float most)
        {
            var records = Ride(level, skill, Middle);
            var name = $"{level}, {skill.Name}";
            CheckVictories(name, records, least, most);
            CheckField(report, name, records);
            return records;
        }

        void CheckVictories(string name, RaceRecord[] records, float least, float most)
        {
            var wins = records.Count(record => record.PlayerPlace == 1);
            var share = wins / (float)races;
            if (races < Races)
                report.Add($"{name}: victories", $"{wins} of {races}");
            else
                report.Check($"{name}: victories", $"{wins} of {races}", share >= least && share <= most);
        }
    }

    static void CheckField(Report report, string name, RaceRecord[] records)
    {
        var last = records.Max(record => record.Behind(record.Respawns.Length));
        report.Check($"{name}: all finish, the last at worst behind by", Math.Round(last, 1), last < LatestLast);
        var respawns = records.Average(record => record.Respawns.Average());
        report.Check($"{name}: respawns a rider and race", Math.Round(respawns, 2), respawns <= 1);
        var (closest, widest) = (records.Min(record => record.Behind(5)), records.Max(record => record.Behind(5)));
        report.Check($"{name}: seconds from first to fifth", FormattableString.Invariant($"{closest:0.0} to {widest:0.0}"),
            closest > Heap && widest < LatestFifth);
        var (fewest, most) = (records.Min(record => record.LeadChanges), records.Max(record => record.LeadChanges));
        report.Check($"{name}: lead changes", $"{fewest} to {most}", fewest >= FewestLeadChanges);
        report.Add($"{name}: seconds to the closest rival at the finish", Math.Round(records.Average(record => record.ClosestRival), 2));
    }
}
