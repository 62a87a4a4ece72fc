/*
 * Grants a no-ads purchase by switching IsNoAdsMode on; granting it twice just repeats the same
 * assignment.
 */
using Dova.GameContent;

namespace Dova.Ads;

public sealed class NoAdsContentProcessor(IAdsService adsService) : GameContentProcessor<NoAdsPurchaseReward>
{
    protected override void Process(NoAdsPurchaseReward content, IGameContentHandler context, string? source) =>
        adsService.IsNoAdsMode = true;
}
