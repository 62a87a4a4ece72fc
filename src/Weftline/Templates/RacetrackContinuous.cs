namespace Weftline;

/// <summary>Marks a part of a template whose meshes are bent along the track in every copy.</summary>
public sealed class RacetrackContinuous : Component
{
    public bool RemoveInternalFaces = true;

    /// <summary>How near to the template's ends a face must lie to count as an end face.</summary>
    public float InternalFaceZThreshold = 0.001f;
}
