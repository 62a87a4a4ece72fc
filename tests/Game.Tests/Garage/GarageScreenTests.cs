/*
 * Drives the garage screen of a running game by clicks and key presses, then checks the view
 * model, the vehicle data and the coins that come out of it. xUnit builds a new instance of the
 * class for each test, so no test sees the upgrades or coins of another. Open enters the garage;
 * Visit wraps it and leaves again by Escape, so that several visits can follow one another in one
 * test. Garage and Vehicles are resolved at each use, so they hold on to nothing from before a
 * Restart.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Garage;
using Dova.Inventory;
using Dova.UI;
using Dova.UI.Rewards;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class GarageScreenTests : IDisposable
{
    readonly TestGame game = new(save: TestGame.After(7));

    GarageScreenViewModel Garage => game.Resolve<GarageScreenViewModel>();

    IReadOnlyDictionary<VehicleType, VehicleData> Vehicles => game.Resolve<VehiclesDataManager>().Data;

    static bool IsWorkshopOn => Scenes.FindComponent<GarageScene>() != null;

    /// <summary>
    /// xUnit calls this after the test, so a fault that the game recorded on the way fails a test
    /// whose own asserts have passed.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(game.Faults);
        game.Dispose();
    }

    [Fact]
    public void It_opens_on_the_tab_asked_for_or_else_on_a_vehicle_that_can_still_be_upgraded()
    {
        Assert.Equal(VehicleType.Bike, Visit());
        Garage.OverrideInitialTabOnce.Value = VehicleType.Skateboard;
        Assert.Equal(VehicleType.Skateboard, Visit());
        // The override served one visit and is used up, so the Bike comes first again. The click
        // on the Skateboard changes the tab too late for this result, but it decides the visit
        // after the restart.
        Assert.Equal(VehicleType.Bike, Visit(() => game.Click("Skateboard")));

        game.Restart();
        Assert.Equal(VehicleType.Skateboard, Visit(() => game.Click("Wing")));
        // The Skateboard now has nothing left to upgrade, and the Wing, clicked last, is bound to
        // level 19, so the choice falls back to the Bike.
        foreach (var track in Vehicles[VehicleType.Skateboard].Data.Values)
            track.SetUpgradeStep(15);
        Assert.Equal(VehicleType.Bike, Visit());
        Assert.Equal(19, Garage.WingsTabButton.Value.LevelRestriction.Value);
    }

    [Fact]
    public void The_last_step_of_a_milestone_takes_the_last_coin_and_begins_a_new_row()
    {
        // Step 4 is the last one of its row, and 220 coins are exactly its price: the purchase
        // leaves 0.
        Vehicles[VehicleType.Bike].Data["Speed"].SetUpgradeStep(4);
        SetCoins(220);
        Open();
        var ratings = Garage.SelectedTab.Value.UpgradeTabButton.Value.UpgradeParameters;
        var levels = 0;
        Garage.PlayLevelChangeAnimation.Raised += () => levels++;

        game.Click("Upgrade");

        Assert.Equal((1, 2, 20, 280), (levels, ratings[0].Level.Value, ratings[0].Value.Value, ratings[0].Price.Value));
        // The row on show is the one of the new milestone, so none of its boxes may be filled yet.
        Assert.DoesNotContain(ratings[0].Steps, step => step.IsUpgraded.Value);
        Assert.DoesNotContain(ratings, rating => rating.CanUpgrade.Value);
        Assert.Equal(0, game.Resolve<InventoryStorage>().QuantityOf(ItemType.SoftCurrency));
    }

    [Fact]
    public void A_full_rating_sells_nothing_more()
    {
        SetCoins(1000);
        Open();
        // The track brings the number down to its last step. This happens after Open, so the
        // screen that is already showing has to follow the data.
        Vehicles[VehicleType.Bike].Data["Speed"].SetUpgradeStep(int.MaxValue);
        var rating = Garage.SelectedTab.Value.UpgradeTabButton.Value.UpgradeParameters.First(each => each.IsMaxState.Value);
        List<string> answers = [];
        rating.Upgraded.Raised += () => answers.Add("upgraded");
        rating.UpgradeFailed.Raised += () => answers.Add("refused");

        // The command is run directly, so the refusal is tested without regard to what the button
        // does for a full rating.
        rating.Upgrade.Execute();

        Assert.Equal(["refused"], answers);
        Assert.Equal(1000, game.Resolve<InventoryStorage>().QuantityOf(ItemType.SoftCurrency));
    }

    [Fact]
    public void Skins_that_are_due_together_are_presented_one_after_the_other()
    {
        // The Bike has three tracks, so step 9 on each makes 27 steps, the same number that
        // A_locked_skin_is_only_shown reads as the power needed for bike_nova. That makes both
        // skins due at once.
        foreach (var track in Vehicles[VehicleType.Bike].Data.Values)
            track.SetUpgradeStep(9);
        // Open would not do here, because it waits for the garage, and the reward screens come
        // before it.
        game.Click("Garage tab");

        foreach (var skin in (string[])["bike_iron", "bike_nova"])
        {
            game.WaitFor<RewardScreen>();
            // The skin is already on the vehicle while its reward screen is showing.
            Assert.Equal(skin, Vehicles[VehicleType.Bike].Skin.Value.Config.Id);
            TestGame.Press(Key.Escape);
            TestGame.Run(1);
        }
        game.WaitFor<GarageScreen>();
        Assert.True(IsWorkshopOn);
    }

    [Fact]
    public void The_badge_is_there_for_new_things_and_for_upgrades_that_can_be_paid()
    {
        var alert = game.Resolve<GarageScreenAlertsDispatcher>().HasAlert;
        Visit(() =>
        {
            game.Click("Skateboard");
            game.Click("Bike");
            // Looking at both tabs is not enough to clear the badge; it is read as gone after Next
            // has been clicked and the garage left.
            Assert.True(alert.Value);
            game.Click("Next");
        });
        Assert.False(alert.Value);
        // 100 coins pay for a first upgrade, as the test with the keys shows, so the badge returns
        // with nothing new to see.
        SetCoins(100);
        Assert.True(alert.Value);
    }

    [Fact]
    public void A_locked_skin_is_only_shown()
    {
        Visit(() =>
        {
            game.Click("Skateboard");
            game.Click("Next");
            Assert.Contains("REACH LEVEL 11", TestGame.Texts());
            game.Click("Bike");
            game.Click("garage.skins");
            game.Click("bike_nova");
            // A locked skin can be selected and names the power it asks for. Going back to the
            // upgrades must clear the locked state, and the skin worn at the end must still be the
            // one from before.
            Assert.Equal((true, 27), (Garage.IsLockedContent.Value, Garage.CombatPowerRestriction.Value));
            game.Click("garage.upgrades");
            Assert.False(Garage.IsLockedContent.Value);
        });
        Assert.Equal("bike_blaze", Vehicles[VehicleType.Bike].Skin.Value.Config.Id);
    }

    [Fact]
    public void Between_races_a_way_through_the_store_leads_back_to_the_button_that_is_waited_for()
    {
        game.FinishAs(3);
        // The condition acts as well as asks: it presses Escape until the garage is the open
        // window, so the test needn't know how many screens follow a race.
        game.Expect(() =>
        {
            if (game.Window is not GarageScreen)
                TestGame.Press(Key.Escape);
            return game.Window is GarageScreen;
        }, 10, "garage");
        // With no coins the click on Upgrade must lead to the screen about missing money, which is
        // the way into the store.
        SetCoins(0);
        game.Click("Upgrade");
        game.WaitFor<NotEnoughMoneyScreen>();
        game.Click("STORE");
        game.WaitFor<StoreScreen>();
        Assert.False(IsWorkshopOn);

        game.Click("Back");
        game.WaitFor<GarageScreen>();
        Assert.True(IsWorkshopOn);
        game.GoToNextGrid();
        Assert.False(IsWorkshopOn);
    }

    [Fact]
    public void Keys_alone_buy_an_upgrade_whose_box_flashes()
    {
        SetCoins(100);
        Open();
        var flashes = 0;
        // Listens to the boxes of all ratings, so that a flash of a wrong box would be counted
        // too.
        foreach (var step in Garage.SelectedTab.Value.UpgradeTabButton.Value.UpgradeParameters.SelectMany(rating => rating.Steps))
            step.PlayUpgradeEffect.Raised += () => flashes++;
        // Stops after 20 presses, so that a button that can't be reached by Tab ends in a failed
        // assert and not in an endless loop.
        for (var press = 0; press < 20 && EventSystem.Selected?.Name != "Upgrade"; press++)
            TestGame.Press(Key.Tab);
        TestGame.Press(Key.Enter);

        // One bought step gives a combat power of 1 and one flash.
        Assert.Equal((1, 1), (Vehicles[VehicleType.Bike].CombatPower, flashes));
    }

    void SetCoins(int coins) => game.Resolve<InventoryStorage>().Set(ItemType.SoftCurrency, coins, null);

    void Open()
    {
        game.Click("Garage tab");
        game.WaitFor<GarageScreen>();
    }

    /// <summary>Gives the tab that it opened on.</summary>
    VehicleType Visit(Action? meanwhile = null)
    {
        Open();
        // Read before meanwhile runs, so that clicks made during the visit don't change the
        // answer.
        var first = Garage.SelectedTab.Value.VehicleType;
        meanwhile?.Invoke();
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
        TestGame.Run(0.3f);
        return first;
    }
}
