/*
 * Measures the search for the nearest point on a track of 24 curves. CreateTrack turns a known
 * track position into a world position, and Nearest asks for the way back, given both.
 */
using BenchmarkDotNet.Attributes;
using Dova.Engine;
using Dova.Tracks;
using Weftline;

namespace Dova.Benchmarks;

/// <summary>The question that every car asks the track in every physics step.</summary>
[MemoryDiagnoser]
public class TrackBenchmarks
{
    TrackCache cache = null!;
    Vector3 world;
    Vector3 known;

    [GlobalSetup]
    public void CreateTrack()
    {
        App.Reset();
        var track = new SceneObject("Track", active: false).AddComponent<Racetrack>();
        // Each pair of curves turns by 50 - 40 = 10 degrees, so the 2,400 long track winds instead
        // of closing into a tight circle.
        for (var i = 0; i < 24; i++)
            new SceneObject("Curve", track.Owner).AddComponent<RacetrackCurve>(curve =>
            {
                curve.Length = 100;
                curve.Angles = new Vector3(0, i % 2 == 0 ? 50 : -40, 0);
            });
        cache = new TrackCache(track, new TrackCacheNearestPointQuadTreeSearcher());
        known = new Vector3(3, 0.5f, 1234.5f);
        world = cache.CalcWorldPos(known, out _, out _);
    }

    [Benchmark]
    public bool Nearest() => cache.TryGetNearest(world, known, out _);
}
