/*
 * Keeps advert state between runs, with cooldown counters found by text key.
 */
namespace Dova.Ads;

public struct AdsSaveData
{
    public Dictionary<string, AdCooldownCounterData>? CooldownCounters;
    public int InterstitialsViewCounter;
    public bool IsNoAdsMode;
}
