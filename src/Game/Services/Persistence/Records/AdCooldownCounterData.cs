/*
 * Pairs a count with the moment at which its cooldown ends.
 */
namespace Dova.Ads;

public struct AdCooldownCounterData
{
    public int Counter;
    public DateTime CooldownEnd;
}
