/*
 * Describes the daily quests, their milestones and the hour of the reset. QuestsDataManager wraps
 * the two lists once, when it is made, so later changes to the lists don't reach it, while
 * Restrictions is read at each check.
 */
using Dova.Common.TimeSpanExtensions;
using Dova.Configs;
using Dova.Engine;
using Dova.GameContent;
using Dova.Localization;
using Dova.Restrictions;

namespace Dova.Quests;

public enum QuestType : byte
{
    FinishRace, HitOpponent, WinRace, TravelDistance, Purchase, WatchAdForGems, TakeStoreFreeReward,
    OpenTheGame, WithoutCrash, WardrobeChange, UpgradeVehicle, UseBoostPad, DoTrick, UseNitro,
}

[NeedsItsFile]
public sealed class QuestsConfig : Asset
{
    public IRestriction[]? Restrictions;

    /// <summary>When the day ends.</summary>
    public DailyTimeData ResetHour = new();
    public QuestConfig[] Descriptions = [];
    public QuestsMilestoneConfig[] Milestones = [];
}

public sealed class QuestConfig : ConfigAsset
{
    /// <summary>Is given the target as its argument.</summary>
    public LocalizedString Title;
    public QuestType Type;
    public int TotalEventsCount;
    public int RewardPoints;
}

public sealed class QuestsMilestoneConfig
{
    /// <summary>
    /// Counted from the start of the day: milestones at 20 and 50 lie 30 points apart.
    /// </summary>
    public int CollectedPoints;
    [RepeatedReward] public IGameContent[] Reward = [];
}
