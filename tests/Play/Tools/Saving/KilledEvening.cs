/*
 * Plays one evening, saves the game in every frame, and then starts a new game from each distinct
 * save to check its books. Play gathers the saves in a set, so frames that changed nothing are
 * tried once. FaultOf reads the marks in a save, works out what coins and tickets are due for
 * them, and returns null when the holdings agree. Play disposes its game before the first FaultOf
 * starts another.
 */
using Dova.ChestOffer;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Persistence;
using Dova.Play.Scenarios;
using Dova.TrophyRoad;
using Dova.UI;

namespace Dova.Play.Saving;

/// <summary>
/// A race that brings three steps of the road and a chest, and two purchases after it. The game is saved in every frame, so each save
/// is what a kill in that moment would leave. From each the game starts again, and holdings and marks must agree.
/// </summary>
static class KilledEvening
{
    const int Start = 500;

    public static void Check(Report report)
    {
        var (frames, saves) = Play();
        var faults = saves.Select(FaultOf).OfType<string>().ToArray();
        report.Check("moments of an evening with road, chest and store; saves that differ", $"{frames}; {saves.Count}", frames > 200 && saves.Count > 6);
        report.Check("starts with something held twice, or paid for and missing", faults is [] ? "none" : string.Join("; ", faults), faults is []);
    }

    static (int Frames, HashSet<string> Saves) Play()
    {
        // Rewards are paid only up to 125 while the rating is 275, so the steps at 170 and 230 are
        // open from the start, and the one at 280 needs points from the race.
        var save = Shopper.With(Start) with { TrophyRoad = new() { Rating = 275, MaxRating = 275, RewardsRating = 125 } };
        using var game = new TestGame(save: save);
        var (frames, saves) = (0, new HashSet<string>());
        FrameLoop.Add(FramePhase.Drawing, () =>
        {
            game.Resolve<PersistenceManager>().Save();
            saves.Add(TestGame.SaveFile.Load()!.Data!);
            frames++;
        });

        game.FinishAs(2);
        game.GoOn(until: () => game.Window is ChestOfferScreen);
        game.Click("chest.open");
        game.Click("chest.collect");
        game.GoOn(until: () => game.Window is RaceStartScreen);
        game.Click("Store tab");
        for (var i = 0; i < 2; i++)
        {
            game.WaitFor<StoreScreen>();
            game.Click(StoreVisit.Card(game, "coins_1")!.GetComponentInChildren<Button>()!.Owner);
            TestGame.Run(1);
            game.GoOn(until: () => game.Window is StoreScreen);
        }
        return (frames, saves);
    }

    static string? FaultOf(string save)
    {
        using var game = new TestGame(prepare: () => TestGame.WriteSave(save));
        var shopper = new Shopper(game);
        var (coins, gems) = (shopper.Has(ItemType.SoftCurrency), shopper.Has(ItemType.HardCurrency));
        var paid = game.Resolve<TrophyRoadDataManager>().CollectedRewardsRating;
        var hasSecondPlace = shopper.Has(ItemType.StarCurrency) > Start;
        var hasChest = save.Contains("chests_1");

        // Gems spent are found backwards: with the road paid to 280 and 470 gems left, 500 + 20 -
        // 470 = 50, which is two purchases.
        var spent = Start + (paid >= 170 ? 20 : 0) - gems;
        // Each 25 gems must have brought 400 coins. After the whole evening that is 500 + 180 +
        // 200 + 250 + 50 / 25 * 400 = 1930.
        var due = Start + (hasSecondPlace ? 180 : 0) + (paid >= 280 ? 200 : 0) + (hasChest ? 250 : 0) + spent / 25 * 400;
        var tickets = shopper.Has(ItemType.TicketCurrency);
        return spent is 0 or 25 or 50 && coins == due && tickets == (paid >= 230 ? 2 : 0)
            ? null
            : $"{coins} coins for {due}, {gems} gems and {tickets} tickets with the road paid up to {paid}";
    }
}
