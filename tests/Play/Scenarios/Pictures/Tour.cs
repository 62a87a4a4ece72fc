using System.Globalization;
using Dova.Core.Levels;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Play.Racing;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>Rides every level at the lowest and the highest quality, and counts what is drawn all along the way.</summary>
static class Tour
{
    const int Stops = 24;
    const int MostTriangles = 500_000, MostDraws = 300;

    /// <param name="args">The folder; then a level, if not all; then metres along it, to see only those at the highest quality.</param>
    [Scenario("tour")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-tour"));
        var game = new TestGame(seed: 1, film);
        float[] places = [.. args.Skip(2).Select(metres => float.Parse(metres, CultureInfo.InvariantCulture))];
        foreach (var level in args.Length > 1 ? [args[1]] : LevelFiles.Names)
        {
            Ride(report, film, game, level, places, isLowest: false);
            if (places.Length == 0)
                Ride(report, film, game, level, places, isLowest: true);
        }
        return report;
    }

    static void Ride(Report report, Film film, TestGame game, string level, float[] places, bool isLowest)
    {
        var race = new FilmedRace(game, level);
        Quality.Level = isLowest ? 0 : Quality.LevelCount - 1;
        race.Rest(1);
        var name = isLowest ? $"{level}-lowest" : level;
        var pictures = new List<SKBitmap>();
        var costs = new List<(int Triangles, int Draws, float Place)>();
        foreach (var place in places.Length > 0 ? places : Enumerable.Range(0, Stops).Select(i => race.Plan.FinishLine * i / Stops))
        {
            race.RideUntil(() => race.Along >= place);
            pictures.Add(film.Take());
            film.Save($"{name}-{place:0000}", pictures[^1]);
            costs.Add((WorldRenderer.Cost.Triangles, WorldRenderer.Cost.Draws, place));
        }
        film.SaveStrip(name, pictures, columns: pictures.Count > 12 ? 4 : 3);

        var share = isLowest ? 2 : 1;
        var (heaviest, busiest) = (costs.MaxBy(cost => cost.Triangles), costs.MaxBy(cost => cost.Draws));
        report.Check($"{name}: most triangles", $"{heaviest.Triangles} at {heaviest.Place:0} m", heaviest.Triangles <= MostTriangles / share);
        report.Check($"{name}: most draws", $"{busiest.Draws} at {busiest.Place:0} m", busiest.Draws <= MostDraws / share);
    }
}
