using Brimlo;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.RaceReward;

namespace Dova.Remote;

/// <summary>The section "RaceReward" of the remote configuration. What it leaves out stays as it is.</summary>
public sealed class RemoteRaceRewardConfigData
{
    public bool? IsRewardMultiplierPlacementActive, IsFreeRewardMultiplierActive;
    public int? FreeMultiplierAdLevel;
    public float[]? RewardMultipliers;
    public bool? RestrictDailyAdsCount;
    public int? DailyMaxAdsCount, MultiplierHardCurrencyPrice;
    public float? MultiplierSpeed;
    public PlaceRewardData[]? RewardsByPlace;
}

public sealed class RemoteRaceRewardConfigLoader(RaceRewardConfig config, IResolver resolver) : RemoteConfigLoader<RemoteRaceRewardConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.RaceReward;

    protected override RemoteRaceRewardConfigData GetDefaultConfig() => new()
    {
        IsRewardMultiplierPlacementActive = config.IsRewardMultiplierPlacementActive,
        IsFreeRewardMultiplierActive = config.IsFreeRewardMultiplierActive,
        FreeMultiplierAdLevel = config.FreeMultiplierAdLevel,
        RewardMultipliers = config.RewardMultipliers,
        RestrictDailyAdsCount = config.RestrictDailyAdsCount,
        DailyMaxAdsCount = config.DailyMaxAdsCount,
        MultiplierHardCurrencyPrice = config.MultiplierHardCurrencyPrice,
        MultiplierSpeed = config.MultiplierSpeed,
        RewardsByPlace = config.RewardsByPlace,
    };

    protected override void LoadRemoteData(RemoteRaceRewardConfigData remote)
    {
        Apply(remote.IsRewardMultiplierPlacementActive, ref config.IsRewardMultiplierPlacementActive, nameof(remote.IsRewardMultiplierPlacementActive));
        Apply(remote.IsFreeRewardMultiplierActive, ref config.IsFreeRewardMultiplierActive, nameof(remote.IsFreeRewardMultiplierActive));
        Apply(remote.RestrictDailyAdsCount, ref config.RestrictDailyAdsCount, nameof(remote.RestrictDailyAdsCount));
        Apply(remote.DailyMaxAdsCount, ref config.DailyMaxAdsCount, nameof(remote.DailyMaxAdsCount));
        if (remote.MultiplierHardCurrencyPrice < 0)
            Warn($"Invalid MultiplierHardCurrencyPrice ({remote.MultiplierHardCurrencyPrice}), kept local value");
        else
            Apply(remote.MultiplierHardCurrencyPrice, ref config.MultiplierHardCurrencyPrice, nameof(remote.MultiplierHardCurrencyPrice));
        ApplyPositive(remote.FreeMultiplierAdLevel, ref config.FreeMultiplierAdLevel, nameof(remote.FreeMultiplierAdLevel));
        ApplyPositive(remote.MultiplierSpeed, ref config.MultiplierSpeed, nameof(remote.MultiplierSpeed));
        if (remote.RewardMultipliers is { Length: > 0 } multipliers)
            ApplyMultipliers(multipliers);
        if (remote.RewardsByPlace is { Length: > 0 } rewards)
            ApplyRewards(rewards);
    }

    void Apply<T>(T? value, ref T target, string name) where T : struct
    {
        if (value != null)
            target = value.Value;
        else
            Warn($"{name} is missing, keeping {target}");
    }

    void ApplyPositive<T>(T? value, ref T target, string name) where T : struct, INumber<T>
    {
        if (value is { } given && given > T.Zero && T.IsFinite(given))
            target = given;
        else
            Warn($"{name} is missing or not positive ({value}), keeping {target}");
    }

    void ApplyMultipliers(float[] multipliers)
    {
        if (Array.TrueForAll(multipliers, multiplier => multiplier > 0 && float.IsFinite(multiplier)))
            config.RewardMultipliers = multipliers;
        else
            Warn($"Invalid RewardMultipliers ({string.Join(", ", multipliers)}), kept local value");
    }

    /// <summary>They must pass what the game's own rewards must: one that can't be shown would stop every finish.</summary>
    void ApplyRewards(PlaceRewardData[] rewards)
    {
        var check = new ContentCheck(resolver);
        if (rewards.Any(place => place?.Rewards == null))
            check.Faults.Add("a place is empty");
        else
            check.Check(new RaceRewardConfig { RewardsByPlace = rewards });
        if (check.Faults.Count == 0)
            config.RewardsByPlace = rewards;
        else
            Warn($"Invalid RewardsByPlace ({check.Faults[0]}), kept local value");
    }
}
