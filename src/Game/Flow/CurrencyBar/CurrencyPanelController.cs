using Dova.Challenge;
using Dova.ChestOffer;
using Dova.Engine.Injection;
using Dova.FutureOffer;
using Dova.Quests;
using Dova.StrangeOffer;
using Dova.TrophyRoad;
using Dova.UI.Rewards;
using Dova.UnlockRoadmap;
using Dova.WelcomePackOffer;
using Panto;

namespace Dova.UI;

/// <summary>Shows the counters that matter on the window in front.</summary>
public sealed class CurrencyPanelController(UIFrame uiFrame, CurrencyPanelViewModel bar, ChallengesDataManager challenges)
    : IInitializable, IDisposable
{
    [Flags]
    enum Parts { None = 0, Coins = 1, Gems = 2, Tickets = 4, Stars = 8, Store = 16, Counters = Coins | Gems | Tickets | Stars }

    public void Initialize()
    {
        uiFrame.CurrentWindowChanged += OnWindowChanged;
        challenges.IsUnlocked.Changed += OnChallengesUnlocked;
    }

    public void Dispose()
    {
        uiFrame.CurrentWindowChanged -= OnWindowChanged;
        challenges.IsUnlocked.Changed -= OnChallengesUnlocked;
    }

    /// <summary>Null leaves the bar as it is.</summary>
    static Parts? PartsFor(IWindow? window) => window switch
    {
        null or NotEnoughMoneyScreen or NotEnoughStarsScreen => null,
        RaceStartScreen => Parts.Counters | Parts.Store,
        GarageScreen => Parts.Coins | Parts.Gems | Parts.Tickets | Parts.Store,
        LockerRoomScreen => Parts.Gems | Parts.Tickets | Parts.Stars | Parts.Store,
        UnlockRoadmapScreen or FinishScreen or ChallengeFinishScreen => Parts.Coins | Parts.Gems | Parts.Stars,
        ChestOfferScreen or RewardScreen or WelcomePackOfferScreen => Parts.Coins | Parts.Gems | Parts.Tickets,
        StoreScreen or FutureOfferScreen or StrangeOfferScreen => Parts.Counters,
        ChallengesScreen => Parts.Coins | Parts.Gems | Parts.Tickets | Parts.Store,
        NewLeagueScreen => Parts.Coins | Parts.Gems | Parts.Tickets,
        TrophyRoadScreen road => road.ViewModel is { IsInteractable.Value: true } ? Parts.Counters | Parts.Store : Parts.Counters,
        QuestsScreen or QuestsRewardScreen => Parts.Coins | Parts.Gems | Parts.Stars,
        HardCurrencyStoreScreen => Parts.Gems,
        _ => Parts.None,
    };

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack) => Show(PartsFor(newWindow));

    void OnChallengesUnlocked(bool isUnlocked) => Show(PartsFor(uiFrame.CurrentWindow));

    void Show(Parts? wanted)
    {
        if (wanted is not { } parts)
            return;
        if (parts == Parts.None)
        {
            uiFrame.HidePanel<CurrencyPanel>().Execute();
            return;
        }
        bar.ShowSoftCurrency.Value = parts.HasFlag(Parts.Coins);
        bar.ShowHardCurrency.Value = parts.HasFlag(Parts.Gems);
        bar.ShowTickets.Value = parts.HasFlag(Parts.Tickets) && challenges.IsUnlocked.Value;
        bar.ShowStars.Value = parts.HasFlag(Parts.Stars);
        bar.IsStoreAvailable.Value = parts.HasFlag(Parts.Store);
        uiFrame.ShowPanel<CurrencyPanel>().WithViewModel(bar).Execute();
    }
}
