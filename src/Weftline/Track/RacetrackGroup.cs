/*
 * Holds one set of track settings for the racetracks beneath it in the scene tree. A racetrack
 * looks upward for a group, inactive ones included, whenever it needs settings, and what
 * GetEditorSettings returns then replaces the track's own values as a whole. A path takes them
 * once, when it is made, so a changed field shows in it only after the racetrack's InvalidatePath.
 */
namespace Weftline;

/// <summary>Settings shared by all racetracks below it.</summary>
public sealed class RacetrackGroup : Component, IHasEditorSettings
{
    /// <summary>
    /// Must be above zero, since paths divide distances by it: at 0.25 a distance of 1.1 falls in
    /// segment 4.
    /// </summary>
    public float SegmentLength = 0.25f;
    public Racetrack1DInterpolationType BankAngleInterpolation = Racetrack1DInterpolationType.Bezier;
    public Racetrack1DInterpolationType WideningInterpolation = Racetrack1DInterpolationType.Linear;
    public bool RemoveInternalFaces = true;
    public float RespawnHeight = 0.75f;
    public float RespawnZOffset = 2;
    public bool ShowManipulationHandles = true;
    public bool ShowOnScreenButtons = true;
    public bool AutoUpdate = true;
    public bool MoveStartToOrigin = true;
    public CopyForTemplateAlignType AlignStart = CopyForTemplateAlignType.AllAxes;
    public bool CreateStartMarker;
    public bool CreateEndMarker = true;

    /// <summary>Back to the settings of a new group.</summary>
    public void Reset()
    {
        (SegmentLength, RespawnHeight, RespawnZOffset) = (0.25f, 0.75f, 2);
        (BankAngleInterpolation, WideningInterpolation) = (Racetrack1DInterpolationType.Bezier, Racetrack1DInterpolationType.Linear);
        RemoveInternalFaces = ShowManipulationHandles = ShowOnScreenButtons = AutoUpdate = MoveStartToOrigin = CreateEndMarker = true;
        (AlignStart, CreateStartMarker) = (CopyForTemplateAlignType.AllAxes, false);
    }

    /// <summary>
    /// The struct is a snapshot: later changes to the fields don't reach one already handed out.
    /// </summary>
    public EditorSettings GetEditorSettings() => new()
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
        MoveStartToOrigin = MoveStartToOrigin,
        AlignStart = AlignStart,
        CreateStartMarker = CreateStartMarker,
        CreateEndMarker = CreateEndMarker,
    };
}
