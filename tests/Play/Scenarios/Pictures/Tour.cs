using System.Globalization;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Play.Measuring;
using Dova.World;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>
/// Rides every level at the lowest and the highest quality and counts what is drawn all along the way. Leaves a strip of each, and a
/// sheet of all in front of their landmarks.
/// </summary>
static class Tour
{
    const int Stops = 11;

    /// <param name="args">
    /// The folder; then levels with commas between them, if not all; then metres along them, to see only those and the landmark at the
    /// highest quality.
    /// </param>
    [Scenario("tour", When.Released)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-tour"));
        var game = new TestGame(seed: 1, film);
        float[] places = [.. args.Skip(2).Select(metres => float.Parse(metres, CultureInfo.InvariantCulture))];
        var sheet = new List<SKBitmap>();
        foreach (var level in args.Length > 1 ? args[1].Split(',') : LevelFiles.Names)
        {
            sheet.Add(Ride(report, film, game, level, places, isLowest: false));
            if (places.Length == 0)
                Ride(report, film, game, level, places, isLowest: true);
        }
        film.SaveStrip("sheet", sheet, columns: 3);
        if (places.Length == 0)
            WatchTheGrid(report, film, game);
        return report;
    }

    /// <summary>Gives the picture of the landmark.</summary>
    static SKBitmap Ride(Report report, Film film, TestGame game, string level, float[] places, bool isLowest)
    {
        var race = new FilmedRace(game, level);
        game.Resolve<Settings.SettingsData>().QualityLevel.Value = isLowest ? 0 : Quality.LevelCount - 1;
        race.Rest(1);
        var name = isLowest ? $"{level}-lowest" : level;
        var viewpoint = FindViewpoint(race.Plan);
        var pictures = new SortedList<float, SKBitmap>();
        var costs = new List<(int Triangles, int Draws, float Place)>();
        var arrives = true;
        var stops = places.Length > 0 ? places : Enumerable.Range(0, Stops).Select(i => race.Plan.FinishLine * i / Stops);
        foreach (var place in stops.Append(viewpoint).Distinct().Order())
        {
            arrives &= race.RideUntil(() => race.Along >= place);
            film.Save($"{name}-{place:0000}", pictures[place] = film.Take());
            costs.Add((WorldRenderer.Cost.Triangles, WorldRenderer.Cost.Draws, place));
        }
        film.SaveStrip(name, [.. pictures.Values], columns: 4);
        report.Check($"{name}: metres ridden", Math.Round(race.Along), arrives);
        var budget = isLowest ? FrameCost.Lowest : FrameCost.Highest;
        var (heaviest, busiest) = (costs.MaxBy(cost => cost.Triangles), costs.MaxBy(cost => cost.Draws));
        report.Check($"{name}: most triangles", $"{heaviest.Triangles} at {heaviest.Place:0} m", heaviest.Triangles <= budget.Triangles);
        report.Check($"{name}: most draws", $"{busiest.Draws} at {busiest.Place:0} m", busiest.Draws <= budget.Draws);
        return pictures[viewpoint];
    }

    /// <summary>
    /// A level's first sight is its landmark: the last place before it from which it is ahead and fits into the picture. Where it stands
    /// too close to the start, the next one like it has to do.
    /// </summary>
    static float FindViewpoint(LevelPlan plan)
    {
        const float widest = 24, step = 5;
        var track = new TrackLine(Weftline.Racetrack.Instance!.Path);
        var first = plan.StartLine + 18;
        return plan.Sights.Where(sight => sight.Template == plan.Sights[0].Template)
            .SelectMany(sight => Enumerable.Range(0, sight.Count).Select(i => Before(sight.Position + i * sight.Step)))
            .FirstOrDefault(distance => distance > 0, first);

        float Before(Vector3 at)
        {
            var landmark = track.FrameAt(at.Z).Point(at.X, 0).Flat();
            var nearest = 140 + 1.2f * MathF.Abs(at.X);
            return Enumerable.Range(0, Math.Max(0, (int)((at.Z - first) / step))).Select(i => first + i * step).LastOrDefault(distance =>
            {
                var frame = track.FrameAt(distance);
                var way = landmark - frame.Position.Flat();
                var isOpen = plan.Walk().Last(part => part.From <= distance + 40).Road != RoadKind.Tunnel;
                return way.Length() > nearest && isOpen && (plan.IsFlown(distance) || !track.IsInGap(distance, 20))
                    && Vector2.Dot(Vector2.Normalize(way), frame.Forward.Flat()) > MathF.Cos(float.DegreesToRadians(widest));
            });
        }
    }

    /// <summary>Each kind is found in the picture by what changes when it is hidden; what is built of stone is the yardstick.</summary>
    static void WatchTheGrid(Report report, Film film, TestGame game)
    {
        const double least = 5;
        var race = new FilmedRace(game, "Beach");
        Quality.Level = Quality.LevelCount - 1;
        race.Rest(4);
        SceneryKind[] kinds = [SceneryKind.Surface, SceneryKind.Crowd, SceneryKind.Thin];
        var before = Look("grid");
        race.Rest(1);
        var moved = Look("grid-later").Zip(before, (now, then) => 100.0 * now.Except(then).Count() / Math.Max(now.Count, 1)).ToArray();
        report.Add("grid: share of the buildings that moves in 1 s (%)", Math.Round(moved[0], 1));
        report.Check("grid: share of the crowd (%)", Math.Round(moved[1], 1), moved[1] > moved[0] + least);
        report.Check("grid: share of flags and leaves (%)", Math.Round(moved[2], 1), moved[2] > moved[0] + least);

        HashSet<int>[] Look(string name)
        {
            var whole = film.Take(0);
            film.Save(name, whole);
            return [.. kinds.Select(kind => FindPixels(film, kind, whole.Pixels))];
        }
    }

    static HashSet<int> FindPixels(Film film, SceneryKind kind, SKColor[] whole)
    {
        const int visible = 40;
        var cells = Scenes.FindComponents<MeshRenderer>().FindAll(renderer => renderer.Owner.Name == kind.Name);
        cells.ForEach(cell => cell.Owner.SetActive(false));
        var without = film.Take(0).Pixels;
        cells.ForEach(cell => cell.Owner.SetActive(true));
        return [.. Enumerable.Range(0, whole.Length).Where(i => Math.Abs(whole[i].Red - without[i].Red)
            + Math.Abs(whole[i].Green - without[i].Green) + Math.Abs(whole[i].Blue - without[i].Blue) > visible)];
    }
}
