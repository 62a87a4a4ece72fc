using System.Diagnostics;
using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.World;
using SkiaSharp;
using Weftline;

namespace Dova.Play.Scenarios;

/// <summary>What it takes to build and to load each level, and whether a bent road is whole.</summary>
static class Tracks
{
    /// <summary>The quickest of these counts: the others waited for the compiler or for other programs.</summary>
    const int Tries = 3;

    /// <param name="args">The folder for the wireframe.</param>
    [Scenario("tracks", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-tracks"));
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
        DrawWideningBend(report, film);

        var game = new TestGame(seed: 1, film);
        foreach (var level in LevelFiles.Names)
            Measure(report, game, level);
        return report;
    }

    static void Measure(Report report, TestGame game, string level)
    {
        game.Load(level);
        var track = Racetrack.Instance!;
        var meshes = MeshesOf(track);
        Weavemill.Update(track);
        Weavemill.Build(track);
        var made = MeshesOf(track).Except(meshes).Count();
        report.Check($"{level}: meshes that a second build makes", $"{made} ({track.LastUpdateMsg})",
            made == 0 && track.LastUpdateMsg.StartsWith("0 template copies created"));

        var plan = LevelFiles.Load(level);
        var building = Quickest(() => LevelArtRecipe.BuildScenery(plan, LevelScenery.FindTheme(plan)));
        report.Check($"{level}: seconds to build road and scenery", Math.Round(building, 2), building < 1);

        Scenes.Register("Loaded", () => LevelScene.Build(LevelFiles.Load(level)));
        var loading = Quickest(() => Scenes.Unload(Scenes.Load("Loaded", SceneLoadMode.Additive)));
        report.Check($"{level}: seconds to load", Math.Round(loading, 2), loading < 0.3);
    }

    static HashSet<Mesh?> MeshesOf(Racetrack track) => [.. track.Owner.GetComponentsInChildren<MeshCollider>().Select(solid => solid.Mesh)];

    static double Quickest(Action work) => Enumerable.Range(0, Tries).Min(_ =>
    {
        FrameLoop.RunFrames(1, 0);
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    });

    /// <summary>The road that riders see, from above: a tight, leaning bend that grows from 10 to 21 m.</summary>
    static void DrawWideningBend(Report report, Film film)
    {
        var plan = new LevelPlan
        {
            Track = [new() { Length = 12, Width = 10 }, new() { Length = 60, Turn = 100, Lean = 20, Width = 21 }, new() { Length = 12, Width = 21 }],
        };
        var scenery = new Scenery();
        TrackRoad.Add(scenery, plan, new Theme());
        var road = scenery.Road;

        using var picture = new SKBitmap(1200, 1200);
        using var canvas = new SKCanvas(picture);
        using var pen = new SKPaint { IsAntialias = true, Color = SKColors.MidnightBlue };
        canvas.Clear(SKColors.White);
        var folds = 0;
        for (var i = 0; i < road.Indices.Count; i += 3)
        {
            Vector3[] corners = [.. road.Indices.GetRange(i, 3).Select(index => road.Vertices[index].Position)];
            var outside = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
            folds += outside.Y <= 0 ? 1 : 0;
            canvas.DrawPoints(SKPointMode.Polygon, [.. corners.Append(corners[0]).Select(p => new SKPoint(150 + p.X * 15, 1150 - p.Z * 15))], pen);
        }
        film.Save("widening-bend", picture);
        report.Check("folded triangles in a widening bend", $"{folds} of {road.TriangleCount}", folds == 0);

        // A piece ends in a row of corners from which no triangle leads on; one that does must lie at the same place.
        var leadingOn = road.Indices.Chunk(3)
            .SelectMany(triangle => triangle.Where(corner => triangle.Any(other => Along(other) > Along(corner) + 0.1f))).ToHashSet();
        var gap = Enumerable.Range(0, road.Vertices.Count).Except(leadingOn).Where(corner => Along(corner) < plan.Walk().Last().To - 0.1f)
            .Max(end => leadingOn.Min(start => Vector3.Distance(road.Vertices[end].Position, road.Vertices[start].Position)));
        report.Check("widest gap between its pieces (mm)", Math.Round(gap * 1000, 2), gap < 0.001f);

        float Along(int corner) => road.Vertices[corner].Uv.Y;
    }
}
