using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>How a tool searches a track for safe places to respawn. Lengths in metres; a race reads only the results.</summary>
public sealed class RespawnTrackBakeConfig : Asset
{
    public LayerMask ObstacleMask, TrackMask;
    public bool ObstaclesAreTriggers;
    public float CorridorHalfWidth = 1.5f, CorridorHeight = 2;
    public float ZSampleStep = 1, LateralStep = 0.5f;
    public float ScanHalfWidth = 8, RoadProbeDistance = 1.5f;
}
