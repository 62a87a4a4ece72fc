using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Localization;
using Dova.UI.ItemFlow;
using Vell;

namespace Dova.ChestOffer;

/// <summary>What lies in a chest.</summary>
public class ChestContentViewModel : ViewModel
{
    public ChestContentViewModel()
    {
        ContentNameChangeCommand.ExecuteRequested += name => ContentName.Value = name;
        ContentColorChangeCommand.ExecuteRequested += color => ContentColor.Value = color;
    }

    public ObservableVariable<Sprite> Icon { get; } = new();

    public ObservableVariable<LocalizedString> ContentName { get; } = new();

    public ObservableVariable<Color> ContentColor { get; } = new();

    public ObservableCommand<LocalizedString> ContentNameChangeCommand { get; } = new();

    public ObservableCommand<Color> ContentColorChangeCommand { get; } = new();

    public virtual void PrepareGrantingAnimation() { }

    public virtual Task PlayGrantingAnimation(CancellationToken cancellation) => Task.CompletedTask;
}

/// <summary>Coins, nitro tokens or tickets.</summary>
public sealed class ChestCurrencyContentViewModel : ChestContentViewModel
{
    public ChestCurrencyContentViewModel(int amount, ItemViewModel item)
    {
        Icon.Value = item.Icon.Value;
        Quantity = new(amount);
        RewardDropAnimation = new(new ItemFlowAnimationViewModel(item));
    }

    public ObservableVariable<int> Quantity { get; }

    public ObservableVariable<ItemFlowAnimationViewModel> RewardDropAnimation { get; }

    public override void PrepareGrantingAnimation() => RewardDropAnimation.Value.Prepare(Quantity.Value, pullQuantity: true);

    public override Task PlayGrantingAnimation(CancellationToken cancellation) => RewardDropAnimation.Value.PlayAsync(cancellation);
}

public sealed class ChestPaintContentViewModel : ChestContentViewModel
{
    const float AnimationDuration = 1;

    public ChestPaintContentViewModel(PaintItemContent content)
    {
        Name = new(content.Paint.Name);
        if (content.Paint.Icon is { } icon)
            Icon.Value = icon;
    }

    public ObservableVariable<LocalizedString> Name { get; }

    public ObservableVariable<bool> IsNew { get; } = new(false);

    public override async Task PlayGrantingAnimation(CancellationToken cancellation)
    {
        IsNew.Value = true;
        await Wait.Seconds(AnimationDuration, cancellation);
    }
}

public sealed class ChestOfferContentViewModelFactory(ItemViewModelFactory items)
{
    public static bool CanShow(IGameContent? content) =>
        content is PaintItemContent or InventoryItemContent { Type: ItemType.SoftCurrency or ItemType.NitroToken or ItemType.TicketCurrency };

    public ChestContentViewModel? Create(IGameContent? content) => content switch
    {
        null => null,
        PaintItemContent paint => new ChestPaintContentViewModel(paint),
        InventoryItemContent item when CanShow(item) => new ChestCurrencyContentViewModel(item.Amount, items.Create(item.Type)),
        _ => throw new ArgumentException($"Unsupported content type {content.GetType().Name}"),
    };
}
