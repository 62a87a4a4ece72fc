/*
 * Starts the whole game through TestGame and checks which rig a car rides and what its rider
 * wears. Two tests change the player's choice while car objects are switched off, switch them on
 * again and run 0.1 s, so the cars have to catch up with a change made while they were inactive.
 * The last test spoils a level's config and expects the load to fail.
 */
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Customization;
using Dova.Engine;
using Dova.Riding;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class VehicleChoiceTests
{
    [Fact]
    public void A_skin_chosen_while_the_level_is_switched_off_is_ridden_and_the_rivals_keep_their_rigs()
    {
        using var game = new TestGame();
        var cars = game.Cars;
        var before = Rigs();
        // A car knows four rigs but has built only one at this point.
        Assert.All(cars, car => Assert.Equal((4, 1), (car.Resolve<CarViewModel>().VehicleRigs.Count, car.Resolve<VehicleRigView>().Rigs.Count)));

        Array.ForEach(cars, car => car.Owner.SetActive(false));
        game.Resolve<VehiclesDataManager>().Data[VehicleType.Bike].Skin.Value = game.Resolve<VehiclesSkinsDataManager>().Skins["bike_gold"];
        Array.ForEach(cars, car => car.Owner.SetActive(true));
        TestGame.Run(0.1f);

        // Index 0 is the player's car; the rest are the rivals, whose rigs must be the very ones
        // from before the switch.
        var own = Rigs()[0];
        Assert.Equal(("bike_gold", true), (own.Owner.Name, own.effects!.IsActiveAndEnabled));
        Assert.NotSame(own.Transform, own.CharacterTarget);
        Assert.Equal(before[1..], Rigs()[1..]);
        Assert.Empty(game.Faults);

        VehicleRig[] Rigs() => Array.ConvertAll(cars, car => car.Resolve<VehicleRigController>().ActiveVehicleRig!);
    }

    [Fact]
    public void New_clothes_are_worn_on_every_vehicle_before_the_race_and_a_board_s_own_shoes_go_with_it()
    {
        using var game = new TestGame();
        var (wardrobe, boards) = (game.Resolve<WardrobeService>(), game.Resolve<VehiclesDataManager>().Data[VehicleType.Skateboard].Skin);
        // The board's skin is chosen before the level loads, so the rigs are built with it.
        boards.Value = game.Resolve<VehiclesSkinsDataManager>().Skins["skateboard_nova"];
        game.Load("Midnight");
        var player = game.Player;

        player.Owner.SetActive(false);
        foreach (var item in (string[])["MaleBody", "Top_Varsity_Red", "Shoes_Champion"])
            wardrobe.Equip(Mannequin.Item(item));
        player.Owner.SetActive(true);
        TestGame.Run(0.1f);
        // Rigs are ordered by vehicle type. The second keeps its own Shoes_HighTops_Neon although
        // Shoes_Champion was equipped, while the new top shows on all four.
        Assert.Equal(["Shoes_Champion Top_Varsity_Red", "Shoes_HighTops_Neon Top_Varsity_Red", "Shoes_Champion Top_Varsity_Red",
            "Shoes_Champion Top_Varsity_Red"], player.Resolve<VehicleRigView>().Rigs.OrderBy(rig => rig.Key).Select(rig => Worn(rig.Value)));

        player.Resolve<VehicleRigController>().ChangeVehicleRig(VehicleType.Skateboard, useTransition: false);
        // Leaving the skin that brought its own shoes must bring the equipped Shoes_Champion back
        // on the same vehicle.
        boards.Value = game.Resolve<VehiclesSkinsDataManager>().Skins["skateboard_blaze"];
        TestGame.Run(0.1f);
        Assert.Equal("Shoes_Champion Top_Varsity_Red", Worn(player.Resolve<VehicleRigController>().ActiveVehicleRig!));

        // Joins the names of the pieces hanging in the shoe and top sockets, shoes first. Inactive
        // sockets are included, so rigs that are not being ridden can be read too.
        static string Worn(VehicleRig rig) => string.Join(' ', rig.Owner.GetComponentsInChildren<WardrobeSocket>(includeInactive: true)
            .Where(socket => socket.Type is WardrobeItemType.Shoes or WardrobeItemType.Top).OrderBy(socket => socket.Type)
            .SelectMany(socket => socket.Owner.Children).Select(piece => piece.Name));
    }

    [Fact]
    public void No_race_starts_on_the_wing()
    {
        using var game = new TestGame();
        // The test relies on the load reading this same config object, so the change has to come
        // before it.
        Assets.Require<LevelConfig>(LevelFiles.RaceOf("Harbour")).DefaultVehicle = VehicleType.Wing;

        Assert.ThrowsAny<Exception>(() => game.Load("Harbour"));
        Assert.Contains(game.Faults, fault => fault.Contains("starts on 'Wing'"));
    }
}
