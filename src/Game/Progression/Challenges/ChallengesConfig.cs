using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.GameContent;
using Dova.Localization;

namespace Dova.Challenge;

[NeedsItsFile]
public sealed class ChallengesConfig : Asset
{
    public new LocalizedString Name;

    /// <summary>In tickets.</summary>
    public int EnterPrice = 1;
    public int DurationHours = 24;

    /// <summary>A challenge never expires, stays listed, and draws a new level at each entry.</summary>
    public bool IsInfinite;

    /// <summary>Paid on top of the place's reward to the first <see cref="MaxRewardPlaces"/>.</summary>
    [RepeatedReward] public IGameContent[] Rewards = [];
    public int MaxRewardPlaces = 3;

    /// <summary>Not read: the rivals of a challenge are those of the player's level.</summary>
    public DifficultyLevel? DifficultyLevel;

    /// <summary>A finished challenge doesn't move to the completed ones.</summary>
    public bool KeepAfterCompletion;
    public LevelConfig[] DefaultAvailableLevels = [];
}
