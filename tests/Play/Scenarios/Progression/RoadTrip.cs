using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.TrophyRoad;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>Looks at the trophy road, wins a race into a new league, and has all the rest of the road paid.</summary>
static class RoadTrip
{
    public static void Run(Report report, Film? film)
    {
        using var game = new TestGame(film: film, save: Progress.Rated(150, races: 4));
        Look(report, game);

        var ledger = game.Ledger("trophy_road");
        game.FinishAs(1);
        List<string> windows = [];
        game.Resolve<Panto.UIFrame>().CurrentWindowChanged += (_, window, isBack) => windows.Add(isBack ? "" : window?.GetType().Name ?? "");
        game.WaitFor<FinishScreen>();
        TestGame.Press(Key.Escape);
        game.WaitFor<TrophyRoadScreen>();
        TestGame.Run(1);
        game.Picture("road-filling");
        game.WaitFor<NewLeagueScreen>();
        TestGame.ClickAt(new Vector2(10));
        TestGame.Run(1);
        game.Picture("new-league");
        report.Check("road: a new league is announced, and stays after a click beside it", game.Window!,
            TestGame.Texts().Contains("SILVER") && game.Window is NewLeagueScreen);
        game.GoToNextGrid();
        report.Expect("road: 150 and a win", $"{game.Resolve<TrophyRoadDataManager>().Rating} {string.Join(", ", ledger)}", "180 +20 HardCurrency");

        windows.Clear();
        game.FinishAs(6);
        game.GoToNextGrid();
        report.Check("road: stays away while no step is due", ledger.Count, !windows.Contains(nameof(TrophyRoadScreen)) && ledger.Count == 1);
        RideToTheEnd(report, game);
        report.IsClean("road", game);
    }

    static void Look(Report report, TestGame game)
    {
        game.Click("Trophy road");
        game.WaitFor<TrophyRoadScreen>();
        TestGame.Run(0.5f);
        game.Picture("road");
        report.Expect("road: the fill stands at", Place(game), "150, in view");
        if (game.Film == null)
        {
            Screen.Set(1200, 1000);
            TestGame.Run(0.2f);
            report.Expect("road: after a resize", Place(game), "150, in view");
            Screen.Set(1920, 1080);
        }
        foreach (var button in new[] { GamepadButton.Up, GamepadButton.Up, GamepadButton.Right, GamepadButton.Up, GamepadButton.Up })
            TestGame.Press(button);
        report.Expect("road: up twice, across, and up twice", $"{SelectedRating(game)}", "390");
        game.Click("Focus");
        TestGame.Run(2);
        game.Click("Gate", Items(game));
        Close<LeagueInfoScreen>(game, "league-info");
        TestGame.Run(0.3f);
        var presses = 0;
        while (presses < 50 && !IsInView(Marks(game)[^1].WorldPosition.Y))
        {
            TestGame.Press(GamepadButton.Up);
            if (++presses != 14)
                continue;
            TestGame.Run(0.4f);
            game.Picture("road-ahead");
        }
        report.Check("road: presses of the gamepad to its end, card by card", presses, presses is > 28 and < 42);
        game.Click("Help");
        TestGame.Run(0.4f);
        game.Picture("road-help");
        game.Click("Focus");
        TestGame.Run(2);
        report.Expect("road: the button leads back", Place(game), "150, in view");
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
    }

    static void RideToTheEnd(Report report, TestGame game)
    {
        var road = game.Resolve<TrophyRoadDataManager>();
        var ledger = game.Ledger("trophy_road");
        road.AddRating(road.MaxRating - 10 - road.Rating.Value);
        game.FinishAs(1);
        game.WaitFor<FinishScreen>();
        HashSet<string> seen = [];
        while (road.CollectedRewardsRating < road.MaxRating || game.Resolve<TrophyRoadScreenViewModel>().IsEnabled)
        {
            TestGame.Run(0.7f);
            if (game.Window is { IsPopup: true } window && seen.Add(window.GetType().Name))
                game.Picture($"road-{window.GetType().Name}");
            TestGame.Press(Key.Escape);
        }
        game.GoToNextGrid();
        var sums = ledger.Select(entry => entry.Split(' ')).GroupBy(entry => entry[1], entry => int.Parse(entry[0])).OrderBy(item => item.Key);
        report.Expect("road: the rest of it pays", string.Join(", ", sums.Select(item => $"{item.Sum()} {item.Key}")),
            "270 HardCurrency, 21 NitroToken, 10750 SoftCurrency, 7 TicketCurrency");
        game.Restart();
        road = game.Resolve<TrophyRoadDataManager>();
        report.Expect("road: rating and steps due after a restart", $"{road.Rating} {road.GetPendingRewardSteps().Count()}", "3100 0");
    }

    static void Close<T>(TestGame game, string picture) where T : Component, Panto.IWindow
    {
        game.WaitFor<T>();
        TestGame.Run(0.5f);
        game.Picture(picture);
        TestGame.Press(GamepadButton.East);
        game.WaitFor<TrophyRoadScreen>();
    }

    static SceneObject Items(TestGame game) => ((Component)game.Window!).Owner;

    static List<TrophyRoadProgressMark> Marks(TestGame game) => Items(game).GetComponentsInChildren<TrophyRoadProgressMark>();

    static int SelectedRating(TestGame game)
    {
        var place = TestGame.PlaceOf(EventSystem.Selected!).Y;
        return Marks(game).MinBy(mark => Math.Abs(mark.WorldPosition.Y - place))!.Rating;
    }

    static bool IsInView(float y) => y > 0 && y < Screen.Height;

    /// <summary>The rating that the top of the fill stands for, read off the cards on the screen.</summary>
    static string Place(TestGame game)
    {
        var top = Items(game).GetComponentInChildren<TrophyRoadRatingProgressBar>()!.currentProgressTransform.WorldRect.YMax;
        var marks = Marks(game);
        var (below, above) = (marks.Last(mark => mark.WorldPosition.Y <= top), marks.First(mark => mark.WorldPosition.Y > top));
        var rating = float.Lerp(below.Rating, above.Rating, (top - below.WorldPosition.Y) / (above.WorldPosition.Y - below.WorldPosition.Y));
        return $"{rating:0}, {(IsInView(top) ? "in view" : "out of view")}";
    }
}
