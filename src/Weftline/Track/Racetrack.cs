namespace Weftline;

/// <summary>A race track: the curves of its children make a path, and templates bent along the path make the road.</summary>
public sealed partial class Racetrack : Component, IHasEditorSettings
{
    static readonly List<Racetrack> alive = [];

    List<RacetrackCurve>? cachedCurves;
    RacetrackPath? path;

    static Racetrack() => App.Resetting += () =>
    {
        alive.Clear();
        Instance = null;
    };

    /// <summary>Pitch, heading and bank at the start of the path.</summary>
    public Vector3 StartCurveAngles;
    public Vector3 StartCurvePosition;
    public float StartBankPivotX;
    public RacetrackWidening StartCurveWidening;
    public RacetrackMeshStoreMode StoreMode = RacetrackMeshStoreMode.ExcludeFromScene;
    public float SegmentLength = 0.25f;
    public Racetrack1DInterpolationType BankAngleInterpolation = Racetrack1DInterpolationType.Linear;
    public Racetrack1DInterpolationType WideningInterpolation = Racetrack1DInterpolationType.Linear;
    public bool RemoveInternalFaces;
    public float RespawnHeight = 0.75f;
    public float RespawnZOffset = 2;
    public RacetrackMeshOverrunOption MeshOverrun = RacetrackMeshOverrunOption.Extrapolate;

    /// <summary>Lifts a second lap off the first, so that overlapping ends don't flicker.</summary>
    public float LoopYOffset = -0.001f;

    /// <summary>What the ends of the path are fitted to.</summary>
    public RacetrackConnector? StartConnector;
    public RacetrackConnector? EndConnector;
    public bool ShowManipulationHandles = true;
    public bool ShowOnScreenButtons = true;
    public bool AutoUpdate = true;
    [NotAuthored] public CurveRuntimeInfo[] CurveInfos = [];

    /// <summary>The racetrack that came alive last.</summary>
    public static Racetrack? Instance { get; private set; }

    public static IReadOnlyList<Racetrack> AllRacetracks => alive;

    /// <summary>Whether the meshes still have to be built.</summary>
    public bool IsUpdateRequired { get; set; } = true;

    /// <summary>What the last incremental build did.</summary>
    public string LastUpdateMsg { get; set; } = "";

    /// <summary>The curves in child order. Call <see cref="CurvesModified"/> after adding, removing or moving one.</summary>
    public List<RacetrackCurve> Curves
    {
        get
        {
            if (cachedCurves == null)
            {
                cachedCurves = [];
                foreach (var child in Owner.Children)
                    if (child.GetComponent<RacetrackCurve>() is { } curve)
                        cachedCurves.Add(curve);
            }
            return cachedCurves;
        }
    }

    /// <summary>The path, made when it is first asked for after a change.</summary>
    public RacetrackPath Path => path ??= new RacetrackPath(Curves, GetRacetrackPathParams());

    public float RacetrackLength => Path.TotalLength;

    public IReadOnlyList<RacetrackSegment> Segments => Path.Segments;

    /// <summary>The settings with which an author starts a track. Its shape and its connectors stay.</summary>
    public void Reset()
    {
        (SegmentLength, LoopYOffset, RespawnHeight, RespawnZOffset) = (0.25f, 0.001f, 0.75f, 2);
        (BankAngleInterpolation, WideningInterpolation) = (Racetrack1DInterpolationType.Bezier, Racetrack1DInterpolationType.Linear);
        RemoveInternalFaces = ShowManipulationHandles = ShowOnScreenButtons = AutoUpdate = true;
    }

    public RacetrackSegment GetSegment(int index) => Path.GetSegment(index);

    /// <summary>Lets the path be made anew when it is next asked for.</summary>
    public void InvalidatePath()
    {
        RacetrackHostServices.Instance.ObjectChanging(this);
        path = null;
    }

    public void CurvesModified()
    {
        cachedCurves = null;
        InvalidatePath();
    }

    public EditorSettings GetEditorSettings() => Owner.GetComponentInParent<RacetrackGroup>(includeInactive: true)?.GetEditorSettings()
        ?? new()
    {
        SegmentLength = SegmentLength,
        BankAngleInterpolation = BankAngleInterpolation,
        WideningInterpolation = WideningInterpolation,
        RemoveInternalFaces = RemoveInternalFaces,
        RespawnHeight = RespawnHeight,
        RespawnZOffset = RespawnZOffset,
        ShowManipulationHandles = ShowManipulationHandles,
        ShowOnScreenButtons = ShowOnScreenButtons,
        AutoUpdate = AutoUpdate,
        MoveStartToOrigin = true,
        AlignStart = CopyForTemplateAlignType.AllAxes,
        CreateEndMarker = true,
    };

    protected override void OnCreate()
    {
        Instance = this;
        alive.Add(this);
        if (Curves.Count == 0)
        {
            Log.Error($"[Racetrack] {Owner.Name} has no curves, so it has no track.", this);
            return;
        }
        Weavemill.CalculateRuntimeInfo(this);
        if (StoreMode == RacetrackMeshStoreMode.ExcludeFromScene && IsUpdateRequired)
            Weavemill.Update(this);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
        alive.Remove(this);
    }

    RacetrackPathParams GetRacetrackPathParams()
    {
        var settings = GetEditorSettings();
        return new RacetrackPathParams
        {
            Transform = Transform.LocalToWorld,
            SegmentLength = settings.SegmentLength,
            BankAngleInterpolation = settings.BankAngleInterpolation,
            WideningInterpolation = settings.WideningInterpolation,
            StartCurveAngles = StartCurveAngles,
            StartCurvePosition = StartCurvePosition,
            StartBankPivotX = StartBankPivotX,
            StartCurveWidening = StartCurveWidening,
            Overrun = MeshOverrun,
            LoopYOffset = LoopYOffset,
        };
    }

    /// <summary>What is known of a curve once the path is made.</summary>
    public struct CurveRuntimeInfo
    {
        /// <summary>The road's up at the middle of the curve, in the racetrack's space.</summary>
        public Vector3 Normal;

        /// <summary>Distance of the curve's start from the start of the path.</summary>
        public float zOffset;
    }
}
