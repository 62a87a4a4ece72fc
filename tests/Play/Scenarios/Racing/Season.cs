using Dova.Core.Levels;
using Dova.Play.Racing;
using static Dova.Play.Scenarios.Race;

namespace Dova.Play.Scenarios;

/// <summary>So many races of each kind of rider on each track, and what they must be like.</summary>
sealed class Season
{
    /// <summary>Races on each track from which on victories tell something, over all tracks together.</summary>
    public const int Whole = 6;

    /// <summary>Of fewer races, as each kind of rider usually has on one track, chance decides who wins them.</summary>
    const int FewestToJudge = 20;

    /// <summary>On each track against the weakest rivals, and on the first track by the odd riders.</summary>
    const int EasyRaces = 6, OddRaces = 20;

    const float ShortestRace = 60, LongestRace = 85;

    /// <summary>Five riders within so many seconds, some eight bike lengths, are one heap. Only so small a share of the races ends like that.</summary>
    const float Heap = 0.5f, MostHeaps = 0.025f;

    /// <summary>Seconds a race, of all pairs of riders together, in which two are so close that arms and handlebars meet.</summary>
    const float MostSharedPlaces = 2.5f;

    /// <summary>Seconds behind the winner.</summary>
    const float LatestFifth = 8, LatestLast = 15;
    const int FewestLeadChanges = 3;

    /// <summary>It is decided late when the lead changes after this share of the track, and close with somebody within so many metres at the line.</summary>
    const float LastThird = 2 / 3f, CloseFinish = 25;

    /// <summary>Shortly before the line: what a rival may take off his pace, and places that the player wins or loses without nitro or a wreck.</summary>
    const float MostPaceGivenUp = 0.1f;
    const int MostPlacesMoved = 2;

    /// <summary>How often rivals run into things in a race: on most tracks, and on those where some swing across the road.</summary>
    const float MostCrashes = 1.2f, MostAmongMovers = 1.5f;

    /// <summary>The share of a track's races in which any one thing may take rivals.</summary>
    const float MostAtOneThing = 1 / 3f;

    /// <summary>Metres along the track between two who ran into the same thing.</summary>
    const float SameThing = 5;

    /// <summary>Of the race's time, on average.</summary>
    const float LeastRivalSeen = 0.6f;

    /// <summary>With the share of the races that each wins against the middle rivals: over all tracks, and on any one.</summary>
    static readonly (RiderSkill Skill, (float Least, float Most) Anywhere, (float Least, float Most) OnOneTrack)[] Riders =
        [(RiderSkill.Clumsy, (0, 0.3f), (0, 0.5f)), (RiderSkill.Average, (0.3f, 0.7f), (0.22f, 0.88f)), (RiderSkill.Skilled, (0.7f, 1), (0.48f, 1))];

    readonly int races;
    readonly string[] levels;
    readonly Report report = new();
    readonly TestGame game;
    readonly string firstLevel;
    readonly Dictionary<RiderSkill, List<RaceRecord>> records = Riders.ToDictionary(rider => rider.Skill, _ => new List<RaceRecord>());

    public Season(int races, string[] levels)
    {
        (this.races, this.levels) = (races, levels);
        // Without tutorials, whose slow motion would count as riding.
        game = new TestGame(seed: 1, save: TestGame.After(0));
        firstLevel = game.Level;
    }

    public Report Judge()
    {
        TryMishaps();
        foreach (var level in levels)
            RideTrack(level);
        CheckAllTracks();
        if (races < Whole)
            return report;
        CheckMiddleRivals();
        CheckStrongestRivals();
        CheckWeakestRivals();
        if (levels.Contains(firstLevel))
            CheckFirstLevel();
        return report;
    }

    void TryMishaps()
    {
        foreach (var mishap in Mishap.All)
            foreach (var (rider, index) in ((string, int)[])[("the player", 0), ("a rival", 1)])
            {
                var (isGood, text) = mishap.Try(game, firstLevel, index);
                report.Check($"{mishap.Name}, {rider}", text, isGood);
            }
    }

    void RideTrack(string level)
    {
        var ridden = Array.ConvertAll(Riders, rider => Ride(level, rider.Skill, races));
        foreach (var (rider, own) in Riders.Zip(ridden))
        {
            records[rider.Skill].AddRange(own);
            CheckVictories($"{level}, {rider.Skill.Name}", own, rider.OnOneTrack);
        }
        RaceRecord[] here = [.. ridden.SelectMany(own => own)];
        CheckTrack(level, here);
        if (races < Whole)
            return;
        CheckRespawns(level, here);
        CheckCrashes(level, here);
        var plain = Ride(level, RiderSkill.Plain, 1)[0];
        report.Check($"{level}: seconds without nitro or tricks", Math.Round(plain.Seconds, 1), plain.Seconds < LongestRace && plain.Nitros[0] == 0);
    }

    void CheckTrack(string level, RaceRecord[] here)
    {
        CheckAll("seconds of the player", record => record.Seconds, seconds => seconds is >= ShortestRace and <= LongestRace);
        CheckAll("all finish, the last behind by", record => record.Behind(record.Respawns.Length), seconds => seconds < LatestLast);
        CheckAll("seconds from first to fifth", record => record.Behind(5), seconds => seconds < LatestFifth);
        CheckAll("places that flicker", record => record.PlaceFlickers, flickers => flickers == 0);
        CheckAll("lead changes", record => record.LeadChanges, changes => changes >= FewestLeadChanges);
        CheckAll("frames that jolt a bike in a drift", record => record.Oddities.Jolts, frames => frames == 0);
        CheckAll("frames with a head below the road", record => record.Oddities.SunkenHeads, frames => frames == 0);
        report.Add($"{level}: seconds to the closest rival at the finish", Math.Round(here.Average(record => record.ClosestRival), 2));

        void CheckAll(string what, Func<RaceRecord, float> figure, Func<float, bool> holds) =>
            report.Check($"{level}: {what}", FormattableString.Invariant($"{here.Min(figure):0.#} to {here.Max(figure):0.#}"),
                here.Select(figure).All(holds));
    }

    void CheckAllTracks()
    {
        RaceRecord[] every = [.. records.Values.SelectMany(own => own)];
        CheckRespawns("all tracks", every);
        var heaps = every.Count(record => record.Behind(5) <= Heap);
        report.Check("races that end in a heap", $"{heaps} of {every.Length}", heaps <= every.Length * MostHeaps);
        var shared = every.Average(record => record.SharedPlaces);
        report.Check("seconds a race in which riders ride through each other", Math.Round(shared, 1), shared <= MostSharedPlaces);
        CheckPace("against the middle rivals", every);
        var nitros = records[RiderSkill.Average].Average(record => record.Nitros[0]);
        report.Check("average: nitros fired in a race", Math.Round(nitros, 1), nitros is >= 2 and <= 4);
    }

    void CheckMiddleRivals()
    {
        foreach (var (skill, anywhere, onOneTrack) in Riders)
            CheckVictories(skill.Name, [.. records[skill]], levels.Length > 1 ? anywhere : onOneTrack);
        CheckVictories("who only holds the throttle", RideAll(RiderSkill.Passenger, 2), (0, 0.1f));
        var seen = records[RiderSkill.Average].Average(record => record.RivalSeen);
        report.Check("average: a rival in view", Math.Round(seen, 2), seen >= LeastRivalSeen);
    }

    void CheckStrongestRivals()
    {
        var pressed = RideAll(RiderSkill.Average, 3, Champion);
        CheckVictories("an average champion", pressed, (0, 0.35f));
        CheckPace("against the strongest rivals", pressed);
    }

    void CheckWeakestRivals()
    {
        var eased = RideEasily(RiderSkill.Average);
        CheckVictories("average, against the weakest rivals", eased, (0.8f, 0.95f));
        CheckVictories("clumsy, against the weakest rivals", RideEasily(RiderSkill.Clumsy), (0.42f, 0.66f));
        var duels = eased.Count(record => record.LastLeadChange >= LastThird && record.Closest <= CloseFinish);
        report.Check("average, against the weakest rivals: decided late and close", $"{duels} of {eased.Length}", duels >= eased.Length / 2);
    }

    void CheckFirstLevel()
    {
        CheckVictories("a clumsy beginner", Ride(firstLevel, RiderSkill.Clumsy, OddRaces, Beginner, racesBefore: 0), (0.6f, 1));
        var podiums = Ride(firstLevel, RiderSkill.Passenger, OddRaces).Count(record => record.PlayerPlace <= 3);
        report.Check($"who only holds the throttle: podiums on {firstLevel}", $"{podiums} of {OddRaces}", podiums <= OddRaces / 10);
    }

    RaceRecord[] RideEasily(RiderSkill skill)
    {
        var eased = RideAll(skill, EasyRaces, Beginner);
        CheckPace($"{skill.Name}, against the weakest rivals", eased);
        var moved = eased.Max(record => record.Ending.PlacesMoved);
        report.Check($"{skill.Name}: most places won or lost there by wheels alone", moved, moved <= MostPlacesMoved);
        return eased;
    }

    RaceRecord[] RideAll(RiderSkill skill, int count, float winRate = Middle) => [.. levels.SelectMany(level => Ride(level, skill, count, winRate))];

    RaceRecord[] Ride(string level, RiderSkill skill, int count, float winRate = Middle, int racesBefore = Seasoned) =>
        Race.Ride(game, level, skill, count, winRate, racesBefore);

    void CheckRespawns(string name, RaceRecord[] ridden)
    {
        var respawns = ridden.Average(record => record.Respawns.Average());
        report.Check($"{name}: respawns a rider and race", Math.Round(respawns, 2), respawns <= 1);
    }

    void CheckCrashes(string level, RaceRecord[] here)
    {
        var crashes = here.Average(record => record.RivalsCrashes.Count());
        report.Check($"{level}: things that rivals run into in a race", Math.Round(crashes, 2),
            crashes <= (LevelFiles.Load(level).Movers.Length > 0 ? MostAmongMovers : MostCrashes));
        var (races, place) = here.SelectMany(record => record.RivalsCrashes).Select(at => (here.Count(record => IsHit(record, at)), at)).DefaultIfEmpty().Max();
        report.Check($"{level}: races in which one thing takes rivals", FormattableString.Invariant($"{races} of {here.Length}, at {place:0} m"),
            races <= here.Length * MostAtOneThing);

        static bool IsHit(RaceRecord record, float at) => record.RivalsCrashes.Any(place => MathF.Abs(place - at) < SameThing);
    }

    void CheckPace(string name, RaceRecord[] ridden)
    {
        var given = ridden.Max(record => record.Ending.PaceGivenUp);
        report.Check($"{name}: most pace that a rival gives up before the line", Math.Round(given, 2), given <= MostPaceGivenUp);
    }

    void CheckVictories(string name, RaceRecord[] ridden, (float Least, float Most) marks)
    {
        var share = Victories(ridden) / (float)ridden.Length;
        report.Check($"{name}: victories", $"{Victories(ridden)} of {ridden.Length}",
            ridden.Length < FewestToJudge || share >= marks.Least && share <= marks.Most);
    }
}
