/*
 * Turns race results and combat power into the difficulty level and the set of rivals now in
 * force. Each race's sample moves WinRate, and UpdateDifficulty then publishes both choices
 * through observables. It also runs when the player's power, the level's requirement or the level
 * number changes, from OnEntryPointLoading until Dispose. Setting WinRate or loading a save
 * doesn't recompute by itself.
 */
using Dova.CombatPower;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.Persistence;
using Vell;

namespace Dova.Core.Difficulty;

/// <summary>Keeps the player's recent results in one number and chooses the rivals by it.</summary>
public sealed class DifficultyManager(DifficultyConfig config) : IGameEntryPointLoadable, ISavable, IDisposable
{
    [Inject] readonly ICombatPower power = null!;
    [Inject] readonly LevelsDataManager levelsDataManager = null!;

    public DifficultyConfig Config => config;

    public ObservableVariable<DifficultyLevel?> DifficultyLevel { get; } = new();

    public ObservableVariable<WinRateDifficultyConfig?> WinRateDifficultyConfig { get; } = new();

    /// <summary>Not bounded: a long run of victories takes it out of its range, and the first defeat back.</summary>
    public float WinRate { get; set; }

    /// <summary>
    /// The first UpdateDifficulty needs the saved WinRate, so loading has to come before it.
    /// </summary>
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        power.CurrentCombatPower.Changed += OnNumberChanged;
        power.LevelCombatPowerReq.Changed += OnNumberChanged;
        levelsDataManager.CurrentLevelNumber.Changed += OnNumberChanged;
        UpdateDifficulty();
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        power.CurrentCombatPower.Changed -= OnNumberChanged;
        power.LevelCombatPowerReq.Changed -= OnNumberChanged;
        levelsDataManager.CurrentLevelNumber.Changed -= OnNumberChanged;
    }

    public void UpdateDifficulty()
    {
        var level = GetDifficultyLevelByCombatPower(power.CurrentCombatPower.Value);
        DifficultyLevel.Value = level;
        // Without any difficulty levels the target counts as 1.
        WinRateDifficultyConfig.Value = SelectBestConfig(WinRate, level?.TargetWinRate ?? 1);
    }

    public DifficultyLevel? GetDifficultyLevelByCombatPower(int combatPower) =>
        GetDifficultyLevel(power.LevelCombatPowerReq.Value - combatPower);

    /// <param name="combatPowerDiff">By how much the level asks for more than there is.</param>
    public DifficultyLevel? GetDifficultyLevel(int combatPowerDiff)
    {
        var levels = config.DifficultyLevels;
        return levels is not { Length: > 0 } ? null
            : Array.Find(levels, level => level.CombatPowerDiffRange.ContainsInclusive(combatPowerDiff)) ?? levels[^1];
    }

    /// <summary>
    /// A level number within the predefined range decides alone, whatever the rates. Otherwise the
    /// first tier whose threshold is not below the difference is taken, so thresholds have to
    /// ascend: with -0.2, 0 and 0.3, a rate of 0.6 against a target of 0.5 differs by 0.1 and gets
    /// the third.
    /// </summary>
    public WinRateDifficultyConfig? SelectBestConfig(float currentWinRate, float targetWinRate)
    {
        var predefined = config.PredefinedLevelDifficultyConfig;
        if (predefined.LevelsRange.ContainsInclusive(levelsDataManager.CurrentLevelNumber.Value))
            return predefined.WinRateDifficultyConfig;
        if (config.TargetWinRateDifficultyConfigs is { Length: > 0 } tiers)
            return Array.Find(tiers, tier => currentWinRate - targetWinRate <= tier.WinRateDeltaThresh) ?? tiers[0];
        Log.Error("[DifficultyManager] Difficulty config is not setup correctly.");
        return null;
    }

    public void ProcessPlayerRaceResult(int placeIndex)
    {
        var sample = config.WinRateSampleCalculator.CalculateSample(placeIndex);
        WinRate += sample;
        // Tested after the sample is added. With a maximum of 1, a defeat of -0.1 takes 1.4 to
        // 1.3, still above, so the reset value replaces it; 1.05 becomes 0.95 and stands. A sample
        // of 0 never resets.
        if (sample < 0 && WinRate > config.WinRateRange.Max)
            WinRate = config.WinRateMaxRangeResetValue;
        else if (sample > 0 && WinRate < config.WinRateRange.Min)
            WinRate = config.WinRateMinRangeResetValue;
        UpdateDifficulty();
    }

    /// <summary>
    /// A NaN would survive every later addition and fail every comparison, so a saved rate that
    /// isn't finite starts again at 0.
    /// </summary>
    public void Load(SaveData saveData) => WinRate = float.IsFinite(saveData.Difficulty.WinRate) ? saveData.Difficulty.WinRate : 0;

    public void Save(ref SaveData saveData) => saveData.Difficulty.WinRate = WinRate;

    void OnNumberChanged(int value) => UpdateDifficulty();
}
