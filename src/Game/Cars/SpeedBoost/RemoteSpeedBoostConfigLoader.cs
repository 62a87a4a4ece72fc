/*
 * Copies six boost settings from the remote configuration into the CarSpeedBoostConfig it was
 * given, and offers that object's present values as the defaults.
 */
using Brimlo;
using Dova.Core.Cars;

namespace Dova.Remote;

/// <summary>The section "SpeedBoost" of the remote configuration. What it leaves out stays as it is.</summary>
public sealed class RemoteSpeedBoostConfigData
{
    /// <summary>
    /// Nullable, so that a value left out differs from a zero that is meant.
    /// </summary>
    public float? SpeedBoost, Charge, Acceleration, Cooldown, MaxTotalBoost, MaxAccelerationLimit;
}

public sealed class RemoteSpeedBoostConfigLoader(CarSpeedBoostConfig config) : RemoteConfigLoader<RemoteSpeedBoostConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.SpeedBoost;

    protected override RemoteSpeedBoostConfigData GetDefaultConfig() => new()
    {
        SpeedBoost = config.DefaultSpeedBoost,
        Charge = config.Charge,
        Acceleration = config.DefaultAcceleration,
        Cooldown = config.Cooldown,
        MaxTotalBoost = config.MaxTotalBoost,
        MaxAccelerationLimit = config.MaxAccelerationLimit,
    };

    /// <summary>
    /// Writes into the config object itself, so whoever holds the same one reads the new values
    /// from then on. Stacking, the sequential multiplier and the slowdown limits are not touched.
    /// </summary>
    protected override void LoadRemoteData(RemoteSpeedBoostConfigData remote)
    {
        Take(remote.SpeedBoost, ref config.DefaultSpeedBoost);
        Take(remote.Charge, ref config.Charge);
        Take(remote.Acceleration, ref config.DefaultAcceleration);
        Take(remote.Cooldown, ref config.Cooldown);
        Take(remote.MaxTotalBoost, ref config.MaxTotalBoost);
        Take(remote.MaxAccelerationLimit, ref config.MaxAccelerationLimit);
    }
}
