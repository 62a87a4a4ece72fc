namespace Dova.Store;

/// <summary>Who brought a purchase up: the player, or the game with an offer.</summary>
public enum PurchaseActionType : byte { None, User, Force }

public enum PurchaseResultType : byte { Cancelled, Successful, NoInternet, Failed, Restore }

public enum StoreConsumeType { Consumable, NonConsumable }

/// <summary>Something that is sold for real money, as the purchase service knows it.</summary>
public sealed record Product(string Id, decimal LocalPrice, string IsoCurrencyCode, StoreConsumeType Kind);

/// <summary>One attempt to buy. Only for real money does <see cref="ResultType"/> tell how it ended.</summary>
public sealed record PurchaseMetadata(string Id, PriceCurrency Currency, decimal Price, string? Placement)
{
    public Product? Product { get; init; }

    public PurchaseActionType ActionType { get; init; } = PurchaseActionType.User;

    public PurchaseResultType ResultType { get; init; } = PurchaseResultType.Successful;
}
