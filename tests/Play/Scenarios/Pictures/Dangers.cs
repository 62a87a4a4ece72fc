/*
 * Checks that dangers 50 m ahead are still drawn at the lowest quality and half the render scale.
 * Run collects the templates that can wreck a rider, places them one at a time before a standing
 * view, and takes each view twice, coarse and whole. What changes in the whole picture when the
 * danger appears is what ought to be seen; the share of those pixels that doesn't change in the
 * coarse picture is what is missing.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Measuring;
using Dova.Settings;
using Dova.Tracks;
using SkiaSharp;
using static Dova.Testing.TrialRide;

namespace Dova.Play.Scenarios;

/// <summary>Where the picture is coarsest, too, whatever wrecks a rider is there in time to get past it.</summary>
static class Dangers
{
    const float From = 1225, Across = 3, Ahead = 50;
    const int MostMissing = 20;

    /// <param name="args">A folder for pictures, if wanted.</param>
    [Scenario("dangers")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-dangers"), height: 648);
        using var game = new TestGame(film: film);
        // Found by component and not by a list, so a new template in these three folders is tested
        // as soon as it can wreck riders. Sorting keeps the order of the report steady.
        string[] dangers = [.. Templates.Paths.Where(path => path.Split('/')[0] is "Track" or "Mover" or "Traffic")
            .Where(path => Templates.Find(path)!.GetComponentInChildren<IWrecksRiders>(includeInactive: true) != null).Order()];
        var settings = game.Resolve<SettingsData>();
        (settings.QualityLevel.Value, settings.RenderScale.Value) = (0, 0.5f);
        // Forms for the distance are made for what a level holds. It stands behind the rider.
        var ride = new TrialRide(game, plan =>
        {
            // Places start at 700 m and go up by 40 m, the movers' at 900 m. They have to stay
            // short of From, or they would stand in the pictures.
            plan.Objects = [.. dangers.Where(path => path.StartsWith("Track/")).Select((path, i) => Thing(path, Across, 700 + i * 40))];
            plan.Movers = [.. dangers.Where(path => path.StartsWith("Mover/")).Select((path, i) =>
                new MoverPlan { Template = path, Route = [new(-4, 2, 900 + i * 40), new(4, 2, 900 + i * 40)] })];
            plan.Traffic = [new() { From = 640, To = 900, Across = -3.5f, Spacing = 12, Speed = 8,
                Templates = [.. dangers.Where(path => path.StartsWith("Traffic/"))] }];
        }).From(0, From);
        var place = game.Race.Resolve<TrackCache>().CalcWorldPos(new Vector3(Across, 0, ride.Along + Ahead), out var frame, out _);
        // The views without a danger are taken once and serve for all, so nothing else may change
        // in the scene from here on.
        var (coarse, whole) = (Take(isWhole: false), Take(isWhole: true));
        foreach (var path in dangers)
        {
            var danger = Templates.Instantiate(Templates.Find(path)!, place, Quaternion.CreateFromRotationMatrix(frame));
            var (coarseWith, wholeWith) = (Take(isWhole: false, path), Take(isWhole: true, path));
            // Must be gone before the next one is placed, or both would count as the next one's
            // pixels.
            danger.DestroyNow();
            int[] covered = [.. Enumerable.Range(0, whole.Length).Where(i => PictureDifference.IsSeen(whole[i], wholeWith[i]))];
            var missing = covered.Count(i => !PictureDifference.IsSeen(coarse[i], coarseWith[i]));
            // Of 200 covered pixels, 30 missing give 15% and pass, while 40 give 20% and fail. The
            // Max only avoids a division by zero: a danger that covers nothing fails by the check
            // below.
            var share = 100 * missing / Math.Max(covered.Length, 1);
            report.Check($"{path}: pixels {Ahead} m ahead, share missing (%)", $"{covered.Length}, {share}",
                covered.Length > 0 && share < MostMissing);
        }
        return report;

        SKColor[] Take(bool isWhole, string? name = null)
        {
            // Switches between the whole and the coarse view, and stays as set until the next
            // call.
            CameraComponent.Main!.IsForShow = isWhole;
            using var picture = film.Take(0);
            if (name != null && args.Length > 0)
                film.Save($"{name.Replace('/', '-')}{(isWhole ? "-whole" : "")}", picture);
            return picture.Pixels;
        }
    }
}
