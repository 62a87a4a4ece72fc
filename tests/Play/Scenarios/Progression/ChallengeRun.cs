using Dova.Challenge;
using Dova.Engine.Input;
using Dova.Inventory;
using Dova.TrophyRoad;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>Spends two tickets, on the podium and beside it, and waits for a third.</summary>
static class ChallengeRun
{
    public static void Run(Report report, Film? film)
    {
        var save = Progress.Rated(240) with { Challenge = new() { IsUnlocked = true, IsNew = true } };
        save.TicketIssuing = new() { IsActive = true, LastIssueTime = DateTime.MaxValue };
        save.Inventory.Items = new() { [(byte)ItemType.TicketCurrency] = 2 };
        using var game = new TestGame(film: film, save: save);
        var ledger = game.Ledger("special_event", "level_reward", "regular_timer");
        game.Click("Challenge tab");
        foreach (var (place, paid) in new[] { (3, "+260 SoftCurrency, +12 StarCurrency"), (4, "+150 SoftCurrency, +1 StarCurrency") })
        {
            ledger.Clear();
            game.WaitFor<ChallengesScreen>();
            game.Picture("challenges");
            // Tapping on leads nowhere: the price has to be chosen.
            foreach (var key in (Key[])[Key.Enter, Key.Enter, Key.Up, Key.Enter, Key.Enter])
                TestGame.Press(key);
            game.WaitFor<RaceStartScreen>();
            game.Picture("challenge-start");
            game.FinishAs(place);
            game.WaitFor<FinishScreen>();
            TestGame.Run(1.5f);
            game.Picture($"challenge-finish-{place}");
            game.Expect(() => LeaveFinish(game), 30, "challenges after a challenge");
            report.Expect($"challenge: place {place}", string.Join(", ", ledger), "-1 TicketCurrency, " + paid);
        }
        report.Expect("challenge: levels and rating after two", Standing(game), "6 240");

        game.WaitFor<ChallengesScreen>();
        game.Click("Enter");
        game.WaitFor<NotEnoughTicketsScreen>();
        TestGame.Press(Key.Escape);
        ledger.Clear();
        game.TurnCalendar(TimeSpan.FromMinutes(20));
        TestGame.Run(3);
        report.Expect("challenge: twenty minutes later", string.Join(", ", ledger), "+1 TicketCurrency");
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
        game.FinishAs(1);
        game.GoToNextGrid();
        report.Expect("challenge: the next race counts", Standing(game), "7 270");
        report.IsClean("challenge", game);
    }

    static bool LeaveFinish(TestGame game)
    {
        if (game.Window is not (ChallengesScreen or RaceStartScreen))
            TestGame.Press(Key.Escape);
        return game.Window is ChallengesScreen;
    }

    static string Standing(TestGame game) => $"{game.Levels.CompletedCount} {game.Resolve<TrophyRoadDataManager>().Rating}";
}
