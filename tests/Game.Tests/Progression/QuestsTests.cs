/*
 * Checks which deeds count for a daily quest, what a claim pays and when the day starts over.
 * xUnit builds a new instance, and with it a new game from a save, for each test, so no progress
 * leaks between them. A test feeds trackers directly or acts in the running game, then reads the
 * counts, points and claims that QuestsDataManager holds. Several tests restart the game halfway
 * to see what the save carries over.
 */
using Dova.Commands;
using Dova.Common.Physics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inventory;
using Dova.Quests;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class QuestsTests : IDisposable
{
    readonly TestGame game = new(save: TestGame.After(6));

    /// <summary>
    /// Resolved at each access and not kept in a field, because a restart replaces the game's
    /// objects; a stored reference would go on showing the state from before it.
    /// </summary>
    QuestsDataManager Data => game.Resolve<QuestsDataManager>();
    QuestsSystem Quests => game.Resolve<QuestsSystem>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The claim before any win must pay nothing. After that the loop makes the same claims twice:
    /// the first pass brings 40 points and 200 coins, and the second, after a restart, must leave
    /// both sums as they are. The alert follows suit, lit in run 0 and dark in run 1.
    /// </summary>
    [Fact]
    public void Quests_and_milestones_pay_once_also_across_a_restart()
    {
        Quests.ClaimQuest(Quest(QuestType.WinRace));
        Assert.Equal(0, Data.CurrentPoints.Value);
        game.Resolve<WinRaceQuestTracker>().FireEvent(7);
        game.Resolve<FinishRaceQuestTracker>().FireEvent(10);
        for (var run = 0; run < 2; run++)
        {
            Assert.Equal(run == 0, game.Resolve<QuestsAlertsDispatcher>().HasAlert.Value);
            foreach (var quest in Data.Quests)
                Quests.ClaimQuest(quest);
            foreach (var milestone in Data.Milestones)
                Quests.ClaimMilestone(milestone);
            Assert.Equal((40, 200), (Data.CurrentPoints.Value, game.Resolve<InventoryStorage>().QuantityOf(ItemType.SoftCurrency)));
            game.Restart();
        }
    }

    /// <summary>
    /// The expected list holds one entry per type and in order of action, so three of the actions
    /// must add nothing: the cancelled purchase, the refill of the advert counter and the second
    /// click on the gems.
    /// </summary>
    [Fact]
    public void A_cancelled_purchase_a_refill_of_adverts_and_gems_that_are_gone_count_for_no_quest()
    {
        var (shopper, gems) = (new Shopper(game), game.Resolve<FreeGemsOffer.FreeGemsOfferPresentationModel>());
        var (counted, vehicles) = (new List<QuestType>(), game.Resolve<VehiclesDataManager>());
        // These trackers are built by hand on the same store, offer and vehicles as the game uses,
        // so their events can be listed without going through quest progress. They are disposed
        // when the test ends.
        using var purchases = new PurchaseQuestTracker(shopper.Store);
        using var free = new TakeStoreFreeRewardQuestTracker(gems);
        using var adverts = new WatchAdForGemsQuestTracker(gems);
        using var upgrades = new UpgradeVehicleQuestTracker(vehicles);
        upgrades.EventFired += _ => counted.Add(QuestType.UpgradeVehicle);
        purchases.EventFired += _ => counted.Add(QuestType.Purchase);
        free.EventFired += _ => counted.Add(QuestType.TakeStoreFreeReward);
        adverts.EventFired += _ => counted.Add(QuestType.WatchAdForGems);
        foreach (var answer in new[] { "common.cancel", "till.buy" })
        {
            shopper.Store.SubmitPurchase("vip_1", "test", default);
            shopper.Answer(answer);
        }
        // The counter going down stands for a watched advert. Reset then raises it again, and that
        // change in the other direction must not be taken for another one.
        gems.AvailableAdsCounter.Value--;
        gems.Reset();
        gems.Enable();
        gems.Click.Execute();
        gems.Click.Execute();
        vehicles.Data[VehicleType.Bike].Data.Values.First().Upgrade();
        Assert.Equal([QuestType.Purchase, QuestType.WatchAdForGems, QuestType.TakeStoreFreeReward, QuestType.UpgradeVehicle], counted);
    }

    /// <summary>
    /// Three presses 0.15 seconds apart claim the quest, and the late ones must not act on the
    /// claimed quest by leaving the screen. After a pause of a second the same click does leave it,
    /// which shows that only the hasty presses are held back.
    /// </summary>
    [Fact]
    public void Who_presses_twice_to_claim_stays_among_his_quests()
    {
        game.Resolve<CommandsFactory>().Create<ShowQuestsScreenCommand>().Execute();
        var quests = game.WaitFor<QuestsScreen>().ViewModel!.Quests;
        for (var press = 0; press < 3; press++)
        {
            quests[0].Click.Execute();
            TestGame.Run(0.15f);
        }
        Assert.True(Quest(QuestType.OpenTheGame).IsClaimed.Value);
        Assert.IsType<QuestsScreen>(game.Window);
        TestGame.Run(1);
        quests[0].Click.Execute();
        TestGame.Run(1);
        Assert.IsNotType<QuestsScreen>(game.Window);
    }

    /// <summary>He wins the first race after a crash, and comes in second without one.</summary>
    [Fact]
    public void What_the_player_does_in_a_race_counts_and_what_a_rival_does_does_not()
    {
        TestGame.Steer(0, 1);
        var race = game.Race.Resolve<RaceSystem>();
        game.Expect(() => race.IsRaceActive, 5, "start");
        var (player, rival) = (game.Player, game.Cars[1]);
        // Player and rival get the same boost, nitro and trick, so a count of 1 instead of 2
        // proves that the rival's are ignored.
        foreach (var car in new[] { player, rival })
        {
            game.Race.Resolve<RacetrackBoosterSystem>().Start(car.Resolve<CarIdentityData>(), null, "test");
            car.Resolve<CarViewModel>().IsNitroBoostActive.Value = true;
            car.Resolve<VehicleRigController>().ActiveVehicleRig!.DoTrick(Assets.Require<TrickConfig>("configs/cars/tricks/BackFlip"));
        }
        player.Resolve<CarCollisionsProcessor>().DestroyObstacles = true;
        player.Resolve<CollisionsHandler>().OnCollisionMessage(rival.Resolve<CarCollisionsProcessor>(), default);
        // The respawn is the crash of this race; it is why WithoutCrash, the last number, stays 0
        // although the race is won.
        player.Resolve<CarRespawnTrigger>().TriggerRespawn();
        TestGame.Run(1);
        Devices.ReleaseAll();
        TestGame.End(race, 1);
        // The cast cuts off the fraction: 812.9 units of progress would have to give a count of
        // 812.
        Assert.Equal((int)race.Cars[0].DistanceProgress, Quest(QuestType.TravelDistance).EventsOccuredCount.Value);
        Assert.Equal("1 1 1 1 1 1 0", Counts());

        game.GoToNextGrid();
        game.FinishAs(2);
        // Second place adds to FinishRace but not to WinRace, and the race without a respawn
        // brings WithoutCrash from 0 to 1.
        Assert.Equal("2 1 1 1 1 1 1", Counts());

        // Reads the counts afresh at each call, in the order of the types listed here, which is
        // the order of the digits in the expected strings.
        string Counts() => string.Join(' ', new[]
        {
            QuestType.FinishRace, QuestType.WinRace, QuestType.UseBoostPad, QuestType.UseNitro, QuestType.DoTrick, QuestType.HitOpponent,
            QuestType.WithoutCrash,
        }.Select(type => Quest(type).EventsOccuredCount.Value));
    }

    /// <summary>
    /// Two clean races are lost on a reset, while three complete the quest and survive it. The
    /// second case can count from zero because the first one ended with a reset to 0.
    /// </summary>
    [Fact]
    public void A_crash_breaks_the_run_unless_it_is_complete()
    {
        var tracker = game.Resolve<WithoutCrashQuestTracker>();
        foreach (var (clean, left) in new[] { (2, 0), (3, 3) })
        {
            tracker.FireEvent(clean);
            tracker.FireReset();
            Assert.Equal(left, Quest(QuestType.WithoutCrash).EventsOccuredCount.Value);
        }
    }

    /// <summary>
    /// The day's number must rise by one for a reset, however long the absence: from 1 to 2 at the
    /// end of the day and only to 3 after seven more days.
    /// </summary>
    [Fact]
    public void The_day_is_reset_once_at_its_end_and_once_after_a_week_away()
    {
        game.Resolve<WinRaceQuestTracker>().FireEvent(2);
        Quests.ClaimQuest(Quest(QuestType.OpenTheGame));
        Data.Milestones[0].IsClaimed.Value = true;
        // Puts the calendar three seconds before the reset. After 2.9 seconds the old day still
        // stands, with 2 wins, 10 points and a paid milestone; the next 3 seconds cross the
        // boundary.
        game.TurnCalendar(Data.NextResetTime.Value - Time.LocalNow - TimeSpan.FromSeconds(3));
        TestGame.Run(2.9f);
        Assert.Equal((1, 2, 10, true), Day());
        TestGame.Run(3);
        Assert.Equal((2, 0, 0, false), Day());

        game.Restart(TimeSpan.FromDays(7));
        Assert.Equal(3, Data.DayEpoch.Value);
        Assert.True(Quest(QuestType.OpenTheGame).IsClaimable);

        (int Number, int Wins, int Points, bool IsPaid) Day() => (Data.DayEpoch.Value, Quest(QuestType.WinRace).EventsOccuredCount.Value,
            Data.CurrentPoints.Value, Data.Milestones[0].IsClaimed.Value);
    }

    /// <summary>
    /// One list gathers the event names of both runs. The three wins of the first run yield the
    /// three expected reports, so the second run, with the same wins after a restart, must add
    /// none.
    /// </summary>
    [Fact]
    public void A_quest_is_reported_as_available_once_a_day()
    {
        var reports = new List<string>();
        for (var run = 0; run < 2; run++)
        {
            Log.Written += entry => reports.AddRange(System.Text.RegularExpressions.Regex.Matches(entry.Text, @"Event: (quest_\w+)")
                .Select(match => match.Groups[1].Value));
            game.Resolve<WinRaceQuestTracker>().FireEvent(3);
            game.Restart();
        }
        Assert.Equal(["quest_available", "quest_progress", "quest_done"], reports);
    }

    /// <summary>
    /// Throws if there is no quest of the type or more than one, so a test cannot read the wrong
    /// count unnoticed.
    /// </summary>
    QuestData Quest(QuestType type) => Data.Quests.Single(quest => quest.Config.Type == type);
}
