/*
 * Plays from the start grid through a race and the finish screen to the next grid, with pictures
 * on the way. Each step needs the screen that the step before it reached, so the order of the
 * calls matters.
 */
using Dova.UI;

namespace Dova.Play.Scenarios;

static class FinishFlow
{
    [Scenario("finish")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        using var game = new TestGame(film: film, save: TestGame.After(10));
        TestGame.Run(1);
        game.Picture("start");
        game.RideToFinish();
        TestGame.Run(1.5f);
        game.Picture("cutscene");
        game.WaitFor<FinishScreen>();
        TestGame.Run(1.5f);
        game.Picture("finish");
        game.Click("Gems");
        TestGame.Run(0.95f);
        game.Picture("flight");
        report.Add("presses", game.GoToNextGrid());
        report.Add("faults", string.Join('\n', game.Faults));
        return report;
    }
}
