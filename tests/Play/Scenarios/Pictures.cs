/*
 * Films races in one shared game and saves the pictures for people to look at, with a few checks
 * on what can be counted. Run picks the parts to film from its arguments and hands the same
 * report, film and game to each of them. Each part starts its own FilmedRace, rides to the places
 * or moments it wants and takes pictures there. The checks cover the number of pictures, the cost
 * of drawing, the width of the view and the order of the cameras.
 */
using Dova.Camera;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Play.Racing;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>The race as its player sees it: a strip of every level, what speed looks like, and each camera at its turn.</summary>
static class Pictures
{
    const int StripLength = 12;

    /// <param name="args">The folder, then what to film if not all: levels, "speed", "cameras".</param>
    public static Report Run(string[] args)
    {
        var report = new Report();
        // With just a folder, everything is filmed. Names that are neither a level nor one of the
        // two words are passed over in silence.
        var wanted = args.Length > 1 ? args[1..] : [.. LevelScene.Names, "speed", "cameras"];
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-pictures"));
        var game = new RaceGame(seed: 1, film.Open);
        film.Use(game.Camera.Camera);
        // Levels are filmed in the order of LevelScene.Names, whatever the order of the arguments.
        foreach (var level in LevelScene.Names.Intersect(wanted))
            FilmLevel(report, film, game, level);
        if (wanted.Contains("speed"))
            FilmSpeed(report, film, game);
        if (wanted.Contains("cameras"))
            FilmCameras(report, film, game);
        return report;
    }

    static void FilmLevel(Report report, Film film, RaceGame game, string level)
    {
        var race = new FilmedRace(game, level);
        var start = race.Along;
        var pictures = new List<SKBitmap>();
        var (triangles, draws) = (0, 0);
        for (var i = 1; i <= StripLength; i++)
        {
            // Spreads the pictures evenly and keeps them off both ends. On 1200 m from start to
            // finish the first is taken at 40 m and the twelfth at 1140 m.
            var place = start + (race.Plan.FinishLine - start) * (i - 0.6f) / StripLength;
            // A ride that doesn't get there leaves the strip short, and the count below then
            // fails.
            if (!race.RideUntil(() => race.Along >= place))
                break;
            pictures.Add(film.Take());
            film.Save($"{level}-{i:00}", pictures[^1]);
            (triangles, draws) = (Math.Max(triangles, WorldRenderer.Cost.Triangles), Math.Max(draws, WorldRenderer.Cost.Draws));
        }
        film.SaveStrip(level, pictures, columns: 3);
        report.Check($"{level}: pictures on its strip", pictures.Count, pictures.Count == StripLength);
        // These are peaks over the pictures taken, not over each frame of the ride. Drawing
        // measures the time for a scene of at least this size, so the limits there and here belong
        // together.
        report.Check($"{level}: most triangles and draws", $"{triangles}, {draws}", triangles < 500_000 && draws < 300);
    }

    /// <summary>The same stretch of road at cruise, boosted and with nitro.</summary>
    static void FilmSpeed(Report report, Film film, RaceGame game)
    {
        const float Along = 230, RunUp = 0.9f;
        var views = new List<float>();
        // Each case gets a race of its own, so no boost carries over into the next. What begins a
        // case is done at the same place, and the picture follows after the same run-up.
        foreach (var (name, begin) in new (string, Action<CarScope>)[]
        {
            ("cruise", _ => { }),
            ("boost", car => car.Resolve<CarSpeedModifySystem>().Start(null, "")),
            ("nitro", car =>
            {
                car.Resolve<CarNitroSystem>().IsBoosting.Value = true;
                car.Resolve<CarController>().MaxSpeedBoost = 22;
            }),
        })
        {
            var race = new FilmedRace(game, "Harbour");
            race.RideUntil(() => race.Along >= Along);
            begin(game.Player);
            race.Ride(RunUp);
            film.Save(name, film.Take());
            views.Add(game.Camera.Camera.FieldOfView);
            report.Add($"{name}: speed (m/s), view (degrees)", $"{game.Player.Resolve<CarController>().Speed:0}, {views[^1]:0.0}");
        }
        // Views of 60, 63 and 66 degrees would pass; 60, 61 and 66 would not, since each step must
        // be more than 2 degrees.
        report.Check("each is wider than the one before", "", views[1] > views[0] + 2 && views[2] > views[1] + 2);
    }

    /// <summary>A moment in steps of a quarter of a second, to see how the camera moves.</summary>
    static void FilmMotion(Film film, FilmedRace race, string name)
    {
        const float Step = 0.25f;
        var pictures = new List<SKBitmap>();
        // The ride is shorter than the step by one frame, which the picture itself takes. Twelve
        // pictures thus span 2.75 seconds from first to last.
        for (; pictures.Count < StripLength; race.Ride(Step - Film.Frame))
            pictures.Add(film.Take());
        film.SaveStrip(name, pictures, columns: 3);
    }

    /// <summary>One race from the grid over a wreck to the finish, with a picture of each camera.</summary>
    static void FilmCameras(Report report, Film film, RaceGame game)
    {
        var race = new FilmedRace(game, "Harbour");
        var modes = new List<VirtualCameraMode>();
        // The order of the notes is the order the check at the end expects, so a note added or
        // moved changes that list too.
        Note(0.1f);
        race.RideUntil(() => FilmedRace.Mode == VirtualCameraMode.TrackCamera);
        FilmMotion(film, race, "motion-start");
        Note(0.5f);
        race.RideUntil(() => race.Along > 400);
        FilmMotion(film, race, "motion-bend");
        // Wrecks the rider by hand, so that the death camera comes at a known moment. The race
        // then goes on until the track camera is back.
        game.Player.Resolve<CarHealth>().Explode(null);
        Note(0.7f);
        FilmMotion(film, race, "motion-wreck");
        race.RideUntil(() => FilmedRace.Mode == VirtualCameraMode.TrackCamera);
        Note(0);
        race.RideUntil(() => FilmedRace.Mode == VirtualCameraMode.FinishCamera);
        Note(1.4f);
        report.Check("cameras of a race", string.Join(", ", modes), modes is
            [VirtualCameraMode.StartCamera, VirtualCameraMode.TrackCamera, VirtualCameraMode.DeathCamera, VirtualCameraMode.TrackCamera, VirtualCameraMode.FinishCamera]);

        void Note(float later)
        {
            // The mode is noted before the wait and the picture taken after it, which gives the
            // camera time to settle. The first note rests instead of riding, as the race is still
            // at the grid.
            modes.Add(FilmedRace.Mode);
            if (modes.Count == 1)
                race.Rest(later);
            else
                race.Ride(later);
            film.Save($"camera-{modes.Count}-{modes[^1]}", film.Take());
        }
    }
}
