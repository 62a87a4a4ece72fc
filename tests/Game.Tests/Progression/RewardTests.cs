/*
 * Checks what rewards hand out and how their size and the power asked for are worked out. Contents
 * go through GameContentGrantingSystem in a running game, and the tests then read ownership,
 * inventory or the computed amounts. Where something has to last, the game is restarted and the
 * services are resolved again, since the old objects belong to the previous run.
 */
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine.Input;
using Dova.GameContent;
using Dova.Inventory;
using Dova.PlayerProfile;
using Dova.RaceReward;
using Dova.UI.Rewards;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class RewardTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Grants a suite, an owned avatar and an unowned one in a single call. The null between them
    /// checks that an empty entry does not stop the contents that come after it.
    /// </summary>
    [Fact]
    public void A_suite_brings_its_pieces_and_an_avatar_is_new_only_once()
    {
        var wardrobe = game.Resolve<WardrobeCustomizationDataManager>();
        // The pattern asks for at least one piece; with an empty suite the final check would look
        // at the suite alone and prove nothing about pieces.
        var suite = wardrobe.WardrobeItemConfigs.OfType<SuiteItemConfig>().First(suite => suite.Items is [_, ..]);
        var avatars = game.Resolve<AvatarCustomizationDataManager>().Items.Values;
        var (owned, fresh) = (avatars.First(avatar => avatar.IsOwned.Value), avatars.First(avatar => !avatar.IsOwned.Value));

        game.Resolve<GameContentGrantingSystem>().Process(
            [new WardrobeItemContent { Config = suite }, null, new AvatarItemContent { Avatar = owned.Config },
             new AvatarItemContent { Avatar = fresh.Config }],
            "test");

        Assert.Equal((false, true, true), (owned.IsNew.Value, fresh.IsNew.Value, fresh.IsOwned.Value));
        Assert.All(suite.Items!.Select(piece => piece.ItemConfig.Id).Append(suite.Id), id => Assert.True(wardrobe.Items[id].IsOwned.Value));
    }

    /// <summary>
    /// The ratings are raised one after the other. The purse stays at 200 while one of them still
    /// lags and reaches 320 only with the third, whereas the power grows at each step: 10, 15, 20.
    /// </summary>
    [Fact]
    public void Purses_follow_the_weakest_rating_upwards_and_a_new_vehicle_takes_nothing_away()
    {
        var vehicles = game.Resolve<VehiclesDataManager>().Data;
        ParameterUpgradeData[] ratings = [.. vehicles[VehicleType.Bike].Data.Values];
        vehicles[VehicleType.Bike].IsUnlocked.Value = true;
        List<int> purses = [], powers = [];

        foreach (var rating in ratings)
        {
            rating.SetUpgradeStep(5);
            purses.Add(Purse());
            powers.Add(Power());
        }
        // A newly unlocked vehicle comes with ratings that were not raised. The last two purses,
        // before and after the restart, must still be 320.
        vehicles[VehicleType.Skateboard].IsUnlocked.Value = true;
        purses.Add(Purse());
        game.Restart();
        purses.Add(Purse());

        Assert.Equal([200, 200, 320, 320, 320], purses);
        // The fourth power is read here, after the restart, and must equal the third.
        Assert.Equal([10, 15, 20, 20], powers.Append(Power()));

        int Power() => game.Resolve<CombatPowerDataManager>().CurrentCombatPower.Value;

        int Purse() => game.Resolve<ContentAmountSystem>().GetTotalAmount(game.Resolve<IRaceRewardProvider>().GetReward(0)!.Rewards, ItemType.SoftCurrency);
    }

    /// <summary>
    /// The count of completed levels is one less than the level being played, so level 21 is set up
    /// with 20 completed. Levels 20 and 21 are neighbours and differ by one, 37 and 38.
    /// </summary>
    [Theory]
    [InlineData(1, 5)]
    [InlineData(20, 37)]
    [InlineData(21, 38)]
    [InlineData(2000, 175)]
    public void The_power_that_a_level_asks_for_follows_its_number(int level, int power)
    {
        game.Levels.CompletedCount.Value = level - 1;
        game.Levels.UpdateCurrentLevelIndex();

        Assert.Equal(power, game.Resolve<CombatPowerDataManager>().LevelCombatPowerReq.Value);
    }

    /// <summary>
    /// After the restart the three used adverts still block the offer. Then the calendar moves by a
    /// day with no further restart, so the very controller held in `adverts` has to notice the new
    /// day by itself.
    /// </summary>
    [Fact]
    public void Used_up_adverts_stay_so_over_a_restart_and_come_back_while_the_game_runs()
    {
        game.Resolve<RaceRewardController>().AdCounter.Value = 3;
        game.Restart();
        var adverts = game.Resolve<RaceRewardController>();
        Assert.False(adverts.IsAdAvailable.Value);

        game.TurnCalendar(TimeSpan.FromDays(1));
        TestGame.Run(2);

        Assert.Equal((0, true), (adverts.AdCounter.Value, adverts.IsAdAvailable.Value));
    }

    /// <summary>
    /// The grant happens in Process, before the announcement. Showing the screen, and disabling and
    /// enabling its view model, must not grant again: exactly 2 tokens are added to the quantity
    /// noted beforehand.
    /// </summary>
    [Fact]
    public void What_comes_with_nitro_is_granted_once_however_often_it_is_announced()
    {
        var unlock = new UnlockNitroContent { ExtraRewards = [new InventoryItemContent(ItemType.NitroToken, 2)] };
        var inventory = game.Resolve<InventoryStorage>();
        var before = inventory.QuantityOf(ItemType.NitroToken);
        game.Resolve<GameContentGrantingSystem>().Process(unlock, "test");

        var announced = game.Resolve<RewardContentViewModelFactory>().Create(unlock)!.PlayGrantingAnimation(default);
        var shown = game.WaitFor<UnlockNitroScreen>().ViewModel!;
        shown.Disable();
        shown.Enable();
        // Hiding and showing again must not end the announcement; its task completes only once the
        // player closes the screen.
        Assert.False(announced.IsCompleted);
        TestGame.Press(Key.Escape);

        game.Expect(() => announced.IsCompleted, 2, "end of the announcement");
        Assert.Equal((true, before + 2), (game.Resolve<NitroDataManager>().IsAvailable.Value, inventory.QuantityOf(ItemType.NitroToken)));
    }

    /// <summary>
    /// The JSON gives a level limit and a function but no range, so the range already in the local
    /// config has to stay in force. With only b set, the function yields 126.5, which becomes the
    /// whole number 126.
    /// </summary>
    [Fact]
    public void A_remote_section_without_a_range_keeps_the_local_one()
    {
        var config = game.Resolve<CombatPowerDataManager>().Config;
        Brimlo.Zalbo.gameConfig.CombatPower =
            """{ "ExplicitLevelsCombatPowerFunctions": [{ "MaxLevelNumber": 9, "Function": { "$type": "LinearFunction", "b": 126.5 } }] }""";

        // The loader writes into the same config object that the manager uses, so the requirement
        // has to be computed anew afterwards.
        new RemoteCombatPowerConfigLoader(config).OnEntryPointLoading();
        game.Resolve<CombatPowerDataManager>().UpdateCombatPowerReq();

        Assert.Equal(126, game.Resolve<CombatPowerDataManager>().LevelCombatPowerReq.Value);
    }
}
