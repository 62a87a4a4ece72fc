namespace Weftline;

public enum RacetrackCurveType { Arc, Bezier }

public enum Racetrack1DInterpolationType { Linear, Bezier, BezierUnclamped, Inherit }

/// <summary>What lies past the end of the path: the last direction continued, or the first lap again.</summary>
public enum RacetrackMeshOverrunOption { Extrapolate, Loop }

/// <summary>Whether a racetrack builds its meshes when it comes alive or shows those its scene holds.</summary>
public enum RacetrackMeshStoreMode : byte { Default, ExcludeFromScene, ExcludeFromBuild }

public enum TrackBehaviourType : byte { Default, Fly }

public enum RemoveInternalFacesOption { Auto, Yes, No }

public enum CopyForTemplateAlignType { AllAxes, YAxis, No }

/// <summary>Settings that a racetrack has of its own or takes from the group above it.</summary>
public struct EditorSettings
{
    public float SegmentLength;
    public Racetrack1DInterpolationType BankAngleInterpolation;
    public Racetrack1DInterpolationType WideningInterpolation;
    public bool RemoveInternalFaces;
    public float RespawnHeight;
    public float RespawnZOffset;
    public bool ShowManipulationHandles;
    public bool ShowOnScreenButtons;
    public bool AutoUpdate;
    public bool MoveStartToOrigin;
    public CopyForTemplateAlignType AlignStart;
    public bool CreateStartMarker;
    public bool CreateEndMarker;
}

public interface IHasEditorSettings
{
    EditorSettings GetEditorSettings();
}
