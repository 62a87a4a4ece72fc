using BenchmarkDotNet.Attributes;
using Dova.Core.Levels;

namespace Dova.Benchmarks;

/// <summary>From one level to the next, with its six cars and the frames of the load screen. Without a window, so without scenery.</summary>
[MemoryDiagnoser]
public class LevelBenchmarks
{
    TestGame game = null!;

    public static IEnumerable<string> Levels => LevelFiles.Names;

    [ParamsSource(nameof(Levels))]
    public string Level { get; set; } = "";

    [GlobalSetup]
    public void Boot() => game = new TestGame(seed: 1);

    [Benchmark]
    public void Load() => game.Load(Level);
}
