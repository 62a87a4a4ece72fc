using Dova.Commands;
using Dova.Engine.Injection;
using Dova.FutureOffer;
using Dova.NoAdsOffer;
using Dova.Quests;
using Dova.StrangeOffer;
using Dova.VipOffer;
using Dova.WelcomePackOffer;
using Vell;

namespace Dova.Offers;

/// <summary>The tiles on the start screen: one for each offer that is to be had now.</summary>
public sealed class OffersPanelViewModel : ViewModel
{
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly NoAdsOfferDataManager noAds = null!;
    [Inject] readonly WelcomePackOfferDataManager welcomePack = null!;
    [Inject] readonly StrangeOfferDataManager strange = null!;
    [Inject] readonly FutureOfferDataManager future = null!;
    [Inject] readonly VipOfferDataManager vip = null!;
    [Inject] readonly QuestsDataManager quests = null!;
    [Inject] readonly QuestsAlertsDispatcher questAlerts = null!;

    Action? refresh;

    public ObservableVariable<OfferWidgetViewModel> NoAdsOfferWidget { get; } = new();

    public ObservableVariable<BundleOfferWidgetViewModel> WelcomePackOfferWidget { get; } = new();

    public ObservableVariable<BundleOfferWidgetViewModel> StrangeOfferWidget { get; } = new();

    public ObservableVariable<BundleOfferWidgetViewModel> FutureOfferWidget { get; } = new();

    public ObservableVariable<OfferWidgetViewModel> VipOfferWidget { get; } = new();

    public ObservableVariable<QuestsWidgetViewModel> QuestsWidget { get; } = new();

    public void Initialize()
    {
        Add(QuestsWidget, new(questAlerts, commands), () => quests.IsAvailable.Value);
        Add(NoAdsOfferWidget, new(commands.Create<ShowNoAdsOfferScreenCommand>()), () => noAds.IsAvailable);
        Add(WelcomePackOfferWidget, new(welcomePack, commands), () => welcomePack.IsAvailable);
        Add(StrangeOfferWidget, new(strange, commands), () => strange.IsAvailable);
        Add(FutureOfferWidget, new(future, commands), () => future.IsAvailable);
        Add(VipOfferWidget, new(commands.Create<ShowVipOfferScreenCommand>()), () => vip.IsAvailable);
    }

    public void Refresh() => refresh?.Invoke();

    void Add<T>(ObservableVariable<T> slot, T widget, Func<bool> isAvailable) => refresh += () =>
    {
        if (isAvailable())
            slot.Value = widget;
        else
            slot.Clear();
    };
}
