/*
 * Holds the catalogue from which StoreManager builds its items, and checks those that can be paid
 * for with an advert.
 */
using Dova.Ads;
using Dova.Engine;
using Dova.GameContent;

namespace Dova.Store;

/// <summary>All that is sold anywhere in the game, in the order of the store.</summary>
public sealed class StoreConfig : Asset, ICheckedContent
{
    [Authored] List<StoreItemDefinition> storeItems = [];

    public float InitializationRetryDelay = 3;

    public IReadOnlyList<StoreItemDefinition> StoreItems => storeItems;

    public void Check(IContentCheck check)
    {
        var forAdverts = storeItems.Where(item => new StoreItemData(item).CheckAvailableCurrency(PriceCurrency.Ads)).ToArray();
        foreach (var item in forAdverts)
        {
            // The count includes the item itself, so 1 means that no other has its placement.
            // Items sharing one would use up each other's adverts.
            check.Require(item.Placement != AdsPlacement.None && forAdverts.Count(other => other.Placement == item.Placement) == 1,
                $"'{item.Id}' needs an advert placement of its own.");
            // StoreManager takes the fallback price from the inventory, which real money doesn't
            // pass through.
            check.Require(item.NoAdsFallbackCurrency != PriceCurrency.Real, $"'{item.Id}' can't fall back to real money.");
        }
    }
}
