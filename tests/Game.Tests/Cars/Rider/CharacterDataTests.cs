/*
 * Checks that outfits are kept for each body and survive a restart, and that a faulty save is
 * repaired. Both tests go through CharacterDataManager in a whole test game, the first by changing
 * slots and restarting, the second by loading a damaged save and writing it again.
 */
using Dova.CharacterMeta;
using Dova.Customization;
using Dova.Persistence;
using static Dova.Customization.WardrobeItemType;
using static Dova.Riding.Mannequin;

namespace Dova.Game.Tests;

public sealed class CharacterDataTests
{
    [Fact]
    public void Each_body_keeps_its_own_outfit_over_switches_and_restarts()
    {
        using var game = new TestGame();
        var worn = game.Resolve<CharacterDataManager>().EquippedItems;
        (worn[Top].Value, worn[Suite].Value, worn[Shoes].Value) = (Item("Top_Dino"), Item("Suite_Dino"), null);
        // A change of body swaps the whole outfit, so the Dino pieces stay with the female body
        // and the male one shows its defaults.
        worn[Body].Value = Item("MaleBody");
        Assert.Equal("Top_Hoodie_Base_Grey _EmptySuite", $"{worn[Top].Value!.Id} {worn[Suite].Value!.Id}");
        worn[Head].Value = Item("Head_Beanie_Knit");

        game.Restart();
        var data = game.Resolve<CharacterDataManager>();
        Assert.Equal(("Riders/MaleBody", "Head_Beanie_Knit"), (data.Body.Value!.resourcePath, data.EquippedItems[Head].Value!.Id));
        data.EquippedItems[Body].Value = Item("FemaleBody");
        // The shoes were set to null before the switch and come back as the default pair, while
        // the Dino pieces are as they were left.
        Assert.Equal(
            "Shoes_Sneakers_Canvas_White Bottom_Jeans_Blue Top_Dino _EmptyHead _EmptyFaceMask _EmptyFaceDetail Suite_Dino FemaleBody",
            string.Join(' ', data.EquippedItems.Values.Select(slot => slot.Value!.Id)));
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void What_a_save_gets_wrong_is_left_out_and_it_is_written_whole_again()
    {
        var save = new SaveData { Character = { CurrentCharacterBodyId = "Nobody" } };
        // Top names an unknown item, Shoes holds a hat, Body contradicts its key and Stranger is
        // no body. Only the red joggers are valid, so they alone survive.
        save.Character.CustomizationData.EquippedItems = new()
        {
            ["FemaleBody"] = new() { [Top] = "Gone", [Shoes] = "Head_Dino", [Body] = "MaleBody", [Bottom] = "Bottom_Joggers_Red" },
            ["Stranger"] = [],
        };
        using var game = new TestGame(save: save);
        game.Resolve<CharacterDataManager>().Save(ref save);

        var outfits = save.Character.CustomizationData.EquippedItems!;
        Assert.Equal(["FemaleBody", "MaleBody"], outfits.Keys);
        Assert.Equal(["Top_Hoodie_Base_Yellow", "Shoes_Sneakers_Canvas_White", "FemaleBody", "Bottom_Joggers_Red"],
            ((WardrobeItemType[])[Top, Shoes, Body, Bottom]).Select(slot => outfits["FemaleBody"][slot]));
    }
}
