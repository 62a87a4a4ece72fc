/*
 * Ties two advert facts to the restriction system: whether no-ads mode is on, and whether an
 * interstitial has been counted. A restriction carries the Invert setting, and its processor
 * compares that with the live value.
 */
using Dova.Restrictions;

namespace Dova.Ads;

/// <summary>Passes while the player is rid of adverts.</summary>
public sealed class NoAdsRestriction : IRestriction
{
    public bool Invert;
}

public sealed class NoAdsRestrictionProcessor(IAdsService adsService) : RestrictionProcessor<NoAdsRestriction>
{
    protected override bool IsPassedInternal(NoAdsRestriction restriction) => adsService.IsNoAdsMode != restriction.Invert;
}

/// <summary>Passes once the player has seen an interstitial.</summary>
public sealed class IsInterstitialShownRestriction : IRestriction
{
    public bool Invert;
}

public sealed class IsInterstitialShownRestrictionProcessor(AdsDataManager adsDataManager) : RestrictionProcessor<IsInterstitialShownRestriction>
{
    /// <summary>
    /// The &gt; binds tighter than the !=, so a counter of 3 gives true, which passes with Invert
    /// false and fails with Invert true.
    /// </summary>
    protected override bool IsPassedInternal(IsInterstitialShownRestriction restriction) =>
        adsDataManager.InterstitialsViewsCounter > 0 != restriction.Invert;
}
