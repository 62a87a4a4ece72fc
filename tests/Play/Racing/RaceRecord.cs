/*
 * Runs one race frame by frame and keeps what can be seen from outside: finish times, changes of
 * the lead, respawns and the player's crashes. Ride lets the scripted rider act, runs a frame and
 * then calls Watch, until the level counts as completed or the time is up. Foresee then fills in
 * the missing finish times, on which the places and the spread of the field rest.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Play.Racing;

/// <summary>One race as somebody beside the track sees it.</summary>
sealed class RaceRecord
{
    /// <summary>
    /// Seconds of game time; a race that reaches them is given back with IsFinished still false.
    /// </summary>
    const float Longest = 240;

    /// <summary>So far in front somebody leads beyond doubt.</summary>
    const float ClearLead = 0.5f;

    /// <summary>
    /// The player is at index 0; finishTimes and Respawns use the same indices.
    /// </summary>
    readonly CarScope[] cars;
    readonly float finishLine;
    readonly float[] finishTimes;
    readonly List<int> crashes = [];
    /// <summary>
    /// Starts as the player's index, so another car that takes a clear lead first already counts as
    /// a change.
    /// </summary>
    int leader;

    RaceRecord(CarScope[] cars, float finishLine)
    {
        (this.cars, this.finishLine) = (cars, finishLine);
        finishTimes = new float[cars.Length];
        // Infinity marks a car that has not crossed the line, and lets Math.Min take the first
        // real time.
        Array.Fill(finishTimes, float.PositiveInfinity);
        Respawns = new int[cars.Length];
        foreach (var car in cars)
            car.Resolve<CarRespawnTrigger>().Respawned += identity => Respawns[identity.Index]++;
        cars[0].Resolve<CarHealth>().Exploded += _ => crashes.Add((int)Place(0));
    }

    public bool IsFinished { get; private set; }
    public int LeadChanges { get; private set; }
    public int[] Respawns { get; }
    public float Seconds { get; private set; }

    /// <summary>1 for the winner.</summary>
    public int PlayerPlace => 1 + finishTimes.Count(time => time < finishTimes[0]);

    /// <summary>Seconds from the winner to the fifth.</summary>
    public float FieldSpread => finishTimes.Order().ElementAt(4) - finishTimes.Min();

    public static RaceRecord Ride(RaceGame game, string level, RiderSkill skill, RandomSource dice)
    {
        game.SetMiddleDifficulty();
        game.Load(level);
        var plan = LevelScene.Load(level);
        var record = new RaceRecord(game.Cars, plan.FinishLine);
        var rider = new ScriptedRider(skill, plan, game.Cars, dice);
        // Taken after loading and before the first frame, so that a rise can only come from this
        // race.
        var completed = game.Levels.CompletedCount.Value;
        while (!record.IsFinished && record.Seconds < Longest)
        {
            rider.Ride(RaceGame.Frame);
            FrameLoop.RunFrames(1, RaceGame.Frame);
            record.Watch();
            record.IsFinished = game.Levels.CompletedCount.Value > completed;
        }
        record.Foresee();
        return record;
    }

    public override string ToString() => FormattableString.Invariant(
        $"place {PlayerPlace} in {finishTimes[0]:0.0} s, field within {FieldSpread:0.0} s ({string.Join(" ", finishTimes.Select(time => (time - finishTimes.Min()).ToString("0.0")))}), {LeadChanges} lead changes, respawns {string.Join(" ", Respawns)}, crashes at ({string.Join(" ", crashes)})");

    void Watch()
    {
        Seconds += RaceGame.Frame;
        var first = 0;
        for (var i = 0; i < cars.Length; i++)
        {
            // Holds in every frame after the crossing too, but Seconds only grows, so the minimum
            // keeps the first time: 61.2 stays when 61.3 follows.
            if (Place(i) >= finishLine)
                finishTimes[i] = Math.Min(finishTimes[i], Seconds);
            if (Place(i) > Place(first))
                first = i;
        }
        // Without the margin two bikes side by side would swap the lead again and again. With the
        // leader at 500 m, one at 500.3 m changes nothing and one at 500.5 m takes over.
        if (first == leader || Place(first) < Place(leader) + ClearLead)
            return;
        leader = first;
        LeadChanges++;
    }

    /// <summary>Those still on their way get the time at which they will be there.</summary>
    void Foresee()
    {
        // The rest of the way at the present speed: after 60 s, with 50 m to go at 25 m/s, the
        // time is 62 s. At least 10 m/s is assumed, so a standing bike doesn't lead to a division
        // by zero.
        for (var i = 0; i < cars.Length; i++)
            if (float.IsInfinity(finishTimes[i]))
                finishTimes[i] = Seconds + (finishLine - Place(i)) / Math.Max(10, cars[i].Resolve<CarController>().Speed);
    }


    /// <summary>
    /// Metres along the track, not the rank that PlayerPlace gives.
    /// </summary>
    float Place(int car) => cars[car].Resolve<CarTrackController>().TrackPosition.Z;
}
