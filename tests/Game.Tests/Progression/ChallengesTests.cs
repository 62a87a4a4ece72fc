/*
 * Follows challenges and their tickets through a running game: how tickets come with time, what a
 * start costs, when a challenge expires or is completed, and how a save with missing levels is
 * mended. ChallengeSystem does the starting and ending, ChallengesDataManager holds the lists and
 * InventoryStorage the tickets. Time is moved by TurnCalendar, so hours pass without being played.
 * Each test owns its game and disposes it at the end.
 */
using Dova.Challenge;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.GameContent;
using Dova.Inventory;

namespace Dova.Game.Tests;

public sealed class ChallengesTests
{
    [Fact]
    public void Tickets_come_one_at_a_time_after_the_unlock_up_to_the_limit()
    {
        using var game = new TestGame();
        // Before the unlock an hour brings nothing.
        Assert.Equal(0, TicketsAfter(60));
        game.Resolve<GameContentGrantingSystem>().Process(
            new UnlockChallengesContent { ExtraRewards = [new InventoryItemContent(ItemType.TicketCurrency, 1)] }, null);
        // The unlock itself grants 1 ticket. 19 minutes add none, the 20th minute brings the
        // second, and three hours bring the third and no more, since 3 is the limit.
        Assert.Equal([1, 2, 3, 3, 3], new[] { 19, 1, 180, 20, 20 }.Select(TicketsAfter));
        // Spending 2 leaves 1, and one ticket comes back without a turn of the calendar. The 40
        // minutes spent at the limit give no second one, and neither does the restart.
        game.Resolve<InventoryStorage>().Spend(ItemType.TicketCurrency, 2, null);
        Assert.Equal(2, TicketsAfter(0));
        game.Restart();
        Assert.Equal(2, TicketsAfter(0));

        int TicketsAfter(int minutes)
        {
            game.TurnCalendar(TimeSpan.FromMinutes(minutes));
            // The game has to run for a moment after the calendar has turned before the tickets
            // are counted.
            TestGame.Run(2.1f);
            return game.Resolve<InventoryStorage>().QuantityOf(ItemType.TicketCurrency);
        }
    }

    [Fact]
    public void A_challenge_with_an_end_expires_or_moves_to_the_completed_ones()
    {
        // The config is changed in prepare, so that the game starts with challenges that last 24
        // hours and end once completed.
        using var game = new TestGame(prepare: () =>
        {
            var config = Assets.Require<ChallengesConfig>("configs/progression/ChallengesConfig");
            (config.IsInfinite, config.KeepAfterCompletion, config.DurationHours) = (false, false, 24);
        });
        var (system, data) = (game.Resolve<ChallengeSystem>(), game.Resolve<ChallengesDataManager>());
        // A challenge there from the start is 25 hours old when the expiry is checked, and the
        // added one 23, so with a life of 24 hours just the added one is left.
        game.TurnCalendar(TimeSpan.FromHours(2));
        system.AddRandomChallenge();
        game.TurnCalendar(TimeSpan.FromHours(23));
        system.UpdateChallengesExpiration();
        var challenge = Assert.Single(data.AvailableChallenges);

        // Without a ticket the start is refused, and the challenge stays available for the second
        // try.
        Assert.False(system.TryStartChallenge(challenge));
        game.Resolve<InventoryStorage>().Add(ItemType.TicketCurrency, 1, null);
        Assert.True(system.TryStartChallenge(challenge));
        game.Expect(() => game.IsLoaded, 10, "level");
        Assert.Equal((challenge.LevelId, true), (game.Level, system.IsActive));
        system.CompleteActiveChallenge();

        Assert.Empty(data.AvailableChallenges);
        Assert.Equal([challenge], data.CompletedChallenges);
    }

    [Fact]
    public void A_ticket_pays_for_a_race_and_not_for_each_look_at_a_level()
    {
        using var game = new TestGame(save: TestGame.After(1));
        var (system, inventory) = (game.Resolve<ChallengeSystem>(), game.Resolve<InventoryStorage>());
        inventory.Set(ItemType.TicketCurrency, 2, null);
        Assert.Equal(1, PriceOnTheCard());
        // The first start takes a ticket and brings the price down to 0, so the next two starts
        // leave the count at 1.
        for (var i = 0; i < 3; i++)
        {
            Assert.True(system.TryStartChallenge(game.Resolve<ChallengesDataManager>().AvailableChallenges[0]));
            game.Expect(() => game.IsLoaded, 10, "level");
            Assert.Equal((1, 0), (inventory.QuantityOf(ItemType.TicketCurrency), PriceOnTheCard()));
        }
        // Counting the ride sets the price back to 1, and the next start takes the last ticket.
        system.CountActiveChallenge();
        Assert.Equal(1, PriceOnTheCard());
        Assert.True(system.TryStartChallenge(game.Resolve<ChallengesDataManager>().AvailableChallenges[0]));
        Assert.Equal(0, inventory.QuantityOf(ItemType.TicketCurrency));

        // Builds a new view model at each call, so the price comes from the current state and not
        // from an older card.
        int PriceOnTheCard() => game.Resolve<ChallengeItemViewModelFactory>()
            .Create(game.Resolve<ChallengesDataManager>().AvailableChallenges[0]).EnterPrice.Value;
    }

    [Fact]
    public void Levels_that_are_gone_are_dropped_from_a_save_and_each_ride_draws_another()
    {
        var save = TestGame.After(1);
        // Both list entries are unusable, and so is the level of the saved challenge. The list
        // must be filled with levels that exist, and the challenge is kept but gets one of these.
        save.Challenge = new() { AvailableLevels = ["Gone", null!], AvailableChallenges = [new() { LevelId = "Gone", EnterPrice = -1 }] };
        using var game = new TestGame(save: save);
        var data = game.Resolve<ChallengesDataManager>();

        Assert.Equal(["Beach", "Harbour", "Neon"], data.AvailableLevels);
        var challenge = Assert.Single(data.AvailableChallenges);
        Assert.Contains(challenge.LevelId!, data.AvailableLevels);

        // Puts the bad level back while the game runs, to show that starting a ride draws a valid
        // one too and not just loading.
        challenge.LevelId = "Gone";
        game.Resolve<InventoryStorage>().Add(ItemType.TicketCurrency, 1, null);
        Assert.True(game.Resolve<ChallengeSystem>().TryStartChallenge(challenge));
        Assert.Contains(challenge.LevelId, data.AvailableLevels);

        game.Resolve<GameContentGrantingSystem>().Process(
            new ChallengeLevelsContent { Levels = [Assets.Require<LevelConfig>(LevelFiles.RaceOf("Piers"))] }, null);
        // The granted level must outlast the restart, so it has to have reached the save.
        game.Restart();
        Assert.Contains("Piers", game.Resolve<ChallengesDataManager>().AvailableLevels);
    }
}
