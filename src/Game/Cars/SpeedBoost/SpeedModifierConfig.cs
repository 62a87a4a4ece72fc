using Dova.Engine;

namespace Dova.Core.Cars;

public enum SpeedModifyMode
{
    Accelerate = 0,
    Slowdown = 1,
}

/// <summary>What something on the track does to the top speed of cars.</summary>
public sealed class SpeedModifierConfig : Asset
{
    public SpeedModifyMode Mode;
    public float SpeedChange;

    /// <summary>How fast the change comes, in metres a second squared.</summary>
    public float Acceleration;

    /// <summary>Seconds.</summary>
    public float Charge;
}
