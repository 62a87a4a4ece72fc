using Dova.World;
using Weftline;
using static Dova.Core.Levels.LevelRules;

namespace Dova.Core.Levels;

/// <summary>What only shows once the stretches are laid end to end.</summary>
public static class RoadRules
{
    /// <summary>Any lower, the land flickers through the asphalt.</summary>
    const float GroundClearance = 0.1f;

    /// <summary>Between the middles of two roads of full width, with their walls.</summary>
    const float RoadSpacing = 26;

    /// <summary>Places that follow each other so closely along the path are one road.</summary>
    const int Neighbourhood = 60;

    /// <summary>Metres and degrees by which a circuit may miss its start unseen.</summary>
    const float ClosingGap = 0.15f, ClosingTurn = 0.5f;
    const int Step = 4;

    /// <summary>Degrees a metre, as at the heart of the tightest hairpin.</summary>
    const float TightestTurn = 2.4f;

    public static void Check(LevelPlan plan, RacetrackPath path)
    {
        var track = new TrackLine(path);
        if (plan.IsCircuit)
            CheckClosing(plan, path);
        TrackObjectRules.CheckPlaces(plan, track.HalfWidthAt);
        List<(float Distance, Vector2 Place)> passed = [];
        foreach (var (index, (stretch, from, to, _)) in plan.Walk().Index())
            for (var distance = from; distance < to; distance += Step)
            {
                var frame = track.FrameAt(distance);
                var edge = track.HalfWidthAt(distance);
                if (Math.Min(frame.Point(-edge, 0).Y, frame.Point(edge, 0).Y) < GroundClearance)
                    Refuse(plan, "the road stays above the ground", $"stretch {index + 1}, at {distance:0} m");
                if (stretch.End != null && distance + Step < to && Turn(frame.Forward, track.FrameAt(distance + Step).Forward) > Step * TightestTurn)
                    Refuse(plan, "a free curve bends no tighter than a hairpin, or the road folds", $"stretch {index + 1}, at {distance:0} m");
                // A loop passes over its own entry.
                if (stretch.IsLoop)
                    continue;
                var place = frame.Position.Flat();
                foreach (var other in passed)
                    if (distance - other.Distance > Neighbourhood && !(plan.IsCircuit && other.Distance + track.Length - distance < Neighbourhood)
                        && Vector2.Distance(place, other.Place) < RoadSpacing)
                        Refuse(plan, $"the track keeps {RoadSpacing} m away from itself",
                            $"stretch {index + 1}, at {distance:0} m, meets the road at {other.Distance:0} m");
                passed.Add((distance, place));
            }
    }

    static float Turn(Vector3 from, Vector3 to) => float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1)));

    static void CheckClosing(LevelPlan plan, RacetrackPath path)
    {
        RacetrackSegment first = path.Segments[0], last = path.Segments[^1];
        var gap = last.Position - first.Position;
        var turn = last.Direction - first.Direction;
        if (gap.Length() > ClosingGap || MathF.Abs(RacetrackUtil.LocalAngle(turn.Y)) > ClosingTurn || MathF.Abs(turn.X) > ClosingTurn
            || plan.Track[^1].Width != plan.Track[0].Width)
            Refuse(plan, "a circuit ends as it begins: in place, heading, slope and width",
                FormattableString.Invariant($"it misses by {gap.X:0.0}, {gap.Y:0.0}, {gap.Z:0.0} m and {RacetrackUtil.LocalAngle(turn.Y):0.#} degrees"));
    }
}
