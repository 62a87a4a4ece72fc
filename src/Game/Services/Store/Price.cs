using Dova.Inventory;

namespace Dova.Store;

public enum PriceCurrency { Real, Hard, Soft, Ticket, Ads, Star }

public record struct Price(PriceCurrency Currency, float Amount);

public static class PriceCurrencyExtensions
{
    /// <summary>What the inventory holds of a currency. It holds neither real money nor adverts.</summary>
    public static ItemType ToItemType(this PriceCurrency currency) => currency switch
    {
        PriceCurrency.Hard => ItemType.HardCurrency,
        PriceCurrency.Soft => ItemType.SoftCurrency,
        PriceCurrency.Ticket => ItemType.TicketCurrency,
        PriceCurrency.Star => ItemType.StarCurrency,
        _ => throw new ArgumentOutOfRangeException(nameof(currency), currency, null),
    };
}
