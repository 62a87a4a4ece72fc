/*
 * Remembers one offer by its id, null when none was saved.
 */
namespace Dova.Offers;

public struct OffersSaveData
{
    public string? LastShownOfferId;
}
