/*
 * Keeps the daily count of adverts, whether another may be watched, and the time of the next
 * reset. Load restores the count and the time, then OnEntryPointLoading starts a loop that clears
 * the count at each reset until Dispose cancels it. Each change of AdCounter updates
 * IsAdAvailable.
 */
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Persistence;
using Vell;

namespace Dova.RaceReward;

/// <summary>Counts the adverts that the player has watched today to multiply a reward.</summary>
public sealed class RaceRewardController : ISavable, IGameEntryPointLoadable, IDisposable
{
    readonly CancellationTokenSource cooldownUpdateCts = new();
    /// <summary>
    /// When the count is next cleared; saved along with it, so that a reset due while the game was
    /// closed isn't lost.
    /// </summary>
    DateTime adCooldownTimestamp;

    public RaceRewardController(RaceRewardConfig config)
    {
        Config = config;
        AdCounter.Changed += OnAdCounterChanged;
    }

    public RaceRewardConfig Config { get; }

    public ObservableVariable<int> AdCounter { get; } = new();

    public ObservableVariable<bool> IsAdAvailable { get; } = new(false);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        // Started at the AfterSaveLoad stage, because the loop reads the loaded time.
        UpdateAdCounterResetCooldownAsync(cooldownUpdateCts.Token).Forget(this);
        return Task.CompletedTask;
    }

    public void Load(SaveData saveData)
    {
        // Keeps a saved number within 0 and 32767: -4 becomes 0.
        AdCounter.Value = Math.Clamp(saveData.RaceReward.AdNumber, 0, short.MaxValue);
        adCooldownTimestamp = saveData.RaceReward.AdCooldownTimestamp;
    }

    public void Save(ref SaveData saveData) =>
        (saveData.RaceReward.AdNumber, saveData.RaceReward.AdCooldownTimestamp) = (AdCounter.Value, adCooldownTimestamp);

    public void Dispose()
    {
        AdCounter.Changed -= OnAdCounterChanged;
        cooldownUpdateCts.SafeCancelAndDispose();
    }

    /// <summary>
    /// With a limit of 5, a count of 4 leaves an advert and 5 doesn't. Without the restriction the
    /// count has no effect.
    /// </summary>
    void OnAdCounterChanged(int count) => IsAdAvailable.Value = !Config.RestrictDailyAdsCount || count < Config.DailyMaxAdsCount;

    async Task UpdateAdCounterResetCooldownAsync(CancellationToken token)
    {
        while (true)
        {
            // What Restore returns is written back to the field, so Save stores the same time that
            // the wait goes by.
            await CalendarWait.UntilPast(() => adCooldownTimestamp = Config.AdCounterDailyResetTime.Restore(adCooldownTimestamp), token);
            // Set before the count, so that listeners to AdCounter already find the new time.
            adCooldownTimestamp = Config.AdCounterDailyResetTime.GetNext(Time.LocalNow);
            AdCounter.Value = 0;
        }
    }
}
