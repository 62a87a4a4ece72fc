using Brimlo;
using Dova.Analytics;
using Dova.Restrictions;

namespace Dova.Core.Levels;

/// <summary>Has the publisher ask the player for a rating, once.</summary>
public sealed class RateUsController(RestrictionsProcessor restrictions, GameConfig gameConfig, AnalyticsService analytics)
{
    public bool TryShowRateUsPopup()
    {
        if (Zalbo.IsRateAppPopupShown() || !restrictions.IsPassed(gameConfig.RateUsRestrictions))
            return false;
        analytics.RaceTransition.Mark("rate_us", "requested");
        Zalbo.showRateAppPopup();
        Zalbo.hideBanner();
        return true;
    }
}
