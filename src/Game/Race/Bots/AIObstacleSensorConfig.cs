using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Cars;

/// <summary>How rivals look for obstacles along their line.</summary>
[NeedsItsFile]
public sealed class AIObstacleSensorConfig : Asset
{
    /// <summary>Metres of track ahead.</summary>
    public float SensorDistance = 30;

    /// <summary>Straight pieces by which the look follows the road.</summary>
    public int RayStepsCount = 4;
    public int MaxHits = 1;

    /// <summary>How much room a rider wants, in metres. So high above the road he looks.</summary>
    public float Radius = 1.3f;

    /// <summary>Neither road nor cars.</summary>
    public LayerMask ObstaclesMask;
    public QueryTriggers HitTriggers;
}
