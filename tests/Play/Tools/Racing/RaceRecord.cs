using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Play.Racing;

/// <summary>One race as somebody beside the track sees it.</summary>
sealed class RaceRecord
{
    public const float Longest = 240;

    /// <summary>So long the others get to reach the line once the player is over it.</summary>
    const float Patience = 20;

    /// <summary>So far in front somebody leads beyond doubt.</summary>
    const float ClearLead = 0.5f;

    /// <summary>A rival between these distances ahead of the player is more than a dot in his picture.</summary>
    const float NearestSeen = -2, FurthestSeen = 20;

    readonly float finishLine;
    readonly float[] finishTimes;
    readonly List<Wreck> wrecks = [];
    readonly List<int> leaders = [];
    PlaceWatch? places;
    FinalStretch? final;
    ElbowWatch? elbows;
    float clock, seenSeconds;

    // Only while the race runs: through them a record would keep its whole level in memory.
    CarRaceData[] riders;
    BikeWatch[] watches;
    Vector3[] lastPlaces = [];

    RaceRecord(TestGame game)
    {
        var cars = game.Cars;
        (finishLine, riders) = (RaceWay.LengthOf(game), [.. game.Race.Resolve<RaceSystem>().Cars]);
        (final, elbows) = (new FinalStretch(riders, finishLine), new ElbowWatch(riders));
        watches = Array.ConvertAll(cars, car => new BikeWatch(car));
        finishTimes = Array.ConvertAll(cars, _ => float.PositiveInfinity);
        (Respawns, Nitros) = (new int[cars.Length], new int[cars.Length]);
        leaders.Add(First);
        foreach (var car in cars)
        {
            car.Resolve<CarNitroSystem>().IsBoosting.Changed += isOn => Nitros[car.Resolve<CarIdentityData>().Index] += isOn ? 1 : 0;
            car.Resolve<CarRespawnTrigger>().Respawned += identity => Respawns[identity.Index]++;
            car.Resolve<CarHealth>().Exploded += NoteWreck;
        }
    }

    /// <summary>The race's line, and where each rider ended up to the last digit.</summary>
    public string Exactly => $"{this}; {string.Join(" ", lastPlaces)}";

    public int LeadChanges => leaders.Count - 1;

    /// <summary>How much of the track the leader had behind him when the lead last changed.</summary>
    public float LastLeadChange { get; private set; }

    /// <summary>Metres between the player on the line and the rival who is nearest to him then.</summary>
    public float Closest { get; private set; } = float.PositiveInfinity;

    /// <summary>Shortly before the line: see <see cref="FinalStretch"/>.</summary>
    public (float PaceGivenUp, int PlacesMoved) Ending { get; private set; }

    /// <summary>Seconds in which two riders were in one place.</summary>
    public float SharedPlaces { get; private set; }

    /// <summary>Where along the track rivals ran into something that stands or moves there.</summary>
    public IEnumerable<float> RivalsCrashes => wrecks.Where(wreck => wreck is { Rider: > 0, IsRammed: false }).Select(wreck => wreck.Place);

    /// <summary>By place on the grid.</summary>
    public int[] Respawns { get; }

    public int[] Nitros { get; }

    /// <summary>Frames in which some bike jerked from side to side in a drift, and in which the road hid some rider's head.</summary>
    public (int Jolts, int SunkenHeads) Oddities { get; private set; }

    /// <summary>The player's time.</summary>
    public float Seconds => finishTimes[0];

    /// <summary>Share of the race in which the player has a rival before his eyes.</summary>
    public float RivalSeen => seenSeconds / Seconds;

    /// <summary>How often a place came back on the screen before anybody could read the other.</summary>
    public int PlaceFlickers { get; private set; }

    /// <summary>1 for the winner.</summary>
    public int PlayerPlace => 1 + finishTimes.Count(time => time < Seconds);

    /// <summary>Seconds between the player and the rival who finishes closest to him.</summary>
    public float ClosestRival => finishTimes.Skip(1).Min(time => MathF.Abs(time - Seconds));

    bool IsOver => finishTimes.All(float.IsFinite);

    int First
    {
        get
        {
            var first = 0;
            for (var i = 1; i < riders.Length; i++)
                if (Place(i) > Place(first))
                    first = i;
            return first;
        }
    }

    /// <summary>Loads the level and rides it. The same seed gives the same race.</summary>
    public static RaceRecord Ride(TestGame game, string level, RiderSkill skill, int seed)
    {
        game.Load(level, seed);
        var record = new RaceRecord(game) { places = new PlaceWatch(game) };
        var rider = new ScriptedRider(skill, game.Cars, new RandomSource(-1 - seed));
        while (record.clock < Math.Min(Longest, record.Seconds + Patience) && !record.IsOver)
        {
            if (float.IsInfinity(record.Seconds))
                rider.Ride(TestGame.Frame);
            FrameLoop.RunFrames(1, TestGame.Frame);
            record.Watch();
        }
        if (float.IsInfinity(record.Seconds))
            throw new TimeoutException($"{level}, {skill.Name} {seed}: the player is still at {record.Place(0)} m after {Longest} s. {record}");
        record.lastPlaces = Array.ConvertAll(record.riders, rider => rider.Car.Transform.Position);
        record.Oddities = (record.watches.Sum(watch => watch.JoltsInDrifts), record.watches.Sum(watch => watch.SunkenHeads));
        record.Ending = (record.final!.PaceGivenUp, record.final.PlacesMoved);
        record.SharedPlaces = record.elbows!.Seconds;
        (record.riders, record.watches, record.places, record.final, record.elbows) = ([], [], null, null, null);
        return record;
    }

    /// <summary>Seconds from the winner to the one who comes at this place.</summary>
    public float Behind(int place) => finishTimes.Order().Take(place).Last() - finishTimes.Min();

    public override string ToString() => string.Join(", ",
        FormattableString.Invariant($"place {PlayerPlace} in {Seconds:0.0} s"),
        $"gaps {string.Join(" ", finishTimes.Select(time => FormattableString.Invariant($"{time - finishTimes.Min():0.0}")))}",
        FormattableString.Invariant($"{LeadChanges} lead changes ({string.Join(" ", leaders)}), a rival in view {RivalSeen:0%}"),
        $"nitros {string.Join(" ", Nitros)}",
        $"respawns {string.Join(" ", Respawns)}",
        $"wrecks ({string.Join("; ", wrecks)})");

    /// <summary>Riders still run into each other behind the line, when the record is closed.</summary>
    void NoteWreck(DamageData damage)
    {
        if (riders.Length > 0)
            wrecks.Add(new Wreck(damage.CarId.Index, Place(damage.CarId.Index), damage.DamageSource is CarCollisionsProcessor));
    }

    void Watch()
    {
        clock += TestGame.Frame;
        places!.Look();
        PlaceFlickers = places.Flickers;
        Array.ForEach(watches, watch => watch.Look());
        if (float.IsInfinity(Seconds))
        {
            final!.Look();
            elbows!.Look();
        }
        var isRivalSeen = false;
        for (var i = 0; i < riders.Length; i++)
        {
            if (Place(i) >= finishLine)
                finishTimes[i] = Math.Min(finishTimes[i], clock);
            isRivalSeen |= i > 0 && Place(i) - Place(0) is > NearestSeen and < FurthestSeen;
        }
        if (isRivalSeen && clock < Seconds)
            seenSeconds += TestGame.Frame;
        var (first, leader) = (First, leaders[^1]);
        if (float.IsInfinity(finishTimes[leader]) && Place(first) >= Place(leader) + ClearLead)
        {
            leaders.Add(first);
            LastLeadChange = Place(first) / finishLine;
        }
        if (float.IsInfinity(Closest) && float.IsFinite(Seconds))
            Closest = Enumerable.Range(1, riders.Length - 1).Min(rival => MathF.Abs(Place(rival) - Place(0)));
    }

    float Place(int car) => riders[car].Along();

    readonly record struct Wreck(int Rider, float Place, bool IsRammed)
    {
        public override string ToString() => FormattableString.Invariant($"{Rider} {(IsRammed ? "rammed " : "")}at {Place:0}");
    }
}
