using Dova.Common;
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Difficulty;

/// <summary>How strong the rivals are, by how well the player did lately.</summary>
[NeedsItsFile]
public sealed class DifficultyConfig : Asset
{
    public RangeValue WinRateRange;

    /// <summary>Where a player above the range lands after a defeat.</summary>
    public float WinRateMaxRangeResetValue;

    /// <summary>Where a player below the range lands after a victory.</summary>
    public float WinRateMinRangeResetValue;
    public IWinRateSampleCalculator WinRateSampleCalculator = new SimpleWinRateSampleCalculator();

    /// <summary>The first that fits counts, or else the last.</summary>
    public DifficultyLevel[] DifficultyLevels = [];
    public PredefinedLevelDifficultyConfig PredefinedLevelDifficultyConfig = new();

    /// <summary>From the weakest to the strongest.</summary>
    public WinRateDifficultyConfig[] TargetWinRateDifficultyConfigs = [];
}

/// <summary>How hard a level is for the player's strength.</summary>
public sealed class DifficultyLevel
{
    [Authored] bool showHighDifficultyWarningNotification;
    [Authored] Color difficultyViewColor;
    [Authored] RangeValue combatPowerDiffRange;
    [Authored] float targetWinRate = 0.5f;

    public bool ShowHighDifficultyWarningNotification => showHighDifficultyWarningNotification;
    public Color ViewColor => difficultyViewColor;

    /// <summary>By how much the level asks for more than the player has.</summary>
    public RangeValue CombatPowerDiffRange => combatPowerDiffRange;
    public float TargetWinRate => targetWinRate;
}

/// <summary>Fixed rivals for a range of level numbers, whatever the player's results.</summary>
public sealed class PredefinedLevelDifficultyConfig
{
    public RangeValue LevelsRange;
    public WinRateDifficultyConfig? WinRateDifficultyConfig;
}

/// <summary>One set of rivals, in the order of the grid.</summary>
public sealed class WinRateDifficultyConfig
{
    [Authored] float winRateDeltaThresh;
    [Authored] AIBehaviourConfigDifficultyConfig[] aiConfigs = [];

    public WinRateDifficultyConfig() { }

    public WinRateDifficultyConfig(float winRateDeltaThresh, AIBehaviourConfigDifficultyConfig[] aiConfigs) =>
        (this.winRateDeltaThresh, this.aiConfigs) = (winRateDeltaThresh, aiConfigs);

    /// <summary>For players who win at most by so much more than they should.</summary>
    public float WinRateDeltaThresh => winRateDeltaThresh;
    public AIBehaviourConfigDifficultyConfig[] AIConfigs => aiConfigs;
}

/// <summary>One rival: his character and his strength against the level's or the player's.</summary>
public sealed class AIBehaviourConfigDifficultyConfig
{
    [Authored] AIBehaviourConfig? aiConfig;
    [Authored] RangeValue combatPowerDiff;
    [Authored] bool usePlayerBasedCombatPowerDiff;

    public AIBehaviourConfigDifficultyConfig() { }

    public AIBehaviourConfigDifficultyConfig(AIBehaviourConfig? aiConfig, RangeValue combatPowerDiff, bool usePlayerBasedCombatPowerDiff) =>
        (this.aiConfig, this.combatPowerDiff, this.usePlayerBasedCombatPowerDiff) = (aiConfig, combatPowerDiff, usePlayerBasedCombatPowerDiff);

    public AIBehaviourConfig? AiConfig => aiConfig;
    public RangeValue CombatPowerDiff => combatPowerDiff;
    public bool UsePlayerBasedCombatPowerDiff => usePlayerBasedCombatPowerDiff;
}
