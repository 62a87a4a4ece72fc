/*
 * Rides each level with a scripted rider of average skill, films nine pictures of the race
 * interface and checks what that interface says. One film and one game serve all levels: Run
 * points the film at the game's camera, then Ride loads a level, steps it frame by frame and reads
 * the race screen's view model after each step. The pictures of a level end up in one strip, and
 * the counted faults go into the shared report.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Play.Filming;
using Dova.Play.Racing;
using Dova.UI;
using Panto;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>What the player reads in a race, as a strip: <c>hud-film [folder] [levels]</c>. Is it true, smooth and legible everywhere?</summary>
static class HudFilm
{
    const float Every = 6;
    const int Pictures = 9;

    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.ElementAtOrDefault(0) ?? Path.Combine(Path.GetTempPath(), "dova-hud"), showsInterface: true);
        var game = new RaceGame(seed: 3, film.Open);
        film.Use(game.Camera.Camera);
        foreach (var level in args.Length > 1 ? args[1..] : [.. LevelScene.Names])
            Ride(report, film, game, level);
        return report;
    }

    static void Ride(Report report, Film film, RaceGame game, string level)
    {
        game.Load(level);
        var rider = new ScriptedRider(RiderSkill.Average, LevelScene.Load(level), game.Cars, new RandomSource(1));
        var frame = Scenes.FindComponent<UIFrame>()!;
        var pictures = new List<SKBitmap>();
        var (jumps, lies, last) = (0, 0, 0f);
        for (var seconds = 0f; pictures.Count < Pictures; seconds += RaceGame.Frame)
        {
            rider.Ride(RaceGame.Frame);
            // Pictures fall due at 1, 7, 13 and so on up to 49 seconds, and the ninth ends the
            // loop. A picture takes the place of the plain frame.
            if (seconds >= pictures.Count * Every + 1)
            {
                pictures.Add(film.Take(RaceGame.Frame));
                film.Save($"{level}-{pictures.Count}", pictures[^1]);
            }
            else
            {
                FrameLoop.RunFrames(1, RaceGame.Frame);
            }
            if (frame.CurrentWindow is not RaceScreen { ViewModel: { } race })
                continue;
            // Row 0 must say place 1, row 1 place 2. A row that stays wrong is counted again in
            // every frame.
            for (var i = 0; i < race.LeaderboardWidget.Value.LeaderboardItems.Count; i++)
                lies += race.LeaderboardWidget.Value.LeaderboardItems[i].Place.Value != i + 1 ? 1 : 0;
            // More than a hundredth of the way between two readings is a jump; the check lets one
            // pass in a ride.
            jumps += Math.Abs(race.Progress.Value - last) > 0.01f ? 1 : 0;
            last = race.Progress.Value;
        }
        film.SaveStrip(level, pictures, 3);
        report.Check($"{level}: riders in the wrong place of the list", lies, lies == 0);
        report.Check($"{level}: jumps of the progress", jumps, jumps <= 1);
    }
}
