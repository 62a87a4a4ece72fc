/*
 * Films chosen subjects of the race and checks a few figures along the way. Run sorts the wishes
 * into crew, speed, cameras, moments and places, and gives them all the same film and game, one
 * after the other. Most of the filming methods start a race of their own, ride it until a
 * condition holds and take pictures from there. What they save are single pictures or strips,
 * while the report notes whether the condition was reached or the figures are in range.
 */
using Dova.Art.Vehicles;
using Dova.Camera;
using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>The race as its player sees it: the riders, what speed looks like, each camera at its turn, and the big moments.</summary>
static class Pictures
{
    const int StripLength = 12;

    /// <summary>
    /// Subjects spreads Moments, so Moments has to be initialised first, which the order in the
    /// declaration ensures.
    /// </summary>
    static readonly string[] Moments = ["start", "jump", "loop", "wreck", "finish"], Subjects = ["crew", "speed", "cameras", .. Moments];

    /// <param name="args">
    /// The folder, then what to film if not all: "crew", "speed", "cameras", moments, or ten frames in a row from a place on, as
    /// in "Harbour@150"; at the lowest quality: "Harbour@150@0"; after a wreck there: "Harbour@150@2@wreck";
    /// and with longer steps, all through the wreck, "Harbour@150@2@fall", or simply onwards, "Harbour@150@2@on".
    /// </param>
    [Scenario("pictures", When.Asked)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var wanted = args.Length > 1 ? args[1..] : Subjects;
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-pictures"));
        var game = new TestGame(seed: 1, film);
        if (wanted.Contains("crew"))
            FilmCrew(report, film, game);
        if (wanted.Contains("speed"))
            FilmSpeed(report, film, game);
        if (wanted.Contains("cameras"))
            FilmCameras(report, film, game);
        // Moments come in the order of the list above, whatever the order of the arguments, and
        // each once.
        foreach (var moment in Moments.Intersect(wanted))
            FilmMoment(report, film, game, moment);
        // Whatever isn't a known subject is taken for a place, so a misspelt subject ends up here
        // too.
        foreach (var place in wanted.Except(Subjects))
            FilmPlace(report, film, game, place);
        return report;
    }

    /// <summary>Each rider on the grid from close by, and what he costs at each distance.</summary>
    static void FilmCrew(Report report, Film film, TestGame game)
    {
        new FilmedRace(game, "Beach").Rest(1);
        // The portrait camera has a priority of 100 to win over the game's own ones. It is
        // destroyed below so that it doesn't stay in the way of the next subjects.
        var lens = new SceneObject("Portraits").AddComponent<VirtualCamera>(camera => (camera.Priority, camera.Lens.FieldOfView) = (100, 34));
        var pictures = new List<SKBitmap>();
        foreach (var car in game.Cars)
        {
            var racer = car.Owner.GetComponentInChildren<VehicleView>(includeInactive: true)!;
            // The offsets are in the vehicle's own space, so each one is seen from the same side
            // wherever it stands on the grid.
            lens.Transform.Position = racer.Transform.TransformPoint(new Vector3(2.7f, 1.1f, 1.9f));
            lens.Transform.LookAt(racer.Transform.TransformPoint(new Vector3(0, 0.8f, 0)));
            pictures.Add(film.Take());
            // One sum for each level of detail, counting only skinned parts that cast no shadow.
            // The check wants at least three levels with the last below 5000: 30000, 12000, 4000
            // passes, but 30000, 4000 doesn't.
            int[] triangles = [.. racer.GetComponent<LevelOfDetail>()!.Levels.Select(level => level.Renderers.OfType<SkinnedMeshRenderer>()
                .Where(part => part.Shadows == ShadowCasting.Off).Sum(part => part.Mesh!.TriangleCount))];
            report.Check($"vehicle {pictures.Count}: triangles from near to far", string.Join(", ", triangles), triangles is [_, _, .., < 5000]);
        }
        lens.Owner.Destroy();
        film.SaveStrip("crew", pictures, columns: 3);
    }

    /// <summary>The same place at cruise, boosted and with nitro. Nothing on the road speeds the bike up or stands in its way.</summary>
    static void FilmSpeed(Report report, Film film, TestGame game)
    {
        // Each run is switched to its way of riding at 230 m and filmed at 275 m, so it has 45 m
        // to gain speed and widen the view.
        const float Along = 275, RunUp = 45, NitroSpeed = 22;
        var shots = new List<(float Speed, float View)>();
        foreach (var name in (string[])["cruise", "boost", "nitro"])
        {
            var race = new FilmedRace(game, "Harbour");
            var (car, booster) = (game.Player.Resolve<CarController>(), game.Player.Resolve<CarSpeedModifySystem>());
            car.RigidBody.ExcludeLayers = LayerMask.OfLayer(GameLayers.Car) | LayerMask.OfLayer(GameLayers.Obstacle);
            // Turned off for the approach and on again only for the boost, so that the three runs
            // reach the switch alike.
            booster.Enabled.Value = false;
            race.RideUntil(() => race.Along >= Along - RunUp);
            if (name == "boost")
            {
                booster.Enabled.Value = true;
                booster.Start(null, "");
            }
            else if (name == "nitro")
            {
                game.Player.Resolve<CarNitroSystem>().IsBoosting.Value = true;
                car.MaxSpeedBoost += NitroSpeed;
            }
            race.RideUntil(() => race.Along >= Along);
            film.Save(name, film.Take());
            shots.Add((car.Speed, game.Camera.Camera.FieldOfView));
            report.Add($"{name}: speed (m/s), view (degrees)", $"{car.Speed:0}, {shots[^1].View:0.0}");
        }
        // Pairs each shot with the next: speeds of 20, 26 and 33 give steps of 6 and 7. The order
        // of the names above is therefore part of the check.
        var steps = shots.Zip(shots.Skip(1), (before, next) => (Speed: next.Speed - before.Speed, View: next.View - before.View)).ToArray();
        report.Check("each is faster than the one before by (m/s)", $"{steps.Min(step => step.Speed):0}", steps.All(step => step.Speed > 4));
        report.Check("and wider by (degrees)", $"{steps.Min(step => step.View):0.0}", steps.All(step => step.View > 4));
    }

    /// <summary>One race from the grid over a wreck to the finish, with a picture of each camera.</summary>
    static void FilmCameras(Report report, Film film, TestGame game)
    {
        const float WreckAt = 150;
        var race = new FilmedRace(game, "Harbour");
        var modes = new List<VirtualCameraMode>();
        race.Rest(1);
        Note();
        RideTo(VirtualCameraMode.TrackCamera, 2);
        race.RideUntil(() => race.Along > WreckAt);
        game.Player.Resolve<CarHealth>().Explode(null);
        RideTo(VirtualCameraMode.DeathCamera, 0.6f);
        RideTo(VirtualCameraMode.TrackCamera, 0);
        RideTo(VirtualCameraMode.FinishCamera, 1.4f);
        report.Check("cameras of a race", string.Join(", ", modes), modes is
            [VirtualCameraMode.StartCamera, VirtualCameraMode.TrackCamera, VirtualCameraMode.DeathCamera,
             VirtualCameraMode.TrackCamera, VirtualCameraMode.FinishCamera]);

        // Whether the mode was reached isn't asked here. Note writes down the mode that is really
        // on, so a camera that never came shows in the final list and fails the check.
        void RideTo(VirtualCameraMode mode, float further)
        {
            race.RideUntil(() => FilmedRace.Mode == mode);
            race.Ride(further);
            Note();
        }

        void Note()
        {
            modes.Add(FilmedRace.Mode);
            film.Save($"camera-{modes.Count}-{modes[^1]}", film.Take());
        }
    }

    /// <summary>A moment of a race as a row of frames, to see how camera, bike and rider move.</summary>
    static void FilmMoment(Report report, Film film, TestGame game, string moment)
    {
        const float BeforeJump = 8, Steep = 0.5f;
        var race = new FilmedRace(game, "Harbour");
        race.Rest(1);
        // Picking the case also does the riding, so the race already stands at its moment when the
        // switch is done. The second value is the time that the whole strip covers.
        var (hasBegun, seconds) = moment switch
        {
            "start" => (true, 2.4f),
            "jump" => (race.RideUntil(() => race.Track.CurrentTrackPoint.DistanceToJump < BeforeJump), 3.2f),
            "loop" => (race.RideUntil(() => race.Track.TrackForward.Y > Steep), 4),
            "wreck" => (race.RideIntoBarrier(), 2.6f),
            _ => (race.RideUntil(() => FilmedRace.Mode == VirtualCameraMode.FinishCamera), 2.8f),
        };
        report.Check($"{moment}: filmed at (m)", race.Along, hasBegun);
        var pictures = new List<SKBitmap>();
        // The body adds the picture that the condition counts. For the jump, 3.2 s over 12
        // pictures are 0.27 s each, less one frame.
        for (; pictures.Count < StripLength; race.Ride(seconds / StripLength - TestGame.Frame))
            pictures.Add(film.Take());
        film.SaveStrip($"motion-{moment}", pictures, columns: 3);
    }

    static void FilmPlace(Report report, Film film, TestGame game, string place)
    {
        const int Frames = 10;
        const float LongStep = 0.15f;
        // "Harbour@150@2@fall" gives level, metres, quality and a last word. Level and metres are
        // required, and a last word needs the quality before it, because the third part is read as
        // a number.
        var parts = place.Split('@');
        var race = new FilmedRace(game, parts[0], RiderSkill.Average);
        game.Resolve<Settings.SettingsData>().QualityLevel.Value = parts.Length > 2 ? int.Parse(parts[2]) : Quality.LevelCount - 1;
        var isThere = race.RideUntil(() => race.Along >= float.Parse(parts[1]));
        // Ten long steps cover 1.5 s; a step of 0 leaves only the frame that is filmed each time.
        var step = parts[^1] is "fall" or "on" ? LongStep : 0;
        if (parts[^1] == "fall")
        {
            game.Player.Resolve<CarHealth>().Explode(null);
        }
        else if (parts[^1] == "wreck")
        {
            game.Player.Resolve<CarHealth>().Explode(null);
            // The death camera has to be seen first: the track camera may still be on right after
            // the explosion, and waiting for it alone could end at once.
            isThere = race.RideUntil(() => FilmedRace.Mode == VirtualCameraMode.DeathCamera)
                && race.RideUntil(() => FilmedRace.Mode == VirtualCameraMode.TrackCamera);
        }
        SKBitmap[] pictures = [.. Enumerable.Range(0, Frames).Select(_ =>
        {
            race.Ride(step);
            return race.Film(film);
        })];
        for (var i = 0; i < Frames; i++)
            film.Save($"{place}-{i}", pictures[i]);
        film.SaveStrip(place, pictures, columns: 2);
        // The costs are only shown; what is checked is whether the ride got to the place.
        report.Check($"{place}: triangles and draws", $"{WorldRenderer.Cost.Triangles}, {WorldRenderer.Cost.Draws}", isThere);
    }
}
