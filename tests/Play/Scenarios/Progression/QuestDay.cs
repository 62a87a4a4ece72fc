using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Quests;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>A real race, what the quest cards make of it, and the end of the day.</summary>
static class QuestDay
{
    public static void Run(Report report, Film? film)
    {
        using var game = new TestGame(film: film, save: Progress.Rated(170));
        var counts = Race(game);
        game.GoToNextGrid();
        game.Picture("start");
        Open(game);
        foreach (var (type, count) in counts)
        {
            var goal = game.Resolve<QuestsDataManager>().Quests.First(quest => quest.Config.Type == type).Config.TotalEventsCount;
            report.Check($"quests: card of {type}", Count(game, type), count > 0 && Count(game, type) == Math.Min(count, goal));
        }
        game.Picture("quests");
        Claim(report, game);
        Follow(report, game);

        var data = game.Resolve<QuestsDataManager>();
        game.TurnCalendar(data.NextResetTime.Value - Time.LocalNow);
        TestGame.Run(4);
        report.Expect("quests: day, points and metres past the reset",
            $"{data.DayEpoch} {data.CurrentPoints} {Count(game, QuestType.TravelDistance)}", "2 0 0");
        game.Restart(TimeSpan.FromDays(7));
        report.Expect("quests: day after a week away", $"{game.Resolve<QuestsDataManager>().DayEpoch}", "3");
        report.IsClean("quests", game);
    }

    /// <summary>Counts at the sources, apart from the quests. Races on until a rival has been hit.</summary>
    static Dictionary<QuestType, int> Race(TestGame game)
    {
        var counts = new[] { QuestType.TravelDistance, QuestType.UseBoostPad, QuestType.HitOpponent, QuestType.DoTrick, QuestType.UseNitro }
            .ToDictionary(type => type, _ => 0);
        for (var race = 1; race <= 3 && counts.ContainsValue(0); race++)
        {
            if (race > 1)
                game.GoToNextGrid();
            var player = game.Race.Resolve<RaceSystem>().Cars[0];
            game.Race.Resolve<RacetrackBoosterSystem>().CarBoosted += car => counts[QuestType.UseBoostPad] += car.IsPlayer ? 1 : 0;
            player.CarCollisionsProcessor.PlayerOtherCarCollided += () => counts[QuestType.HitOpponent]++;
            player.DispatchTricksController!.TrickStarted += (_, _) => counts[QuestType.DoTrick]++;
            player.Nitro.IsBoosting.Changed += isOn => counts[QuestType.UseNitro] += isOn ? 1 : 0;
            game.RideToFinish(seed: race);
            counts[QuestType.TravelDistance] += (int)player.DistanceProgress;
        }
        return counts;
    }

    static void Claim(Report report, TestGame game)
    {
        var data = game.Resolve<QuestsDataManager>();
        var ledger = game.Ledger("quests");
        game.Resolve<FinishRaceQuestTracker>().FireEvent(10);
        game.Resolve<HitOpponentQuestTracker>().FireEvent(10);
        TestGame.Press(Key.Escape);
        Open(game);
        for (var i = 0; i < 3; i++)
            TestGame.Press(Key.Enter);
        report.Expect("quests: points after three times Enter", $"{data.CurrentPoints}", "35");
        game.Picture("quests-claimed");
        for (var i = 0; i < 2; i++)
        {
            game.Click(TestGame.Controls().Last(control => control.Owner.Name == "Prize").Owner);
            if (i > 0)
                continue;
            game.WaitFor<QuestsRewardScreen>();
            game.Picture("quests-prize");
            // Enter was pressed for the quests just before.
            TestGame.Run(0.4f);
            TestGame.Press(GamepadButton.South);
            TestGame.Run(0.6f);
            game.Picture("quests-prize-flying");
            game.WaitFor<QuestsScreen>();
        }
        report.Expect("quests: the first prize, clicked twice", string.Join(", ", ledger), "+200 SoftCurrency");
    }

    static void Follow(Report report, TestGame game)
    {
        foreach (var (type, screen) in new[]
        {
            (QuestType.WinRace, typeof(RaceStartScreen)), (QuestType.TakeStoreFreeReward, typeof(StoreScreen)),
            (QuestType.WardrobeChange, typeof(LockerRoomScreen)),
        })
        {
            game.Click(Card(game, type).Owner.GetComponentInChildren<Engine.Interface.Button>()!.Owner);
            TestGame.Run(1);
            report.Expect($"quests: the card of {type} leads to", game.Window!.GetType().Name, screen.Name);
            game.Click("Game tab");
            Open(game);
        }
    }

    static void Open(TestGame game)
    {
        game.WaitFor<RaceStartScreen>();
        game.Click("Quests");
        game.WaitFor<QuestsScreen>();
        TestGame.Run(0.2f);
    }

    static Vell.ViewModelComponent Card(TestGame game, QuestType type) => ((Component)game.Window!).Owner.GetComponentsInChildren<Vell.ViewModelComponent>()
        .First(card => card.ViewModel is QuestViewModel quest && quest.Type == type);

    /// <summary>As the card shows it.</summary>
    static int Count(TestGame game, QuestType type) =>
        int.Parse(string.Concat(TestGame.Texts(Card(game, type).Owner).First(text => text.Contains('/')).Split('/')[0].Where(char.IsDigit)));
}
