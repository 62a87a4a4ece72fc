/*
 * Runs the inventory storage with two configured kinds, coins and gems, and checks how quantities
 * change, what is reported, what survives a save, and how a counter on screen follows a grant.
 * xUnit builds a new instance for each case, so coins start at 100 and gems at 7 every time.
 */
using Dova.Inventory;
using Dova.Persistence;
using Dova.UI.ItemFlow;

namespace Dova.Game.Tests;

public sealed class InventoryTests
{
    const ItemType Coins = ItemType.SoftCurrency, Gems = ItemType.HardCurrency;

    readonly InventoryStorage inventory = new(new InventoryConfig
    {
        Items = { [Coins] = new() { InitialQuantity = 100, QuantityPerFlowItem = 5, MaxFlowItems = 10 }, [Gems] = new() { InitialQuantity = 7 } },
    });

    /// <summary>
    /// TrySpend refuses 101 of 100, leaves the balance alone and raises only SpendFailed, whereas
    /// Spend of 130 takes the 100 that are there. Add stops at int.MaxValue and reports the real
    /// difference, 2147483647 - 100 = 2147483547. Adding 0 is still reported, but setting the same
    /// quantity is not.
    /// </summary>
    [Theory]
    [InlineData("try", 100, 0, "100 -100 why")]
    [InlineData("try", 101, 100, "too little")]
    [InlineData("spend", 130, 0, "100 -100 why")]
    [InlineData("add", 0, 100, "100 0 why")]
    [InlineData("add", int.MaxValue, int.MaxValue, "100 2147483547 why")]
    [InlineData("set", 85, 85, "100 -15 why")]
    [InlineData("set", 100, 100, "")]
    public void Each_change_is_reported_once_with_its_reason(string operation, int value, int left, string heard)
    {
        List<string> reports = [];
        inventory.ItemQuantityChanged += (_, before, delta, source) => reports.Add($"{before} {delta} {source}");
        inventory.GetItemData(Coins)!.SpendFailed.Raised += () => reports.Add("too little");
        Action<ItemType, int, string> change = operation switch
        {
            "try" => (item, amount, source) => inventory.TrySpend(item, amount, source),
            "spend" => inventory.Spend,
            "add" => inventory.Add,
            _ => inventory.Set,
        };

        change(Coins, value, "why");
        // StarCurrency is not configured, so this second change must neither throw nor add a
        // report.
        change(ItemType.StarCurrency, value, "not a kind of this game");

        Assert.Equal((left, heard), (inventory.QuantityOf(Coins), string.Join(", ", reports)));
    }

    [Fact]
    public void A_save_loses_unknown_kinds_and_debts_and_gains_new_kinds()
    {
        // The debt of -1 becomes 0, the unknown key 99 is dropped, and the missing gems get their
        // initial 7.
        var save = new SaveData { Inventory = { Items = new() { [(byte)Coins] = -1, [99] = 5 } } };

        inventory.Load(save);
        inventory.Save(ref save);

        Assert.Equal(new() { [(byte)Coins] = 0, [(byte)Gems] = 7 }, save.Inventory.Items);
    }

    /// <summary>
    /// The icon count is the grant divided by 5 and rounded down, but at least 1 for a positive
    /// grant and at most 10. For 23 that gives 4 icons with a step of 23 / 4 = 5: the counter shows
    /// 100, 105, 110, 115, and the last icon jumps to 123.
    /// </summary>
    [Theory]
    [InlineData(25, 5, 5)]
    [InlineData(100, 10, 10)]
    [InlineData(23, 4, 5)]
    [InlineData(3, 1, 3)]
    [InlineData(0, 0, 0)]
    public void A_counter_climbs_with_each_icon_and_ends_on_the_total(int granted, int icons, int step)
    {
        var counter = new ItemViewModelFactory(inventory).Create(Coins);
        var flow = new ItemFlowAnimationViewModel(counter);
        flow.Enable();
        inventory.Add(Coins, granted, null);

        // The coins are already in the storage, so pulling the quantity has to set the counter
        // back to 100 before the first icon lands.
        flow.Prepare(granted, pullQuantity: true);

        Assert.Equal(icons, flow.AnimationData.Value.Count);
        for (var landed = 0; landed < icons; landed++)
        {
            Assert.Equal(100 + landed * step, counter.Quantity.Value);
            flow.OnProgressChanged.Execute((landed + 1f) / icons);
        }
        Assert.Equal(100 + granted, counter.Quantity.Value);
        Assert.True(flow.PlayAsync(default).IsCompleted);
    }
}
