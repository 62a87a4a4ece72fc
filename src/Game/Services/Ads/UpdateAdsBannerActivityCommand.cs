using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Restrictions;

namespace Dova.Ads;

/// <summary>Shows the banner if the player is due for it, and hides it if not.</summary>
public sealed class UpdateAdsBannerActivityCommand : ICommand
{
    [Inject] readonly IAdsService adsService = null!;
    [Inject] readonly AdsDataManager adsDataManager = null!;
    [Inject] readonly RestrictionsProcessor restrictions = null!;

    public void Execute() => adsService.SetBannerActive(restrictions.IsPassed(adsDataManager.Config.AdBannerRestrictions));
}
