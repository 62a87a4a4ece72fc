/*
 * Tests a level plan before it is used and throws a LevelRuleException at the first rule it
 * breaks, so one run reports one fault. Check walks the stretches in order, carrying length,
 * heading and height along, since later rules need the sums and not the single stretch. CheckGrid
 * then looks at the starting places and the road beneath them, and the finish line and the objects
 * are measured against the summed length. CheckSight stands apart from the plan: it tests the mask
 * of the rivals' sensor.
 */
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>A level file that breaks a rule of the track.</summary>
public sealed class LevelRuleException(string message) : Exception(message);

/// <summary>What every level must keep to, so that riding, respawning and lookups work on it.</summary>
public static class LevelRules
{
    const float SegmentLength = 0.25f;
    /// <summary>
    /// Metres from the start of the path, not from the start line; both ends are allowed.
    /// </summary>
    const float GridFrom = 10, GridTo = 50;
    const int FewestSlots = 6;
    const float SlotSpacingX = 2.5f, SlotSpacingZ = 4;

    /// <summary>Cars still ride a while when the race is over.</summary>
    const float RunOut = 120;
    const float EndClearance = 2;

    /// <summary>Further from the sun its light comes from behind, and roads lie in plain shade.</summary>
    const float SunReach = 70;

    /// <summary>Throws with the rule's name and the place when the plan breaks one.</summary>
    public static void Check(LevelPlan plan, float sunHeading)
    {
        // Without this an empty track would pass the loop below untested and fail later under the
        // name of some other rule.
        if (plan.Track.Length == 0)
            Refuse(plan, "a level has a track", "it has no stretches");
        var length = 0f;
        var heading = plan.Heading;
        var height = plan.Start.Y;
        for (var i = 0; i < plan.Track.Length; i++)
        {
            var stretch = plan.Track[i];
            var place = $"stretch {i + 1}, at {length} m";
            // Zero and negative lengths count as not whole. 12 passes, 12.5 and 0 don't.
            var isWhole = stretch.Length > 0 && stretch.Length == MathF.Round(stretch.Length);
            if (stretch.End == null && (stretch.IsLoop ? stretch.Length != 0 : !isWhole))
                Refuse(plan, "lengths are whole metres, and left out for loops", place);
            // A free curve is given by its end point, so a length beside it would be a second,
            // rival answer. An end 0.2 m away is refused, one 0.25 m away passes.
            if (stretch.End is { } end && (stretch.Length != 0 || end.Length() < SegmentLength))
                Refuse(plan, "a free curve is longer than a segment and measures itself", place);
            // The upper bound follows the template, but the 21 in the message is typed in: change
            // both together.
            if (stretch.Width is < 6 or > 2 * TrackCurves.TemplateHalfWidth)
                Refuse(plan, "roads are 6 to 21 m wide", place);
            // The first and last stretch can't be gaps, and neither can two neighbours. The test
            // of i == 0 must come first, as it keeps Track[i - 1] within the array.
            if (stretch.IsGap && (i == 0 || i == plan.Track.Length - 1 || plan.Track[i - 1].IsGap))
                Refuse(plan, "a gap lies between two pieces of road", place);
            // Height and heading are sums up to the end of this stretch, so both rules judge the
            // point where it is left.
            height += stretch.Rise;
            if (height < 0)
                Refuse(plan, "the road stays above the ground", place);
            // Loops and free curves carry a Length of 0, so the real length has to come from
            // TrackCurves.
            length += TrackCurves.LengthOf(stretch);
            heading += stretch.Turn;
            if (MathF.Abs(RacetrackUtil.LocalAngle(heading - sunHeading)) > SunReach)
                Refuse(plan, $"the track heads within {SunReach} degrees of the sun", $"{place}, which leaves at {heading} degrees");
        }
        CheckGrid(plan);
        // With the start line at 30 m the finish lies at 130 m or later, and a finish at 130 m
        // needs at least 250 m of track.
        if (plan.FinishLine < plan.StartLine + 100 || plan.FinishLine > length - RunOut)
            Refuse(plan, $"the road goes on for {RunOut} m behind the finish", $"finish at {plan.FinishLine} m of {length} m");
        foreach (var item in plan.Objects)
        {
            if (item.Template == BarrierTemplate.Path && MathF.Abs(item.Position.X) < BarrierTemplate.Width / 2)
                Refuse(plan, "a barrier stands in one half of the road, or rivals can't tell which way round", $"{item.Position.Z} m");
            // An item stands for Count copies, each a step further on: from 50 m with a step of 10
            // m, three copies are tested at 50, 60 and 70 m.
            for (var i = 0; i < item.Count; i++)
                if (item.Position.Z + i * item.Step.Z is var z && (z < EndClearance || z > length - EndClearance))
                    Refuse(plan, $"objects keep {EndClearance} m from the ends of the path", $"{item.Template} at {z} m");
        }
    }

    /// <summary>Rivals that see nothing, or the road itself, ride on all the same: nobody would notice.</summary>
    public static void CheckSight(string level, AIObstacleSensorConfig sensor)
    {
        var mask = sensor.ObstaclesMask;
        if (mask == LayerMask.None || mask.Contains(GameLayers.Road) || mask.Contains(GameLayers.Car))
            throw new LevelRuleException(
                $"The level '{level}' breaks the rule \"rivals see obstacles, and neither road nor cars\": {sensor.Name}.");
    }

    /// <summary>
    /// Places are offsets from the start line: with the line at 30 m, a Y of -12 lies at 18 m,
    /// inside the grid's range.
    /// </summary>
    static void CheckGrid(LevelPlan plan)
    {
        if (plan.Grid.Length < FewestSlots)
            Refuse(plan, $"the grid has at least {FewestSlots} places", $"{plan.Grid.Length}");
        for (var i = 0; i < plan.Grid.Length; i++)
        {
            var z = plan.StartLine + plan.Grid[i].Y;
            if (z is < GridFrom or > GridTo)
                Refuse(plan, $"the grid lies {GridFrom} to {GridTo} m from the start of the path", $"place {i + 1}, at {z} m");
            // Comparing with earlier places tests each pair once. Both distances must be too small
            // for a refusal: 2 m sideways and 4 m lengthwise is enough.
            for (var other = 0; other < i; other++)
            {
                var apart = Vector2.Abs(plan.Grid[i] - plan.Grid[other]);
                if (apart.X < SlotSpacingX && apart.Y < SlotSpacingZ)
                    Refuse(plan, $"places of the grid lie {SlotSpacingX} m apart sideways or {SlotSpacingZ} m lengthwise",
                        $"places {other + 1} and {i + 1}");
            }
        }
        var length = 0f;
        foreach (var stretch in plan.Track)
        {
            // Stretches that begin at 50 m or later may bend. After 30 m and 20 m of straight road
            // the third stretch isn't looked at.
            if (length >= GridTo)
                return;
            if (stretch.Slope != 0 || stretch.Rise != 0 || stretch.Turn != 0 || stretch.IsGap || stretch.IsLoop || stretch.End != null)
                Refuse(plan, "the grid lies on flat, straight road", $"{length} m");
            // The plain Length will do here, because loops and free curves have been refused just
            // above.
            length += stretch.Length;
        }
    }

    /// <summary>
    /// Never returns, and the checks lean on that: code after a call may take the rule as kept.
    /// </summary>
    static void Refuse(LevelPlan plan, string rule, string place) =>
        throw new LevelRuleException($"The level '{plan.Name}' breaks the rule \"{rule}\": {place}.");
}
