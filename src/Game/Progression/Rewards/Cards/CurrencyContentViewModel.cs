/*
 * Backs the cards of inventory items with an icon, an amount and a drop animation. The abstract
 * base does the work, and the sealed subclasses add only a type of their own. Initialize must run
 * before either animation method is called, since it creates the animation that both of them use.
 */
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Inventory;
using Dova.UI.ItemFlow;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>An amount of an item, which flies to its counter when it is granted.</summary>
public abstract class CurrencyContentViewModel(BaseInventoryItemContent content) : RewardContentViewModel($"item.{content.Type}", null)
{
    public ItemType Type => content.Type;

    public ObservableVariable<int> Quantity { get; } = new();

    public ObservableVariable<ItemFlowAnimationViewModel> RewardDropAnimation { get; } = new();

    [Inject]
    public void Initialize(ItemViewModelFactory items, ContentAmountSystem amounts)
    {
        var item = items.Create(content.Type);
        // The base constructor was given no icon, so it comes from the item here; an item without
        // one leaves Icon unset.
        if (item.Icon.HasValue)
            Icon.Value = item.Icon.Value;
        RewardDropAnimation.Value = new ItemFlowAnimationViewModel(item);
        Quantity.Value = amounts.AmountOf(content);
    }

    /// <summary>
    /// Hands over the same amount that the card shows, as Initialize got it from
    /// ContentAmountSystem.
    /// </summary>
    public override void PrepareGrantingAnimation() => RewardDropAnimation.Value.Prepare(Quantity.Value, pullQuantity: true);

    public override Task PlayGrantingAnimation(CancellationToken token) => RewardDropAnimation.Value.PlayAsync(token);
}

public sealed class SoftCurrencyContentViewModel(BaseInventoryItemContent content) : CurrencyContentViewModel(content);

public sealed class HardCurrencyContentViewModel(BaseInventoryItemContent content) : CurrencyContentViewModel(content);

public sealed class NitroTokenContentViewModel(BaseInventoryItemContent content) : CurrencyContentViewModel(content);

public sealed class TicketContentViewModel(BaseInventoryItemContent content) : CurrencyContentViewModel(content);

public sealed class StarCurrencyContentViewModel(BaseInventoryItemContent content) : CurrencyContentViewModel(content);
