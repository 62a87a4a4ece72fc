using Dova.Common;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Dova.Music;
using Vell;

namespace Dova.ChestOffer;

/// <summary>A row of chests: the first is free, each further one opens for an advert.</summary>
public sealed class ChestOfferScreenViewModel : ViewModel
{
    const float MusicFade = 0.1f;

    [Inject] readonly IResolver objectResolver = null!;
    [Inject] readonly ChestOfferContentViewModelFactory chestContentViewModelFactory = null!;
    [Inject] readonly ChestOfferDataManager offerDataManager = null!;
    [Inject] readonly MusicManager musicFilter = null!;
    [Inject] readonly InventoryStorage inventory = null!;

    ChestOfferContentDefinition content = new();
    Queue<ChestContentDefinition> rewardsStack = [];
    CancellationTokenSource activityCts = new();

    public ObservableVariable<ChestContentViewModel> MainPrize { get; } = new(new ChestContentViewModel());

    public ObservableCollection<ChestViewModel> Chests { get; } = [];

    public ObservableVariable<bool> IsFree { get; } = new(true);

    /// <summary>So many more chests open without an advert.</summary>
    public IReadOnlyObservableVariable<int> AdvertSkips => inventory.GetItemData(ItemType.AdSkipToken)!.Quantity;

    public ObservableCommand Continue { get; } = new();

    public ObservableEvent MainPrizeWin { get; } = new();

    public void SetContent(ChestOfferContentDefinition content)
    {
        this.content = content;
        rewardsStack = new(content.Chests);
        IsFree.Value = true;
        Chests.Clear();
        foreach (var _ in content.Chests)
        {
            var chest = new ChestViewModel(rewardsStack, IsFree);
            objectResolver.Inject(chest);
            chest.Opened += OnOpened;
            Chests.Add(chest);
        }
        if (chestContentViewModelFactory.Create(Array.Find(content.Chests, chest => chest.IsMainPrize)?.Content) is { } prize)
            MainPrize.Value = prize;
        else
            MainPrize.Clear();
    }

    /// <summary>What the player has found is his, also when he leaves without picking it up.</summary>
    public void CollectOpenedChests()
    {
        foreach (var chest in Chests)
            chest.GrantReward.Execute();
    }

    protected override void OnEnable()
    {
        activityCts = new();
        foreach (var chest in Chests)
            chest.RewardGranted += OnRewardGranted;
        musicFilter.ToLowPassOnMusic(MusicFade);
    }

    protected override void OnDisable()
    {
        foreach (var chest in Chests)
            chest.RewardGranted -= OnRewardGranted;
        activityCts.SafeCancelAndDispose();
        musicFilter.ToDefaultOnMusic(MusicFade);
    }

    void OnOpened(ChestViewModel chest)
    {
        offerDataManager.StartCooldown();
        if (chest.OpenedContentDefinition!.IsMainPrize || rewardsStack.Count == 0)
            offerDataManager.MarkContentGranted(content.Id);
    }

    void OnRewardGranted(ChestViewModel chest)
    {
        if (chest.OpenedContentDefinition!.IsMainPrize)
            MainPrizeWin.Raise();
        Celebrate(chest.Content.Value, autoContinue: rewardsStack.Count == 0, activityCts.Token).Forget(this);
    }

    async Task Celebrate(ChestContentViewModel? reward, bool autoContinue, CancellationToken cancellation)
    {
        if (reward != null)
        {
            reward.PrepareGrantingAnimation();
            await reward.PlayGrantingAnimation(cancellation);
        }
        if (autoContinue && !cancellation.IsCancellationRequested)
            Continue.Execute();
    }
}
