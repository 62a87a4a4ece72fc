/*
 * Plays what follows a race in several parts and reports on each. Run gives every part a new game
 * with a save after a given number of races, and checks afterwards that the game has noted no
 * faults. Two parts are here: one times the way from the finish line to the next start, the other
 * shows two rewards in a row and looks at what stands on the stage. All parts share one film and
 * one report.
 */
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.GameContent;
using Dova.UI;
using Dova.UI.RewardRenderScene;
using Dova.UI.Rewards;
using Dova.Vehicles;

namespace Dova.Play.Scenarios;

/// <summary>From the finish line to the next start, and the menu there: <c>finish [folder]</c>.</summary>
static class FinishScenario
{
    /// <summary>
    /// In real seconds, and the runs of 1.6 and 1 for the pictures count towards it.
    /// </summary>
    const float LongestWay = 15;
    const int MostPresses = 4;

    [Scenario("finish")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        Play(3, TakeTheShortestWay);
        Play(0, Payouts.PayEachPlace);
        Play(3, Impatience.PressInEveryFrame);
        Play(12, Impatience.SwitchTabs);
        Play(12, ShowTwoVehicles);
        Play(27, PowerScenario.ShowBands);
        return report;

        void Play(int races, Action<Report, TestGame> part)
        {
            // Made and disposed within the call, so that no part inherits the state of the one
            // before.
            using var game = new TestGame(film: film, save: TestGame.After(races));
            part(report, game);
            // The method's name tells the parts apart in the report. Repeated faults are shown
            // once, and "none" stands for an empty list, but the check looks at the list itself.
            report.Check($"{part.Method.Name}: warnings and errors", string.Join('\n', game.Faults.Distinct().DefaultIfEmpty("none")), game.Faults is []);
        }
    }

    static void TakeTheShortestWay(Report report, TestGame game)
    {
        game.WaitFor<RaceStartScreen>();
        game.Picture("start");
        game.RideToFinish();
        // Read as soon as the ride is over, before any waiting, so that all of the way is
        // measured.
        var line = Time.RealNow;
        TestGame.Run(1.6f);
        game.Picture("line");
        game.WaitFor<FinishScreen>();
        TestGame.Run(1);
        game.Picture("results");
        var presses = game.GoToNextGrid();
        var seconds = Time.RealNow - line;
        report.Check("seconds from the line to the next start", Math.Round(seconds, 1), seconds < LongestWay);
        report.Check("presses on the way", presses, presses <= MostPresses);
    }

    static void ShowTwoVehicles(Report report, TestGame game)
    {
        var skins = game.Resolve<VehiclesSkinsDataManager>().Skins;
        var stage = game.Resolve<RewardRenderSceneController>().Scene!;
        foreach (var (name, content, skin) in new (string, IGameContent, string)[]
        {
            ("vehicle", new VehicleContent(game.Resolve<VehiclesDataManager>().Data[VehicleType.Scooter]), "scooter_blaze"),
            ("skin", new VehicleSkinContent(skins["bike_gold"].Config), "bike_gold"),
        })
        {
            var command = game.Resolve<CommandsFactory>().Create<ShowRewardScreenCommand>();
            command.Content = content;
            // Not awaited here: the reward needs frames and a key press to end, and both come from
            // the lines below.
            var shown = command.ExecuteAsync();
            game.WaitFor<RewardScreen>();
            TestGame.Run(1.5f);
            game.Picture($"reward-{name}");
            // Taken anew for each reward, so a vehicle left over from the first would show up as a
            // second preview and fail the check.
            var onStage = stage.Owner.GetComponentsInChildren<VehiclePreview>();
            // Holds for exactly one preview, with its view model set. Its name need only begin
            // with that of the configured preview, so a suffix does no harm.
            report.Check($"on the stage for a {name}", string.Join(", ", onStage.Select(preview => preview.Owner.Name)),
                onStage is [{ ViewModel: not null } one] && one.Owner.Name.StartsWith(skins[skin].Config.Preview.Load()!.Owner.Name));
            TestGame.Press(Key.Enter);
            // Makes sure that the first reward is over before the next command begins.
            game.Expect(() => shown.IsCompleted, 2, "end of the reward");
        }
        game.WaitFor<RaceStartScreen>();
        // The value shows the cars alone: a miss with 6 means that the stage is still active.
        report.Check("the level is back after them", game.Cars.Length, game.Cars.Length == 6 && !stage.Owner.IsActive);
    }
}
