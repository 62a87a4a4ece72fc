using Dova.Core.Levels;
using Dova.Engine.Baking;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Play.Measuring;
using Dova.World;

namespace Dova.Play.Scenarios;

/// <summary>
/// Whole races with a wreck and all that follows until the next start, every frame drawn at the lowest quality and full scale:
/// <c>whole-races [levels]</c>. For a quiet machine; with a display it opens a real window.
/// </summary>
static class WholeRaces
{
    const int Height = 648, LeastFramesASecond = 60, MostMilliseconds = 33;

    /// <summary>Of a screen that opens, and of the load screen, which only has to go on moving.</summary>
    const int MostOpening = 50, MostLoading = 150;

    const string LoadScreen = "the load screen";

    /// <summary>Those with the most expensive pictures.</summary>
    static readonly string[] Usual = ["Market", "Harbour"];

    [Scenario("whole-races", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(Path.GetTempPath(), Height) { UsesDisplay = true };
        var save = Shopper.WithoutOffers(TestGame.After(30));
        (save.Settings.IsValid, save.Settings.IsBenchmarkPerformed, save.Settings.QualityLevel, save.Settings.RenderScale) = (true, true, 0, 1);
        // What is drawn behind the load screen is ready in the race.
        using var game = new TestGame(film: film, save: save, prepare: () => film.DrawsEveryFrame = true);
        // A player's start sees to all art that every race needs, and then the next level's is made while he rides.
        Bakery.Bake(BakedArt.AllRecipes().Where(recipe => !recipe.CanWait));
        Bakery.Program = Bakery.RunningProgram();
        var frames = new FrameTimes();
        foreach (var level in args.Length > 0 ? args : Usual)
        {
            BakedArt.Locate(LevelArtRecipe.For(level).FormFor(Quality.Current));
            var race = new FilmedRace(game, level);
            var system = game.Race.Resolve<RaceSystem>();
            frames.Place = () => $"{race.Along:0} m";
            // As on the start line, where the player looks at the picture for a while.
            race.Rest(0.5f);
            frames.Forget();
            race.RideUntil(() => race.Along > race.Plan.FinishLine / 2);
            system.Cars[0].CarHealth.Explode(null);
            race.RideUntil(() => !system.IsRaceActive);
            var rate = Math.Round(frames.FramesASecond);
            report.Check($"{level}, frames a second", rate, rate >= LeastFramesASecond);
            report.Check($"{level}, milliseconds of the main thread for its longest frames", frames.Busiest, frames.MostWork <= MostMilliseconds);
            frames.Forget();
            frames.Place = () => !game.Resolve<LevelLoadingLocker>().WaitUnlockAsync().IsCompleted ? LoadScreen : game.Window?.GetType().Name ?? "the track";
            // With the throttle held, the next race would start at once.
            Devices.ReleaseAll();
            game.GoToNextGrid();
            var (opening, loading) = (frames.LongestAt(name => name != LoadScreen), frames.LongestAt(name => name == LoadScreen));
            report.Check($"{level}, longest frames of the screens after it, ms", opening.Text, opening.Most <= MostOpening);
            report.Check($"{level}, longest frame of the load screen after it, ms", loading.Text, loading.Most <= MostLoading);
        }
        return report;
    }
}
