namespace Dova.WelcomePackOffer;

public struct WelcomePackOfferSaveData
{
    public DateTime ExpireTimestamp;
    public DateTime CooldownTimestamp;
    public bool IsPurchased;
}
