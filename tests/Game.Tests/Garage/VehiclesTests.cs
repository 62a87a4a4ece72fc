/*
 * Checks the vehicle data below the garage screen: the steps of an upgrade track, the repair of a
 * broken save, the restrictions that ask about skins and combat power, and the content check for
 * levels. The track is tested as a plain object made from a config; the other tests resolve their
 * parts from a started game. Dispose resets the shared App after each test.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Restrictions;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class VehiclesTests : IDisposable
{
    public void Dispose() => App.Reset();

    [Fact]
    public void A_track_has_a_position_for_each_step_and_one_for_its_end()
    {
        // Two steps, an empty milestone and one more step make three steps and four positions.
        var track = new ParameterUpgradeData(new VehicleUpgradeParameterConfig
        {
            BaseValue = 10,
            Milestones = [new() { Steps = [new(12, 100), new(14, 150)] }, new() { Steps = [] }, new() { Steps = [new(17, 300)] }],
        });
        List<(int, bool)> heard = [];
        // Reads the step and the end flag inside the event, so both must already be up to date
        // when StepData reports a change.
        track.StepData.Changed += _ => heard.Add((track.UpgradeStep.Value, track.IsMaxState.Value));

        track.SetUpgradeStep(2);
        track.Upgrade();
        track.Upgrade();

        // The empty milestone gives no position but still counts, so the third one keeps index 2.
        // Each position starts from the value that the one before leads to: 10 to 12, 12 to 14, 14
        // to 17. The last stands at 17 with a price of 0.
        Assert.Equal([new(0, 2, 0, 10, 12, 100), new(0, 2, 1, 12, 14, 150), new(2, 1, 0, 14, 17, 300), new(2, 1, 1, 17, 17, 0)],
            track.UpgradeSteps);
        // The second Upgrade finds the track at its end: it is still reported, but the step stays
        // at 3.
        Assert.Equal([(2, false), (3, true), (3, true)], heard);
        // A track without any steps is at its end from the start.
        Assert.True(new ParameterUpgradeData(new VehicleUpgradeParameterConfig()).IsMaxState.Value);
    }

    [Fact]
    public void What_a_save_gets_wrong_is_brought_into_range()
    {
        var save = TestGame.After(0);
        save.Vehicles.VehiclesData = new()
        {
            [VehicleType.Bike] = new() { UpgradeSteps = new() { ["Speed"] = int.MaxValue, ["Handling"] = -1, ["Gone"] = 3 },
                SkinId = "wing_gold" },
            [VehicleType.Scooter] = new() { SkinId = "scooter_mint" },
            [VehicleType.Wing] = null!,
        };
        save.VehiclesSkins.Owned = new() { ["gone"] = new(), ["bike_gold"] = null! };
        using var game = new TestGame(save: save);
        var vehicles = game.Resolve<VehiclesDataManager>().Data;

        // The highest number becomes 15, the last step, and -1 becomes 0. The third track is not
        // in the save and starts at 0.
        Assert.Equal([15, 0, 0], vehicles[VehicleType.Bike].Data.Values.Select(track => track.UpgradeStep.Value));
        // Wherever the saved skin can't be used, the vehicle must get a skin that it owns by
        // default and that is made for it.
        Assert.All(vehicles.Values, vehicle =>
            Assert.True(vehicle.Skin.Value.Config.IsOwnedByDefault && vehicle.Skin.Value.Config.Vehicle == vehicle.Config));
        // The key alone makes the skin owned, even though its entry is null.
        Assert.True(game.Resolve<VehiclesSkinsDataManager>().Skins["bike_gold"].IsOwned.Value);
        Assert.Empty(game.Faults);
    }

    /// <summary>
    /// An unknown skin counts as not owned, so Invert lets it pass. With no skin named at all the
    /// restriction fails even when inverted, and one without a vehicle fails too.
    /// </summary>
    [Theory]
    [InlineData("""{ "$type": "IsVehicleSkinOwnedRestriction", "Skin": "configs/garage/skins/bike_blaze" }""", true)]
    [InlineData("""{ "$type": "IsVehicleSkinOwnedRestriction", "Skin": "configs/garage/skins/bike_gold" }""", false)]
    [InlineData("""{ "$type": "IsVehicleSkinOwnedRestriction", "Skin": { "id": "gone" }, "Invert": true }""", true)]
    [InlineData("""{ "$type": "IsVehicleSkinOwnedRestriction", "Invert": true }""", false)]
    [InlineData("""{ "$type": "VehicleCombatPowerRestriction", "Vehicle": "configs/garage/vehicles/Bike", "CombatPower": 2 }""", true)]
    [InlineData("""{ "$type": "VehicleCombatPowerRestriction", "Vehicle": "configs/garage/vehicles/Wing", "CombatPower": 2 }""", false)]
    [InlineData("""{ "$type": "VehicleCombatPowerRestriction" }""", false)]
    public void Restrictions_ask_for_skins_and_for_the_power_of_one_vehicle(string restriction, bool passes)
    {
        using var game = new TestGame();
        // Two steps give the Bike a power of 2, which just meets the limit. The Wing fails with
        // the same limit, so the power of one vehicle doesn't count for another.
        game.Resolve<VehiclesDataManager>().Data[VehicleType.Bike].Data["Speed"].SetUpgradeStep(2);

        Assert.Equal(passes, game.Resolve<RestrictionsProcessor>().IsPassed(Json.Read<IRestriction>(restriction)));
    }

    [Fact]
    public void A_level_that_needs_a_locked_vehicle_is_a_fault_of_the_content()
    {
        using var game = new TestGame();
        var order = Assets.Require<DoubleSequenceLevelsConfig>("levels/order");
        // Changes the loaded config in memory, before the check reads it. Index 0 is reported as
        // Level 1.
        order.BaseSequence[0].DefaultVehicle = VehicleType.Scooter;
        var check = new ContentCheck(game.Resolve<IResolver>());

        check.Check(order);

        Assert.Contains(check.Faults, fault => fault.Contains("Level 1, Beach, needs the Scooter"));
    }
}
