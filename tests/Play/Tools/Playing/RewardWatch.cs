/*
 * Listens to one inventory's changes and adds a fault to the game when a holding drops under zero
 * or a currency payout repeats. OnChanged passes coin and gem gains to IsFirst, which judges them
 * by source and remembers what it has let through. Trophy road pay is summed and held against
 * DueFromRoad instead, as one climb may bring several payouts.
 */
using Dova.Analytics;
using Dova.Engine;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Quests;
using Dova.TrophyRoad;

namespace Dova.Play.Playing;

/// <summary>Tells of a holding below 0, and of coins or gems that one run of the program pays twice for the same thing.</summary>
sealed class RewardWatch
{
    readonly TestGame game;
    readonly HashSet<object> paid = [];
    readonly Dictionary<ItemType, int> fromRoad = [];
    readonly int roadPaidBefore;

    public RewardWatch(TestGame game)
    {
        this.game = game;
        roadPaidBefore = game.Resolve<TrophyRoadDataManager>().CollectedRewardsRating;
        game.Resolve<InventoryStorage>().ItemQuantityChanged += OnChanged;
    }

    void OnChanged(ItemType item, int before, int delta, string? source)
    {
        if ((long)before + delta < 0)
            game.Faults.Add($"{item} has fallen to {before + delta} by {source}.");
        if (delta > 0 && item is ItemType.SoftCurrency or ItemType.HardCurrency && !IsFirst(item, delta, source))
            game.Faults.Add($"{delta} {item} were paid twice by {source}.");
    }

    /// <summary>
    /// Asking also records, so a second question about the same gain answers false. If 50 coins are
    /// due from the road, payouts of 30 and 20 pass, and 20 more make 70 and fail.
    /// </summary>
    bool IsFirst(ItemType item, int amount, string? source) => source switch
    {
        // A challenge's prize comes beside the place's, and is of another amount.
        ContentChangeSource.LevelReward or ContentChangeSource.RaceRewardMultiplier => paid.Add((source, item, amount, Scenes.Active)),
        ContentChangeSource.ChestOpen => paid.Add((source, item, amount)),
        ContentChangeSource.Quests => paid.Add((source, item, game.Resolve<QuestsDataManager>().DayEpoch)),
        ContentChangeSource.TrophyRoad => (fromRoad[item] = fromRoad.GetValueOrDefault(item) + amount) <= DueFromRoad(item),
        _ => true,
    };

    /// <summary>
    /// With 100 collected before and a rating of 300, a step at 100 is left out and one at 300
    /// counts.
    /// </summary>
    int DueFromRoad(ItemType item)
    {
        var road = game.Resolve<TrophyRoadDataManager>();
        return game.Resolve<ContentAmountSystem>().GetTotalAmount(road.Leagues.SelectMany(league => league.Steps)
            .Where(step => step.MinRating > roadPaidBefore && step.MinRating <= road.Rating.Value).SelectMany(step => step.Config.Rewards), item);
    }
}
