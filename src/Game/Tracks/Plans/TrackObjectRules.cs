using Dova.Engine;
using Dova.Engine.Physics;
using Dova.SplineExtensions;
using static Dova.Core.Levels.LevelRules;

namespace Dova.Core.Levels;

/// <summary>What things on the track must keep to, so that players can see them coming and rivals get round them.</summary>
public static class TrackObjectRules
{
    public const string BoostPad = "Track/BoostPad", TrickRamp = "Track/TrickRamp";

    /// <summary>The usual width of what stands still and wrecks whoever has no nitro: it leaves the other half of the road free.</summary>
    public const float BarrierWidth = 3.4f;

    /// <summary>From a trick ramp's foot to its lip, which is its place.</summary>
    public const float RampLength = 11, RampWidth = 4;

    /// <summary>Riders who keep to the road's edge get past a ramp.</summary>
    const float RoadBesideRamp = 2;

    /// <summary>What is higher hangs in the air on purpose, such as bottles over a jump.</summary>
    const float Standing = 1;

    const float ShortestLane = 40, LongestLane = 200;

    /// <summary>Metres across for each metre along that a rider can follow.</summary>
    const float SteepestLane = 0.25f;

    /// <summary>From the middle of the road, so that rivals can tell which way round; and from the edge of what stands in the next lane.</summary>
    const float TrafficAside = 1.2f, TrafficClearance = 1.3f;

    /// <summary>Metres a second of a rider who is late.</summary>
    const float SlowRider = 26;

    /// <summary>So far a boosted rider flies from a trick ramp.</summary>
    const float RampFlight = 125;

    public static void Check(LevelPlan plan, float length)
    {
        foreach (var (item, place) in Places(plan))
        {
            if (IsDeadly(item) && MathF.Abs(place.X) - item.Scatter.X < HalfWidth(item.Template))
                Refuse(plan, "a barrier stands in one half of the road, or rivals can't tell which way round", $"{place.Z} m");
            if (place.Z < EndClearance || place.Z > length - EndClearance)
                Refuse(plan, $"objects keep {EndClearance} m from the ends of the path", $"{item.Template} at {place.Z} m");
            if (item.Template == TrickRamp && Along(plan, place.Z, place.Z + RampFlight).Any(part => part.IsGap || part.Road >= RoadKind.Tunnel))
                Refuse(plan, $"{RampFlight} m of open road follow a trick ramp", $"{place.Z} m");
            if (item.Template == TrickRamp && Along(plan, place.Z - RampLength, place.Z).Any(part => part.IsGap || part.Turn != 0))
                Refuse(plan, "a trick ramp stands on straight road", $"{place.Z} m");
        }
        foreach (var lane in plan.Lanes)
            CheckLane(plan, lane);
        foreach (var traffic in plan.Traffic)
            CheckTraffic(plan, traffic, length);
        foreach (var mover in plan.Movers)
            if (mover.Route.Length < (mover.Loop == LoopMode.Loop ? 3 : 2) || mover.Seconds <= 0
                || mover.Route.Any(point => point.Z < 0 || point.Z >= length))
                Refuse(plan, "a mover takes time over a route beside the path, of two points or three for a round", mover.Template);
    }

    /// <summary>How wide the road is somewhere shows only once it is laid.</summary>
    /// <param name="edgeAt">Metres from the road's middle to its edge.</param>
    public static void CheckPlaces(LevelPlan plan, Func<float, float> edgeAt)
    {
        foreach (var (item, place) in Places(plan))
        {
            var (from, to) = (place.Z - item.Scatter.Z, place.Z + item.Scatter.Z + 0.1f);
            var isOverJump = place.Y < Standing && !plan.IsFlown(place.Z) && Along(plan, from, to).Any(part => part.IsGap);
            if (isOverJump || MathF.Abs(place.X) + item.Scatter.X > edgeAt(place.Z))
                Refuse(plan, "objects stand on the road", $"{item.Template} at {place.Z} m, {place.X} m from the middle");
            if (item.Template == TrickRamp && MathF.Abs(place.X) + RampWidth / 2 + RoadBesideRamp > Narrowest(place.Z - RampLength, place.Z))
                Refuse(plan, $"{RoadBesideRamp} m of road lie on both sides of a trick ramp", $"{place.Z} m");
        }
        foreach (var lane in plan.Lanes)
            if (lane.Across.Max(MathF.Abs) + LanePlan.Reach > Narrowest(lane.From, lane.To))
                Refuse(plan, "a lane lies on the road", $"the lane at {lane.From} m");
        foreach (var traffic in plan.Traffic)
            if (MathF.Abs(traffic.Across) + 1 > Narrowest(traffic.From, traffic.To))
                Refuse(plan, "traffic keeps to one half of a road without gaps and loops", $"the traffic at {traffic.From} m");

        float Narrowest(float from, float to)
        {
            var least = edgeAt(to);
            for (var distance = from; distance < to; distance++)
                least = MathF.Min(least, edgeAt(distance));
            return least;
        }
    }

    /// <summary>Whether anything that wrecks a rider stands, drives or swings over a part of the track.</summary>
    internal static bool HasDanger(LevelPlan plan, float from, float to) =>
        Places(plan).Any(thing => IsDeadly(thing.Item) && thing.Place.Z >= from && thing.Place.Z <= to)
        || plan.Traffic.Any(traffic => traffic.From <= to && traffic.To >= from)
        || plan.Movers.Any(mover => !mover.IsAfloat && mover.Route.Any(point => point.Z >= from && point.Z <= to));

    static bool IsDeadly(ObjectPlan item) =>
        Templates.Find(item.Template)?.GetComponentInChildren<IWrecksRiders>(includeInactive: true) != null;

    internal static float HalfWidth(string template)
    {
        var boxes = Templates.Find(template)?.GetComponentsInChildren<BoxCollider>(includeInactive: true) ?? [];
        return (boxes.FirstOrDefault(box => !box.IsTrigger)?.Size.X ?? BarrierWidth) / 2;
    }

    static void CheckLane(LevelPlan plan, LanePlan lane)
    {
        var (length, place) = (lane.To - lane.From, $"the lane at {lane.From} m");
        if (length is < ShortestLane or > LongestLane || lane.From < plan.StartLine || lane.To > plan.FinishLine)
            Refuse(plan, $"lanes are {ShortestLane} to {LongestLane} m long and lie between start and finish", place);
        if (lane.Across.Length == 0 || Along(plan, lane.From, lane.To).Any(part => part.IsGap))
            Refuse(plan, "a lane lies on the road", place);
        if (lane.Across.Zip(lane.Across.Skip(1), (a, b) => MathF.Abs(b - a)).Any(way => way > SteepestLane * length / (lane.Across.Length - 1)))
            Refuse(plan, $"a lane moves across by at most {SteepestLane} m a metre", place);
        if (Array.Exists(plan.Lanes, other => other != lane && other.From <= lane.To && lane.From <= other.To))
            Refuse(plan, "lanes follow each other", place);
    }

    static void CheckTraffic(LevelPlan plan, TrafficPlan traffic, float length)
    {
        var place = $"the traffic at {traffic.From} m";
        if (traffic.Count < 1 || traffic.Templates.Length == 0 || traffic.Spacing < 8 || traffic.Speed is <= 0 or > 18)
            Refuse(plan, "traffic has cars, at least 8 m apart and at up to 18 m/s", place);
        if (traffic.From - TrafficPlan.Warning < plan.StartLine || traffic.To >= length)
            Refuse(plan, $"traffic lies on the path, from {TrafficPlan.Warning} m behind the start on", place);
        if (MathF.Abs(traffic.Across) < TrafficAside
            || Along(plan, traffic.From, traffic.To).Any(part => part.IsGap || part.Road == RoadKind.Loop))
            Refuse(plan, "traffic keeps to one half of a road without gaps and loops", place);
        var line = (traffic.Count - 1) * traffic.Spacing;
        var needed = line + traffic.Speed
            * (traffic.IsOncoming ? TrafficPlan.Warning / SlowRider : (TrafficPlan.Warning + line) / (SlowRider - traffic.Speed));
        if (traffic.To - traffic.From < needed)
            Refuse(plan, "traffic is passed before it vanishes", $"{place}, which needs {needed:0} m");
        foreach (var (item, at) in Places(plan))
            if ((item.Template == TrickRamp || IsDeadly(item)) && at.Z > traffic.From && at.Z < traffic.To
                && MathF.Abs(at.X - traffic.Across) < HalfWidth(item.Template) + TrafficClearance)
                Refuse(plan, "nothing solid stands in the way of traffic", $"{item.Template} at {at.Z} m");
    }

    internal static IEnumerable<(ObjectPlan Item, Vector3 Place)> Places(LevelPlan plan) =>
        plan.Objects.SelectMany(item => Enumerable.Range(0, Math.Max(0, item.Count)).Select(n => (item, item.Position + n * item.Step)));

    internal static IEnumerable<(bool IsGap, RoadKind Road, float Turn)> Along(LevelPlan plan, float from, float to) =>
        plan.Walk().Where(part => part.From < to && part.To > from)
            .Select(part => (part.Stretch.IsGap, part.Road, part.Stretch.Turn));
}
