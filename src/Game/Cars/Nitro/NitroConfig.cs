using Dova.Engine;
using Dova.Inventory;
using Dova.Restrictions;

namespace Dova.Core.Cars;

/// <summary>Which boosts break through obstacles. Only <see cref="OnAnyNitro"/> does.</summary>
public enum NitroObstaclesDestructionMode { None, OnFullNitro, OnAnyNitro }

/// <summary>How nitro is earned and what it does. Charges are in units of the meter.</summary>
[NeedsItsFile]
public sealed class NitroConfig : Asset
{
    public IRestriction[] Restrictions = [];

    /// <summary>Metres a second on top of the top speed, and how fast they come.</summary>
    public float SpeedBoost;
    public float Acceleration;
    public float FullCharge;

    /// <summary>Seconds after a boost or a respawn in which the meter doesn't fill by itself.</summary>
    public float Cooldown;

    /// <summary>Where a boosting car looks for things to break through, and how widely.</summary>
    public LayerMask PenetrationMask;
    public float PenetrationDetectionRadius;

    public float ChargePerSecond;
    public float ChargePerPad;
    public float ChargePerJumpSecond;
    public float ChargePerDriftSecond;
    public float ChargePerCollectible;
    public float ChargePerTrick;
    public bool ChargeWhenBoosting;

    /// <summary>What a boost uses in a second: a full meter lasts <see cref="FullCharge"/> divided by it, for every car.</summary>
    public float ChargeDrainRate;

    /// <summary>Factor on whatever is earned during a boost.</summary>
    public float ChargeWhenBoostingRate;
    public NitroObstaclesDestructionMode ObstaclesDestructionMode;

    /// <summary>The terms on which nitro is fired before its meter is full.</summary>
    public IRestriction[] EarlyNitroUseRestrictions = [];
    public ItemValue EarlyNitroActivationCost;

    /// <summary>Gives back the charge from before an early boost when that ends.</summary>
    public bool RecoverEarlyCharge;

    /// <summary>Count as 1 unless they are above 0.</summary>
    public float EarlySpeedBoostMultiplier;
    public float EarlyAccelerationMultiplier;

    /// <summary>The share of a meter that an early boost has beyond a full one.</summary>
    public float EarlyExtraNormalizedCharge;
}

/// <summary>The strength of one kind of vehicle's nitro.</summary>
public sealed class NitroConfigOverrideData
{
    public float SpeedBoost;
    public float Acceleration;
}
