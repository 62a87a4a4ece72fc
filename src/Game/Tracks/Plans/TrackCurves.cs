using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Turns the stretches of a plan into curves.</summary>
public static class TrackCurves
{
    /// <summary>Half the road that templates model; narrower roads are pulled in.</summary>
    public const float TemplateHalfWidth = 10.5f;

    public const float SegmentLength = 0.25f;

    /// <summary>A quarter of a loop with a radius of 25 m.</summary>
    const float LoopQuarter = 39.25f;

    /// <summary>The sideways turn that lets a loop miss its own entry.</summary>
    const float LoopTurn = 22;
    public const float LoopTurnLength = 20;

    /// <summary>The first and the last quarter of a bend have this share of its turn.</summary>
    const float EaseShare = 0.15f;

    /// <summary>Kerb, gutter and wall beside the asphalt.</summary>
    const float BorderWidth = 2.3f;

    /// <summary>How far the control points of a free curve lie from its ends, as a share of the way between them.</summary>
    const float ControlShare = 0.35f;

    const float SteepestSlope = 60;
    const float ToRadians = MathF.PI / 180;

    /// <summary>The length that the stretch adds to the path.</summary>
    public static float LengthOf(StretchPlan stretch) =>
        stretch.IsLoop ? 4 * LoopQuarter + 2 * LoopTurnLength : stretch.End is { } end ? MeasureFree(stretch, end) : stretch.Length;

    /// <summary>The end of a free curve is left as the stretch gives it: only the track knows where it begins.</summary>
    public static IEnumerable<Action<RacetrackCurve>> Of(StretchPlan stretch, float entrySlope)
    {
        if (stretch.IsLoop)
            return Loop(stretch);
        if (stretch.End is { } end)
            return [Arc(stretch, 0, stretch.Turn, stretch.Slope, 0) + (curve =>
            {
                curve.Type = RacetrackCurveType.Bezier;
                curve.StartControlPtDist = curve.EndControlPtDist = ControlShare;
                curve.EndPosition = end;
            })];
        var isFlat = stretch.Rise == 0 && stretch.Slope == 0 && entrySlope == 0;
        return isFlat && stretch.Turn == 0 ? [Arc(stretch, stretch.Length, 0, 0, 0)] : Quarters(stretch, entrySlope);
    }

    /// <summary>The inner edge of a bend stays on the ground and the outer one rises.</summary>
    public static float PivotOf(StretchPlan stretch) => MathF.Sign(stretch.Turn) * (stretch.Width / 2 + BorderWidth);

    static float MeasureFree(StretchPlan stretch, Vector3 end)
    {
        var reach = end.Length() * ControlShare;
        var leaving = Vector3.Transform(Vector3.UnitZ, Rotations.Euler(-stretch.Slope, stretch.Turn, 0));
        var curve = new Bezier(Vector3.Zero, Vector3.UnitZ * reach, end - leaving * reach, end);
        return SegmentLength * curve.BuildDistanceLookup(0.0001f, SegmentLength).Count;
    }

    /// <summary>Bends ease in and out; slopes swing to the middle and on to their end.</summary>
    static IEnumerable<Action<RacetrackCurve>> Quarters(StretchPlan stretch, float entrySlope)
    {
        var lean = stretch.Lean * MathF.Sign(stretch.Turn);
        var middleSlope = FindMiddleSlope(entrySlope, stretch.Slope, stretch.Rise / stretch.Length);
        for (var quarter = 1; quarter <= 4; quarter++)
        {
            var isEase = quarter is 1 or 4;
            var slope = quarter <= 2
                ? float.Lerp(entrySlope, middleSlope, quarter / 2f)
                : float.Lerp(middleSlope, stretch.Slope, quarter / 2f - 1);
            yield return Arc(stretch, stretch.Length / 4, stretch.Turn * (isEase ? EaseShare : 0.5f - EaseShare), slope,
                lean * (quarter == 2 ? 1 : quarter == 4 ? 0 : 0.5f));
        }
    }

    /// <summary>The slope half-way that makes the stretch climb as much as it should.</summary>
    static float FindMiddleSlope(float from, float to, float rise)
    {
        float low = -SteepestSlope, high = SteepestSlope;
        for (var i = 0; i < 24; i++)
        {
            var middle = (low + high) / 2;
            if ((MeanRise(from, middle) + MeanRise(middle, to)) / 2 < rise)
                low = middle;
            else
                high = middle;
        }
        return (low + high) / 2;
    }

    /// <summary>Climb a metre of road whose slope changes evenly.</summary>
    static float MeanRise(float from, float to)
    {
        var (a, b) = (from * ToRadians, to * ToRadians);
        return MathF.Abs(b - a) < 0.001f ? MathF.Sin((a + b) / 2) : (MathF.Cos(a) - MathF.Cos(b)) / (b - a);
    }

    static IEnumerable<Action<RacetrackCurve>> Loop(StretchPlan stretch)
    {
        yield return Arc(stretch, LoopTurnLength, LoopTurn, 0, 0);
        for (var quarter = 1; quarter <= 4; quarter++)
            yield return Arc(stretch, LoopQuarter, quarter <= 2 ? -LoopTurn : LoopTurn, quarter * 90, 0);
        yield return Arc(stretch, LoopTurnLength, -LoopTurn, 360, 0);
    }

    /// <summary>The track measures pitch downwards and raises the right side for a positive bank.</summary>
    static Action<RacetrackCurve> Arc(StretchPlan stretch, float length, float turn, float slope, float lean) => curve =>
    {
        curve.Type = RacetrackCurveType.Arc;
        curve.Length = length;
        curve.Angles = new Vector3(-slope, turn, -lean);
        curve.BankPivotX = PivotOf(stretch);
        var narrowing = stretch.Width / 2 - TemplateHalfWidth;
        curve.Widening = new RacetrackWidening(narrowing, narrowing);
        curve.IsEmpty = stretch.IsGap;
        curve.ReverbPreset = stretch.Reverb;
        curve.BehaviourType = stretch.Behaviour;
    };
}
