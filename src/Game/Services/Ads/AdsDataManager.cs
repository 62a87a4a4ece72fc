/*
 * Keeps advert counters by key, each with the end of its window, besides the interstitial count
 * and the no-ads flag, and carries them to and from the save. Counter changes go through Set,
 * which raises CooldownCounterChanged, except in Load, which replaces the counters silently.
 * Asking for a counter may write it first, so a read can raise the event too.
 */
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Persistence;

namespace Dova.Ads;

/// <summary>How many adverts the player has seen, and whether he has paid to see no more.</summary>
public sealed class AdsDataManager(AdsConfig config) : ISavable
{
    /// <summary>More than anybody watches, and far from where counting on would overflow.</summary>
    public const int MaxCount = 1_000_000;

    Dictionary<string, AdCooldownCounterData> cooldownCounters = [];

    public event Action<AdCooldownCounterData>? CooldownCounterChanged;

    public int InterstitialsViewsCounter { get; set; }

    public bool IsNoAdsMode { get; set; }

    public AdsConfig Config => config;

    public AdCooldownCounterData GetCooldownCounterData() => GetCooldownCounterData(config.DefaultAdCounterKey, config.DefaultAdCounterCooldown);

    /// <summary>A counter whose window has ended starts again at 0.</summary>
    public AdCooldownCounterData GetCooldownCounterData(string counterKey, TimeSpan cooldown)
    {
        // An unknown key is created here, so the lookup at the end finds it. An expired one keeps
        // its past end, and so is reset on each read until an advert is counted.
        if (!cooldownCounters.TryGetValue(counterKey, out var data) || data.CooldownEnd < Time.LocalNow)
            ResetCooldownCounter(counterKey);
        else if (CalendarWait.Within(cooldown, data.CooldownEnd) is var end && end != data.CooldownEnd)
            Set(counterKey, data.Counter, end);
        return cooldownCounters[counterKey];
    }

    /// <summary>
    /// Only the count goes back to 0; a known key keeps its end, so a reset in mid-window doesn't
    /// move it.
    /// </summary>
    public void ResetCooldownCounter(string counterKey) =>
        Set(counterKey, 0, cooldownCounters.TryGetValue(counterKey, out var data) ? data.CooldownEnd : Time.LocalNow);

    public void ResetCooldownCounters()
    {
        // The keys are copied because Set writes to the dictionary, and runs event handlers,
        // during the loop.
        foreach (var key in cooldownCounters.Keys.ToArray())
            ResetCooldownCounter(key);
    }

    public void IncreaseCooldownCounter() => IncreaseCooldownCounter(config.DefaultAdCounterKey, config.DefaultAdCounterCooldown);

    /// <summary>The window slides: each advert moves its end.</summary>
    public void IncreaseCooldownCounter(string counterKey, TimeSpan cooldown) =>
        Set(counterKey, cooldownCounters.GetValueOrDefault(counterKey).Counter + 1, Time.LocalNow + cooldown);

    public void Load(SaveData saveData)
    {
        // Without saved counters the present ones stay. Saved counts are forced into range: -3
        // becomes 0, and 2,000,000 becomes 1,000,000.
        if (saveData.Ads.CooldownCounters is { } saved)
            cooldownCounters = saved.ToDictionary(
                entry => entry.Key, entry => entry.Value with { Counter = Math.Clamp(entry.Value.Counter, 0, MaxCount) });
        InterstitialsViewsCounter = Math.Clamp(saveData.Ads.InterstitialsViewCounter, 0, MaxCount);
        IsNoAdsMode = saveData.Ads.IsNoAdsMode;
    }

    /// <summary>
    /// The dictionary is copied, so that counting on doesn't alter data already handed to the save.
    /// </summary>
    public void Save(ref SaveData saveData) => saveData.Ads = new()
    {
        CooldownCounters = new(cooldownCounters),
        InterstitialsViewCounter = InterstitialsViewsCounter,
        IsNoAdsMode = IsNoAdsMode,
    };

    void Set(string counterKey, int counter, DateTime end)
    {
        // Stored before the event is raised, so a handler that looks the counter up finds the new
        // value.
        var data = cooldownCounters[counterKey] = new() { Counter = counter, CooldownEnd = end };
        CooldownCounterChanged?.Invoke(data);
    }
}
