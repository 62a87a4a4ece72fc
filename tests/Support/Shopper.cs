using Dova.Offers;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Persistence;
using Dova.Store;

namespace Dova.Testing;

/// <summary>Answers tills and adverts as a player does, and writes down all that the store and the inventory do meanwhile.</summary>
sealed class Shopper
{
    readonly TestGame game;
    readonly List<string> ledger = [];

    /// <summary>Listens to the game as it runs now: a restart needs a new one.</summary>
    public Shopper(TestGame game)
    {
        this.game = game;
        Store.PurchaseSubmitted += (item, _) => ledger.Add($"submitted {item.Id}");
        Store.PurchaseDeferred += item => ledger.Add($"deferred {item.Id}");
        Store.PurchaseFinished += (item, isBought, metadata) => ledger.Add(isBought ? $"bought {item.Id}"
            : $"refused {item.Id}{(metadata?.Currency == PriceCurrency.Real ? $" {metadata.ResultType}" : "")}");
        game.Resolve<InventoryStorage>().ItemQuantityChanged += (item, _, delta, source) => ledger.Add($"{delta:+0;-0} {item} {source}");
    }

    public static SceneObject? Till => Scenes.FindComponent<PracticeTill>()?.Owner;

    public static SceneObject? Advert => Scenes.FindComponent<PracticeAdvert>()?.Owner;

    public StoreManager Store => game.Resolve<StoreManager>();

    /// <summary>A save after so many races, with so much of every currency.</summary>
    public static SaveData With(int amount, int races = 10) => TestGame.After(races) with
    {
        Inventory = new()
        {
            Items = new[] { ItemType.SoftCurrency, ItemType.HardCurrency, ItemType.StarCurrency }.ToDictionary(item => (byte)item, _ => amount),
        },
    };

    /// <summary>The same save, in which no offer comes up by itself any more.</summary>
    public static SaveData WithoutOffers(SaveData save)
    {
        save.VipOffer.IsRewardedAdShown = true;
        object record = save;
        foreach (var bundle in typeof(SaveData).GetFields().Where(field => field.FieldType == typeof(BundleOfferSaveData)))
            bundle.SetValue(record, new BundleOfferSaveData { IsPurchased = true });
        return (SaveData)record;
    }

    public int Has(ItemType item) => game.Resolve<InventoryStorage>().GetItemData(item)!.Quantity.Value;

    /// <summary>What has happened since it was last asked.</summary>
    public string Take()
    {
        var entries = string.Join(", ", ledger);
        ledger.Clear();
        return entries;
    }

    /// <summary>Presses a button of the till, when it is ready for one.</summary>
    public void Answer(string button)
    {
        TestGame.Run(0.5f);
        game.Click(button, Till ?? throw new InvalidOperationException("No till is open."));
    }

    /// <summary>Sees a purchase through, whether an advert or the till has come up, or nothing.</summary>
    public void Pay()
    {
        if (Advert != null)
            WatchAdvert();
        if (Till != null)
            Answer("till.buy");
    }

    public void WatchAdvert()
    {
        game.Expect(() => Advert != null, 1, "advert");
        game.Expect(() => Advert == null, PracticeAdvert.Seconds + 1, "end of the advert");
        TestGame.Run(0.6f);
    }

    public void CloseAdvert()
    {
        TestGame.Run(1);
        game.Click("Close advert");
        TestGame.Run(0.6f);
    }

    /// <summary>Two clicks on the same spot, whatever has come to lie there after the first.</summary>
    public void DoubleClick(SceneObject within)
    {
        game.Expect(() => within.GetComponentInChildren<Button>() is { IsReachable: true }, 3, $"button on {within.Name}");
        game.Click(within.GetComponentInChildren<Button>()!.Owner);
        TestGame.ClickAgain();
    }
}
