using Dova.Engine;

namespace Dova.Benchmark;

public sealed class BenchmarkConfig : Asset
{
    /// <summary>The one in force, on every system with a graphics card.</summary>
    public AdaptiveGraphicsBenchmarkConfig androidConfig = new();

    /// <summary>
    /// Without a card, the highest quality would have to compile its shaders for ten seconds, only to be found too slow by far.
    /// </summary>
    public AdaptiveGraphicsBenchmarkConfig processorsConfig = new();

    public AdaptiveGraphicsBenchmarkConfig? defaultConfig, iosConfig;
    public LevelsBenchmarkConfig LevelsBenchmark = new();

    public AdaptiveGraphicsBenchmarkConfig AdaptiveGraphicsConfig => Machine.HasGraphicsCard ? androidConfig : processorsConfig;
}

public sealed class AdaptiveGraphicsBenchmarkConfig
{
    /// <summary>Real seconds after which the measuring stops, if it has enough samples.</summary>
    public float MaxDuration = 3;

    public int MinFpsSamplesCount = 20;
    public int MaxFpsSamplesCount = 200;

    /// <summary>Share of all processors. When other programs took more meanwhile, the next start measures again.</summary>
    public float MostWorkOfOthers = 0.2f;

    public int MinEffectiveDPI = 100;
    public int MaxEffectiveDPI = 330;

    /// <summary>What the machine is measured with; its threshold limits the frame rate meanwhile.</summary>
    public AdaptiveGraphicsSettingsConfig BenchmarkGraphicsSettings = new();

    /// <summary>The first one whose threshold lies above the machine's frame rate is taken.</summary>
    public AdaptiveGraphicsSettingsConfig[] AdaptiveGraphicsSettings = [];
}

public sealed class AdaptiveGraphicsSettingsConfig
{
    public int FpsThreshold;
    public float RenderScale = 1;
    public int QualityLevel;
}

public sealed class LevelsBenchmarkConfig
{
    public string[] benchmarkLevelPrefixes = [];

    /// <summary>The choices of the debug panel: beginnings of level ids, with commas between them.</summary>
    public string[] BenchmarkLevelPrefixes => benchmarkLevelPrefixes;
}
