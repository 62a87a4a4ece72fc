using Dova.Analytics;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Inventory;

namespace Dova.Challenge;

/// <summary>Extra races for tickets. They count neither as levels nor for the trophy road.</summary>
public sealed class ChallengeSystem(ChallengesDataManager dataManager, ILevelLauncher levelLauncher, InventoryStorage inventoryStorage,
    ChallengesConfig challengesConfig, LevelsDataManager levelsDataManager) : IGameEntryPointLoadable
{
    public ChallengeItemData? ActiveChallenge { get; private set; }
    public bool IsActive => ActiveChallenge != null;
    public ChallengesConfig Config => challengesConfig;
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        if (dataManager.AvailableChallenges.Count == 0)
            AddRandomChallenge();
        return Task.CompletedTask;
    }

    /// <summary>What a place earns on top of its usual reward: nothing outside a challenge.</summary>
    public IGameContent[] GetRewards(int placeIndex) =>
        ActiveChallenge is { } challenge && placeIndex < Config.MaxRewardPlaces ? challenge.Rewards : [];

    public void AddRandomChallenge() =>
        dataManager.AvailableChallenges.Add(new(Config) { CreationTimestamp = Time.LocalNow, LevelId = GetRandomAvailableLevelId() });

    public string? GetRandomAvailableLevelId() =>
        dataManager.AvailableLevels.ElementAtOrDefault(RandomSource.Shared.Range(0, dataManager.AvailableLevels.Count));

    public void UpdateRandomLevel(ChallengeItemData challengeItem) => challengeItem.LevelId = GetRandomAvailableLevelId();

    /// <summary>What entering it costs now. Tickets pay for a race: whoever leaves a challenge before his takes them along.</summary>
    public int PriceOf(ChallengeItemData challengeItem) => challengeItem.EnterPrice - (dataManager.Entered?.EnterPrice ?? 0);

    /// <summary>False when the player has too few tickets.</summary>
    public bool TryStartChallenge(ChallengeItemData challengeItem)
    {
        var price = PriceOf(challengeItem);
        if (price > 0 && !inventoryStorage.TrySpend(ItemType.TicketCurrency, price, ContentChangeSource.SpecialEvent))
            return false;
        if (price < 0)
            inventoryStorage.Add(ItemType.TicketCurrency, -price, ContentChangeSource.SpecialEvent);
        LeaveChallenge();
        // Until the challenge has been ridden they are his.
        inventoryStorage.Owe(challengeItem, new ItemValue(ItemType.TicketCurrency, challengeItem.EnterPrice));
        if (challengeItem.IsInfinite)
            UpdateRandomLevel(challengeItem);
        StartChallenge(challengeItem);
        return true;
    }

    public void StartChallenge(ChallengeItemData challenge)
    {
        ActiveChallenge = dataManager.Entered = challenge;
        if (!challenge.IsInfinite)
            dataManager.AvailableChallenges.Remove(challenge);
        if (challenge.LevelId != null && levelsDataManager.TryFindLevelConfigById(challenge.LevelId, out var level))
            levelLauncher.Launch(level);
    }

    void LeaveChallenge()
    {
        if (dataManager.Entered is not { } challenge)
            return;
        dataManager.Entered = null;
        inventoryStorage.Owe(challenge);
        if (!challenge.IsInfinite)
            dataManager.AvailableChallenges.Insert(0, challenge);
    }

    /// <summary>Its race is over: with its pay, it is the player's. It stays active until its level is left.</summary>
    public void CountActiveChallenge()
    {
        if (dataManager.Entered is not { } challenge)
            return;
        dataManager.Entered = null;
        inventoryStorage.Owe(challenge);
        if (Config.KeepAfterCompletion)
            return;
        challenge.IsCompleted = true;
        dataManager.CompletedChallenges.Add(challenge);
    }

    public void CompleteActiveChallenge()
    {
        CountActiveChallenge();
        ActiveChallenge?.IsActive = false;
        ActiveChallenge = null;
    }

    public void UpdateChallengesExpiration()
    {
        foreach (var expired in dataManager.AvailableChallenges.Where(item => !item.IsInfinite && item.EndTime < Time.LocalNow).ToArray())
            dataManager.AvailableChallenges.Remove(expired);
    }
}
