using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Physics;
using Dova.Tracks;
using Weftline;

namespace Dova.Testing;

/// <summary>Rides the player's bike by gamepad or keys: around obstacles and through whatever pays, as well as he can.</summary>
sealed class ScriptedRider
{
    const float ReactionTime = 0.25f;

    /// <summary>From the edge of an obstacle to where a bike just passes it, and from the middle of a pad to where it catches it.</summary>
    const float Clearance = 0.7f, PadReach = 1.3f;

    /// <summary>Of a row of bottles the next ones count most. A lane he reads so far ahead.</summary>
    const float NearPrize = 16, LaneSight = 12;

    const float UsualSpeed = 30, LongestGuess = 0.7f, Headroom = 2.5f;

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
    readonly InputDevice device;
    readonly CarTrackController bike;
    readonly TrackCache track;
    readonly ScriptedStunts stunts;
    readonly List<Thing> things = [], seen = new(capacity: 64);
    readonly BoostlaneArea[] lanes;
    readonly CarTrackController[] rivals;
    float decisionTimer, lane, stick;

    public ScriptedRider(RiderSkill skill, IEnumerable<CarScope> cars, RandomSource dice, InputDevice device = InputDevice.Gamepad)
    {
        (this.skill, this.device) = (skill, device);
        CarTrackController[] bikes = [.. cars.Select(car => car.Resolve<CarTrackController>())];
        if (bikes.Length == 0)
            throw new InvalidOperationException("There is nothing to ride: an offer or another screen hides the level.");
        (bike, rivals) = (bikes[0], skill.IsWatchful ? bikes[1..] : []);
        cars.First().Resolve<CarHealth>().Exploded += _ => LearnFromCrash();
        (track, stunts) = (cars.First().Resolve<TrackCache>(), new ScriptedStunts(skill, cars.First(), dice, device));
        var road = cars.First().Resolve<Racetrack>().Owner;
        foreach (var obstacle in road.GetComponentsInChildren<IDeathObstacle>())
            Notice(((Component)obstacle).Owner.GetComponentInChildren<BoxCollider>(), isPad: false);
        foreach (var target in road.GetComponentsInChildren<RacetrackRelativeLocatorTarget>())
            Notice(target.GetComponent<BoxCollider>(), isPad: true);
        foreach (var ramp in road.GetComponentsInChildren<TrickTrigger>().Select(trigger => trigger.GetComponent<BoxCollider>()!))
            if (ramp.Size.X < StretchPlan.NarrowWidth)
                Notice(ramp, isPad: true);
        lanes = [.. road.GetComponentsInChildren<BoostlaneArea>().Where(_ => dice.Chance(skill.Pads))];

        void Notice(BoxCollider? box, bool isPad)
        {
            if (box != null)
                things.Add(new Thing(box, isPad, dice.Range(-1f, 1f) * skill.Misjudgement)
                    { IsNoticed = isPad ? dice.Chance(skill.Pads) : !dice.Chance(skill.Misses) });
        }
    }

    public ScriptedStunts Stunts => stunts;

    public void Ride(float frame, bool accelerates = true)
    {
        decisionTimer -= frame;
        if (decisionTimer <= 0)
        {
            decisionTimer = ReactionTime;
            Look();
            lane = ChooseLane();
        }
        stick = skill.HeldStick ?? Numbers.MoveTowards(stick, Math.Clamp((lane - bike.TrackPosition.X) / FullSteerDistance, -1, 1), frame / HandTime);
        if (device == InputDevice.Keys)
            TestGame.SteerByKeys(stick, accelerates);
        else if (device == InputDevice.Pointer)
            TestGame.SteerByMouse(stick, accelerates);
        else
            TestGame.Steer(stick, accelerates ? 1 : 0);
        stunts.Act(frame);
    }

    /// <summary>Of what moves across the road he guesses where it will be when he gets there.</summary>
    void Look()
    {
        seen.Clear();
        foreach (var thing in things)
        {
            var centre = thing.Box.Transform.TransformPoint(thing.Box.Center);
            if (!thing.Box.IsActiveAndEnabled || Vector3.Distance(centre, bike.Transform.Position) > skill.Sight + LateSight
                || !track.TryGetNearest(centre, out var point) || !Matrix4x4.Invert(point.WorldFromSegment, out var toSegment))
                continue;
            var place = Vector3.Transform(centre, toSegment);
            var drift = (place.X - thing.LastX) / ReactionTime ?? 0;
            var foresight = Math.Clamp((point.Z - bike.TrackPosition.Z) / UsualSpeed, 0, LongestGuess);
            (thing.LastX, thing.X, thing.Z) = (place.X, place.X + drift * foresight + thing.Misjudgement, point.Z);
            if (MathF.Abs(place.Y - bike.TrackPosition.Y) < Headroom + thing.Box.Size.Y / 2)
                seen.Add(thing);
        }
    }

    float ChooseLane()
    {
        var best = lane;
        var least = float.PositiveInfinity;
        for (var x = -Reach; x <= Reach; x += LaneStep)
        {
            var cost = MathF.Abs(x - bike.TrackPosition.X) * 0.1f;
            foreach (var thing in seen)
            {
                var ahead = thing.Z - bike.TrackPosition.Z;
                if (ahead < -1 - thing.Box.Size.Z / 2 || ahead > (thing.IsNoticed ? skill.Sight : thing.IsPad || !skill.IsWatchful ? -1 : LateSight))
                    continue;
                var aside = MathF.Abs(x - thing.X);
                var reach = thing.Box.Size.X / 2 + Clearance;
                if (!thing.IsPad && aside < reach)
                    cost += 10 + reach - aside;
                else if (!thing.IsPad && (x - thing.X) * (bike.TrackPosition.X - thing.X) < 0
                    && ahead < MathF.Abs(x - bike.TrackPosition.X) * CrossingDistance)
                    cost += 5;
                else if (thing.IsPad && aside < PadReach)
                    cost -= (3 - aside) * (thing.Box.Size.Z > 1 || ahead < NearPrize ? 1 : 0.3f);
            }
            foreach (var line in lanes)
                if (bike.TrackPosition.Z + LaneSight is var z && z > line.position - skill.Sight / 2 && z < line.position + line.length)
                    cost += Math.Min(3, 2 * MathF.Abs(x - line.GetComponent<TrackFollowerOffsetPointsCache>()!.GetNearestTrackPoint(z).X));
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
        foreach (var thing in seen)
            thing.IsNoticed |= MathF.Abs(thing.Z - bike.TrackPosition.Z) < LateSight;
    }

    /// <param name="IsPad">Worth riding through; else it is in the way.</param>
    sealed record Thing(BoxCollider Box, bool IsPad, float Misjudgement)
    {
        public bool IsNoticed;
        public float X, Z;
        public float? LastX;
    }
}
