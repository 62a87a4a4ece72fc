/*
 * Plays parts of the game and compares what reaches the publisher with expected lines of text.
 * Heard is the common tool: it runs an action and turns the events tracked meanwhile into one line
 * each. The tests cover the form of each event, the funnel of new players, a stored transition,
 * changes of holdings, purchases and device heat. TestGame provides a running game with its
 * services, and Shopper adds the store.
 */
using Brimlo.Native;
using Dova.Analytics;
using Dova.Challenge;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Store;
using Dova.UI;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class AnalyticsTests
{
    /// <summary>What the publisher hears meanwhile: a line each, of the values that aren't empty.</summary>
    static string[] Heard(Action action)
    {
        // The list of tracked events only grows here, so skipping the old count leaves what the
        // action caused.
        var before = ZalboNative.Tracked.Count;
        action();
        // The first property is dropped, as are empty values and the word trackEvent, while zeros
        // stay. That is why a collision reads "collision 250 32 0 0 Beach 3". Quest events are
        // left out, since they can come along with what a test does and would upset exact
        // comparisons.
        return [.. ZalboNative.Tracked.Skip(before)
            .Select(entry => string.Join(' ', entry.PropertyValues().Skip(1).Select(value => $"{value}").Where(value => value is not ("" or "trackEvent"))))
            .Where(line => !line.StartsWith("quest_"))];
    }

    [Fact]
    public void Each_kind_of_event_reaches_the_publisher_in_its_own_form()
    {
        using var game = new TestGame(save: TestGame.After(12));
        var analytics = game.Resolve<AnalyticsService>();
        (IAnalyticsEvent Event, string Line)[] cases =
        [
            (new CollisionAnalyticsEvent(250, "Barrier", 3, 32, "Beach"), "collision 250 32 0 0 Beach 3"),
            (new NitroUseAnalyticsEvent(250, 32, "Beach", 83), "nitro_used 250 32 83 0 Beach"),
            (new PerformanceBenchmarkAnalyticsEvent(58, 2), "performance_benchmark 58 2 0 0"),
            (new UserAvatarChangedAnalyticsEvent("juno"), "avatar_changed 0 0 0 0 juno"),
            (new RewardMultiplierUseAnalyticsEvent(1.5f), "reward_multiplier_use 0 0 0 0 1.5"),
            (new CustomizationEquipAnalyticsEvent("Top", null), """customization_equipped 0 0 0 0 {"slot":"Top"}"""),
        ];

        // Comparing with a list of one line also proves that no event is sent twice or brings
        // another with it.
        Assert.All(cases, one => Assert.Equal([one.Line], Heard(() => analytics.TrackEvent(one.Event))));
        // The time of 12.5 arrives as the whole number 12, whereas the distance inside the JSON
        // keeps its fraction.
        Assert.Equal(["""trackLevelFailed 4 2 12 app_quit {"collisions":3,"distance":512.25} Beach"""],
            Heard(() => analytics.TrackLevelFail("Beach", 4, 2, 12.5f, RaceFailReason.ApplicationQuit, new(3, 512.25f))));
        // A change of zero is no income and no outcome, so nothing may be sent.
        Assert.Empty(Heard(() => analytics.TrackSoftChange(0, 10, "quests")));
        var serializer = game.Resolve<EventsSerializer>();
        // A garment is named by its full type name with an amount of 1, while currency below goes
        // by its item type and real amount. An event without values still leaves an empty object,
        // so the entries of a list keep their places.
        Assert.Equal("""{"reward_type":"Dova.GameContentGranting.WardrobeItemContent","reward_amount":1}""",
            serializer.SerializeEventData(new WardrobeItemContent()));
        Assert.Equal("""[{"reward_type":"SoftCurrency","reward_amount":50},{"side":"YawLeft","place":120},{}]""", serializer.SerializeEventData(new object[]
        {
            new InventoryItemContent { Type = ItemType.SoftCurrency, Amount = 50 },
            new TrickAnalyticsData(new TrickData(new TrickConfig { SpinAxis = TrickSpinAxis.YawLeft }), 120.5f),
            new UserNameChangedAnalyticsEvent(),
        }));
    }

    [Theory]
    [InlineData(0, "first last")]
    [InlineData(1, "")]
    public void The_funnel_takes_new_players_forwards_to_its_last_step_whatever_gaps_it_has(int races, string expected)
    {
        // The steps contain an empty one and an id that stands twice, to show that neither stops
        // the funnel. They are set in prepare so that the game already starts with them.
        using var game = new TestGame(save: TestGame.After(races), prepare: () =>
            Assets.Require<AnalyticsConfig>("configs/services/AnalyticsConfig").FunnelSteps =
            [
                new() { EventId = "a_7", StepName = "first" }, new(), new() { EventId = "b_7", StepName = "replaced" },
                new() { EventId = "b_7", StepName = "skipped" }, new() { EventId = "c_7", StepName = "last" },
            ]);

        // The first "a" gives "first", the second gives nothing, "c" jumps ahead to "last", and
        // "b" then lies behind and is ignored. A player with a race behind him is not new and
        // gives nothing at all.
        var before = Visit("a", "a", "c", "b");
        game.Restart();

        // The restarted game must remember how far the player came, so even "b", which was jumped
        // over, stays silent.
        Assert.Equal((expected, ""), (before, Visit("a", "b", "c")));

        string Visit(params string[] screens)
        {
            var analytics = game.Resolve<AnalyticsService>();
            // The level number is the 7 in the event ids, so screen "a" counts as "a_7".
            analytics.TrackLevelInit("Beach", 7);
            return string.Join(' ', Heard(() => Array.ForEach(screens, analytics.TrackScreen)).Where(line => line.Contains("base_funnel"))
                .Select(line => line.Split(' ')[^1]));
        }
    }

    [Fact]
    public void A_challenge_takes_no_step_of_the_funnel_from_the_next_level()
    {
        using var game = new TestGame();
        var race = game.Race;
        game.Resolve<ChallengeSystem>().StartChallenge(new ChallengeItemData(new ChallengesConfig()) { LevelId = "Beach" });
        // Being loaded isn't enough, as the old race may still be there; the race must also be
        // another object before it can be finished.
        game.Expect(() => game.IsLoaded && game.Race != race, 10, "challenge");

        Assert.Equal("", Steps(() => game.FinishAs(1)));
        game.GoToNextGrid();
        // The level after the challenge still counts as level 1, which shows that the challenge
        // used up no number.
        Assert.Equal("level_1_started level_1_completed", Steps(() => game.FinishAs(1)));

        string Steps(Action action) => string.Join(' ', Heard(action).Where(line => line.Contains("base_funnel")).Select(line => line.Split(' ')[^1]));
    }

    [Fact]
    public void A_stored_transition_that_is_no_json_is_dropped_with_a_warning()
    {
        // The text is stored before the game starts, because it is read during the start. The key
        // has to be gone afterwards, or each later start would meet the same text.
        using var game = new TestGame(prepare: () => Preferences.SetString("AnalyticsRaceTransitionV1", "{oh"));

        Assert.StartsWith("Cannot restore race transition analytics: ", Assert.Single(game.Faults));
        Assert.False(Preferences.HasKey("AnalyticsRaceTransitionV1"));
    }

    [Fact]
    public void Holdings_clothes_and_vehicles_are_followed()
    {
        using var game = new TestGame(save: Shopper.With(5, races: 1));
        var (inventory, meta) = (game.Resolve<InventoryStorage>(), game.Resolve<IAnalyticsMetaInfoProvider>());
        var top = game.Resolve<WardrobeCustomizationDataManager>().WardrobeItemConfigs.Last(item => item.Type == WardrobeItemType.Top);

        // Amounts are positive both ways, with the direction in the event's name. Soft and hard
        // currency have events of their own, while stars use the general form with its zeros.
        Assert.Equal(["trackSoftOutcome 2 5 store_buy", "trackHardIncome 1 5 cheats", "Stars_outcome 3 5 0 0 quests",
            $$"""customization_equipped 0 0 0 0 {"slot":"Top","name":"{{top.Id}}"}"""], Heard(() =>
        {
            inventory.Spend(ItemType.SoftCurrency, 2, ContentChangeSource.Store);
            inventory.Add(ItemType.HardCurrency, 1, ContentChangeSource.Cheats);
            inventory.Spend(ItemType.StarCurrency, 3, ContentChangeSource.Quests);
            game.Resolve<CharacterDataManager>().EquippedItems[WardrobeItemType.Top].Value = top;
        }));

        var wing = game.Resolve<VehiclesDataManager>().Data[VehicleType.Wing];
        var (part, track) = wing.Data.First();
        // The part is upgraded while the vehicle is locked, so the report has to stay silent about
        // it and then show step 2 as soon as it is unlocked.
        track.SetUpgradeStep(2);
        Assert.DoesNotContain("Wing", meta.MetaInfo);
        wing.IsUnlocked.Value = true;
        Assert.Contains($$"""{"Name":"Wing","Skin":"{{wing.Skin.Value.Config.Id}}","Parts":[{"Name":"{{part}}","Upgrade":2}""", meta.MetaInfo);
    }

    [Fact]
    public void Real_money_is_reported_with_its_outcome_and_clothes_with_their_price()
    {
        using var game = new TestGame(save: Shopper.With(100_000));
        var shopper = new Shopper(game);
        // Takes the first offer that fits instead of a fixed id, so the test survives changes to
        // the store's content.
        var real = shopper.Store.StoreItemsData.First(item =>
            item.Definition is { PriceCurrency: PriceCurrency.Real, MainReward: InventoryItemContent }).Definition;
        var clothes = shopper.Store.StoreItemsData.First(item =>
            item.Definition is { PriceCurrency: PriceCurrency.Star, MainReward: WardrobeItemContent }).Definition;

        Assert.Contains(Heard(() =>
        {
            game.Click("Store tab");
            game.WaitFor<StoreScreen>();
            TestGame.Run(1);
        }), line => line.StartsWith("iap_offer ") && line.EndsWith(real.Id));
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
        Assert.Equal([$"iap_attempt 1 0 0 0 shop {real.Id}", $"iap_result 1 0 0 0 shop {real.Id}"], Heard(() =>
        {
            // Cancelling still has to give both an attempt and a result. The answer goes to the
            // purchase's dialog, and the second that follows leaves time for the result to arrive.
            shopper.Store.SubmitPurchase(real.Id, "shop", PurchaseActionType.User);
            shopper.Answer("common.cancel");
            TestGame.Run(1);
        }));
        // No frame runs here, so a purchase for stars has to be finished and reported before
        // SubmitPurchase returns.
        var bought = Heard(() => shopper.Store.SubmitPurchase(clothes.Id, "shop", PurchaseActionType.User));
        Assert.Contains($"\"method\":\"Star\",\"price\":{clothes.Price}", Assert.Single(bought, line => line.StartsWith("customization_bought")));
        Assert.DoesNotContain(bought, line => line.StartsWith("iap_"));
    }

    [Fact]
    public void Heat_is_reported_for_as_long_as_the_device_has_a_service_for_it()
    {
        using var game = new TestGame();
        var device = new HotDevice();
        // The device is set after the game has started, so the service has to follow a change of
        // the instance, not just look at it once.
        DevicePerformance.Instance = device;

        Assert.StartsWith("thermal_throttling 2 62 ", Assert.Single(Heard(device.Warn)));
        DevicePerformance.Instance = null;
        // The old device still raises its event, so silence means that the service has let go of
        // it.
        Assert.Empty(Heard(device.Warn));
    }

    sealed class HotDevice : IDevicePerformance
    {
        public event Action<ThermalMetrics>? ThermalEvent;

        /// <summary>
        /// Without a listener the event is null, and Warn then does nothing.
        /// </summary>
        public void Warn() => ThermalEvent?.Invoke(new(ThermalWarning.Throttling, 0.625f, 0));
    }
}
