using Dova.Core.Levels;
using Dova.Engine;
using Dova.Persistence;
using Vell;

namespace Dova.Challenge;

/// <summary>The player's challenges, and the levels from which they are drawn.</summary>
public sealed class ChallengesDataManager : ISavable
{
    /// <summary>A saved price above this is a damaged one.</summary>
    const int HighestPrice = 99;

    readonly ChallengesConfig config;
    readonly LevelsDataManager levels;

    public ChallengesDataManager(ChallengesConfig config, LevelsDataManager levels)
    {
        (this.config, this.levels) = (config, levels);
        AddLevelsToPool(config.DefaultAvailableLevels);
    }

    public ObservableVariable<bool> IsUnlocked { get; } = new();

    /// <summary>Unlocked, and not looked at yet.</summary>
    public ObservableVariable<bool> IsNew { get; } = new();
    public HashSet<string> AvailableLevels { get; } = [];
    public ObservableCollection<ChallengeItemData> AvailableChallenges { get; } = [];
    public ObservableCollection<ChallengeItemData> CompletedChallenges { get; } = [];

    /// <summary>The one that is being ridden. Until its race counts it is saved as if it still waited.</summary>
    public ChallengeItemData? Entered { get; set; }

    public void AddLevelsToPool(LevelConfig?[] newLevels) => AvailableLevels.UnionWith(newLevels.OfType<LevelConfig>().Select(level => level.Id));

    public void Load(SaveData saveData)
    {
        var saved = saveData.Challenge;
        IsUnlocked.Value = saved.IsUnlocked;
        IsNew.Value = saved.IsNew;
        Entered = null;
        AvailableChallenges.Clear();
        CompletedChallenges.Clear();
        AvailableLevels.Clear();
        AddLevelsToPool(config.DefaultAvailableLevels);
        // One whose level has left the game could never be ridden.
        foreach (var challenge in saved.AvailableChallenges ?? [])
            if (IsLevel(challenge.LevelId))
                AvailableChallenges.Add(Restore(challenge, isCompleted: false));
        foreach (var challenge in saved.CompletedChallenges ?? [])
            CompletedChallenges.Add(Restore(challenge, isCompleted: true));
        AvailableLevels.UnionWith((saved.AvailableLevels ?? []).Where(IsLevel));
    }

    public void Save(ref SaveData saveData) => saveData.Challenge = new()
    {
        IsUnlocked = IsUnlocked.Value,
        IsNew = IsNew.Value,
        AvailableChallenges = [.. (Entered is { IsInfinite: false } ? AvailableChallenges.Prepend(Entered) : AvailableChallenges).Select(Store)],
        CompletedChallenges = [.. CompletedChallenges.Select(Store)],
        AvailableLevels = [.. AvailableLevels],
    };

    static ChallengeSaveData Store(ChallengeItemData item) =>
        new() { LevelId = item.LevelId, EnterPrice = item.EnterPrice, CreationTimestamp = item.CreationTimestamp };

    bool IsLevel(string? id) => id != null && levels.TryFindLevelConfigById(id, out _);

    ChallengeItemData Restore(ChallengeSaveData saved, bool isCompleted) => new(config)
    {
        LevelId = saved.LevelId,
        EnterPrice = saved.EnterPrice is >= 0 and <= HighestPrice ? saved.EnterPrice : config.EnterPrice,
        CreationTimestamp = saved.CreationTimestamp < Time.LocalNow ? saved.CreationTimestamp : Time.LocalNow,
        IsCompleted = isCompleted,
    };
}
