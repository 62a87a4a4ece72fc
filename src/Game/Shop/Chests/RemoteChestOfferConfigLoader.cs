using Brimlo;
using Dova.Core.Levels;
using Dova.Remote;

namespace Dova.ChestOffer.Remote;

/// <summary>The section "ChestOffer" of the remote configuration. A number that it leaves out is 0.</summary>
public sealed class RemoteChestConfigData
{
    public int LevelRestriction;
    public int ShowCooldown;
}

public sealed class RemoteChestOfferConfigLoader(ChestOfferDataManager dataManager) : RemoteConfigLoader<RemoteChestConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.ChestOffer;

    LevelPassedRestriction? LevelGate => dataManager.Config.Restrictions.OfType<LevelPassedRestriction>().FirstOrDefault();

    protected override RemoteChestConfigData GetDefaultConfig() =>
        new() { ShowCooldown = dataManager.Config.OfferShowCooldown, LevelRestriction = LevelGate?.LevelNumber ?? 0 };

    protected override void LoadRemoteData(RemoteChestConfigData remoteData)
    {
        dataManager.Config.OfferShowCooldown = remoteData.ShowCooldown;
        LevelGate?.LevelNumber = remoteData.LevelRestriction;
    }
}
