using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Testing;

/// <summary>Rides the player's bike by gamepad: around obstacles and over boost pads, as well as he can.</summary>
sealed class ScriptedRider
{
    const float ReactionTime = 0.25f;

    /// <summary>From the middle of a barrier or pad to where a bike just passes or catches it.</summary>
    const float BarrierReach = 2.4f, PadReach = 1.3f;

    /// <summary>Nobody wants to ride into another's wheel.</summary>
    const float RivalReach = 1.2f, RivalSight = 15;

    /// <summary>Metres of road for each metre across, when he wants to pass a barrier on its other side.</summary>
    const float CrossingDistance = 5;

    /// <summary>An obstacle that he missed surprises him when it is this close.</summary>
    const float LateSight = 14;

    /// <summary>From so far off he steers as hard as he can.</summary>
    const float FullSteerDistance = 2;
    const float HandTime = 0.12f;
    const float Reach = 5, LaneStep = 0.5f;

    readonly RiderSkill skill;
    readonly CarTrackController bike;
    readonly List<Thing> things = [];
    readonly CarTrackController[] rivals;
    float decisionTimer, lane, stick;

    public ScriptedRider(RiderSkill skill, LevelPlan level, IEnumerable<CarScope> cars, RandomSource dice)
    {
        this.skill = skill;
        CarTrackController[] bikes = [.. cars.Select(car => car.Resolve<CarTrackController>())];
        (bike, rivals) = (bikes[0], skill.IsWatchful ? bikes[1..] : []);
        cars.First().Resolve<CarHealth>().Exploded += _ => LearnFromCrash();
        foreach (var item in level.Objects)
        {
            var isPad = item.Template == "Track/BoostPad";
            if (!isPad && item.Template != "Track/Barrier")
                continue;
            var isNoticed = isPad ? dice.Chance(skill.Pads) : !dice.Chance(skill.Misses);
            things.Add(new Thing(item.Position.Z, item.Position.X + dice.Range(-1f, 1f) * skill.Misjudgement, isPad, isNoticed));
        }
    }

    public void Ride(float frame)
    {
        decisionTimer -= frame;
        if (decisionTimer <= 0)
        {
            decisionTimer = ReactionTime;
            lane = ChooseLane();
        }
        stick = Numbers.MoveTowards(stick, Math.Clamp((lane - bike.TrackPosition.X) / FullSteerDistance, -1, 1), frame / HandTime);
        TestGame.Steer(stick, 1);
    }

    float ChooseLane()
    {
        var best = lane;
        var least = float.PositiveInfinity;
        for (var x = -Reach; x <= Reach; x += LaneStep)
        {
            var cost = MathF.Abs(x - bike.TrackPosition.X) * 0.1f;
            foreach (var thing in things)
            {
                var ahead = thing.Z - bike.TrackPosition.Z;
                if (ahead < -1 || ahead > (thing.IsNoticed ? skill.Sight : thing.IsPad || !skill.IsWatchful ? -1 : LateSight))
                    continue;
                var aside = MathF.Abs(x - thing.X);
                if (!thing.IsPad && aside < BarrierReach)
                    cost += 10 + BarrierReach - aside;
                else if (!thing.IsPad && (x - thing.X) * (bike.TrackPosition.X - thing.X) < 0
                    && ahead < MathF.Abs(x - bike.TrackPosition.X) * CrossingDistance)
                    cost += 5;
                else if (thing.IsPad && aside < PadReach)
                    cost -= 3 - aside;
            }
            foreach (var rival in rivals)
                if (rival.TrackPosition.Z - bike.TrackPosition.Z is > 1 and < RivalSight && MathF.Abs(rival.TrackPosition.X - x) < RivalReach)
                    cost += 2;
            if (cost < least)
                (least, best) = (cost, x);
        }
        return best;
    }

    /// <summary>Nobody misses the same thing twice.</summary>
    void LearnFromCrash()
    {
        for (var i = 0; i < things.Count; i++)
            if (MathF.Abs(things[i].Z - bike.TrackPosition.Z) < LateSight)
                things[i] = things[i] with { IsNoticed = true };
    }

    readonly record struct Thing(float Z, float X, bool IsPad, bool IsNoticed);
}
