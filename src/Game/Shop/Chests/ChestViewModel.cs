using Dova.Ads;
using Dova.Analytics;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Inventory;
using Vell;

namespace Dova.ChestOffer;

/// <summary>One chest of the row. It holds whichever reward is next when it is opened.</summary>
public sealed class ChestViewModel : ViewModel
{
    [Inject] readonly GameContentGrantingSystem contentGrantingSystem = null!;
    [Inject] readonly ChestOfferContentViewModelFactory chestContentViewModelFactory = null!;
    [Inject] readonly ContentAmountSystem amounts = null!;
    [Inject] readonly InventoryStorage inventory = null!;

    readonly Queue<ChestContentDefinition> rewardsStack;

    public ChestViewModel(Queue<ChestContentDefinition> rewardsStack, IObservableVariable<bool> isFree)
    {
        (this.rewardsStack, IsFree) = (rewardsStack, isFree);
        FreeOpen = new(OpenForFree);
        GrantReward = new(new ObservableVariable<bool>(false), Grant);
    }

    /// <summary>It holds something, which is the player's from now on.</summary>
    public event Action<ChestViewModel>? Opened;

    public event Action<ChestViewModel>? RewardGranted;

    public ChestContentDefinition? OpenedContentDefinition { get; private set; }

    /// <summary>Shared by the row: only the first chest is free.</summary>
    public IObservableVariable<bool> IsFree { get; }

    public ObservableVariable<bool> IsOpened { get; } = new(false);

    public ObservableVariable<bool> IsCollected { get; } = new(false);

    public ObservableVariable<ChestContentViewModel> Content { get; } = new();

    public ObservableVariable<RewardedAdButtonViewModel> RewardedAdButton { get; } = new();

    public ObservableCommand FreeOpen { get; }

    public ObservableCommand GrantReward { get; }

    [Inject]
    void Initialize(RewardedAdButtonViewModel.Factory adButtons) =>
        RewardedAdButton.Value = adButtons.Create(AdsPlacement.ChestOpen, OnAdvertClosed);

    void OpenForFree()
    {
        if (!IsFree.Value || IsOpened.Value)
            return;
        Open();
        IsFree.Value = false;
    }

    void OnAdvertClosed(bool isRewarded)
    {
        if (isRewarded && !IsOpened.Value)
            Open();
    }

    void Open()
    {
        RewardedAdButton.Value.ShowRewardedVideo.CanExecute.Value = false;
        IsOpened.Value = true;
        if (!rewardsStack.TryDequeue(out var reward))
            return;
        OpenedContentDefinition = reward;
        if (chestContentViewModelFactory.Create(reward.Content) is { } content)
            Content.Value = content;
        inventory.Owe(this, amounts.ItemsOf([reward.Content]));
        Opened?.Invoke(this);
        GrantReward.CanExecute.Value = true;
    }

    void Grant()
    {
        GrantReward.CanExecute.Value = false;
        IsCollected.Value = true;
        inventory.Owe(this);
        contentGrantingSystem.Process(OpenedContentDefinition!.Content, ContentChangeSource.ChestOpen);
        RewardGranted?.Invoke(this);
    }
}
