/*
 * Turns reward content into the view model behind its card. Create chooses a class by the
 * content's type, CreateCurrency goes on by item type, and the resolver then injects the result.
 * CreateAll does the same for a sequence and drops the nulls.
 */
using Dova.Challenge;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Inventory;

namespace Dova.UI.Rewards;

public sealed class RewardContentViewModelFactory(IResolver resolver)
{
    /// <summary>A new view model each time; none for items that no card shows.</summary>
    public RewardContentViewModel? Create(IGameContent? content)
    {
        // The arms are tried from the top, and content that matches none of them gets the plain
        // gift card.
        var model = content switch
        {
            null => null,
            BaseInventoryItemContent item => CreateCurrency(item),
            PaintItemContent paint => new PaintContentViewModel(paint),
            VehicleSkinContent skin => new VehicleSkinContentViewModel(skin),
            VehicleContent vehicle => new VehicleContentViewModel(vehicle),
            UnlockNitroContent nitro => new UnlockNitroContentViewModel(nitro),
            ChallengeLevelsContent pack => new ChallengeLevelsContentViewModel(pack),
            UnlockChallengesContent challenges => new UnlockChallengesContentViewModel(challenges),
            AvatarItemContent avatar => new AvatarContentViewModel(avatar),
            WardrobeItemContent piece => new WardrobeContentViewModel(piece),
            _ => new RewardContentViewModel(),
        };
        // Currency models depend on this step: it runs their Initialize, without which they have
        // no icon, no amount and no animation.
        if (model != null)
            resolver.Inject(model);
        return model;
    }

    /// <summary>Of those that can be shown.</summary>
    public IEnumerable<RewardContentViewModel> CreateAll(IEnumerable<IGameContent?>? contents) =>
        (contents ?? []).Select(Create).OfType<RewardContentViewModel>();

    /// <summary>
    /// An item type that isn't listed gives null, not the gift card, so a new currency stays hidden
    /// until it has an arm here.
    /// </summary>
    static RewardContentViewModel? CreateCurrency(BaseInventoryItemContent item) => item.Type switch
    {
        ItemType.SoftCurrency => new SoftCurrencyContentViewModel(item),
        ItemType.HardCurrency => new HardCurrencyContentViewModel(item),
        ItemType.NitroToken => new NitroTokenContentViewModel(item),
        ItemType.TicketCurrency => new TicketContentViewModel(item),
        ItemType.StarCurrency => new StarCurrencyContentViewModel(item),
        _ => null,
    };
}
