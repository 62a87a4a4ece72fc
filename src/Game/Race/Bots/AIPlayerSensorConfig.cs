using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>The box ahead of a rival in which the player is in his way. Metres.</summary>
public sealed class AIPlayerSensorConfig : Asset
{
    /// <summary>Where it begins.</summary>
    public float Offset;

    /// <summary>Across the road and along it.</summary>
    public Vector2 Size;
}
