/*
 * Plays the whole game against a real save file, stops it with or without a kill, and compares
 * what the restarted game knows with what the player had. Progress reaches the disk some time
 * after a change, so tests run a little over one or two seconds, or finish the disk work, before
 * they look. Restart replaces the game's services, so anything resolved earlier, a Shopper
 * included, has to be fetched again afterwards. Tests about time move the calendar with
 * TurnCalendar instead of waiting.
 */
using Dova.Challenge;
using Dova.ChestOffer;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Persistence;
using Dova.Quests;
using Dova.Store;
using Dova.TrophyRoad;
using Dova.VipOffer;
using Stowa;

namespace Dova.Game.Tests;

/// <summary>The game is killed and started again, and nothing is missing.</summary>
public sealed class SavingTests
{
    const int Money = 500;

    [Fact]
    public void Nothing_is_written_while_a_race_is_ridden()
    {
        using var game = new TestGame(save: Shopper.With(Money));
        Devices.Press(Key.W);
        TestGame.Run(1.1f);
        // Waits for writes that are already under way; otherwise one of them could land after the
        // text below is read and look like a save made during the race.
        BackgroundWork.Disk.Finish();
        var before = TestGame.SaveFile.Load()!.Data;
        // Gives the game something unsaved, without which an unchanged file would prove nothing.
        game.Resolve<InventoryStorage>().Add(ItemType.SoftCurrency, 5, null);
        TestGame.Run(3);
        BackgroundWork.Disk.Finish();
        Assert.Equal(before, TestGame.SaveFile.Load()!.Data);
    }

    /// <summary>
    /// The purchase takes 25 of the 500 hard currency and adds 400 soft. In the second case a race
    /// starts right after it, and the purchase must still reach the disk although saving rests
    /// during a race.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purchase_outlives_a_kill_a_second_later(bool startsRace)
    {
        using var game = new TestGame(save: Shopper.With(Money));
        var shopper = new Shopper(game);
        shopper.Store.SubmitPurchase("coins_1", null, PurchaseActionType.User);
        if (startsRace)
            Devices.Press(Key.W);
        TestGame.Run(1.1f);

        game.Restart(isKilled: true);

        shopper = new Shopper(game);
        Assert.Equal((Money - 25, Money + 400), (shopper.Has(ItemType.HardCurrency), shopper.Has(ItemType.SoftCurrency)));
    }

    [Fact]
    public void A_ticket_is_spent_when_its_challenge_has_been_ridden()
    {
        var save = Shopper.With(0) with { Challenge = new() { IsUnlocked = true } };
        save.Inventory.Items![(byte)ItemType.TicketCurrency] = 2;
        using var game = new TestGame(save: save, prepare: () =>
        {
            // With both switches off a finished challenge leaves the list, so the one counted as
            // available at the end is a new one.
            var config = Assets.Require<ChallengesConfig>("configs/progression/ChallengesConfig");
            (config.IsInfinite, config.KeepAfterCompletion) = (false, false);
        });
        EnterChallenge();
        Devices.Press(Key.W);
        TestGame.Run(3);
        // Even when the game loses focus before the kill, a challenge that was only begun costs no
        // ticket.
        App.SetFocus(false);
        game.Restart(isKilled: true);
        // Tickets, available challenges, completed challenges and soft currency, in this order.
        Assert.Equal((2, 1, 0, 0), Account());

        EnterChallenge();
        game.FinishAs(3);
        TestGame.Run(0.1f);
        game.Restart(isKilled: true);
        // An empty list gets a new one at the start.
        Assert.Equal((1, 1, 1, 260), Account());

        void EnterChallenge()
        {
            var left = game.Race;
            Assert.True(game.Resolve<ChallengeSystem>().TryStartChallenge(game.Resolve<ChallengesDataManager>().AvailableChallenges[0]));
            // The old race counts as loaded until the new one replaces it, so waiting for IsLoaded
            // alone could end at once.
            game.Expect(() => game.IsLoaded && game.Race != left, 10, "challenge");
        }

        (int, int, int, int) Account()
        {
            var (shopper, challenges) = (new Shopper(game), game.Resolve<ChallengesDataManager>());
            return (shopper.Has(ItemType.TicketCurrency), challenges.AvailableChallenges.Count, challenges.CompletedChallenges.Count,
                shopper.Has(ItemType.SoftCurrency));
        }
    }

    /// <summary>
    /// Using nitro lowers the count from 3 to 2 at once in the running game, but a restart in the
    /// middle of the race brings the token back. Only a finished race makes the loss last.
    /// </summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 2)]
    public void A_token_for_nitro_is_spent_when_its_race_has_been_ridden(bool isFinished, int left)
    {
        using var game = new TestGame(save: Shopper.With(0));
        game.Resolve<InventoryStorage>().Set(ItemType.NitroToken, 3, null);
        Devices.Press(Key.W);
        TestGame.Run(2);
        TestGame.Press(Key.N);
        Assert.Equal(2, new Shopper(game).Has(ItemType.NitroToken));
        if (isFinished)
            game.Race.Resolve<Core.Levels.RaceSystem>().FinishRace();

        game.Restart();
        Assert.Equal(left, new Shopper(game).Has(ItemType.NitroToken));
    }

    [Fact]
    public void A_level_chosen_on_the_results_leaves_the_pay_with_the_player()
    {
        using var game = new TestGame(save: Shopper.With(0));
        game.FinishAs(1);
        game.WaitFor<UI.FinishScreen>();
        game.Load(game.Level);
        // Read after the level has changed, so this is the balance the player sees there, and the
        // restart must not lower it.
        var coins = new Shopper(game).Has(ItemType.SoftCurrency);
        game.Restart();
        // The check for more than 0 keeps two empty accounts from passing as equal.
        Assert.Equal((true, coins), (coins > 0, new Shopper(game).Has(ItemType.SoftCurrency)));
    }

    [Fact]
    public void The_developers_panel_goes_back_to_its_last_save()
    {
        using var game = new TestGame(save: Shopper.With(Money));
        var panel = game.Resolve<IReadOnlyList<EntryPoint.IGameEntryPointLoadable>>().OfType<Debugging.GameDebugOptions>().Single();
        panel.Save();
        game.Resolve<InventoryStorage>().Set(ItemType.SoftCurrency, 1, null);
        // Leaves time for the ordinary save to take in the 1, so the panel has to return to its
        // own save and not just to the latest one.
        TestGame.Run(2.1f);
        panel.Load();
        Assert.Equal(Money, new Shopper(game).Has(ItemType.SoftCurrency));
    }

    /// <summary>
    /// A chest left closed is offered again at the first check. An opened one gives 250 coins, and
    /// the next offer comes only after 15 refused checks.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, "chests_1")]
    [InlineData(true, 250, 15, "chests_2")]
    public void An_opened_chest_is_the_players_and_closed_ones_wait_for_him(bool isOpened, int coins, int wait, string next)
    {
        using var game = new TestGame(save: Shopper.With(0));
        game.FinishAs(6);
        game.GoOn(until: () => game.Window is ChestOfferScreen);
        // Taken once the chest screen is up, so the pay for the race is not counted as the
        // chest's.
        var before = new Shopper(game).Has(ItemType.SoftCurrency);
        if (isOpened)
            game.Click("chest.open");
        TestGame.Run(1.1f);

        game.Restart(isKilled: true);

        Assert.Equal(before + coins, new Shopper(game).Has(ItemType.SoftCurrency));
        var (chests, waited) = (game.Resolve<ChestOfferDataManager>(), 0);
        ChestOfferContentDefinition? found;
        // No frame runs in this loop, so the checks themselves count the wait down. The limit of
        // 99 stops it if no offer ever comes.
        while (!chests.CheckAvailableOffer(out found) && waited < 99)
            waited++;
        Assert.Equal((wait, next), (waited, found?.Id));
    }

    [Fact]
    public void A_term_of_VIP_that_a_wrong_clock_has_ended_goes_on_when_that_is_set_right()
    {
        using var game = new TestGame();
        var vip = game.Resolve<VipOfferDataManager>();
        vip.ExtendDuration(TimeSpan.FromDays(7));
        game.TurnCalendar(TimeSpan.FromDays(31));
        game.Expect(() => !vip.IsActive.Value, 3, "end of the term");
        game.TurnCalendar(TimeSpan.FromDays(-31));
        game.Expect(() => vip.IsActive.Value, 3, "VIP");
        // The ad skips of the term must be there once, not a second time for its return.
        Assert.Equal(vip.Config.AdSkipCount, new Shopper(game).Has(ItemType.AdSkipToken));
    }

    /// <summary>
    /// Dates set while the clock ran four years ahead would otherwise lie years away once it is set
    /// back. VIP is extended by five years so that it is still running then.
    /// </summary>
    [Fact]
    public void A_clock_that_is_set_back_in_the_middle_of_the_game_stops_nothing()
    {
        var save = Shopper.With(0) with { TicketIssuing = new() { IsActive = true } };
        using var game = new TestGame(save: save);
        var (inventory, quests) = (game.Resolve<InventoryStorage>(), game.Resolve<QuestsDataManager>());
        game.TurnCalendar(TimeSpan.FromDays(4 * 365));
        game.Resolve<VipOfferDataManager>().ExtendDuration(TimeSpan.FromDays(5 * 365));
        game.Resolve<Ads.AdsDataManager>().IncreaseCooldownCounter();
        TestGame.Run(2.1f);
        // Emptied so that whatever is found at the end must have been issued after the clock went
        // back.
        inventory.Set(ItemType.TicketCurrency, 0, null);
        inventory.Set(ItemType.AdSkipToken, 0, null);

        game.TurnCalendar(TimeSpan.FromDays(-4 * 365));
        TestGame.Run(2.1f);
        // The next reset has to move to within a day of the corrected time, and the ad cooldown
        // below to about an hour.
        Assert.InRange(quests.NextResetTime.Value, Time.LocalNow, Time.LocalNow.AddDays(1));
        Assert.InRange(game.Resolve<Ads.AdsDataManager>().GetCooldownCounterData().CooldownEnd, Time.LocalNow, Time.LocalNow.AddHours(1.1));
        // More than a full day passes, so what is issued daily falls due.
        game.TurnCalendar(TimeSpan.FromDays(1.1));
        TestGame.Run(2.1f);

        Assert.Equal(1, inventory.QuantityOf(ItemType.TicketCurrency));
        Assert.NotEqual(0, inventory.QuantityOf(ItemType.AdSkipToken));
    }

    /// <summary>
    /// Grants the rewards of the store and the trophy road, claims quests and adds a challenge, so
    /// that much of the state differs from the save. Loading the old save must undo all that it
    /// covers, which shows when saving again yields the same text.
    /// </summary>
    [Fact]
    public void Loading_in_the_middle_of_the_game_brings_back_what_was_saved_and_no_more()
    {
        using var game = new TestGame(save: Shopper.With(Money));
        var persistence = game.Resolve<PersistenceManager>();
        var saved = Save();
        var (granting, quests) = (game.Resolve<GameContentGrantingSystem>(), game.Resolve<QuestsDataManager>());
        foreach (var item in game.Resolve<StoreManager>().StoreItemsData)
            granting.Process(item.Definition.Rewards, null);
        foreach (var step in game.Resolve<TrophyRoadDataManager>().Leagues.SelectMany(league => league.Steps))
            granting.Process(step.Config.Rewards, null);
        game.Resolve<FinishRaceQuestTracker>().FireEvent(10);
        foreach (var quest in quests.Quests)
            game.Resolve<QuestsSystem>().ClaimQuest(quest);
        game.Resolve<ChallengeSystem>().AddRandomChallenge();
        // Guards the last comparison: if nothing had changed, it would pass without any loading.
        Assert.NotEqual(saved, Save());

        // The Save call above has overwritten the file, so the old text has to be put back before
        // loading.
        TestGame.WriteSave(saved);
        persistence.Load();

        Assert.Equal(saved, Save());

        string Save()
        {
            persistence.Save();
            return TestGame.SaveFile.Load()!.Data!;
        }
    }

    [Fact]
    public void A_save_that_another_program_holds_for_a_while_is_waited_for()
    {
        using var game = new TestGame(save: TestGame.After(7), prepare: () => HoldAsync().Forget());
        Assert.Equal(7, game.Levels.CompletedCount.Value);
        Assert.Empty(game.Faults);

        // Runs up to its first await within the call, so the file is already locked when prepare
        // returns. FileShare.None keeps other readers out until the stream is disposed, three real
        // seconds later.
        static async Task HoldAsync()
        {
            using var held = new FileStream(Path.Combine(App.PersistentDataPath, "save.jsav"), FileMode.Open, FileAccess.Read, FileShare.None);
            await Wait.Seconds(3, TimeKind.Real);
        }
    }

    [Fact]
    public void No_migration_leads_beyond_the_games_own_version()
    {
        var steps = typeof(PersistenceManager).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(ISaveDataMigration)))
            .Select(type => Version.Parse(((ISaveDataMigration)Activator.CreateInstance(type)!).MigrateToVersion)).ToArray();

        // One that did would run again at every start.
        Assert.NotEmpty(steps);
        // Max of an empty array would be null, and null counts as lower than any Version, so this
        // would hold without a single step if the check before it were missing.
        Assert.True(steps.Max() <= Version.Parse(App.Version));
    }
}
