using Dova.CharacterMeta;
using Dova.Common.Probability;
using Dova.Customization;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Draws what a rival wears.</summary>
public static class BotOutfits
{
    /// <summary>With the pack, when he wears a whole one. Rivals never have a suite.</summary>
    public static (CharacterViewModel Rider, BotCustomizationPack? Pack) Draw(CustomizationsPool pool)
    {
        var pack = RandomSource.Shared.Chance(pool.PackProbability) && pool.Packs.Length > 0
            ? new WeightedShuffledOutcomePicker<BotCustomizationPack>(pool.Packs, [.. pool.Packs.Select(one => one.Probability)]).Pick()
            : null;
        var rider = new CharacterViewModel();
        Fill(WardrobeItemType.Body, pool.Bodies);
        Fill(WardrobeItemType.Bottom, pool.Bottoms);
        Fill(WardrobeItemType.Top, pool.Tops);
        Fill(WardrobeItemType.Shoes, pool.Shoes);
        Fill(WardrobeItemType.Head, pool.HeadsItems);
        Fill(WardrobeItemType.FaceMask, pool.FaceMasks);
        Fill(WardrobeItemType.FaceDetail, pool.FaceDetails);
        return (rider, pack);

        void Fill(WardrobeItemType slot, WardrobeItemConfig[] choice) => rider.GetItemVariable(slot).Value =
            pack?.Wardrobe[slot] ?? (choice.Length > 0 ? choice[RandomSource.Shared.Range(0, choice.Length)] : null);
    }
}
