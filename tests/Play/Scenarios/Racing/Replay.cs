using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Play.Racing;

namespace Dova.Play.Scenarios;

/// <summary>Tests and players have one game: a race repeats whatever went before and whoever watches, and the interface leaves the world alone.</summary>
static class Replay
{
    const int Races = 20, Seed = 7, InARow = 16;

    [Scenario("replay")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var level = args.FirstOrDefault() ?? "Harbour";
        var first = Ride(new TestGame(save: TestGame.After(Races)), level);
        report.Add("the race", first);

        var game = new TestGame(seed: 5, save: TestGame.After(Races));
        RaceRecord.Ride(game, "Neon", RiderSkill.Clumsy, seed: 3);
        TestGame.Run(0.37f);
        var later = Ride(game, level);
        report.Check("the same after another race", later == first ? "yes" : later, later == first);

        // Rare things spoil a repetition, such as a wheel that runs right on an edge of the road: it takes many races to meet them.
        var firsts = Enumerable.Range(1, InARow).Select(seed => Ride(game, "Rush", seed)).ToArray();
        var changed = Enumerable.Range(1, InARow).Where(seed => Ride(game, "Rush", seed) != firsts[seed - 1]).ToArray();
        report.Check($"races that don't repeat, of {InARow} in a row", changed.Length == 0 ? "none" : string.Join(" ", changed), changed.Length == 0);

        using var film = new Film(Scratch.NewFolder(), height: 270);
        game = new TestGame(film: film, save: TestGame.After(Races));
        var seen = Ride(game, level);
        report.Check("the same in a window", seen == first ? "yes" : seen, seen == first);

        game.Load(level);
        TestGame.Run(1);
        var pixels = WorldPixelsChangedByInterface(film);
        report.Check("pixels of the world that the interface's drawing changes", pixels, pixels == 0);
        return report;
    }

    static string Ride(TestGame game, string level, int seed = Seed)
    {
        game.Levels.CompletedCount.Value = Races;
        game.SetMiddleDifficulty();
        return RaceRecord.Ride(game, level, RiderSkill.Average, seed).Exactly;
    }

    /// <summary>The world alone: before the interface was ever drawn into this window, and after.</summary>
    static int WorldPixelsChangedByInterface(Film film)
    {
        var canvases = Scenes.FindComponents<Canvas>();
        Show(false);
        // What only moves while it is seen has come to its place after one picture.
        film.Take(0).Dispose();
        using var before = film.Take(0);
        Show(true);
        film.Take(0).Dispose();
        Show(false);
        using var after = film.Take(0);
        return before.Pixels.Zip(after.Pixels).Count(pair => pair.First != pair.Second);

        void Show(bool isShown) => canvases.ForEach(canvas => canvas.Enabled = isShown);
    }
}
