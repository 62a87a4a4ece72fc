namespace Dova.Core.Levels;

[Flags]
public enum LocatorTargetFlags
{
    None = 0,
    SpeedBooster = 1,
    Collectible = 2,
}

/// <summary>A thing on the track that is worth riding to.</summary>
public interface ILocatorTarget
{
    LocatorTargetFlags LocatorFlags { get; }

    /// <summary>Across the road, above it and along the track.</summary>
    Vector3 TrackPosition { get; }
}

/// <summary>Finds what lies next ahead on the track.</summary>
public interface IRacetrackLocator
{
    /// <summary>Looks only at the next distance at which anything lies, and gives what lies closest sideways there.</summary>
    bool TryLocate(Vector3 searchStartTrackPoint, LocatorTargetFlags mask, out Vector3 trackPoint, out LocatorTargetFlags targetFlag);
}
