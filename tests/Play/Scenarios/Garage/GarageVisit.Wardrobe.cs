/*
 * Plays the garage visit's part about looks: a bike, clothes, body, avatar and name are chosen by
 * clicks and must show up on the rider after a restart. Wardrobe first tries pieces on without
 * paying, then buys a suite and a cap, visits the other body and returns. Outfit turns a rider
 * into one line of text, which serves to compare him before and after and again on the grid. The
 * steps build on each other, since the last check expects the sum of the choices.
 */
using Dova.Art.Rooms;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Inventory;
using Dova.PlayerProfile;
using Dova.UI;

namespace Dova.Play.Scenarios;

static partial class GarageVisit
{
    static void Wardrobe(TestGame game, Report report)
    {
        var inventory = game.Resolve<InventoryStorage>();
        var worn = game.Resolve<CharacterDataManager>().EquippedItems;
        // The 25 stars have to pay for the beanie later but not for the six pieces tried on first;
        // the 100 gems have to cover the suite.
        inventory.Set(ItemType.StarCurrency, 25, null);
        inventory.Set(ItemType.HardCurrency, 100, null);
        Open<GarageScreen>(game, "Garage tab");
        game.Click("garage.skins");
        game.Click("bike_volt");

        Open<LockerRoomScreen>(game, "LockerRoom tab");
        Picture(game, "locker-room");
        TurnTable(game, report, game.Resolve<LockerRoomScreenViewModel>().CharacterRotatorTable.Value, "locker room");
        TestGame.ClickAt(CameraComponent.Main!.WorldToScreenPoint(DressingRoom.Hinge + new Vector3(0.25f, 1, 0)).AsVector2());
        Picture(game, "locker-room-duck");
        // Taken before anything is tried on, from a view model made for this purpose, so that the
        // later comparison is with what the rider really wears.
        var outfit = Outfit(game.Resolve<CharacterDataManager>().CreateViewModel());
        foreach (var (tab, piece) in ((string, string)[])[("Shoes", "Shoes_HighTops_Neon"), ("Bottom", "Bottom_Shorts_Beach"),
            ("Head", "Head_Cap_Backward"), ("FaceMask", "FaceMask_Tiger"), ("FaceDetail", "FaceDetail_StarGlasses"),
                ("Top", "Top_Varsity_Red")])
        {
            game.Click(tab);
            game.Click(piece);
            Picture(game, $"locker-{tab}".ToLowerInvariant());
        }
        // Refusal is the point here: the screen about missing stars must open, and Escape must
        // leave both stars and outfit as they were.
        Open<NotEnoughStarsScreen>(game, "Buy for stars");
        TestGame.Press(Key.Escape);
        report.Check("trying on changes and costs nothing", inventory.QuantityOf(ItemType.StarCurrency),
            inventory.QuantityOf(ItemType.StarCurrency) == 25 && outfit == Outfit(game.Resolve<CharacterDataManager>().CreateViewModel()));

        game.Click("Suites");
        game.Click("Suite_Champion");
        game.Click("Buy for gems");
        Picture(game, "locker-suites");
        game.Click("Head");
        game.Click("Head_Beanie_Knit");
        game.Click("Buy for stars");
        Picture(game, "locker-bought", after: 0.5f);
        game.Click("Suites");
        game.Click("Character");
        // Remembered because the click below changes what worn holds, and the rider has to get
        // back to this body for the final check.
        var body = worn[WardrobeItemType.Body].Value!.Id;
        game.Click(body == "MaleBody" ? "FemaleBody" : "MaleBody");
        Picture(game, "locker-character");
        // The suite was bought on the first body, and its top must not appear on the other one.
        report.Check("the other body wears", worn[WardrobeItemType.Top].Value!.Id, worn[WardrobeItemType.Top].Value!.Id != "Top_Champion");
        game.Click(body);
        TestGame.Press(Key.Escape);

        Open<ProfileScreen>(game, "Profile");
        game.Click("otto");
        Open<ProfileNameChangeScreen>(game, "profile.change-name");
        // The angle brackets must not get into the name: the grid and the results are expected to
        // say "Zoé 7".
        Devices.Type("<Zoé> 7");
        Picture(game, "profile-name", after: 0.3f);
        TestGame.Press(Key.Enter);
        game.WaitFor<ProfileScreen>();
        Picture(game, "profile");
        TestGame.Press(Key.Escape);
        Open<RaceStartScreen>(game, "locker.done");

        // From here on the objects are resolved from the restarted game; what was fetched before
        // belongs to the old one.
        game.Restart();
        Picture(game, "grid-as-chosen");
        var rig = game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!;
        var look = (VehicleRigViewModel)rig.ViewModel!;
        var identity = game.Player.Resolve<CarIdentityData>();
        var grid = $"{identity.Name.Value}, {identity.Avatar.Value.Name}, {rig.Owner.Name}, {Outfit(look.CharacterViewModel.Value)}";
        // The beanie was put on after the suite, so it replaces the head piece while shoes, bottom
        // and top stay those of the suite.
        report.Check("on the grid after a restart", grid, grid.StartsWith("Zoé 7, otto, bike_volt")
            && grid.EndsWith($"Shoes_Champion Bottom_Champion Top_Champion Head_Beanie_Knit Suite_Champion {body}"));
        game.FinishAs(1);
        game.WaitFor<FinishScreen>(20);
        report.Check("the results name him", "", TestGame.RunUntil(() => TestGame.Texts().Contains("Zoé 7"), 3));
    }

    /// <summary>
    /// The order is that of the enum's values, on which the check's expected ending relies. Mask
    /// and face detail are left out, and an empty slot leaves an empty place between the spaces.
    /// </summary>
    static string Outfit(CharacterViewModel rider) => string.Join(' ', Enum.GetValues<WardrobeItemType>()
        .Where(slot => slot is not (WardrobeItemType.FaceMask or WardrobeItemType.FaceDetail))
        .Select(slot => rider.GetItemVariable(slot).Value?.Id));
}
