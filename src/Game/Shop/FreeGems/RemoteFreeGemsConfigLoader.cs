using Brimlo;
using Dova.Engine;
using Dova.Remote;

namespace Dova.FreeGemsOffer;

/// <summary>The section "FreeGems" of the remote configuration.</summary>
public sealed class RemoteFreeGemsConfigData
{
    public int? Amount;
    public int? MaxAdsCountBeforeCooldown;
}

public sealed class RemoteFreeGemsConfigLoader(FreeGemsOfferConfig config) : RemoteConfigLoader<RemoteFreeGemsConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.FreeGems;

    protected override RemoteFreeGemsConfigData GetDefaultConfig() =>
        new() { Amount = config.RewardAmount, MaxAdsCountBeforeCooldown = config.MaxAdsCountBeforeCooldown };

    protected override void LoadRemoteData(RemoteFreeGemsConfigData remote) => config.RefreshFromRemote(
        PositiveOr(remote.Amount, config.RewardAmount, nameof(remote.Amount)),
        PositiveOr(remote.MaxAdsCountBeforeCooldown, config.MaxAdsCountBeforeCooldown, nameof(remote.MaxAdsCountBeforeCooldown)));

    static int PositiveOr(int? remote, int local, string name)
    {
        if (remote > 0)
            return remote.Value;
        Log.Warning($"[RemoteFreeGemsConfigLoader] {name} is missing or not positive ({remote}), keeping {local}");
        return local;
    }
}
