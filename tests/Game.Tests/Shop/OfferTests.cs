/*
 * Checks what the game offers beside its ordinary purchases: bundles, chests, free gems, VIP,
 * freedom from adverts, the adverts themselves and the turns that offers take. Most tests start a
 * TestGame, some from a prepared save, act through the screen, a Shopper or resolved managers, and
 * then read balances or the events that Shopper.Take returns and clears. Time is moved by
 * TurnCalendar or a ManualClock, so cooldowns pass without waiting. The tests of turns and of
 * chest cooldowns build their objects directly, without a game.
 */
using Brimlo.Native;
using Dova.Ads;
using Dova.CharacterMeta;
using Dova.ChestOffer;
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.FreeGemsOffer;
using Dova.GameContent;
using Dova.Inventory;
using Dova.NoAdsOffer;
using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.UI;
using Dova.UI.Style;
using Dova.Vehicles;
using Dova.VipOffer;
using Newtonsoft.Json;

namespace Dova.Game.Tests;

public sealed class OfferTests
{
    /// <summary>
    /// The worth is the full price over the discounted one: 40 off gives 100 / 60 = 1.67, expected
    /// as 2, and 60 off gives 2.5, expected as 3, so rounding a half to the even number would fail.
    /// At 100 the division has no result, and 1 is expected.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(40, 2)]
    [InlineData(60, 3)]
    [InlineData(90, 10)]
    [InlineData(100, 1)]
    public void A_bundle_is_worth_a_whole_number_of_times_its_price(int discount, int times) =>
        Assert.Equal(times, BundleOfferScreenViewModel.ValueOf(discount));

    /// <summary>It fails for a bundle that isn't in the catalogue, whose item doesn't mark it, or that shares another's record.</summary>
    [Fact]
    public void A_bundle_that_is_bought_stays_bought_and_no_other_with_it()
    {
        using var game = new TestGame(save: Shopper.With(0));
        var (shopper, bundles) = (new Shopper(game), game.Resolve<IReadOnlyList<BundleOfferDataManager>>());
        foreach (var bundle in bundles)
        {
            shopper.Store.SubmitPurchase(bundle.Config.OfferItemDef.Id, bundle.Config.Placement, default);
            shopper.Answer("till.buy");
            var save = new SaveData();
            // All bundles write into the same SaveData, as in a real save, so two that use one
            // record get in each other's way here and the check below sees it.
            foreach (var each in bundles)
                each.Save(ref save);
            // Cleared before loading, so that a true afterwards can come from nothing but the
            // save.
            bundle.IsPurchased = false;
            foreach (var each in bundles)
                each.Load(save);
            Assert.Equal([bundle.Config.Name], bundles.Where(each => each.IsPurchased).Select(each => each.Config.Name));
            // The next round expects its own bundle alone, so this one must not stay marked.
            bundle.IsPurchased = false;
        }
    }

    /// <summary>A bundle that has shown itself stays away for a while, and for good when its time is up.</summary>
    [Fact]
    public void A_bundle_comes_by_itself_again_only_after_its_cooldown_and_never_when_it_has_run_out()
    {
        using var game = new TestGame(save: TestGame.After(50));
        var bundle = game.Resolve<IReadOnlyList<BundleOfferDataManager>>()[0];
        (TimeSpan duration, TimeSpan cooldown) = (bundle.Config.Duration, bundle.Config.Cooldown);
        // The pauses add up: the bundle is presented at once, after half its duration, and after a
        // further full cooldown. The second time falls within the cooldown; by the third the
        // cooldown is over, but so is the time of the bundle.
        Assert.Equal([true, false, false], new[] { TimeSpan.Zero, duration / 2, cooldown }.Select(pause =>
        {
            game.TurnCalendar(pause);
            // Present finishes at once with false when it declines. A task that is still running
            // means that the window is open, so it counts as shown.
            var isShown = bundle.CreatePresenter(game.Resolve<CommandsFactory>()).Present() is not { IsCompletedSuccessfully: true, Result: false };
            TestGame.Run(1);
            return isShown;
        }));
    }

    /// <summary>One by one: the clothes of a later bundle may take the place of an earlier one's.</summary>
    [Fact]
    public void What_a_bundle_brings_is_ridden_and_worn_at_once_and_after_a_restart()
    {
        using var game = new TestGame(save: Shopper.With(0));
        for (var i = 0; i < game.Resolve<IReadOnlyList<BundleOfferDataManager>>().Count; i++)
        {
            // Fetched by index in each round, because the restart at the end of the round before
            // came after the last lookup.
            var bundle = game.Resolve<IReadOnlyList<BundleOfferDataManager>>()[i];
            bundle.CreateShowCommand(game.Resolve<CommandsFactory>()).Execute();
            game.Expect(() => game.Window is BundleOfferScreen, 2, bundle.Look.Name);
            game.Click("Real price");
            new Shopper(game).Answer("till.buy");
            game.Expect(() => game.Window is not BundleOfferScreen, 5, "end of the purchase");
            // Checked twice, before and after the restart: the first shows that the purchase puts
            // the rewards to use, the second that this was saved.
            AssertInUse(bundle.Config.OfferItemDef.Rewards);
            game.Restart();
            AssertInUse(game.Resolve<IReadOnlyList<BundleOfferDataManager>>()[i].Config.OfferItemDef.Rewards);
        }

        // Looks at vehicle skins and wardrobe items and passes over other kinds of reward;
        // Assert.All accepts an empty list, so a bundle without either passes. A skin has to be
        // both selected on its vehicle and owned, a garment has to be in the slot of its type.
        void AssertInUse(IEnumerable<IGameContent> rewards)
        {
            Assert.All(rewards.OfType<VehicleSkinContent>(), reward =>
            {
                var ridden = game.Resolve<VehiclesDataManager>().Data[reward.Skin.Vehicle.VehicleType].Skin.Value;
                Assert.Equal((reward.Skin.Id, true), (ridden.Config.Id, ridden.IsOwned.Value));
            });
            Assert.All(rewards.OfType<WardrobeItemContent>(), reward =>
                Assert.Equal(reward.Config, game.Resolve<CharacterDataManager>().EquippedItems[reward.Config.Type].Value));
        }
    }

    /// <summary>A and B keep their distance from each other, C doesn't, and what is urgent takes no turn.</summary>
    [Fact]
    public void Offers_take_turns_also_over_a_restart_and_some_keep_their_distance()
    {
        var clock = new ManualClock();
        App.Reset(clock);
        List<string> shown = [];
        Turn[] turns = [new("A", shown) { HasInterOffersCooldown = true }, new("B", shown) { HasInterOffersCooldown = true }, new("C", shown),
            new("urgent", shown) { IsUrgent = true, IsDue = false }];
        var (save, gate) = (new SaveData(), new BoolRestriction());
        var offers = Start();
        // The gate is still closed, so this race shows nothing. It must not use up a turn either:
        // A is first once the gate opens.
        Ride(races: 1);
        gate.Pass = true;
        // A is shown, then B is due but too close to A, so C comes. In the third race A and B are
        // both held back, and C comes again.
        Ride(races: 3);
        // Exactly the cooldown of five minutes. After C the turn is back at A, which may now be
        // shown.
        clock.UtcNow += TimeSpan.FromMinutes(5);
        Ride(races: 1);
        offers.Save(ref save);
        // The turn is taken from the save, so B follows A. The clock hasn't moved since A, so the
        // distance between offers doesn't outlast the restart, while the order does.
        offers = Start();
        Ride(races: 1);
        // Until now the urgent offer declined in each race and let the others through. Once due,
        // it goes ahead of them.
        turns[^1].IsDue = true;
        Ride(races: 1);
        Assert.Equal("A C C A B urgent", string.Join(' ', shown));

        // Plays a start of the game: a new presenter reads the current save, which is empty the
        // first time. The turns outlive it, so each must get the new presenter as its tracker
        // before the next race, or they would report to the old one.
        OffersPresenter Start()
        {
            var presenter = new OffersPresenter(new() { Cooldown = new(0, 0, 5, 0), Restrictions = [gate] }, null!,
                new RestrictionsProcessor([new BoolRestrictionProcessor()]), turns);
            Array.ForEach(turns, turn => turn.Tracker = presenter);
            presenter.Load(save);
            presenter.Initialize();
            return presenter;
        }

        void Ride(int races)
        {
            // Turn answers with a finished task, so the whole attempt has to finish at once too.
            // That lets the list be read without waiting.
            for (var race = 0; race < races; race++)
                Assert.True(offers.TryPresentNextAsync().IsCompletedSuccessfully);
        }
    }

    [Fact]
    public void Chests_come_after_their_cooldown_until_all_are_granted()
    {
        var gate = new BoolRestriction();
        var config = new ChestOfferConfig { OfferShowCooldown = 2, Restrictions = [gate], Content = [new() { Id = "a" }, new() { Id = "b" }] };
        var chests = new ChestOfferDataManager(config, new RestrictionsProcessor([new BoolRestrictionProcessor()]));
        Assert.Equal("---", Checks(3));
        gate.Pass = true;
        // The offer is found but StartCooldown isn't called, so the next check still finds "a"
        // without a pause. Asking alone must not start the cooldown.
        Assert.True(chests.CheckAvailableOffer(out _)); // and the game is lost before he has seen them
        // The cooldown of 2 is counted in checks, not in time: after "a" two checks find nothing
        // and the next one finds it again, as it hasn't been granted.
        Assert.Equal("a--a", Checks(4));
        chests.MarkContentGranted("a");
        // Granting "a" doesn't shorten the cooldown that its last showing started, so "b" comes
        // after two empty checks.
        Assert.Equal("--b", Checks(3));
        chests.MarkContentGranted("b");
        Assert.Equal("----", Checks(4));

        // Gives one character for each check, "-" or the Id, which has a single letter here. The
        // cooldown starts after a find and not after a miss.
        string Checks(int count) => string.Concat(Enumerable.Range(0, count).Select(_ =>
        {
            if (!chests.CheckAvailableOffer(out var offer))
                return "-";
            chests.StartCooldown();
            return offer.Id;
        }));
    }

    [Fact]
    public void A_chest_opens_once_and_grants_once_and_nothing_that_was_found_is_left_behind()
    {
        using var game = new TestGame(save: Shopper.With(0));
        var shopper = new Shopper(game);
        game.FinishAs(6);
        game.GoOn(until: () => game.Window is ChestOfferScreen);
        // Throws away the events of the race, so that the next Take holds those of the chests
        // alone.
        shopper.Take();
        var chests = game.WaitFor<ChestOfferScreen>().ViewModel!.Chests;
        TestGame.ClickAt(TestGame.PlaceOf(Scenes.FindComponents<Plate>().Last(card => card.Owner.Name == "Chest").Owner));
        Assert.True(chests[2].IsOpened.Value);
        // The clicked chest is opened and granted once more, and another is tried for free. A
        // single reward of 250 shows that neither repeats the grant nor gives a second free chest.
        foreach (var chest in new[] { chests[2], chests[0] })
        {
            chest.FreeOpen.Execute();
            chest.GrantReward.Execute();
        }
        Assert.Equal("+250 SoftCurrency chest_open", shopper.Take());

        game.Click("Advert");
        shopper.CloseAdvert();
        // The advert was closed early, so the free chest is still the one that is open.
        Assert.Single(chests, chest => chest.IsOpened.Value);
        game.Click("Advert");
        shopper.WatchAdvert();
        // The second chest is left without collecting its reward. Closing the screen has to grant
        // it, which the last line checks.
        TestGame.Press(Key.Escape);
        game.Expect(() => game.Window is not ChestOfferScreen, 1, "end of the chests");
        Assert.Equal("+2 NitroToken chest_open", shopper.Take());
    }

    /// <summary>
    /// With AdNumber 1 of 3 in the save, two adverts are spent. A new limit of 5 leaves 5 - 2 = 3,
    /// while a limit of 1 would leave -1 and is held at 0. An Amount of 0 isn't taken over, and the
    /// reward is 10.
    /// </summary>
    [Theory]
    [InlineData("{ 'MaxAdsCountBeforeCooldown': 5, 'Amount': 20 }", 3, 20)]
    [InlineData("{ 'MaxAdsCountBeforeCooldown': 1, 'Amount': 0 }", 0, 10)]
    public void A_changed_allowance_of_gem_adverts_counts_at_once(string section, int left, int reward)
    {
        var save = TestGame.After(5) with { FreeGemsOffer = new() { AdNumber = 1, MaxAdsCount = 3, ResetTimestamp = DateTime.MaxValue } };
        using var game = new TestGame(save: save, prepare: () => Deliver(("FreeGems", section)));
        var gems = game.Resolve<FreeGemsOfferPresentationModel>();
        Assert.Equal((left, reward), (gems.AvailableAdsCounter.Value, gems.GemsReward.Value));
        Assert.Equal(left > 0, gems.RewardedAdButton.Value.ShowRewardedVideo.CanExecute.Value);
    }

    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(0, true, 1)]
    [InlineData(2, false, 1)]
    public void Gems_are_for_an_advert_that_was_watched_to_its_end_or_for_one_token(int tokens, bool isWatched, int payments)
    {
        using var game = new TestGame(save: Shopper.With(0));
        var (shopper, gems) = (new Shopper(game), game.Resolve<FreeGemsOfferPresentationModel>());
        game.Click("Store tab");
        game.WaitFor<StoreScreen>();
        game.Resolve<InventoryStorage>().Set(ItemType.AdSkipToken, tokens, null);
        // Executed twice in a row, as by a double click. It may start one advert or take one
        // token, so 2 tokens become 1 and the gems are paid once.
        gems.RewardedAdButton.Value.ShowRewardedVideo.Execute();
        gems.RewardedAdButton.Value.ShowRewardedVideo.Execute();
        // With a token in hand no advert has to be answered, so neither branch runs for the case
        // of 2 tokens.
        if (isWatched)
            shopper.WatchAdvert();
        else if (tokens == 0)
            shopper.CloseAdvert();
        Assert.Equal(Math.Max(0, tokens - 1), shopper.Has(ItemType.AdSkipToken));
        Assert.Equal(payments * gems.GemsReward.Value, shopper.Has(ItemType.HardCurrency));
    }

    /// <summary>In front of the first is the offer to be rid of them.</summary>
    [Fact]
    public void Adverts_come_between_races_but_not_after_a_multiplied_reward_or_for_who_has_paid()
    {
        using var game = new TestGame(save: Shopper.WithoutOffers(Shopper.With(200, races: 30)));
        var (shopper, offers) = (new Shopper(game), 0);
        // Both numbers are running totals. "Gems" brings nothing, the first "Collect" brings the
        // offer and an advert, and the second brings another advert without the offer.
        Assert.Equal([(0, 0), (1, 1), (1, 2)], new[] { "Gems", "Collect", "Collect" }.Select(Ride));

        game.Click("Store tab");
        game.WaitFor<StoreScreen>();
        shopper.DoubleClick(Card()!);
        TestGame.Run(0.5f);
        Assert.Contains("bought no_ads", shopper.Take());
        Assert.Null(Card());
        TestGame.Press(Key.Escape);
        // The same totals as before the purchase: neither the offer nor an advert has come since.
        Assert.Equal((1, 2), Ride("Collect"));

        (int Offers, int Adverts) Ride(string reward)
        {
            // The same pause comes before each ride, so the time since the last advert doesn't
            // explain a difference between them.
            game.TurnCalendar(TimeSpan.FromMinutes(31));
            game.FinishAs(1);
            game.WaitFor<FinishScreen>();
            game.Click(reward);
            game.GoToNextGrid(() => offers += game.Window is FirstInterstitialNoAdsOfferPopup ? 1 : 0);
            // Not each ride ends in an advert, and there is one to watch in some of the cases
            // alone.
            if (Shopper.Advert != null)
                shopper.WatchAdvert();
            return (offers, game.Resolve<AdsDataManager>().InterstitialsViewsCounter);
        }

        // Null when no such card is on the screen, which is what the test expects after the
        // purchase.
        SceneObject? Card() => Scenes.FindComponents<RectTransform>().FirstOrDefault(element => element.Owner.Name == "no_ads")?.Owner;
    }

    [Fact]
    public void A_bundle_that_is_seen_again_runs_out_no_later()
    {
        using var game = new TestGame();
        var bundle = game.Resolve<IReadOnlyList<BundleOfferDataManager>>()[0];
        bundle.ActivateOfferTimer();
        var end = bundle.ExpireTimestamp;
        game.TurnCalendar(TimeSpan.FromMinutes(10));
        // Activating a running timer has to leave its end alone; counting from now would move it
        // ten minutes later.
        bundle.ActivateOfferTimer();
        Assert.Equal(end, bundle.ExpireTimestamp);
    }

    [Fact]
    public void Gems_that_were_taken_under_a_wrong_clock_are_back_the_next_day_and_then_gone_for_that_day()
    {
        // A reset time this far ahead would never come. The day's wait below shows that it doesn't
        // lock the gems for good.
        using var game = new TestGame(save: TestGame.After(5) with { FreeGemsOffer = new() { ResetTimestamp = DateTime.MaxValue } });
        var gems = game.Resolve<FreeGemsOfferPresentationModel>();
        Assert.False(gems.IsFree.Value);
        game.TurnCalendar(TimeSpan.FromDays(1));
        game.Expect(() => gems.IsFree.Value, 5, "free gems");

        gems.Enable();
        gems.Click.Execute();
        // The claim has to be in the save, or a restart would give the gems a second time.
        game.Restart();
        Assert.False(game.Resolve<FreeGemsOfferPresentationModel>().IsFree.Value);
    }

    [Fact]
    public void A_new_term_of_VIP_brings_its_tokens_at_once_and_a_restart_no_more()
    {
        using var game = new TestGame();
        var (shopper, vip) = (new Shopper(game), game.Resolve<VipOfferDataManager>());
        vip.ExtendDuration(TimeSpan.FromMinutes(1));
        game.TurnCalendar(TimeSpan.FromMinutes(2));
        game.Expect(() => shopper.Has(ItemType.AdSkipToken) == 0, 5, "end of the term");
        Assert.False(vip.IsActive.Value);
        // The first term brought its tokens two minutes ago. A new term doesn't wait for the next
        // refill but fills them up at once.
        vip.ExtendDuration(TimeSpan.FromDays(1));
        Assert.Equal(vip.Config.AdSkipCount, shopper.Has(ItemType.AdSkipToken));

        // Two are spent so that a refill at the restart would show: the count would be back at
        // AdSkipCount.
        game.Resolve<InventoryStorage>().Spend(ItemType.AdSkipToken, 2, null);
        game.Restart();
        Assert.Equal(vip.Config.AdSkipCount - 2, new Shopper(game).Has(ItemType.AdSkipToken));
    }

    [Fact]
    public void VIP_takes_no_tokens_from_who_has_more()
    {
        using var game = new TestGame();
        var vip = game.Resolve<VipOfferDataManager>();
        // Five above the allowance. The tokens are filled up to AdSkipCount, neither set to it nor
        // added on top, so a larger stock stays as it is.
        game.Resolve<InventoryStorage>().Set(ItemType.AdSkipToken, vip.Config.AdSkipCount + 5, null);
        vip.ExtendDuration(TimeSpan.FromDays(1));
        Assert.Equal(vip.Config.AdSkipCount + 5, new Shopper(game).Has(ItemType.AdSkipToken));
    }

    [Fact]
    public void Remote_sections_set_adverts_chests_and_quests()
    {
        using var game = new TestGame(prepare: () => Deliver(
            ("Ads", "{ 'DefaultAdCounterRestriction': 7 }"),
            ("ChestOffer", "{ 'LevelRestriction': 31, 'ShowCooldown': 9 }"),
            ("Quests", "{ 'Restrictions': [] }")));
        var chests = game.Resolve<ChestOfferDataManager>().Config;
        Assert.Equal(7, Assets.Require<AdsConfig>("configs/shop/AdsConfig").DefaultAdCounterRestriction);
        // Single also demands that the remote level replaces the restriction in the config and
        // doesn't add a second one beside it.
        Assert.Equal((31, 9), (chests.Restrictions.OfType<LevelPassedRestriction>().Single().LevelNumber, chests.OfferShowCooldown));
        Assert.Empty(game.Resolve<Quests.QuestsDataManager>().Config.Restrictions!);
    }

    [Fact]
    public void Remote_lengths_of_VIP_are_granted_and_add_up_also_with_no_time_between_top_ups()
    {
        using var game = new TestGame(prepare: () =>
        {
            Deliver(("VipOffer", "{ 'AdSkipCount': 3, 'NitroChargeSpeedMultiplier': 0, 'OfferVariantsDuration': [{ 'Hours': 36 }] }"));
            // An empty cooldown leaves no time between two top-ups, which the purchases below have
            // to survive.
            Assets.Require<VipOfferConfig>("configs/shop/VipOfferConfig").AdSkipCountResetCooldown = new();
        });
        var (shopper, vip) = (new Shopper(game), game.Resolve<VipOfferDataManager>());
        foreach (var id in new[] { "vip_1", "vip_7" })
        {
            shopper.Store.SubmitPurchase(id, "test", default);
            shopper.Answer("till.buy");
        }
        // The one remote length, 36 hours, goes to vip_1, and vip_7 keeps its 7 days: 1.5 + 7 =
        // 8.5.
        Assert.Equal(8.5, (vip.ExpirationTimestamp - Time.LocalNow).TotalDays, 3);
        // Two purchases leave 3 tokens and not 6, as they fill up to the count. The multiplier of
        // 0 isn't taken over, and 1.25 stands.
        Assert.Equal((3, 1.25f), (shopper.Has(ItemType.AdSkipToken), vip.NitroChargeSpeedMultiplier));
    }

    [Theory]
    [InlineData(AdsBannerDisplayMode.Default, true)]
    [InlineData(AdsBannerDisplayMode.RaceOnly, false)]
    public void The_banner_takes_its_room_under_the_right_windows_until_the_player_is_rid_of_adverts(AdsBannerDisplayMode mode, bool isAtStart)
    {
        using var game = new TestGame(prepare: () =>
        {
            // Without restrictions the display mode alone decides whether the banner is there at
            // the start.
            var config = Assets.Require<AdsConfig>("configs/shop/AdsConfig");
            (config.AdBannerRestrictions, config.BannerDisplayMode) = ([], mode);
        });
        var ads = game.Resolve<IAdsService>();
        Assert.Equal(isAtStart, ads.IsBannerActive.Value);
        // Riding off brings the banner in both modes, so the rest of the test is the same for
        // both.
        TestGame.Steer(0, 1);
        TestGame.Run(1);
        var area = ((Component)game.Window!).Owner.GetComponentInChildren<SafeArea>()!.Transform.Rectangle!;
        var raised = area.WorldRect.Y;
        var height = ads.BannerSize;
        // With a height of 0 the comparison of positions below would hold even if the banner took
        // no room.
        Assert.True(height > 0);
        Assert.Contains("test advert", TestGame.Texts());

        ads.IsNoAdsMode = true;
        // Asking for the banner again must not bring it back once adverts are off. The window then
        // sinks by exactly the banner's height.
        ads.SetBannerActive(true);
        TestGame.Run(0.1f);
        Assert.Equal(height, raised - area.WorldRect.Y, 1);
        Assert.DoesNotContain("test advert", TestGame.Texts());
    }

    /// <summary>
    /// An offer that is its own presenter and writes its Id into a shared list when shown. It is
    /// available throughout, so a refusal comes from Present and not from IsAvailable.
    /// </summary>
    sealed class Turn(string id, List<string> shown) : IOffer, IOfferPresenter
    {
        public IOfferPresentationTracker Tracker = null!;
        public bool IsDue = true;

        public string Id => id;

        public bool HasInterOffersCooldown { get; init; }

        public bool IsUrgent { get; init; }

        public bool IsAvailable => true;

        public OfferLook Look => null!;

        public IOfferPresenter CreatePresenter(CommandsFactory commands) => this;

        public IShowOfferCommand CreateShowCommand(CommandsFactory commands) => null!;

        public void UpdateState() { }

        /// <summary>
        /// Reports to the tracker when it is shown and not when it declines, so a declined attempt
        /// starts no cooldown and leaves no trace. The result false lets the presenter go on to
        /// another offer.
        /// </summary>
        public Task<bool> Present()
        {
            if (IsDue)
            {
                shown.Add(id);
                Tracker.Track(this);
            }
            return Task.FromResult(IsDue);
        }
    }

    /// <summary>
    /// Replaces the whole remote configuration. Each section stays a string of JSON inside the
    /// outer JSON, under its name in game_settings; a name given twice makes ToDictionary throw.
    /// Call it in prepare, so that it is there when the game reads its settings.
    /// </summary>
    static void Deliver(params (string Name, string Json)[] sections) =>
        ZalboNative.Script.Configuration = JsonConvert.SerializeObject(new { game_settings = sections.ToDictionary() });
}
