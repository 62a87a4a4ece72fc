namespace Weftline;

/// <summary>How an authoring tool draws a track's outline. It does nothing in the game.</summary>
public sealed class RacetrackSplineGizmo : Component
{
    public bool Visible = true;
    public bool OnlyWhenSelected;
    public bool SkipWhileUpdating = true;
    public bool enableScenePicking = true;

    /// <summary>Only a stretch of the track is drawn.</summary>
    public bool useDrawWindow = true;
    public bool windowFollowsSceneCamera = true;
    public float windowStartMeters;
    public float windowLengthMeters = 600;
    public float windowHysteresisMeters = 20;

    /// <summary>Segments from one point of the outline to the next.</summary>
    public int simplifyStep = 3;
    public Color lineColor = new(1, 0.6f, 0);
    public float widthWorld;
    public Racetrack? racetrack;

    /// <summary>What the tool keeps from one drawing to the next.</summary>
    public Vector3[] points = [], centerBuf = [], leftBuf = [], rightBuf = [];
    public int cachedSegCount = -1;
    public int lastNearestSegIdx = -1;
    public float windowStartRuntime = -1;
}
