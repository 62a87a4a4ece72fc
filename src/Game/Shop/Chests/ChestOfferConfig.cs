using Dova.Engine;
using Dova.GameContent;
using Dova.Restrictions;

namespace Dova.ChestOffer;

public sealed class ChestOfferConfig : Asset
{
    public IRestriction[] Restrictions = [];

    /// <summary>Races without chests after one with them.</summary>
    public int OfferShowCooldown;

    /// <summary>In the order in which they are offered.</summary>
    public ChestOfferContentDefinition[] Content = [];
}

public sealed class ChestOfferContentDefinition
{
    public string Id = "";

    /// <summary>In the order in which they are found, whichever chest the player picks.</summary>
    public ChestContentDefinition[] Chests = [new(), new(), new()];
}

public sealed class ChestContentDefinition : ICheckedContent
{
    public bool IsMainPrize;
    public IGameContent? Content;

    public void Check(IContentCheck check) =>
        check.Require(ChestOfferContentViewModelFactory.CanShow(Content), "A chest holds a fixed amount of coins, nitro tokens or tickets.");
}
