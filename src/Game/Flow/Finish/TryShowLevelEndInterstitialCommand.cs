using Dova.Ads;
using Dova.Analytics;
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Restrictions;

namespace Dova.Core.Commands;

/// <summary>Asks for the advert between two levels, if the player is due for one.</summary>
public sealed class TryShowLevelEndInterstitialCommand : ICommand
{
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly RestrictionsProcessor restrictionsProcessor = null!;
    [Inject] readonly IAdsService adsService = null!;
    [Inject] readonly AnalyticsService analytics = null!;

    public void Execute()
    {
        if (restrictionsProcessor.IsPassed(gameConfig.LevelEndInterstitialRestrictions))
            adsService.ShowInterstitial(AdsPlacement.LevelEnd, null);
        else
            analytics.RaceTransition.Mark("interstitial", "skipped", "restrictions");
    }
}
