using Dova.Analytics;
using Dova.Commands;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Inventory;
using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.UI.Style;
using Vell;

namespace Dova.VipOffer;

/// <summary>Until when the player is a VIP. For that long it keeps him in skip tokens.</summary>
public sealed class VipOfferDataManager(VipOfferConfig config, InventoryStorage inventoryStorage, RestrictionsProcessor restrictions)
    : IOffer, IVipStatus, ISavable, IGameEntryPointLoadable, IDisposable
{
    static readonly TimeSpan ShortestTopUpInterval = TimeSpan.FromSeconds(1);

    /// <summary>Leaves room for adding to it.</summary>
    static readonly DateTime LatestExpiration = DateTime.MaxValue.AddYears(-1000);

    DateTime adSkipCountResetTimestamp;
    CancellationTokenSource? waitCts;

    public VipOfferConfig Config => config;

    public OfferLook Look => new("VIP offer", "vip", Tones.Violet, "vip.title");

    public bool IsUrgent => true;

    public DateTime ExpirationTimestamp { get; private set; }

    /// <summary>Only kept, for the saves that have it.</summary>
    public DateTime PresentationCooldownTimestamp { get; private set; }

    /// <summary>VIP is pitched only to those who watch adverts.</summary>
    public bool IsRewardedAdShown { get; set; }

    public ObservableVariable<bool> IsActive { get; } = new(false);

    public float NitroChargeSpeedMultiplier => config.NitroChargeSpeedMultiplier;

    public bool IsAllowed => restrictions.IsPassed(config.Restrictions);

    public bool IsAvailable => IsRewardedAdShown && !IsActive.Value && IsAllowed;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public IOfferPresenter CreatePresenter(CommandsFactory commands) => commands.Create<TryShowVipOfferCommand>();

    public IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowVipOfferScreenCommand>();

    public Task OnEntryPointLoading()
    {
        UpdateState();
        return Task.CompletedTask;
    }

    public void ExtendDuration(TimeSpan duration)
    {
        var now = Time.LocalNow;
        // The tokens have lapsed with the last term, so a new one doesn't wait for that term's next top-up.
        if (ExpirationTimestamp < now)
            ExpirationTimestamp = adSkipCountResetTimestamp = now;
        ExpirationTimestamp += duration;
        UpdateState();
    }

    public void CancelOffer()
    {
        adSkipCountResetTimestamp = ExpirationTimestamp = DateTime.MinValue;
        UpdateState();
    }

    public void Load(SaveData saveData)
    {
        var saved = saveData.VipOffer;
        ExpirationTimestamp = Earlier(saved.ExpirationTimestamp, LatestExpiration);
        adSkipCountResetTimestamp = saved.AdSkipCountResetTimestamp;
        PresentationCooldownTimestamp = saved.PresentationCooldownTimestamp;
        IsRewardedAdShown = saved.IsRewardedAdShown;
    }

    public void Save(ref SaveData saveData) => saveData.VipOffer = new()
    {
        ExpirationTimestamp = ExpirationTimestamp,
        AdSkipCountResetTimestamp = adSkipCountResetTimestamp,
        PresentationCooldownTimestamp = PresentationCooldownTimestamp,
        IsRewardedAdShown = IsRewardedAdShown,
    };

    public void Dispose() => waitCts.SafeCancelAndDispose();

    static DateTime Earlier(DateTime one, DateTime other) => one < other ? one : other;

    void UpdateState()
    {
        waitCts.SafeCancelAndDispose();
        waitCts = new();
        FollowCalendar(waitCts.Token).Forget(this);
    }

    /// <summary>A term that a wrong clock has ended goes on when that is set right.</summary>
    async Task FollowCalendar(CancellationToken cancellation)
    {
        while (true)
        {
            IsActive.Value = ExpirationTimestamp >= Time.LocalNow;
            if (IsActive.Value)
            {
                if (adSkipCountResetTimestamp <= Time.LocalNow)
                    TopUp();
                await CalendarWait.UntilPast(() => Earlier(ExpirationTimestamp, KeepNextTopUp()), cancellation);
                continue;
            }
            // Not through the inventory: tokens that lapse were not spent.
            inventoryStorage.GetItemData(ItemType.AdSkipToken)?.Quantity.Value = 0;
            adSkipCountResetTimestamp = DateTime.MinValue;
            await CalendarWait.UntilBefore(ExpirationTimestamp, cancellation);
        }
    }

    /// <summary>One that was set under a wrong clock would leave the player without tokens until then.</summary>
    DateTime KeepNextTopUp() => adSkipCountResetTimestamp = CalendarWait.Within(config.AdSkipCountResetCooldown, adSkipCountResetTimestamp);

    void TopUp()
    {
        var missing = config.AdSkipCount - (inventoryStorage.GetItemData(ItemType.AdSkipToken)?.Quantity.Value ?? 0);
        if (missing > 0)
            inventoryStorage.Add(ItemType.AdSkipToken, missing, ContentChangeSource.VipOffer);
        TimeSpan interval = config.AdSkipCountResetCooldown;
        adSkipCountResetTimestamp = Time.LocalNow + (interval > ShortestTopUpInterval ? interval : ShortestTopUpInterval);
    }
}
