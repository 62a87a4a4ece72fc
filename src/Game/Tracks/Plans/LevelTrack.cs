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
        });

        var (slope, heading, number) = (0f, plan.Heading, 0);
        RacetrackCurve? last = null;
        RacetrackMeshTemplate? laid = null;
        foreach (var (stretch, _, _, road) in plan.Walk())
        {
            number++;
            var start = stretch.End == null ? default : FindEnd(track);
            var template = stretch.IsGap ? null : chooseRoad(road, stretch.Surface, IsBent(stretch, slope));
            // Meshes end with their kind of road: a long row must not reach into a bend, nor any into a gap.
            if (last != null && template != laid)
                last.AlignMeshesToEnd = true;
            foreach (var shape in TrackCurves.Of(stretch, slope))
            {
                last = new SceneObject($"Stretch {number}", owner) { IsStatic = true }.AddComponent(shape);
                if (template != laid)
                    last.Template = template;
                laid = template;
            }
            if (stretch.End is { } end)
                last!.EndPosition = start + Vector3.Transform(end, Rotations.Euler(0, heading, 0));
            (slope, heading) = (stretch.Slope, heading + stretch.Turn);
        }
        last!.AlignMeshesToEnd = true;
        track.CurvesModified();
        for (var i = 0; i < track.Curves.Count; i++)
            track.Curves[i].Index = i;
        return track;
    }

    static Vector3 FindEnd(Racetrack track)
    {
        track.CurvesModified();
        return track.Segments[^1].Position;
    }

    static bool IsBent(StretchPlan stretch, float slope) =>
        stretch.IsLoop || stretch.End != null || stretch.Turn != 0 || stretch.Rise != 0 || stretch.Slope != 0 || slope != 0;

    static RacetrackWidening WideningOf(StretchPlan stretch)
    {
        var narrowing = stretch.Width / 2 - TrackCurves.TemplateHalfWidth;
        return new RacetrackWidening(narrowing, narrowing);
    }
}
