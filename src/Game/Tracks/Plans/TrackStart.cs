using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>The start line and the grid behind it.</summary>
[Companion(typeof(RacetrackRelative))]
public sealed class TrackStart : Component
{
    RacetrackRelative? racetrackRelative;

    /// <summary>In its own space, the player's first.</summary>
    public Vector3[] positions = [];

    public RacetrackRelative RacetrackRelative => racetrackRelative ??= GetComponent<RacetrackRelative>()!;

    public int PlacesCount => positions.Length;

    public Vector3 GetPosition(int i, int firstIndexOffset) => Transform.TransformPoint(positions[(i + firstIndexOffset) % PlacesCount]);

    public Quaternion GetRotation(int i) => Transform.Rotation;
}
