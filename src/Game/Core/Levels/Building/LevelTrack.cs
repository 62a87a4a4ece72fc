using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Makes the racetrack object of a level.</summary>
public static class LevelTrack
{
    /// <summary>Gives the template of a stretch, by what it is built like and whether it bends.</summary>
    public delegate RacetrackMeshTemplate RoadChoice(RoadKind road, bool isBent);

    public static Racetrack Create(LevelPlan plan, RoadChoice chooseRoad)
    {
        var owner = new SceneObject("Racetrack") { IsStatic = true };
        var track = owner.AddComponent<Racetrack>(t =>
        {
            t.StartCurvePosition = plan.Start;
            t.StartCurveAngles = new Vector3(0, plan.Heading, 0);
            t.StartCurveWidening = WideningOf(plan.Track[0]);
            t.BankAngleInterpolation = Racetrack1DInterpolationType.Bezier;
        });

        var road = RoadKind.Street;
        var slope = 0f;
        RacetrackCurve? last = null;
        RacetrackMeshTemplate? laid = null;
        for (var i = 0; i < plan.Track.Length; i++)
        {
            var stretch = plan.Track[i];
            road = stretch.Road ?? road;
            var template = stretch.IsGap ? null : chooseRoad(road, IsBent(stretch, slope));
            // Meshes end with their kind of road: a long row must not reach into a bend, nor any into a gap.
            if (last != null && template != laid)
                last.AlignMeshesToEnd = true;
            foreach (var shape in TrackCurves.Of(stretch, slope))
            {
                last = new SceneObject($"Stretch {i + 1}", owner) { IsStatic = true }.AddComponent(shape);
                if (template != laid)
                    last.Template = template;
                laid = template;
            }
            slope = stretch.Slope;
        }
        last!.AlignMeshesToEnd = true;
        track.CurvesModified();
        for (var i = 0; i < track.Curves.Count; i++)
            track.Curves[i].Index = i;
        return track;
    }

    static bool IsBent(StretchPlan stretch, float slope) =>
        stretch.IsLoop || stretch.End != null || stretch.Turn != 0 || stretch.Rise != 0 || stretch.Slope != 0 || slope != 0;

    static RacetrackWidening WideningOf(StretchPlan stretch)
    {
        var narrowing = stretch.Width / 2 - TrackCurves.TemplateHalfWidth;
        return new RacetrackWidening(narrowing, narrowing);
    }
}
