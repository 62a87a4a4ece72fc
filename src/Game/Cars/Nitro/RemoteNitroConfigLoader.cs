/*
 * Lays remote numbers over the very NitroConfig that NitroDataManager hands out, so whoever reads
 * that object afterwards gets the new values. GetDefaultConfig copies the current settings into
 * the remote shape, and LoadRemoteData writes such a set back field by field, through Take or
 * through two helpers that check the range and warn. A new setting needs a field in the data class
 * and a line in both methods.
 */
using Brimlo;
using Dova.Core.Cars;
using Dova.Inventory;
using Dova.Restrictions;

namespace Dova.Remote;

/// <summary>The section "Nitro" of the remote configuration. Numbers that it leaves out stay; flags and restrictions go.</summary>
public sealed class RemoteNitroConfigData
{
    public IRestriction[]? EarlyNitroUseRestrictions;
    public ItemValue? EarlyNitroActivationCost;
    public bool RecoverEarlyCharge;
    public float? SpeedBoost, FullCharge, Acceleration, Cooldown;
    public float? ChargePerSecond, ChargePerPad, ChargePerJumpSecond, ChargePerDriftSecond, ChargePerCollectible, ChargePerTrick;
    public bool ChargeWhenBoosting;
    public float? ChargeDrainRate, ChargeWhenBoostingRate;
    public NitroObstaclesDestructionMode? ObstaclesDestructionMode;
    /// <summary>
    /// Not nullable, so a missing number reads as 0; TakeFactor refuses that, and the local
    /// multiplier stays.
    /// </summary>
    public float EarlySpeedBoostOverride, EarlyAccelerationOverride;
    public float? EarlyExtraNormalizedCharge;
}

public sealed class RemoteNitroConfigLoader(NitroDataManager nitro) : RemoteConfigLoader<RemoteNitroConfigData>
{
    readonly NitroConfig config = nitro.Config;

    public override string? DataSource => Zalbo.gameConfig.Nitro;

    /// <summary>
    /// The restriction array is shared with the config, not copied: changing an element of it here
    /// would change the config too.
    /// </summary>
    protected override RemoteNitroConfigData GetDefaultConfig() => new()
    {
        EarlyNitroUseRestrictions = config.EarlyNitroUseRestrictions,
        EarlyNitroActivationCost = config.EarlyNitroActivationCost,
        RecoverEarlyCharge = config.RecoverEarlyCharge,
        SpeedBoost = config.SpeedBoost,
        FullCharge = config.FullCharge,
        Acceleration = config.Acceleration,
        Cooldown = config.Cooldown,
        ChargePerSecond = config.ChargePerSecond,
        ChargePerPad = config.ChargePerPad,
        ChargePerJumpSecond = config.ChargePerJumpSecond,
        ChargePerDriftSecond = config.ChargePerDriftSecond,
        ChargePerCollectible = config.ChargePerCollectible,
        ChargeDrainRate = config.ChargeDrainRate,
        ChargeWhenBoostingRate = config.ChargeWhenBoostingRate,
        ChargePerTrick = config.ChargePerTrick,
        ChargeWhenBoosting = config.ChargeWhenBoosting,
        ObstaclesDestructionMode = config.ObstaclesDestructionMode,
        EarlyExtraNormalizedCharge = config.EarlyExtraNormalizedCharge,
        EarlySpeedBoostOverride = config.EarlySpeedBoostMultiplier,
        EarlyAccelerationOverride = config.EarlyAccelerationMultiplier,
    };

    protected override void LoadRemoteData(RemoteNitroConfigData remote)
    {
        config.EarlyNitroUseRestrictions = remote.EarlyNitroUseRestrictions ?? [];
        // A missing cost doesn't match this pattern and falls to the else branch, where the local
        // one is kept. A cost of 0 is accepted; -5 is refused with a warning.
        if (remote.EarlyNitroActivationCost is { Value: < 0 } refused)
            Warn($"Invalid EarlyNitroActivationCost ({refused.Value}), kept local value");
        else
            config.EarlyNitroActivationCost = remote.EarlyNitroActivationCost ?? config.EarlyNitroActivationCost;
        config.RecoverEarlyCharge = remote.RecoverEarlyCharge;
        Take(remote.SpeedBoost, ref config.SpeedBoost);
        // Held above zero like the drain rate, since a full meter lasts one divided by the other:
        // 100 units at 25 a second give 4 seconds, while a drain of 0 would give no end.
        Take(remote.FullCharge, ref config.FullCharge, AboveZero);
        Take(remote.Acceleration, ref config.Acceleration);
        Take(remote.Cooldown, ref config.Cooldown);
        Take(remote.ChargePerSecond, ref config.ChargePerSecond);
        Take(remote.ChargePerPad, ref config.ChargePerPad);
        Take(remote.ChargePerJumpSecond, ref config.ChargePerJumpSecond);
        Take(remote.ChargePerDriftSecond, ref config.ChargePerDriftSecond);
        Take(remote.ChargePerCollectible, ref config.ChargePerCollectible);
        Take(remote.ChargeDrainRate, ref config.ChargeDrainRate, AboveZero);
        Take(remote.ChargeWhenBoostingRate, ref config.ChargeWhenBoostingRate);
        TakeCharge(remote.ChargePerTrick, ref config.ChargePerTrick, nameof(remote.ChargePerTrick));
        config.ChargeWhenBoosting = remote.ChargeWhenBoosting;
        // None is a value of its own and switches the breaking off; only a missing mode keeps the
        // local one.
        config.ObstaclesDestructionMode = remote.ObstaclesDestructionMode ?? config.ObstaclesDestructionMode;
        TakeFactor(remote.EarlySpeedBoostOverride, ref config.EarlySpeedBoostMultiplier, nameof(remote.EarlySpeedBoostOverride));
        TakeFactor(remote.EarlyAccelerationOverride, ref config.EarlyAccelerationMultiplier, nameof(remote.EarlyAccelerationOverride));
        TakeCharge(remote.EarlyExtraNormalizedCharge, ref config.EarlyExtraNormalizedCharge, nameof(remote.EarlyExtraNormalizedCharge));
    }

    void TakeCharge(float? value, ref float target, string name)
    {
        // Comparing null with 0 gives false, so a missing charge takes the warning branch along
        // with negative ones, while 0 passes.
        if (value >= 0)
            Take(value, ref target, name: name);
        else
            Warn($"{name} is missing or negative ({value}), keeping {target}");
    }

    void TakeFactor(float value, ref float target, string name)
    {
        // Stricter than TakeCharge, as 0 stands for a missing factor here: 0.5 is taken, 0 leaves
        // the target as it was.
        if (value > 0)
            Take(value, ref target, name: name);
        else
            Warn($"{name} is missing or not positive ({value}), keeping the local value");
    }
}
