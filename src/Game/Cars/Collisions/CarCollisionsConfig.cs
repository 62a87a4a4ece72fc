using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>What happens to a car that the player rams. Metres a second of closing speed.</summary>
public sealed class CarCollisionsConfig : Asset
{
    public float DestabilizeCollisionSpeedThresh = 1;
    public float DestructionCollisionSpeedThresh = 1;

    /// <summary>Seconds.</summary>
    public float DestabilizationTimer = 2;
    public float DestabilizationForceMult = 1;
}
