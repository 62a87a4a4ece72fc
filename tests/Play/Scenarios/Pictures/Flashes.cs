/*
 * Measures how much of the filmed picture flashes too fast while the bike rides past a ramp, a
 * tunnel and a loop. Run goes through the levels at the lowest and the highest quality, with one
 * film and one game shared by the rides. Ride starts a race, picks the stretches to look at and
 * rides up to them; Watch then feeds frame after frame to a meter and hands back the worst share
 * and its place.
 */
using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Play.Measuring;

namespace Dova.Play.Scenarios;

/// <summary>
/// Rides on nitro over the first ramp and through the first tunnel and loop of a level, whose marks fill the picture: they mustn't flash so fast
/// that they make people ill.
/// </summary>
static class Flashes
{
    /// <summary>Every second one is looked at.</summary>
    const int FramesASecond = 30;

    /// <summary>
    /// RunUp and Way are metres along the track; MostShare is a fraction of the picture, so 0.25 is
    /// reported as 25 %.
    /// </summary>
    const float RunUp = 60, Way = 90, MostShare = 0.25f;

    /// <param name="args">A folder for the worst pictures, then levels.</param>
    [Scenario("flashes")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-flashes"), height: 180);
        using var game = new TestGame(seed: 1, film);
        foreach (var level in args.Length > 1 ? args[1..] : ["Neon", "Harbour"])
            foreach (var quality in (int[])[0, Quality.LevelCount - 1])
                Ride(report, film, game, level, quality);
        return report;
    }

    static void Ride(Report report, Film film, TestGame game, string level, int quality)
    {
        var race = new FilmedRace(game, level);
        game.Resolve<Settings.SettingsData>().QualityLevel.Value = quality;
        var car = game.Player.Resolve<CarController>();
        car.RigidBody.ExcludeLayers = LayerMask.OfLayer(GameLayers.Car) | LayerMask.OfLayer(GameLayers.Obstacle);
        car.MaxSpeedBoost += game.Race.Resolve<RaceSystem>().Cars[0].Nitro.SpeedBoost;
        var seen = new HashSet<string>();
        foreach (var (stretch, from, _, road) in race.Plan.Walk())
        {
            var kind = stretch.IsGap ? "ramp" : road is RoadKind.Tunnel or RoadKind.Loop ? road.ToString().ToLowerInvariant() : "";
            // The race only goes forwards, so a stretch whose run-up has already begun is passed
            // over. Add comes last so that such a stretch doesn't use up its kind: at 200 m a
            // tunnel from 240 m is skipped, but a later one still counts.
            if (kind.Length == 0 || race.Along > from - RunUp || !seen.Add(kind))
                continue;
            race.RideUntil(() => race.Along >= from - RunUp);
            var (share, place) = Watch(film, race, until: stretch.IsGap ? from : from + Way, $"{level}-{kind}-{quality}");
            report.Check($"{level}, quality {quality}: most of the picture that flashes more than three times a second by the {kind} (%)",
                $"{100 * share:0} at {place:0} m and {car.Speed:0} m/s", share <= MostShare);
        }
    }

    static (float Share, float Place) Watch(Film film, FilmedRace race, float until, string name)
    {
        var meter = new FlashMeter(FramesASecond);
        var worst = (Share: -1f, Place: 0f);
        while (race.Along < until)
        {
            race.RideFrame();
            using var picture = race.Film(film);
            var share = meter.Add(picture);
            // Starting from -1, the first frame counts as the worst even with a share of 0, so
            // there is a picture in any case.
            if (share <= worst.Share)
                continue;
            worst = (share, race.Along);
            film.Save(name, picture);
        }
        return worst;
    }
}
