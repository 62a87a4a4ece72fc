/*
 * Checks purchases in the store, from SubmitPurchase down to the events, the balance and the cards
 * on the screen. A test starts a TestGame with a given balance, adds its own item through Sell
 * where the catalogue has none that fits, buys, and compares the text that Shopper.Take returns.
 * Take also clears that text, so it is called before a step whose events are to be read alone.
 * Payments and adverts wait for an answer from the Shopper.
 */
using Brimlo.Native;
using Dova.Ads;
using Dova.Commands;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Store;
using Dova.UI;
using Dova.UI.Commands;

namespace Dova.Game.Tests;

public sealed class StoreTests
{
    [Fact]
    public void An_unknown_item_and_a_currency_that_an_item_lacks_are_refused_without_an_event()
    {
        using var game = new TestGame(save: Shopper.With(5000));
        var shopper = new Shopper(game);
        var coins = shopper.Store.StoreItemsData.First(item => item.Id == "coins_1");
        // There is money enough for anything here, so the refusals come from the item and the
        // currency and not from the balance.
        Assert.False(shopper.Store.SubmitPurchase("moon", "test", PurchaseActionType.User));
        foreach (var currency in new[] { PriceCurrency.Star, PriceCurrency.Ads, PriceCurrency.Real })
            Assert.False(shopper.Store.SubmitPurchase(coins, currency, "test", PurchaseActionType.User));
        Assert.Equal("", shopper.Take());
        Assert.Contains("[Store Manager] Unknown product id:moon", game.Faults);
    }

    [Theory]
    [InlineData("Ads", "")]
    [InlineData("Hard", "submitted a, -7 HardCurrency store_buy, +1 StarCurrency iap_a, bought a")]
    public void Adverts_pay_until_they_are_used_up_and_again_a_cooldown_after_the_last(string fallback, string third)
    {
        // The null among the rewards is passed over, and the price of 7.9 is charged as 7 when the
        // fallback currency pays.
        using var game = new TestGame(save: Shopper.With(50), prepare: () => Sell($$"""
            { "id": "a", "price": { "Currency": "Ads", "Amount": 7.9 }, "placement": "FreeSpin", "maxAdShowCount": 1,
              "cooldown": { "Hours": 1 }, "noAdsFallbackCurrency": "{{fallback}}",
              "extraRewards": [null, { "$type": "InventoryItemContent", "Type": "StarCurrency", "Amount": 1 }] }
            """));
        var shopper = new Shopper(game);
        const string Skipped = "-1 AdSkipToken ad_skip, +1 StarCurrency iap_a, bought a";
        // With tokens in stock an advert is skipped, so no purchase has to wait for one to be
        // watched. Take then clears the event of this gift.
        game.Resolve<InventoryStorage>().Add(ItemType.AdSkipToken, 9, null);
        shopper.Take();
        // The minutes add up to 0, 50, 100 and 111. At 100 the last advert is 50 minutes old, so
        // the hour isn't over and the fallback applies; with "Ads" as fallback nothing happens. At
        // 111 it is 61 minutes old. Paying the fallback price at 100 doesn't start the hour anew.
        Assert.Equal([Skipped, Skipped, third, Skipped], new[] { 0, 50, 50, 11 }.Select(minutes =>
        {
            game.TurnCalendar(TimeSpan.FromMinutes(minutes));
            shopper.Store.SubmitPurchase("a", "test", PurchaseActionType.User);
            return shopper.Take();
        }));
    }

    [Fact]
    public void An_advert_that_is_closed_early_pays_nothing_and_uses_nothing_up()
    {
        using var game = new TestGame(save: Shopper.With(0), prepare: () => Sell("""
            { "id": "a", "price": { "Currency": "Ads" }, "placement": "FreeSpin", "cooldown": { "Hours": 1 },
              "mainReward": { "$type": "InventoryItemContent", "Type": "StarCurrency", "Amount": 1 } }
            """));
        var shopper = new Shopper(game);
        // The closed advert comes first. If it started the cooldown of an hour, the second
        // purchase would be refused.
        foreach (Action see in new[] { shopper.CloseAdvert, shopper.WatchAdvert })
        {
            shopper.Store.SubmitPurchase("a", "test", PurchaseActionType.User);
            see();
        }
        Assert.Equal("submitted a, refused a, submitted a, +1 StarCurrency iap_a, bought a", shopper.Take());
    }

    [Fact]
    public void A_double_click_buys_once_and_another_currency_has_a_price_of_its_own()
    {
        using var game = new TestGame(save: Shopper.With(100));
        var shopper = new Shopper(game);
        game.Click("Store tab");
        var store = game.WaitFor<StoreScreen>().Owner;
        shopper.DoubleClick(store.GetComponentsInChildren<RectTransform>().First(element => element.Owner.Name == "coins_1").Owner);
        Assert.Equal("submitted coins_1, -25 HardCurrency store_buy, +400 SoftCurrency iap_coins_1, bought coins_1", shopper.Take());

        // The list pattern wants exactly one alternative price. After the coins 75 of the 100 are
        // left, enough for these 30.
        var clothes = shopper.Store.StoreItemsData.First(item => item.AlternativePrices is [{ Currency: PriceCurrency.Hard, Amount: 30 }]);
        Assert.True(shopper.Store.SubmitPurchase(clothes, PriceCurrency.Hard, "test", PurchaseActionType.User));
        Assert.StartsWith("-30 HardCurrency store_buy", shopper.Take());
    }

    [Fact]
    public void Enter_buys_nothing_that_it_was_not_meant_for()
    {
        const string Skipped = "-1 AdSkipToken ad_skip, +200 SoftCurrency iap_coins_ad, bought coins_ad";
        using var game = new TestGame(save: Shopper.With(100));
        var shopper = new Shopper(game);
        game.Resolve<InventoryStorage>().Add(ItemType.AdSkipToken, 9, null);
        TestGame.Run(1);
        EventSystem.ShowSelection();
        EventSystem.Selected = Array.Find(TestGame.Controls(), control => control.Owner.Name == "SoftCurrency")!.Owner;
        shopper.Take();

        // The first press opens the store. There the adverts are used up before the presses end, and a price lies beside them.
        Assert.Equal(["", $"{Skipped}, {Skipped}", ""], new[] { 9, 9, 1 }.Select(presses =>
        {
            for (var i = 0; i < presses; i++)
            {
                TestGame.Press(Key.Enter);
                TestGame.Run(0.1f);
            }
            TestGame.Run(1);
            return shopper.Take();
        }));
    }

    [Theory]
    [InlineData(StoreScreenCategory.None, "free_gems")]
    [InlineData(StoreScreenCategory.SoftCurrency, "coins_ad")]
    [InlineData(StoreScreenCategory.HardCurrency, "free_gems")]
    [InlineData(StoreScreenCategory.HardCurrency, "gems_1")]
    [InlineData(StoreScreenCategory.StarsCurrency, "stars_ad")]
    public void Who_is_sent_for_something_sees_it_and_first_what_costs_nothing(StoreScreenCategory category, string card)
    {
        using var game = new TestGame(save: Shopper.WithoutOffers(Shopper.With(0, races: 22)));
        // Both a wide and a tall screen, as the cards fall in different places. In the second
        // round the store is already open and is sent to the category again.
        foreach (var (width, height) in new[] { (1920, 1080), (1080, 1920) })
        {
            Screen.Set(width, height);
            game.Resolve<CommandsFactory>().Create<OpenStoreCommand>().WithFocusCategory(category).Execute();
            var store = game.WaitFor<StoreScreen>().Owner;
            TestGame.Run(0.5f);
            var place = store.GetComponentsInChildren<RectTransform>().First(element => element.Owner.Name == card).WorldRect;
            // The whole width of the card has to be on the screen, not just its left edge.
            // "free_gems" and "gems_1" are both tested for the same category, so both must fit at
            // once.
            Assert.InRange(place.X, 0, width - place.Width);
        }
    }

    [Fact]
    public void A_deferred_purchase_is_granted_once_at_the_next_start()
    {
        using var game = new TestGame(save: Shopper.With(0));
        var shopper = new Shopper(game);
        // Queued before the purchase, whose payment takes the outcome from here.
        ZalboNative.Script.Payments.Enqueue(PaymentOutcome.Deferred);
        shopper.Store.SubmitPurchase("gems_1", "test", PurchaseActionType.User);
        shopper.Answer("till.buy");
        shopper.Answer("common.ok");
        // While the payment is pending the same item can't be bought again, and the blocker must
        // be gone so that the player can go on.
        Assert.False(shopper.Store.SubmitPurchase("gems_1", "test", PurchaseActionType.User));
        Assert.Equal("submitted gems_1, deferred gems_1, refused gems_1 Failed", shopper.Take());
        Assert.Null(Scenes.FindComponent<StoreBlockerPanel>());

        // The first start grants the 50 gems. The second must leave them at 50, as the purchase is
        // settled by then.
        for (var start = 0; start < 2; start++)
        {
            game.Restart();
            Assert.Equal(50, shopper.Has(ItemType.HardCurrency));
        }
    }

    /// <summary>
    /// The old price is 4.99 / (1 - 0.5) = 9.98. At a discount of 100 there is nothing to divide
    /// by, so no old price is shown.
    /// </summary>
    [Theory]
    [InlineData(50, 9.98f)]
    [InlineData(100, null)]
    public void A_card_tells_the_price_before_its_discount(int discount, float? oldPrice)
    {
        var item = Json.Read<StoreItemDefinition>($$"""{ "discount": {{discount}}, "price": { "Currency": "Hard", "Amount": 4.99 } }""")!;
        var card = new StoreItemViewModel(new StoreItemData(item), null!, null!);
        card.Enable();
        Assert.Equal(oldPrice, card.DiscountedPrice.Value?.Item1);
    }

    /// <summary>
    /// From 200 coins one advert leads to 300, which covers 250, and the pop-up closes. Two lead to
    /// 400, short of 900, so it stays open, but without an advert to offer.
    /// </summary>
    [Theory]
    [InlineData(250, 1, false)]
    [InlineData(900, 2, true)]
    public void The_coin_pop_up_gives_for_adverts_until_it_is_enough_or_they_are_used_up(int required, int adverts, bool staysOpen)
    {
        using var game = new TestGame(save: Shopper.With(200));
        var shopper = new Shopper(game);
        var open = game.Resolve<CommandsFactory>().Create<OpenNotEnoughMoneyScreenCommand>();
        open.WithAdPlacement(100, AdsPlacement.CarBuy, "garage", required).Execute();
        var popUp = game.WaitFor<NotEnoughMoneyScreen>().ViewModel!;
        for (var i = 0; i < adverts; i++)
        {
            game.Click("Advert");
            shopper.WatchAdvert();
            Assert.Equal("+100 SoftCurrency garage", shopper.Take());
        }
        Assert.Equal((staysOpen, !staysOpen), (game.Window is NotEnoughMoneyScreen, popUp.IsAdPlacementAvailable.Value));

        if (staysOpen)
            game.Click("Close");
        TestGame.Run(0.5f);
        // Opened again without WithAdPlacement: the advert and reward of the first opening must
        // not carry over.
        open.Execute();
        Assert.Equal((false, 0), (popUp.IsAdPlacementAvailable.Value, popUp.AdReward.Value));
    }

    /// <summary>
    /// Appends to the loaded config, so it belongs in prepare, before the store reads its items.
    /// The cast fails if StoreItems is no longer a List.
    /// </summary>
    static void Sell(string item) =>
        ((List<StoreItemDefinition>)Assets.Require<StoreConfig>("configs/shop/StoreConfig").StoreItems)
            .Add(Json.Read<StoreItemDefinition>(item)!);
}
