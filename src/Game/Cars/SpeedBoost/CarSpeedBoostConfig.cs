using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>How long running boosts last when another one starts.</summary>
public enum SpeedBoostChargeStackType : byte
{
    /// <summary>All as long as the new one.</summary>
    UpdateAll = 0,

    /// <summary>Each its own time.</summary>
    Individual = 1,

    /// <summary>The new one outlasts all others together.</summary>
    Continious = 2,
}

/// <summary>How boosts and slowdowns of cars add up. Metres a second, and a second squared for their rates.</summary>
public sealed class CarSpeedBoostConfig : Asset
{
    /// <summary>A boost that says nothing itself.</summary>
    public float DefaultSpeedBoost;
    public float DefaultAcceleration;
    public float Charge;

    public SpeedBoostChargeStackType ChargeStacking;

    /// <summary>After a start the same kind can't start again for so long.</summary>
    public float Cooldown;

    /// <summary>Each boost that runs already changes a new one by this factor.</summary>
    public float SequentialBoostMultiplier = 1;
    public float MaxTotalBoost;
    public float MaxAccelerationLimit;
    public float MaxTotalSlowdown;
    public float MaxDeaccelerationLimit;
}
