/*
 * Lays a list of curves out as segments of equal length. Walk takes the curves in order, prepares
 * the bank and widening curves for each, and steps through it as an arc or a Bezier. Position,
 * direction and bank pivot are running state: each curve starts where the one before it ended, so
 * the order matters and an instance serves for one walk. The walk also writes to the curves: an
 * arc receives its EndPosition, a Bezier its Length.
 */
namespace Weftline;

/// <summary>Walks the curves once and leaves a segment behind every few centimetres.</summary>
sealed class PathWalk(IReadOnlyList<RacetrackCurve> curves, RacetrackPathParams start)
{
    const float LookupStep = 0.0001f;
    const float ToDegrees = 57.29578f;

    readonly List<RacetrackSegment> segments = [];
    readonly float step = start.SegmentLength;
    Vector3 position = start.StartCurvePosition;
    /// <summary>
    /// Pitch, yaw and bank in degrees, as x, y and z.
    /// </summary>
    Vector3 direction = start.StartCurveAngles;
    Vector3 directionDelta;
    Vector3 positionDelta;
    float bankPivotX = start.StartBankPivotX;
    float bankPivotXDelta;
    RacetrackWidening widening = start.StartCurveWidening;
    /// <summary>
    /// Degrees added to the bank. Once set it holds through all Bezier curves that follow, until
    /// the next arc clears it.
    /// </summary>
    float bankCorrection;
    ICurve1D bank = null!;
    ICurve1D left = null!;
    ICurve1D right = null!;

    public List<RacetrackSegment> Walk()
    {
        // There must be at least one curve; an empty list fails here.
        var previousPitch = curves[0].Angles.X;
        var previousType = curves[0].Type;
        for (var i = 0; i < curves.Count; i++)
        {
            var curve = curves[i];
            if (curve.Type != previousType)
            {
                // A Bezier curve measures its pitch within 90 degrees; after a loop's ceiling its bank must make up for that.
                if (curve.Type == RacetrackCurveType.Arc)
                    bankCorrection = 0;
                else if (previousPitch is > 90 or <= -90)
                    bankCorrection = -180;
            }
            previousType = curve.Type;
            previousPitch = curve.Angles.X;
            PrepareInterpolation(i);
            if (curve.Type == RacetrackCurveType.Arc)
                WalkArc(curve);
            else if (curve.Type == RacetrackCurveType.Bezier)
                WalkBezier(curve);
        }
        // Closes the path with a segment at the very end of the last curve, since the loops emit
        // only the start of each step.
        Emit(curves[^1], widening);
        return segments;
    }

    void PrepareInterpolation(int i)
    {
        var curve = curves[i];
        var correction = bankCorrection + curve.BankZCorrection;
        var bankKind = curve.BankAngleInterpolation == Racetrack1DInterpolationType.Inherit
            ? start.BankAngleInterpolation : curve.BankAngleInterpolation;
        var wideKind = curve.WideningInterpolation == Racetrack1DInterpolationType.Inherit
            ? start.WideningInterpolation : curve.WideningInterpolation;
        Span<float> banks = stackalloc float[4], lefts = stackalloc float[4], rights = stackalloc float[4];
        for (var k = 0; k < 4; k++)
        {
            // A curve's values hold at its end, so the four are the ends of curves i - 2 to i + 1,
            // and the middle two are this curve's own start and end. Beyond either end of the list
            // the path's start values stand in.
            var neighbour = i - 2 + k;
            var isInside = neighbour >= 0 && neighbour < curves.Count;
            var width = isInside ? curves[neighbour].Widening : start.StartCurveWidening;
            banks[k] = correction + (isInside ? curves[neighbour].Angles.Z : start.StartCurveAngles.Z);
            lefts[k] = width.Left;
            rights[k] = width.Right;
        }
        bank = Curve1DUtils.GetCurve1D(banks, bankKind);
        left = Curve1DUtils.GetCurve1D(lefts, wideKind);
        right = Curve1DUtils.GetCurve1D(rights, wideKind);
    }

    void WalkArc(RacetrackCurve curve)
    {
        var length = curve.Length;
        // Guards the divisions. An arc without length adds no segment, but its bank, pivot and
        // widening still take over at the end.
        if (length > 0)
        {
            // Angles.X is the pitch to arrive at, Angles.Y the turn to make: 90 degrees over
            // length 50 at step 0.5 adds 0.9 to the yaw each step.
            directionDelta = new Vector3(RacetrackUtil.LocalAngle(curve.Angles.X - direction.X), curve.Angles.Y, 0) / length * step;
            bankPivotXDelta = (curve.BankPivotX - bankPivotX) / length * step;
        }
        // Each step begun is taken whole: length 1 at step 0.3 gives four segments and ends 1.2
        // along. The step must be above 0 for the loop to end.
        for (var d = 0f; d < length; d += step)
        {
            positionDelta = Forward(direction) * step;
            direction.Z = bank.GetPt(d / length);
            Emit(curve, new RacetrackWidening(left.GetPt(d / length), right.GetPt(d / length)));
            position += positionDelta;
            direction += directionDelta;
            bankPivotX += bankPivotXDelta;
        }
        curve.EndPosition = position;
        direction.Z = curve.Angles.Z;
        Finish(curve);
    }

    void WalkBezier(RacetrackCurve curve)
    {
        // As in an arc, pitch and bank are absolute while yaw is added to the current heading.
        var endDirection = new Vector3(curve.Angles.X, direction.Y + curve.Angles.Y, curve.Angles.Z);
        var end = curve.EndPosition;
        var reach = Vector3.Distance(position, end);
        var bezier = new Bezier(
            position,
            position + Forward(direction) * reach * curve.StartControlPtDist,
            end - Forward(endDirection) * reach * curve.EndControlPtDist,
            end);
        var lookup = bezier.BuildDistanceLookup(LookupStep, step);
        // The length follows from the number of samples, and the pivot's change per step below
        // needs it.
        curve.Length = step * lookup.Count;
        bankPivotXDelta = step * (curve.BankPivotX - bankPivotX) / curve.Length;
        // Directions are measured afresh at each sample, so these segments carry no change of
        // direction. The arc's value is put back after the loop.
        var arcDelta = directionDelta;
        directionDelta = Vector3.Zero;
        foreach (var t in lookup)
        {
            position = bezier.GetPt(t);
            positionDelta = bezier.GetTangent(t) * step;
            // Climbing gives a negative pitch: a delta of (0, 1, 1) reads as -45 degrees, and (1,
            // 0, 1) as a yaw of 45.
            direction = new Vector3(
                -MathF.Atan2(positionDelta.Y, new Vector2(positionDelta.X, positionDelta.Z).Length()) * ToDegrees,
                MathF.Atan2(positionDelta.X, positionDelta.Z) * ToDegrees,
                bank.GetPt(t));
            Emit(curve, new RacetrackWidening(left.GetPt(t), right.GetPt(t)));
            bankPivotX += bankPivotXDelta;
        }
        directionDelta = arcDelta;
        direction = endDirection;
        position = end;
        Finish(curve);
    }

    /// <summary>
    /// Takes the curve's exact values, so that rounding and part steps don't add up from curve to
    /// curve.
    /// </summary>
    void Finish(RacetrackCurve curve)
    {
        bankPivotX = curve.BankPivotX;
        widening = curve.Widening;
    }

    void Emit(RacetrackCurve curve, RacetrackWidening width) => segments.Add(new RacetrackSegment
    {
        Position = position,
        PositionDelta = positionDelta,
        Direction = direction,
        DirectionDelta = directionDelta,
        BankPivotX = bankPivotX,
        BankPivotXDelta = bankPivotXDelta,
        Widening = width,
        Length = step,
        Curve = curve,
    });

    static Vector3 Forward(Vector3 direction) => Vector3.Transform(Vector3.UnitZ, Rotations.Euler(direction));
}
