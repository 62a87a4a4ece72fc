namespace Dova.Inventory;

/// <summary>What the player can own. The numbers are the keys of the save.</summary>
public enum ItemType : byte { None, SoftCurrency, HardCurrency, NitroToken, TicketCurrency, StarCurrency, AdSkipToken }

/// <summary>A price or an amount.</summary>
public record struct ItemValue(ItemType Item, int Value);
