using Dova.Ads;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.GameContent;
using Dova.Restrictions;

namespace Dova.RaceReward;

/// <summary>What a race pays, and how the player may multiply it.</summary>
[NeedsItsFile]
public sealed class RaceRewardConfig : Asset
{
    /// <summary>From the winner down; the last entry also serves all lower places.</summary>
    [NotEmpty, RepeatedReward] public PlaceRewardData[] RewardsByPlace = [];

    public bool IsRewardMultiplierPlacementActive;
    public IRestriction[] MultiplierPlacementRestrictions = [];
    public bool IsFreeRewardMultiplierActive;

    /// <summary>From so many completed levels on, the multiplier isn't free.</summary>
    public int FreeMultiplierAdLevel = 3;
    public float[] RewardMultipliers = [];
    public int MultiplierHardCurrencyPrice;
    public bool RestrictDailyAdsCount;
    public int DailyMaxAdsCount;
    public DailyTimeData AdCounterDailyResetTime = new();
    public AdsPlacement AdsPlacement;

    /// <summary>Seconds until the plain reward can be taken.</summary>
    public float MultiplierContinueDelay;

    /// <summary>How often a second the needle crosses the bar.</summary>
    public float MultiplierSpeed = 1;
}

public sealed class PlaceRewardData
{
    public IGameContent[] Rewards = [];
}
