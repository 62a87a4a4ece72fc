/*
 * Finds what effects do to the picture by taking the same moment with and without them and
 * comparing pixels. CountShadows switches off the shadow of one rider after another and counts
 * what gets brighter. WatchTheRoad rides a stretch and has HiddenRoad measure, every few frames,
 * how much of the road particles and trails cover. All of it runs in one game, so whatever is
 * switched off for a picture is switched on again right after it.
 */
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.VFX;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>What effects must show and what they must not hide, found by what changes in the picture without them.</summary>
static class EffectsInSight
{
    /// <summary>Changes of all three colours together: thin smoke and dust hide nothing.</summary>
    const int Hiding = 150, Dark = 6;

    /// <param name="args">A folder for pictures, if wanted.</param>
    [Scenario("effects")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-effects"), height: 360);
        // The game is shared by the three rides below, each of which starts its own race in it.
        var game = new TestGame(seed: 1, film, TestGame.After(8));
        CountShadows(report, film, game);
        WatchTheRoad(report, film, game, "Cliffs", from: 290);
        WatchTheRoad(report, film, game, "Rush", from: 1420);
        return report;
    }

    static void CountShadows(Report report, Film film, TestGame game)
    {
        const int least = 12;
        new FilmedRace(game, "Midnight").Rest(1);
        Quality.Level = Quality.LevelCount - 1;
        var whole = film.Take(0);
        film.Save("shadows", whole);
        var sizes = game.Cars.Select(car =>
        {
            var shadow = car.Owner.GetComponentInChildren<BlobShadow>()!;
            (shadow.Enabled, shadow.spot.Enabled) = (false, false);
            // Only pixels that are brighter without the shadow count: a sum of 90 without and 80
            // with it is a change of 10 and counts, while one of 6 doesn't.
            var darkened = film.Take(0).Pixels.Zip(whole.Pixels, (without, with) => Sum(without) - Sum(with)).Count(change => change > Dark);
            (shadow.Enabled, shadow.spot.Enabled) = (true, true);
            // The query has side effects and takes pictures, so ToArray makes it run just once,
            // although the sizes are read several times below.
            return darkened;
        }).ToArray();
        report.Check("pixels in the shadow below each rider at night", string.Join(", ", sizes), sizes.Length == 6 && sizes.Min() >= least);
    }

    /// <summary>Through a row of bottles.</summary>
    static void WatchTheRoad(Report report, Film film, TestGame game, string level, float from)
    {
        const float way = 90, mostShare = 0.1f;
        const double longest = 0.2;
        const int step = 3;
        var race = new FilmedRace(game, level);
        Quality.Level = Quality.LevelCount - 1;
        race.RideUntil(() => race.Along >= from);
        var (hidden, longestHidden, most) = (0, 0, 0f);
        while (race.Along < from + way)
        {
            race.Ride(TestGame.Frame * step);
            // A picture is kept only when it is worse than those before and is saved under the
            // same name, so the file ends up showing the worst moment.
            var (share, picture) = HiddenRoad(film);
            if (share > most)
                film.Save($"{level}-most", picture);
            most = Math.Max(most, share);
            // Counts frames in a row and starts again at zero as soon as the road is clear enough.
            // Four bad samples one after the other make 12 frames; two and two with a clear one
            // between make 6.
            hidden = share > mostShare ? hidden + step : 0;
            longestHidden = Math.Max(longestHidden, hidden);
        }
        report.Add($"{level}: most of the road ahead that effects cover (%)", Math.Round(100 * most, 1));
        var seconds = Math.Round(longestHidden * TestGame.Frame, 2);
        report.Check($"{level}: seconds with more than a tenth covered", seconds, seconds <= longest);
    }

    static (float Share, SKBitmap Picture) HiddenRoad(Film film)
    {
        var with = film.Take(0);
        var effects = Scenes.FindComponents<Renderer>().FindAll(one => one is ParticleSystem or TrailRenderer);
        var materials = effects.ConvertAll(one => one.Materials);
        // Without a material an effect isn't drawn but lives on, so the ride continues as if
        // nothing had happened once the materials are back.
        effects.ForEach(one => one.Materials = [null]);
        var without = film.Take(0);
        for (var i = 0; i < effects.Count; i++)
            effects[i].Materials = materials[i];

        // From the rider's wheels to shortly below the horizon, in the middle of the picture.
        var road = SKRectI.Create(with.Width * 3 / 10, with.Height * 4 / 10, with.Width * 4 / 10, with.Height * 4 / 10);
        var changed = 0;
        for (var y = road.Top; y < road.Bottom; y++)
            for (var x = road.Left; x < road.Right; x++)
                if (Math.Abs(Sum(with.GetPixel(x, y)) - Sum(without.GetPixel(x, y))) > Hiding)
                    changed++;
        return (changed / (float)(road.Width * road.Height), with);
    }

    /// <summary>
    /// Runs from 0 to 765, the scale on which Hiding and Dark are given.
    /// </summary>
    static int Sum(SKColor color) => color.Red + color.Green + color.Blue;
}
