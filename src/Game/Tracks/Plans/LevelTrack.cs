using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Makes the racetrack object of a level.</summary>
public static class LevelTrack
{
    /// <summary>Gives the template of a stretch, by what it is built like, what it is paved with and whether it bends.</summary>
    public delegate RacetrackMeshTemplate RoadChoice(RoadKind road, RoadSurface surface, bool isBent);

    public static Racetrack Create(LevelPlan plan, RoadChoice chooseRoad)
    {
        var owner = new SceneObject("Racetrack") { IsStatic = true };
        var track = owner.AddComponent<Racetrack>(t =>
        {
            t.SegmentLength = TrackCurves.SegmentLength;
            t.StartCurvePosition = plan.Start;
            t.StartCurveAngles = new Vector3(0, plan.Heading, 0);
            t.StartCurveWidening = WideningOf(plan.Track[0]);
            t.BankAngleInterpolation = Racetrack1DInterpolationType.Bezier;
            t.MeshOverrun = plan.IsCircuit ? RacetrackMeshOverrunOption.Loop : RacetrackMeshOverrunOption.Extrapolate;
        });

        var (slope, heading) = (0f, plan.Heading);
        RacetrackCurve? last = null;
        RacetrackMeshTemplate? laid = null;
        foreach (var (stretch, _, _, road) in plan.Walk())
        {
            var start = stretch.End == null ? default : last == null ? plan.Start : track.Segments[^1].Position;
            if (last != null && stretch.Lean != 0)
                last = MovePivot(track, TrackCurves.PivotOf(stretch));
            var template = stretch.IsGap ? null : chooseRoad(road, stretch.Surface, IsBent(stretch, slope));
            // Meshes end with their kind of road: a long row must not reach into a bend, nor any into a gap.
            if (last != null && template != laid)
                last.AlignMeshesToEnd = true;
            foreach (var shape in TrackCurves.Of(stretch, slope))
            {
                shape(last = track.AddCurve());
                if (template != laid)
                    last.Template = template;
                laid = template;
            }
            if (stretch.End is { } end)
                last!.EndPosition = start + Vector3.Transform(end, Rotations.Euler(0, heading, 0));
            (slope, heading) = (stretch.Slope, heading + stretch.Turn);
        }
        last!.AlignMeshesToEnd = true;
        return track;
    }

    /// <summary>
    /// A bend leans about its inner edge. Were that axis still on its way across the road as the lean begins, the edge would dip into the
    /// ground: a curve without length takes it there at once.
    /// </summary>
    static RacetrackCurve MovePivot(Racetrack track, float pivot)
    {
        var curve = track.AddCurve();
        (curve.Type, curve.Length, curve.Angles.Y, curve.BankPivotX) = (RacetrackCurveType.Arc, 0, 0, pivot);
        return curve;
    }

    static bool IsBent(StretchPlan stretch, float slope) =>
        stretch.IsLoop || stretch.End != null || stretch.Turn != 0 || stretch.Rise != 0 || stretch.Slope != 0 || slope != 0;

    static RacetrackWidening WideningOf(StretchPlan stretch)
    {
        var narrowing = stretch.Width / 2 - TrackCurves.TemplateHalfWidth;
        return new RacetrackWidening(narrowing, narrowing);
    }
}
