using Dova.Commands;
using Dova.Engine;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Localization;
using Dova.UI.Commands;
using Vell;

namespace Dova.Challenge;

/// <summary>A challenge's card.</summary>
public sealed class ChallengeItemViewModel : ViewModel
{
    /// <summary>Frames between two looks at the clock.</summary>
    const int UpdateRate = 60;

    readonly ChallengeItemData challengeData;
    readonly ChallengeSystem system;
    readonly ContentAmountSystem amounts;
    int tickCount;

    public ChallengeItemViewModel(ChallengeItemData challengeData, ChallengeSystem system, ContentAmountSystem amounts, CommandsFactory commands)
    {
        (this.challengeData, this.system, this.amounts) = (challengeData, system, amounts);
        RewardPlaces = system.Config.MaxRewardPlaces;
        TryStartCommand = new(() =>
        {
            if (!system.TryStartChallenge(challengeData))
                commands.Create<OpenNotEnoughTicketsScreenCommand>().Execute();
        });
        Refresh();
    }

    public LocalizedString Name => challengeData.Name;
    public bool IsInfinite => challengeData.IsInfinite;
    public int RewardPlaces { get; }

    /// <summary>In tickets; nothing while those of an entered challenge still pay.</summary>
    public ObservableVariable<int> EnterPrice { get; } = new();
    public ObservableVariable<int> DaysLeft { get; } = new();
    public ObservableVariable<int> HoursLeft { get; } = new();
    public ObservableVariable<int> SoftReward { get; } = new();
    public ObservableVariable<int> StarReward { get; } = new();
    public ObservableVariable<bool> IsCompleted { get; } = new();
    public ObservableCommand TryStartCommand { get; }

    public void Refresh()
    {
        EnterPrice.Value = system.PriceOf(challengeData);
        IsCompleted.Value = challengeData.IsCompleted;
        SoftReward.Value = amounts.GetTotalAmount(challengeData.Rewards, ItemType.SoftCurrency);
        StarReward.Value = amounts.GetTotalAmount(challengeData.Rewards, ItemType.StarCurrency);
        ShowTimeLeft();
    }

    public void Tick()
    {
        if (!IsInfinite && ++tickCount % UpdateRate == 0)
            ShowTimeLeft();
    }

    void ShowTimeLeft()
    {
        var timeLeft = challengeData.EndTime - Time.LocalNow;
        (DaysLeft.Value, HoursLeft.Value) = (Math.Max(0, timeLeft.Days), Math.Max(0, timeLeft.Hours));
    }
}

/// <summary>A challenge keeps its card, also when it moves to the completed ones.</summary>
public sealed class ChallengeItemViewModelFactory(ChallengeSystem system, ContentAmountSystem amounts, CommandsFactory commands)
{
    readonly Dictionary<ChallengeItemData, ChallengeItemViewModel> cache = [];

    public ChallengeItemViewModel Create(ChallengeItemData itemData)
    {
        if (cache.TryGetValue(itemData, out var card))
            card.Refresh();
        else
            cache[itemData] = card = new ChallengeItemViewModel(itemData, system, amounts, commands);
        return card;
    }
}
