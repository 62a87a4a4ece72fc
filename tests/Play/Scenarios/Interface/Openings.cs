using Dova.Engine;
using Dova.Play.Measuring;
using Dova.UI;
using Panto;

namespace Dova.Play.Scenarios;

/// <summary>Whether the menu's places open without a hitch, the first time and later. For a quiet machine.</summary>
static class Openings
{
    const int Height = 648, Visits = 2, MostMilliseconds = 50;

    [Scenario("openings", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.FirstOrDefault() ?? Path.Combine(Path.GetTempPath(), "dova-openings"), Height) { UsesDisplay = true };
        var save = TestGame.After(30);
        (save.Settings.IsValid, save.Settings.IsBenchmarkPerformed, save.Settings.QualityLevel, save.Settings.RenderScale) = (true, true, 0, 1);
        save = Shopper.WithoutOffers(save);
        using var game = new TestGame(film: film, save: save, prepare: () => film.DrawsEveryFrame = true);
        film.DrawsEveryFrame = true;
        TestGame.Run(2);
        // A frame lasts until its picture is done. Here none waits for a screen, and pictures would pile up in the driver.
        FrameLoop.Add(FramePhase.Drawing, film.WaitForDriver, int.MaxValue - 1);
        var frames = new FrameTimes();
        for (var visit = 1; visit <= Visits; visit++)
        {
            Visit<GarageScreen>("Garage tab");
            Visit<LockerRoomScreen>("LockerRoom tab");
            Visit<StoreScreen>("Store tab");

            void Visit<T>(string tab) where T : Component, IWindow
            {
                frames.Forget();
                game.Click(tab);
                game.WaitFor<T>();
                TestGame.Run(0.7f);
                var (there, opening) = (frames.Longest, frames.ToString());
                frames.Forget();
                TestGame.Press(Engine.Input.Key.Escape);
                game.WaitFor<RaceStartScreen>();
                TestGame.Run(0.7f);
                report.Check($"{typeof(T).Name}, visit {visit}: longest frames in and out, ms", $"{opening}; {frames}",
                    Math.Max(there, frames.Longest) <= MostMilliseconds);
            }
        }
        return report;
    }
}
