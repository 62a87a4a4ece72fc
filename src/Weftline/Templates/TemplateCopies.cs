namespace Weftline;

/// <summary>Marks one copy of a template along the track and what it was made from.</summary>
public sealed class RacetrackTemplateCopy : Component
{
    public RacetrackMeshTemplate? Template;
    public int ParamHash;
    public int SpacingGroupsHash;
}

/// <summary>Knows which curves a piece of road covers.</summary>
public sealed class RacetrackSurface : Component
{
    public int StartCurveIndex;
    public int EndCurveIndex;

    public bool ContainsCurveIndex(int index) => StartCurveIndex <= index && index <= EndCurveIndex;
}

/// <summary>Marks an item placed at a regular distance.</summary>
public sealed class RacetrackSpacedCopy : Component
{
    public int SpacingGroupIndex;
}
