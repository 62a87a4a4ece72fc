namespace Dova.Core.Difficulty;

/// <summary>The rivals of one race.</summary>
public sealed class RaceDifficultySetup(AIBehaviourConfigDifficultyConfig[] aiConfigs, bool shouldUpdateWinRate)
{
    /// <summary>Rivals stay as they were made, and the race doesn't count.</summary>
    public static readonly RaceDifficultySetup Empty = new([], false);

    public AIBehaviourConfigDifficultyConfig[] AIConfigs => aiConfigs;

    public bool ShouldUpdateWinRate => shouldUpdateWinRate;

    public bool HasAIConfigs => aiConfigs is { Length: > 0 };

    /// <summary>Rivals beyond the last entry share it.</summary>
    public AIBehaviourConfigDifficultyConfig? GetAIConfig(int configIndex) =>
        HasAIConfigs ? aiConfigs[Math.Clamp(configIndex, 0, aiConfigs.Length - 1)] : null;
}

public interface IRaceDifficultySetupProvider
{
    bool IsAvailable { get; }

    RaceDifficultySetup Resolve();
}

/// <summary>Takes the rivals that suit the player's results.</summary>
public sealed class AdaptiveRaceDifficultySetupProvider(DifficultyManager difficultyManager) : IRaceDifficultySetupProvider
{
    public bool IsAvailable => difficultyManager.WinRateDifficultyConfig.Value is { AIConfigs.Length: > 0 };

    public RaceDifficultySetup Resolve() => IsAvailable
        ? new RaceDifficultySetup(difficultyManager.WinRateDifficultyConfig.Value!.AIConfigs, shouldUpdateWinRate: true)
        : RaceDifficultySetup.Empty;
}
