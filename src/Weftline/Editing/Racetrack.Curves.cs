namespace Weftline;

// Growing and cutting a track. These change the curves only: the meshes follow with the next build.
public sealed partial class Racetrack
{
    const float FirstGuessOfFreeCurve = 50;

    /// <summary>Appends a curve with default values. The path stays as it is.</summary>
    public RacetrackCurve CreateCurve() => AppendCurve(Curves.Count);

    /// <summary>Appends a curve that goes on like the last one.</summary>
    public RacetrackCurve AddCurve()
    {
        var last = Curves.LastOrDefault();
        var curve = CreateCurve();
        ConfigureNewCurve(last, curve);
        InvalidatePath();
        return curve;
    }

    /// <summary>Puts a curve like the one at <paramref name="index"/> right behind it.</summary>
    public RacetrackCurve InsertCurve(int index)
    {
        var before = Curves;
        var reference = before[index];
        var curve = AppendCurve(index + 1);
        curve.Owner.SiblingIndex = reference.Owner.SiblingIndex + 1;
        cachedCurves = null;
        ConfigureNewCurve(reference, curve);
        for (var k = index + 1; k < before.Count; k++)
            before[k].Index = k + 1;
        InvalidatePath();
        return curve;
    }

    /// <summary>Leads the track back into its start. Gives the curve added for that; none when it was a circuit before.</summary>
    public RacetrackCurve? CreateCircuit()
    {
        if (Curves.Count == 0)
            throw new ApplicationException("Must have at least 1 curve to create a circuit");
        RacetrackCurve? added = null;
        if (MeshOverrun != RacetrackMeshOverrunOption.Loop)
        {
            RacetrackHostServices.Instance.ObjectChanging(this);
            MeshOverrun = RacetrackMeshOverrunOption.Loop;
            added = CreateCurve();
        }
        var last = Curves[^1];
        last.Type = RacetrackCurveType.Bezier;
        last.EndPosition = Curves[0].Transform.LocalPosition;
        last.Angles = StartCurveAngles with { Y = TurnOfLastCurveTo(StartCurveAngles.Y) };
        last.Widening = StartCurveWidening;
        InvalidatePath();
        return added;
    }

    /// <summary>Hands the curves from an index on to a new racetrack, which begins where this one now ends.</summary>
    public Racetrack SplitAtCurve(int startCurveIndex)
    {
        var host = RacetrackHostServices.Instance;
        var curves = Curves;
        var kept = curves.Take(startCurveIndex).ToList();
        var frame = Path.GetSegment(Path.GetSegmentIndex(kept.Sum(curve => curve.Length))).GetSegmentToTrack(0);

        // Switched off until it has its curves: a racetrack builds itself as it comes alive.
        var owner = new SceneObject("Racetrack", Owner.Parent, active: false) { IsStatic = Owner.IsStatic };
        host.ObjectCreated(owner);
        owner.Transform.SetPose(Transform.Position, Transform.Rotation);
        var rest = owner.AddComponent<Racetrack>();
        (rest.SegmentLength, rest.BankAngleInterpolation, rest.WideningInterpolation) = (SegmentLength, BankAngleInterpolation, WideningInterpolation);
        (rest.StartCurvePosition, rest.StartCurveAngles) = (frame.Translation, Rotations.ToEuler(RacetrackUtil.RotationOf(frame)));
        rest.StartCurveWidening = kept.LastOrDefault()?.Widening ?? default;

        foreach (var curve in curves.Skip(startCurveIndex))
            host.SetTransformParent(curve.Transform, owner.Transform);
        if (curves.ElementAtOrDefault(startCurveIndex) is { } first)
        {
            host.ObjectChanging(first);
            first.Template ??= kept.FindLast(curve => curve.Template != null)?.Template;
        }

        host.ObjectChanging(this);
        (rest.EndConnector, EndConnector) = (EndConnector, null);
        MeshOverrun = rest.MeshOverrun = RacetrackMeshOverrunOption.Extrapolate;
        CurvesModified();
        rest.CurvesModified();
        owner.SetActive(Owner.ActiveSelf);
        return rest;
    }

    internal void ConfigureNewCurve(RacetrackCurve? lastCurve, RacetrackCurve curve)
    {
        if (lastCurve == null)
            return;
        (curve.Length, curve.Angles, curve.BankPivotX) = (lastCurve.Length, lastCurve.Angles, lastCurve.BankPivotX);
        (curve.Widening, curve.IsEmpty) = (lastCurve.Widening, lastCurve.IsEmpty);
        if (lastCurve.Type == RacetrackCurveType.Bezier)
        {
            // Making a path writes down where an arc ends, which is a fair place for the free curve to end.
            (curve.Type, curve.Angles.Y, curve.Length) = (RacetrackCurveType.Arc, 0, FirstGuessOfFreeCurve);
            _ = new RacetrackPath(Curves, GetRacetrackPathParams());
        }
        (curve.Type, curve.RaiseTerrain, curve.LowerTerrain) = (lastCurve.Type, lastCurve.RaiseTerrain, lastCurve.LowerTerrain);
    }

    RacetrackCurve AppendCurve(int index)
    {
        var owner = new SceneObject("Curve") { IsStatic = Owner.IsStatic };
        RacetrackHostServices.Instance.ObjectCreated(owner);
        RacetrackHostServices.Instance.SetTransformParent(owner.Transform, Transform);
        cachedCurves = null;
        return owner.AddComponent<RacetrackCurve>(curve => curve.Index = index);
    }

    /// <summary>What the last curve must turn for the track to end with a heading.</summary>
    float TurnOfLastCurveTo(float heading) =>
        RacetrackUtil.LocalAngle(heading - StartCurveAngles.Y - Curves.SkipLast(1).Sum(curve => curve.Angles.Y));
}
