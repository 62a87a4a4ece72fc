using Dova.Commands;
using Dova.Engine.Injection;
using Dova.UI;
using Panto;

namespace Dova.Ads;

/// <summary>Decides under which windows the banner shows.</summary>
public sealed class AdsBannerController(AdsDataManager adsDataManager, UIFrame uiFrame, IAdsService adsService, CommandsFactory commands)
    : IInitializable, IDisposable
{
    public void Initialize() => uiFrame.CurrentWindowChanged += OnWindowChanged;

    public void Dispose() => uiFrame.CurrentWindowChanged -= OnWindowChanged;

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        var isRaceOnly = adsDataManager.Config.BannerDisplayMode == AdsBannerDisplayMode.RaceOnly;
        if (isRaceOnly ? newWindow is RaceScreen : newWindow is RaceStartScreen)
            commands.Create<UpdateAdsBannerActivityCommand>().Execute();
        else if (isRaceOnly)
            adsService.SetBannerActive(false);
    }
}
