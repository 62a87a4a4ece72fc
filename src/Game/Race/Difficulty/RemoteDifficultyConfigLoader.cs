using Brimlo;
using Dova.Common;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Engine;

namespace Dova.Remote;

/// <summary>The section "Difficulty" of the remote configuration. Each of its three parts is taken whole or not at all.</summary>
public sealed class RemoteDifficultyConfigData
{
    public IWinRateSampleCalculator? WinRateSampleCalculator;
    public RemoteWinRateDifficultyConfig?[]? TargetWinRateDifficultyConfigs;
    public DifficultyLevel[]? DifficultyLevels;
}

public sealed class RemoteWinRateDifficultyConfig
{
    /// <summary>Infinity in the last of them, so that one fits every player.</summary>
    public float WinRate;
    public RemoteAIBehaviourConfigDifficultyConfig?[]? AIConfigs;
}

public sealed class RemoteAIBehaviourConfigDifficultyConfig
{
    public string? AIConfig;
    public RangeValue CombatPowerDiff;
    public bool UsePlayerBasedCombatPowerDiff;
}

public sealed class RemoteDifficultyConfigLoader : RemoteConfigLoader<RemoteDifficultyConfigData>
{
    /// <summary>More places than any grid has.</summary>
    const int Places = 100;

    readonly DifficultyConfig difficultyConfig;
    readonly Dictionary<string, AIBehaviourConfig> aiConfigs = [];

    public RemoteDifficultyConfigLoader(DifficultyConfig difficultyConfig, RemoteConfig remoteConfig)
    {
        this.difficultyConfig = difficultyConfig;
        foreach (var config in remoteConfig.AIConfigs)
            if (config == null || !aiConfigs.TryAdd(config.Name, config))
                Refuse($"Empty or duplicate AI config in RemoteConfig: {config?.Name}");
    }

    public override string? DataSource => Zalbo.gameConfig.Difficulty;

    protected override RemoteDifficultyConfigData GetDefaultConfig() => new()
    {
        WinRateSampleCalculator = difficultyConfig.WinRateSampleCalculator,
        TargetWinRateDifficultyConfigs = [.. difficultyConfig.TargetWinRateDifficultyConfigs.Select(Describe)],
        DifficultyLevels = difficultyConfig.DifficultyLevels,
    };

    protected override void LoadRemoteData(RemoteDifficultyConfigData remote)
    {
        if (remote.TargetWinRateDifficultyConfigs is { Length: > 0 } tiers && aiConfigs.Count > 0 && IsSound(tiers))
            difficultyConfig.TargetWinRateDifficultyConfigs = [.. tiers.Select(tier => Resolve(tier!))];
        if (remote.DifficultyLevels is { Length: > 0 } levels && IsSound(levels))
            difficultyConfig.DifficultyLevels = levels;
        if (remote.WinRateSampleCalculator is { } calculator && IsSound(calculator))
            difficultyConfig.WinRateSampleCalculator = calculator;
    }

    static RemoteWinRateDifficultyConfig Describe(WinRateDifficultyConfig tier) => new()
    {
        WinRate = tier.WinRateDeltaThresh,
        AIConfigs = Array.ConvertAll(tier.AIConfigs, rival => new RemoteAIBehaviourConfigDifficultyConfig
        {
            AIConfig = rival.AiConfig?.Name,
            CombatPowerDiff = rival.CombatPowerDiff,
            UsePlayerBasedCombatPowerDiff = rival.UsePlayerBasedCombatPowerDiff,
        }),
    };

    WinRateDifficultyConfig Resolve(RemoteWinRateDifficultyConfig tier) => new(tier.WinRate, Array.ConvertAll(tier.AIConfigs!,
        rival => new AIBehaviourConfigDifficultyConfig(aiConfigs[rival!.AIConfig!], rival.CombatPowerDiff, rival.UsePlayerBasedCombatPowerDiff)));

    bool IsSound(RemoteWinRateDifficultyConfig?[] tiers)
    {
        if (tiers[^1]?.WinRate != float.PositiveInfinity)
            return Refuse("The last remote WinRate threshold must be Infinity, remote difficulty ignored");
        foreach (var (index, tier) in tiers.Index())
        {
            if (tier?.AIConfigs is not { Length: > 0 })
                return Refuse($"Remote difficulty config {index} has no AI configs, remote difficulty ignored");
            foreach (var rival in tier.AIConfigs)
                if (rival?.AIConfig == null || !aiConfigs.ContainsKey(rival.AIConfig))
                    return Refuse($"Unknown AI config '{rival?.AIConfig}', remote difficulty ignored");
                else if (!rival.CombatPowerDiff.IsFinite)
                    return Refuse($"Remote difficulty config {index} has a CombatPowerDiff that is not finite, remote difficulty ignored");
        }
        return true;
    }

    static bool IsSound(DifficultyLevel[] levels)
    {
        if (levels.Any(level => level == null))
            return Refuse("Remote difficulty levels contain an empty entry, ignored");
        return levels.All(level => float.IsFinite(level.TargetWinRate))
            || Refuse("Remote difficulty levels contain a target win rate that is not finite, ignored");
    }

    static bool IsSound(IWinRateSampleCalculator calculator)
    {
        if (calculator.CalculateSample(0) == 0 && calculator.CalculateSample(1) == 0)
            return Refuse("Remote win rate sample calculator has no samples, ignored");
        return Enumerable.Range(0, Places).Select(calculator.CalculateSample).All(float.IsFinite)
            || Refuse("Remote win rate sample calculator has a sample that is not finite, ignored");
    }

    static bool Refuse(string why)
    {
        Log.Error($"[RemoteDifficultyConfigLoader] {why}");
        return false;
    }
}
