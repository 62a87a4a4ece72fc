using Dova.Ads;
using Vell;

namespace Dova.Store;

/// <summary>An item as it is sold now: a price in real money is the one that the purchase service has told.</summary>
public sealed class StoreItemData(StoreItemDefinition definition)
{
    public StoreItemDefinition Definition => definition;

    public string Id => definition.Id;

    public decimal Price { get; private set; } = definition.Price;

    /// <summary>Of a price in real money; empty for any other.</summary>
    public string ISO { get; private set; } = definition.PriceCurrency == PriceCurrency.Real ? "USD" : "";

    public ObservableVariable<bool> IsPriceReceived { get; } = new(definition.PriceCurrency != PriceCurrency.Real);

    public int Discount => definition.Discount;

    public StoreItemQuantity Quantity => definition.Quantity;

    public PriceCurrency PriceCurrency => definition.PriceCurrency;

    public IReadOnlyList<Price> AlternativePrices => definition.AlternativePrices;

    public AdsPlacement Placement => definition.Placement;

    public PriceCurrency NoAdsFallbackCurrency => definition.NoAdsFallbackCurrency;

    public bool CheckAvailableCurrency(PriceCurrency currency) =>
        currency == PriceCurrency || AlternativePrices.Any(price => price.Currency == currency);

    /// <summary>0 in a currency that doesn't buy it.</summary>
    public decimal GetCurrencyPrice(PriceCurrency currency) =>
        currency == PriceCurrency ? Price : (decimal)AlternativePrices.FirstOrDefault(price => price.Currency == currency).Amount;

    public void UpdatePrice(decimal price, string iso)
    {
        (Price, ISO) = (price, iso);
        IsPriceReceived.Value = true;
    }
}
