using Dova.Core.Levels;
using Dova.Engine;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>Three riders of different skill race on every level: is it fair, close and alive?</summary>
static class Race
{
    const int Races = 20;

    /// <param name="args">How many races each, then levels, if not all.</param>
    public static Report Run(string[] args)
    {
        var report = new Report();
        var races = args.Length > 0 ? int.Parse(args[0]) : Races;
        var levels = args.Length > 1 ? args[1..] : [.. LevelScene.Names];
        var game = new RaceGame(seed: 1);
        foreach (var mishap in Mishap.All)
        {
            var (isGood, text) = mishap.Try(game, levels[0]);
            report.Check(mishap.Name, text, isGood);
        }
        foreach (var level in races > 0 ? levels : [])
            foreach (var skill in RiderSkill.All)
                Measure(report, game, level, skill, races);
        return report;
    }

    static void Measure(Report report, RaceGame game, string level, RiderSkill skill, int races)
    {
        var records = new List<RaceRecord>();
        for (var i = 0; i < races; i++)
        {
            var start = Environment.CpuUsage.TotalTime;
            var record = RaceRecord.Ride(game, level, skill, new RandomSource(i));
            records.Add(record);
            Console.WriteLine(FormattableString.Invariant(
                $"{level}, {skill.Name} {i + 1}: {record}, {record.Seconds / (Environment.CpuUsage.TotalTime - start).TotalSeconds:0} times real time"));
        }
        var name = $"{level}, {skill.Name}";
        var wins = records.Count(record => record.PlayerPlace == 1) / (float)races;
        var (least, most) = skill == RiderSkill.Skilled ? (0.7f, 1) : skill == RiderSkill.Average ? (0.3f, 0.7f) : (0, 0.3f);
        report.Check($"{name}: share of victories", wins, wins >= least && wins <= most);
        report.Check($"{name}: finished", records.Count(record => record.IsFinished), records.TrueForAll(record => record.IsFinished));
        var respawns = records.Average(record => record.Respawns.Average());
        report.Check($"{name}: respawns a rider", Math.Round(respawns, 2), respawns <= 1);
        var spread = records.Average(record => record.FieldSpread);
        report.Check($"{name}: seconds from first to fifth", Math.Round(spread, 1), spread is > 1 and < 8);
        var changes = records.Average(record => record.LeadChanges);
        report.Check($"{name}: lead changes", Math.Round(changes, 1), changes >= 3);
    }
}
