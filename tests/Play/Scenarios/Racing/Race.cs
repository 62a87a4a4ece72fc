using Dova.Core.Levels;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>Riders of different skill race on every level: is it fair, close and alive?</summary>
static class Race
{
    /// <summary>On each track, by each kind of rider; and on the first track by the odd ones.</summary>
    const int Races = 6, QuickRaces = 1, EasyRaces = 3, OddRaces = 20;

    const float ShortestRace = 60, LongestRace = 85;

    /// <summary>Five riders within so many seconds, which are some eight bike lengths, are one heap. Only so small a share of the races ends like that.</summary>
    const float Heap = 0.5f, MostHeaps = 0.025f;

    /// <summary>Seconds a race, of all pairs of riders together, in which two are so close that arms and handlebars meet.</summary>
    const float MostSharedPlaces = 2.5f;

    /// <summary>Seconds behind the winner.</summary>
    const float LatestFifth = 8, LatestLast = 15;
    const int FewestLeadChanges = 3;

    /// <summary>A race is decided late when the lead changes after this share of the track, and close when somebody is within so many metres at the line.</summary>
    const float LastThird = 2 / 3f, CloseFinish = 25;

    /// <summary>Shortly before the line: what a rival may take off his pace, and how many places the player wins or loses without nitro or a wreck.</summary>
    const float MostPaceGivenUp = 0.1f;
    const int MostPlacesMoved = 2;

    /// <summary>Of the race's time, on average.</summary>
    const float LeastRivalSeen = 0.6f;

    /// <summary>Win rates that bring the weakest, the middle and the strongest rivals.</summary>
    public const float Beginner = 0, Middle = 0.5f, Champion = 1;

    /// <summary>After so many races there are nitro, tricks, ramps and bottles.</summary>
    public const int Seasoned = 10;

    /// <param name="args">How many races each, then levels, if not all.</param>
    [Scenario("race", When.Released, IsLong = true)]
    public static Report Run(string[] args) =>
        Run(args.Length > 0 ? int.Parse(args[0]) : Races, args.Length > 1 ? args[1..] : [.. LevelFiles.Names]);

    /// <summary>Too few races to count victories: everybody finishes, close but in no heap, and the lead changes.</summary>
    [Scenario("race-quick", IsLong = true)]
    public static Report RunQuick(string[] args) => Run(QuickRaces, [.. LevelFiles.Names]);

    static Report Run(int races, string[] levels)
    {
        var report = new Report();
        // Without tutorials, whose slow motion would count as riding.
        var game = new TestGame(seed: 1, save: TestGame.After(0));
        var firstLevel = game.Level;
        foreach (var mishap in Mishap.All)
            foreach (var (rider, index) in ((string, int)[])[("the player", 0), ("a rival", 1)])
            {
                var (isGood, text) = mishap.Try(game, firstLevel, index);
                report.Check($"{mishap.Name}, {rider}", text, isGood);
            }
        (RiderSkill Skill, float Least, float Most)[] riders = [(RiderSkill.Clumsy, 0, 0.3f), (RiderSkill.Average, 0.3f, 0.7f), (RiderSkill.Skilled, 0.7f, 1)];
        var all = riders.ToDictionary(rider => rider.Skill, _ => new List<RaceRecord>());
        foreach (var level in levels)
        {
            var records = Array.ConvertAll(riders, rider => Ride(level, rider.Skill, races));
            foreach (var (rider, own) in riders.Zip(records))
                all[rider.Skill].AddRange(own);
            RaceRecord[] here = [.. records.SelectMany(own => own)];
            CheckTrack(report, level, here);
            report.Add($"{level}: victories of the clumsy, the average and the skilled", string.Join(", ", records.Select(Victories)));
            if (races < Races)
                continue;
            CheckRespawns(report, level, here);
            var plain = Ride(level, RiderSkill.Plain, 1)[0];
            report.Check($"{level}: seconds without nitro or tricks", Math.Round(plain.Seconds, 1), plain.Seconds < LongestRace && plain.Nitros[0] == 0);
        }
        RaceRecord[] every = [.. all.Values.SelectMany(records => records)];
        CheckRespawns(report, "all tracks", every);
        var heaps = every.Count(record => record.Behind(5) <= Heap);
        report.Check("races that end in a heap", $"{heaps} of {every.Length}", heaps <= every.Length * MostHeaps);
        var shared = every.Average(record => record.SharedPlaces);
        report.Check("seconds a race in which riders ride through each other", Math.Round(shared, 1), shared <= MostSharedPlaces);
        CheckPace("against the middle rivals", every);
        var average = all[RiderSkill.Average];
        var nitros = average.Average(record => record.Nitros[0]);
        report.Check("average: nitros fired in a race", Math.Round(nitros, 1), nitros is >= 2 and <= 4);
        if (races < Races)
            return report;
        // Over all tracks together: on one alone, chance would decide.
        foreach (var (skill, least, most) in riders)
            CheckVictories(skill.Name, [.. all[skill]], least, most);
        CheckVictories("who only holds the throttle", [.. levels.SelectMany(level => Ride(level, RiderSkill.Passenger, 2))], 0, 0.1f);
        RaceRecord[] pressed = [.. levels.SelectMany(level => Ride(level, RiderSkill.Average, 3, Champion))];
        CheckVictories("an average champion", pressed, 0, 0.35f);
        CheckPace("against the strongest rivals", pressed);
        var eased = RideAll(RiderSkill.Average);
        CheckVictories("average, against the weakest rivals", eased, 0.8f, 0.95f);
        CheckVictories("clumsy, against the weakest rivals", RideAll(RiderSkill.Clumsy), 0.42f, 0.66f);
        var duels = eased.Count(record => record.LastLeadChange >= LastThird && record.Closest <= CloseFinish);
        report.Check("average, against the weakest rivals: decided late and close", $"{duels} of {eased.Length}", duels >= eased.Length / 2);
        var seen = average.Average(record => record.RivalSeen);
        report.Check("average: a rival in view", Math.Round(seen, 2), seen >= LeastRivalSeen);
        if (!levels.Contains(firstLevel))
            return report;
        CheckVictories("a clumsy beginner", Ride(firstLevel, RiderSkill.Clumsy, OddRaces, Beginner, racesBefore: 0), 0.6f, 1);
        var podiums = Ride(firstLevel, RiderSkill.Passenger, OddRaces).Count(record => record.PlayerPlace <= 3);
        report.Check($"who only holds the throttle: podiums on {firstLevel}", $"{podiums} of {OddRaces}", podiums <= OddRaces / 10);
        return report;

        RaceRecord[] Ride(string level, RiderSkill skill, int count, float winRate = Middle, int racesBefore = Seasoned) =>
            Race.Ride(game, level, skill, count, winRate, racesBefore);

        RaceRecord[] RideAll(RiderSkill skill)
        {
            RaceRecord[] records = [.. levels.SelectMany(level => Ride(level, skill, EasyRaces, Beginner))];
            CheckPace($"{skill.Name}, against the weakest rivals", records);
            var moved = records.Max(record => record.Ending.PlacesMoved);
            report.Check($"{skill.Name}: most places won or lost there by wheels alone", moved, moved <= MostPlacesMoved);
            return records;
        }

        void CheckPace(string name, RaceRecord[] records)
        {
            var given = records.Max(record => record.Ending.PaceGivenUp);
            report.Check($"{name}: most pace that a rival gives up before the line", Math.Round(given, 2), given <= MostPaceGivenUp);
        }

        void CheckVictories(string name, RaceRecord[] records, float least, float most)
        {
            var share = Victories(records) / (float)records.Length;
            report.Check($"{name}: victories", $"{Victories(records)} of {records.Length}", share >= least && share <= most);
        }
    }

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

    static void CheckRespawns(Report report, string name, RaceRecord[] records)
    {
        var respawns = records.Average(record => record.Respawns.Average());
        report.Check($"{name}: respawns a rider and race", Math.Round(respawns, 2), respawns <= 1);
    }

    static void CheckTrack(Report report, string name, RaceRecord[] records)
    {
        CheckAll("seconds of the player", record => record.Seconds, seconds => seconds is >= ShortestRace and <= LongestRace);
        CheckAll("all finish, the last behind by", record => record.Behind(record.Respawns.Length), seconds => seconds < LatestLast);
        CheckAll("seconds from first to fifth", record => record.Behind(5), seconds => seconds < LatestFifth);
        CheckAll("places that flicker", record => record.PlaceFlickers, flickers => flickers == 0);
        CheckAll("lead changes", record => record.LeadChanges, changes => changes >= FewestLeadChanges);
        CheckAll("frames that jolt a bike in a drift", record => record.Oddities.Jolts, frames => frames == 0);
        CheckAll("frames with a head below the road", record => record.Oddities.SunkenHeads, frames => frames == 0);
        report.Add($"{name}: seconds to the closest rival at the finish", Math.Round(records.Average(record => record.ClosestRival), 2));

        void CheckAll(string what, Func<RaceRecord, float> figure, Func<float, bool> holds) =>
            report.Check($"{name}: {what}", FormattableString.Invariant($"{records.Min(figure):0.#} to {records.Max(figure):0.#}"),
                records.Select(figure).All(holds));
    }
}
