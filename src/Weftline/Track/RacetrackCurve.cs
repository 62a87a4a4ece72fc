using Dova.Engine.Audio;

namespace Weftline;

/// <summary>One piece of a racetrack's centre line. The values are reached at its end; it begins with those of the curve before.</summary>
public sealed class RacetrackCurve : Component
{
    public RacetrackCurveType Type = RacetrackCurveType.Arc;

    /// <summary>Where a Bezier curve ends, in the racetrack's space. Written for arcs when the path is made.</summary>
    public Vector3 EndPosition;

    /// <summary>How far the control points lie from the ends, as a share of the distance between the ends.</summary>
    public float StartControlPtDist = 0.35f;
    public float EndControlPtDist = 0.35f;

    /// <summary>Metres along the path. Written for Bezier curves when the path is made.</summary>
    [RacetrackCurveLength] public float Length = 50;

    /// <summary>Pitch and bank reached at the end, and the heading that the curve adds.</summary>
    [RacetrackCurveAngles] public Vector3 Angles;
    public Racetrack1DInterpolationType BankAngleInterpolation = Racetrack1DInterpolationType.Inherit;
    public RacetrackWidening Widening;
    public Racetrack1DInterpolationType WideningInterpolation = Racetrack1DInterpolationType.Inherit;

    /// <summary>Where across the road the axis lies about which it banks.</summary>
    public float BankPivotX;
    public float BankZCorrection;
    public ReverbPreset ReverbPreset;
    public TrackBehaviourType BehaviourType;

    /// <summary>A gap without road.</summary>
    public bool IsEmpty;

    /// <summary>Stretches the meshes laid so far so that they end exactly here.</summary>
    public bool AlignMeshesToEnd;

    /// <summary>What the road is made of from here on; none continues the template before.</summary>
    public RacetrackMeshTemplate? Template;
    public RacetrackMeshTemplateOverride[]? TemplateOverrides;
    public RemoveInternalFacesOption RemoveStartInternalFaces;
    public RemoveInternalFacesOption RemoveEndInternalFaces;

    /// <summary>Whether land that is fitted to the track is heaped up to this curve, and cut down to it.</summary>
    public bool RaiseTerrain;
    public bool LowerTerrain = true;

    /// <summary>Place in the racetrack's list of curves.</summary>
    public int Index;

    public Racetrack Track
    {
        get
        {
            if (Owner.Parent is not { } parent)
                throw new InvalidOperationException(
                    $"Curve ({Owner.Name}) parent is not set. Parent should exist and have a 'Track' component.");
            return parent.GetComponent<Racetrack>()
                ?? throw new InvalidOperationException($"Curve ({Owner.Name}) parent does not have a 'Racetrack' component.");
        }
    }
}

/// <summary>Another template for one copy along a curve.</summary>
public sealed class RacetrackMeshTemplateOverride
{
    public int index;
    public RacetrackMeshTemplate? template;
}
