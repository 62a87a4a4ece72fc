/*
 * Holds the count of completed levels, carries it to and from the save, and finds levels by id.
 * The current number is derived from the count only on loading or when UpdateCurrentLevelIndex is
 * called, so the two may differ in between.
 */
using System.Diagnostics.CodeAnalysis;
using Dova.Persistence;
using Vell;

namespace Dova.Core.Levels;

/// <summary>How far the player has come.</summary>
public sealed class LevelsDataManager(ILevelsConfigProvider levelsConfigProvider) : ILevelProgress, ISavable
{
    public const int MostCompleted = 9_999_999;

    readonly ObservableVariable<int> currentLevelNumber = new(1);

    public ObservableVariable<int> CompletedCount { get; } = new(0);

    /// <summary>Of the race that runs: after its finish it stays until the next level begins.</summary>
    public IReadOnlyObservableVariable<int> CurrentLevelNumber => currentLevelNumber;

    public ILevelsConfigProvider LevelsConfigProvider => levelsConfigProvider;

    IReadOnlyObservableVariable<int> ILevelProgress.CompletedCount => CompletedCount;

    /// <summary>
    /// With 4 completed, the current number becomes 5.
    /// </summary>
    public void UpdateCurrentLevelIndex() => currentLevelNumber.Value = CompletedCount.Value + 1;

    public bool TryFindLevelConfigById(string id, [NotNullWhen(true)] out LevelConfig? levelConfig)
    {
        // The first match wins if two configs share an id.
        levelConfig = Array.Find(levelsConfigProvider.Configs, config => string.Equals(config.Id, id, StringComparison.Ordinal));
        return levelConfig != null;
    }

    public void Load(SaveData saveData)
    {
        // A saved -3 becomes 0, and too large a count is cut to MostCompleted.
        CompletedCount.Value = Math.Clamp(saveData.Levels.CompletedCount, 0, MostCompleted);
        UpdateCurrentLevelIndex();
    }

    public void Save(ref SaveData saveData) => saveData.Levels.CompletedCount = CompletedCount.Value;
}
