using Dova.Ads;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Restrictions;

namespace Dova.Store;

/// <summary>How big an item looks on its card.</summary>
public enum StoreItemQuantity { ExtraSmall, Small, Medium, Large, ExtraLarge, DoubleExtraLarge }

/// <summary>Something that can be bought: what it costs, what it gives and when it is offered.</summary>
public sealed class StoreItemDefinition : Asset, ICheckedContent
{
    [Authored] string id = "";
    [Authored] StoreConsumeType consumeType;
    [Authored] int discount;
    [Authored] StoreItemQuantity quantity;
    [Authored] Price price;
    [Authored] Price[] alternativePrices = [];
    [Authored] IGameContent? mainReward;
    [Authored] List<IGameContent?> extraRewards = [];
    [Authored] List<IRestriction> restrictions = [];
    [Authored] int maxAdShowCount;
    [Authored] TimeSpanData cooldown = new();
    [Authored] AdsPlacement placement;
    [Authored] PriceCurrency noAdsFallbackCurrency = PriceCurrency.Ads;

    public string Id => id;

    public StoreConsumeType ConsumeType => consumeType;

    /// <summary>In percent; the price has it taken off already.</summary>
    public int Discount => discount;

    public StoreItemQuantity Quantity => quantity;

    public PriceCurrency PriceCurrency => price.Currency;

    public decimal Price => (decimal)price.Amount;

    public IReadOnlyList<Price> AlternativePrices => alternativePrices;

    public IGameContent? MainReward => mainReward;

    public IReadOnlyList<IGameContent?> ExtraRewards => extraRewards;

    /// <summary>All that it gives, the main reward first.</summary>
    public List<IGameContent> Rewards => [.. extraRewards.Prepend(mainReward).OfType<IGameContent>()];

    public IReadOnlyList<IRestriction> Restrictions => restrictions;

    /// <summary>One less than the adverts that can pay for it within a <see cref="Cooldown"/>.</summary>
    public int MaxAdShowCount => maxAdShowCount;

    public TimeSpanData Cooldown => cooldown;

    /// <summary>Adverts are counted by placement, so each item needs one of its own.</summary>
    public AdsPlacement Placement => placement;

    /// <summary>What it is sold for when its adverts are used up; adverts means not at all.</summary>
    public PriceCurrency NoAdsFallbackCurrency => noAdsFallbackCurrency;

    public void Check(IContentCheck check)
    {
        check.Require(check.Resolve<StoreManager>().Find(this) != null, $"'{id}' isn't in the store's catalogue.");
        check.Require(!Rewards.Any(reward => reward is BaseInventoryItemContent { Type: ItemType.AdSkipToken }),
            $"'{id}' sells skip tokens, which only a VIP keeps.");
    }
}
