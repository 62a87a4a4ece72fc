/*
 * Keeps granted content as a set, so no entry repeats.
 */
namespace Dova.ChestOffer;

public struct ChestOfferSaveData
{
    public HashSet<string>? GrantedContent;
    public int CooldownCounter;
}
