/*
 * Holds a level plan to the rules of the track and throws at the first one it breaks, so a refusal
 * names one rule and one place. LevelFiles.Load runs Check after it has set the plan's name, which
 * goes into the message. Check first bounds the numbers and the total length, then walks the
 * stretches in order while it sums distance and height, and only then tests what depends on the
 * whole path: grid, gates, finish, drifts and objects. GateRules reports through the same Refuse.
 */
using System.Diagnostics.CodeAnalysis;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>A level file that breaks a rule of the track.</summary>
public sealed class LevelRuleException(string message) : ContentException(message);

/// <summary>What every level must keep to, so that riding, respawning and lookups work on it.</summary>
public static class LevelRules
{
    /// <summary>
    /// Kept free at both ends of the path by drift areas, and behind the finish of a circuit.
    /// </summary>
    public const float EndClearance = 2;

    const float GridFrom = 10, GridTo = 50;
    const int FewestSlots = 6;
    const float SlotSpacingX = 2.5f, SlotSpacingZ = 4;

    /// <summary>Cars still ride a while when the race is over.</summary>
    const float RunOut = 120;
    const float ShortestDrift = 5;

    /// <summary>Of the whole path. Far more would only eat the memory.</summary>
    const float Longest = 10_000;

    /// <summary>Of one stretch: a hairpin.</summary>
    const float WidestTurn = 180;
    const float SteepestSlope = 45, SteepestLean = 45;

    /// <summary>Metres of road for each degree of a bend. Tighter, its inner edge folds and riders fly off.</summary>
    const float TightestBend = 0.6f;

    /// <summary>Throws with the rule's name and the place when the plan breaks one.</summary>
    public static void Check(LevelPlan plan)
    {
        NumberRules.Check(plan);
        if (plan.Track.Length == 0)
            Refuse(plan, "a level has a track", "it has no stretches");
        // Before anything is measured: a free curve takes memory by the metre.
        var reach = 0f;
        // Free curves count by the straight line to their end, which is never longer than the
        // curve. A negative length counts as 0, so it can't make room for others: 9000, -5000 and
        // 6000 m add up to 15000 and are refused at the third stretch.
        for (var n = 0; n < plan.Track.Length; n++)
            if ((reach += plan.Track[n].End?.Length() ?? Math.Max(0, plan.Track[n].Length)) > Longest)
                Refuse(plan, $"a track is at most {Longest} m long", $"stretch {n + 1}, which ends at {reach} m");
        var (length, height, i) = (0f, plan.Start.Y, 0);
        // Walk measures a stretch before it hands it over, so the length limit above has to come
        // first.
        foreach (var (stretch, from, to, _) in plan.Walk())
        {
            var place = $"stretch {i + 1}, at {from} m";
            CheckShape(plan, i, place);
            if (stretch.IsGap)
                CheckGap(plan, i, from, to, place);
            // Height is known only at the ends of stretches; a free curve's own climb replaces
            // Rise.
            height += stretch.End?.Y ?? stretch.Rise;
            if (height < 0)
                Refuse(plan, "the road stays above the ground", place);
            (length, i) = (to, i + 1);
        }
        CheckGrid(plan);
        GateRules.Check(plan);
        // With the start line at 24 m, the finish lies at 124 m or later. On a path of 1000 m it
        // lies at 880 m at most, or at 998 m on a circuit.
        if (plan.FinishLine < plan.StartLine + 100 || plan.FinishLine > length - (plan.IsCircuit ? EndClearance : RunOut))
            Refuse(plan, $"the road goes on for {RunOut} m behind the finish", $"finish at {plan.FinishLine} m of {length} m");
        foreach (var drift in plan.Drifts)
            if (drift.X < EndClearance || drift.Y > length - EndClearance || drift.Y - drift.X <= ShortestDrift)
                Refuse(plan, $"drift areas are longer than {ShortestDrift} m and keep {EndClearance} m from the ends of the path",
                    $"{drift.X} to {drift.Y} m");
        TrackObjectRules.Check(plan, length);
    }

    static void CheckShape(LevelPlan plan, int index, string place)
    {
        var stretch = plan.Track[index];
        var isWhole = stretch.Length > 0 && stretch.Length == MathF.Round(stretch.Length);
        // The condition covers both sides of the "or": loops and free curves must have length 0,
        // everything else a positive whole number.
        if (stretch.IsLoop || stretch.End != null ? stretch.Length != 0 : !isWhole)
            Refuse(plan, "lengths are whole metres, and left out for loops and free curves", place);
        // Without an end the comparison with null is false, so ordinary stretches pass.
        if (stretch.End?.Length() <= TrackCurves.SegmentLength)
            Refuse(plan, "a free curve is longer than a segment", place);
        if ((stretch.IsLoop || stretch.End != null) && index > 0 && plan.Track[index - 1].Slope != 0)
            Refuse(plan, "loops and free curves begin on level road", place);
        if (stretch.Width is < 2 * SolidRoad.NarrowestHalf or > 2 * TrackCurves.TemplateHalfWidth)
            Refuse(plan, "roads are 8 to 21 m wide", place);
        // A bend of 90 degrees needs 54 m of road, to either side.
        if (MathF.Abs(stretch.Turn) > WidestTurn || MathF.Abs(stretch.Turn) * TightestBend > TrackCurves.LengthOf(stretch))
            Refuse(plan, $"a stretch turns by at most {WidestTurn} degrees, and takes {TightestBend} m for each", place);
        if (MathF.Abs(stretch.Slope) > SteepestSlope || stretch.Lean is < 0 or > SteepestLean
            || MathF.Abs(stretch.End?.Y ?? stretch.Rise) > TrackCurves.LengthOf(stretch) / 2)
            Refuse(plan, $"a stretch slopes and leans inwards by at most {SteepestSlope} degrees, and rises by half its length", place);
    }

    static void CheckGap(LevelPlan plan, int index, float from, float to, string place)
    {
        // The gate last passed where the gap begins decides for the whole stretch.
        var isFlown = plan.IsFlown(from);
        // A flight may wind through several stretches.
        if (index == 0 || index == plan.Track.Length - 1 || (!isFlown && (plan.Track[index - 1].IsGap || plan.Track[index + 1].IsGap)))
            Refuse(plan, "a gap lies between two pieces of road", place);
        // Gaps that follow directly are added, so the first of a row is measured with all of it:
        // 100, 120 and 90 m make 310, too long for one flight.
        if (isFlown)
            GateRules.CheckFlight(plan, from, to + plan.Track[(index + 1)..].TakeWhile(next => next.IsGap).Sum(TrackCurves.LengthOf), place);
    }

    static void CheckGrid(LevelPlan plan)
    {
        if (plan.Grid.Length < FewestSlots)
            Refuse(plan, $"the grid has at least {FewestSlots} places", $"{plan.Grid.Length}");
        for (var i = 0; i < plan.Grid.Length; i++)
        {
            // Slots count from the start line, the limits from the start of the path: -12 with a
            // line at 24 gives 12 m.
            var z = plan.StartLine + plan.Grid[i].Y;
            if (z is < GridFrom or > GridTo)
                Refuse(plan, $"the grid lies {GridFrom} to {GridTo} m from the start of the path", $"place {i + 1}, at {z} m");
            for (var other = 0; other < i; other++)
            {
                var apart = Vector2.Abs(plan.Grid[i] - plan.Grid[other]);
                // Two slots clash only when they are too close in both directions; one behind the
                // other may share the same place across.
                if (apart.X < SlotSpacingX && apart.Y < SlotSpacingZ)
                    Refuse(plan, $"places of the grid lie {SlotSpacingX} m apart sideways or {SlotSpacingZ} m lengthwise",
                        $"places {other + 1} and {i + 1}");
            }
        }
        var length = 0f;
        foreach (var stretch in plan.Track)
        {
            // A stretch that begins before 50 m is tested whole, even if most of it lies beyond.
            // Adding Length is enough, as loops and free curves, which have none, are refused
            // first.
            if (length >= GridTo)
                return;
            if (stretch.Slope != 0 || stretch.Rise != 0 || stretch.Turn != 0 || stretch.IsGap || stretch.IsLoop || stretch.End != null)
                Refuse(plan, "the grid lies on flat, straight road", $"{length} m");
            length += stretch.Length;
        }
    }

    /// <summary>
    /// Callers go on as if the rule held, so this must always throw; the attribute tells the
    /// compiler the same.
    /// </summary>
    [DoesNotReturn]
    public static void Refuse(LevelPlan plan, string rule, string place) =>
        throw new LevelRuleException($"The level '{plan.Name}' breaks the rule \"{rule}\": {place}.");
}
