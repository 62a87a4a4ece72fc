/*
 * Goes through the store as a customer does: comes in by the currency counters, is refused, takes
 * the free gems, then buys each item of Shelf. Purchases are made on cards found by id in the open
 * window, and Shopper.Take gives the entries since it was last called, so a check must take them
 * before the next purchase. The refusals come first, while the player is still poor. Run then
 * hands the same report and film to WardrobeSale and OfferRounds, which play their own games, and
 * both use the Expect methods from here.
 */
using Brimlo.Native;
using Dova.Ads;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>Buys all that the store sells, by clicks, and is turned away in every way there is: <c>store [folder]</c>.</summary>
static class StoreVisit
{
    /// <summary>
    /// What each purchase enters between "submitted" and "bought", in buying order. The order
    /// matters: the coins are paid with gems before any are bought, and vip_1 brings the 5 tokens,
    /// so vip_7 and vip_30 after it enter nothing, though vip_7 brings them in OfferRounds, where
    /// it is bought first.
    /// </summary>
    static readonly (string Id, string Entries)[] Shelf =
    [
        ("coins_ad", "+200 SoftCurrency iap_coins_ad"),
        ("coins_1", "-25 HardCurrency store_buy, +400 SoftCurrency iap_coins_1"),
        ("coins_2", "-60 HardCurrency store_buy, +1000 SoftCurrency iap_coins_2"),
        ("coins_3", "-140 HardCurrency store_buy, +2400 SoftCurrency iap_coins_3"),
        ("gems_1", "+50 HardCurrency iap_gems_1"),
        ("gems_2", "+110 HardCurrency iap_gems_2"),
        ("gems_3", "+300 HardCurrency iap_gems_3"),
        ("gems_4", "+650 HardCurrency iap_gems_4"),
        ("gems_5", "+1400 HardCurrency iap_gems_5"),
        ("gems_6", "+3000 HardCurrency iap_gems_6"),
        ("stars_ad", "+5 StarCurrency iap_stars_ad"),
        ("stars_1", "-20 HardCurrency store_buy, +20 StarCurrency iap_stars_1"),
        ("stars_2", "-50 HardCurrency store_buy, +60 StarCurrency iap_stars_2"),
        ("no_ads", "-100 HardCurrency store_buy"),
        ("no_ads_plus", "+1000 SoftCurrency iap_no_ads_plus, +10 NitroToken iap_no_ads_plus"),
        ("vip_1", "+5 AdSkipToken vip_offer"),
        ("vip_7", ""),
        ("vip_30", ""),
    ];

    [Scenario("store")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        var save = Shopper.WithoutOffers(Shopper.With(0, races: 22));
        using (var game = new TestGame(film: film, save: save))
        {
            var shopper = new Shopper(game);
            ComeByCounters(report, game);
            Enter(game);
            game.Picture("store");
            BeTurnedAway(report, game, shopper);
            TakeFreeGems(report, game, shopper);
            BuyAll(report, game, shopper);
            report.Expect("store: warnings and errors", string.Join(' ', game.Faults), "");
        }
        // The store's game is closed by now; these two start their own from other saves.
        WardrobeSale.Run(report, film);
        OfferRounds.Run(report, film);
        return report;
    }

    /// <summary>
    /// An empty text is shown as "nothing" in the report, but the comparison uses the text itself,
    /// so wanting "" passes when nothing was found.
    /// </summary>
    public static void Expect(this Report report, string name, string got, string wanted) =>
        report.Check(name, got == "" ? "nothing" : got, got == wanted);

    public static void Expect(this Report report, string name, bool holds) => report.Check(name, holds ? "yes" : "no", holds);

    static void Enter(TestGame game)
    {
        game.Click("Store tab");
        game.WaitFor<StoreScreen>();
        TestGame.Run(0.5f);
    }

    /// <summary>
    /// A click on a counter must open the store scrolled to its currency: the card's place has to
    /// lie between the left and right edge of the screen. It starts and ends on the race start
    /// screen.
    /// </summary>
    static void ComeByCounters(Report report, TestGame game)
    {
        foreach (var (counter, card) in new[] { (ItemType.StarCurrency, "stars_2"), (ItemType.HardCurrency, "gems_1") })
        {
            game.Click($"{counter}");
            game.WaitFor<StoreScreen>();
            var place = TestGame.PlaceOf(Card(game, card)!).X;
            report.Expect($"the counter of {counter} leads to {card}", place > 0 && place < Screen.Width);
            TestGame.Press(Key.Escape);
            game.WaitFor<RaceStartScreen>();
        }
    }

    /// <summary>
    /// Searches the open window by name and gives null when there is no such card, which the checks
    /// for withdrawn items rely on. The store has to be the open window.
    /// </summary>
    public static SceneObject? Card(TestGame game, string id) =>
        ((Component)game.Window!).Owner.GetComponentsInChildren<RectTransform>().FirstOrDefault(element => element.Owner.Name == id)?.Owner;

    static void BeTurnedAway(Report report, TestGame game, Shopper shopper)
    {
        // Cards are double-clicked throughout, and the entries expected hold one submission, so a
        // second click that got through would show.
        shopper.DoubleClick(Card(game, "coins_1")!);
        report.Expect("too poor", shopper.Take(), "submitted coins_1, refused coins_1");
        game.Picture("too-poor");
        TestGame.Run(1);

        shopper.DoubleClick(Card(game, "coins_ad")!);
        // Read once the advert is asked for. The comparison after two seconds is exact, as game
        // time must stand still and not just run slowly; that an advert is really showing is part
        // of the check.
        var gameTime = Time.Now;
        TestGame.Run(2);
        game.Picture("advert");
        report.Check("game time under an advert", Time.Now - gameTime, Shopper.Advert != null && Time.Now == gameTime);
        TestGame.Press(Key.Escape);
        TestGame.Run(0.6f);
        report.Expect("advert closed early", shopper.Take(), "submitted coins_ad, refused coins_ad");

        shopper.DoubleClick(Card(game, "gems_1")!);
        TestGame.Run(0.6f);
        game.Picture("till");
        TestGame.Press(Key.Escape);
        report.Expect("till left by Escape", shopper.Take(), "submitted gems_1, refused gems_1 Cancelled");

        foreach (var (outcome, result) in new[] { (PaymentOutcome.Failed, "Failed"), (PaymentOutcome.NoConnection, "NoInternet") })
        {
            // The outcome has to be queued before the till is opened and answered, so that this
            // payment meets it. The message that follows is closed by "common.ok".
            ZalboNative.Script.Payments.Enqueue(outcome);
            shopper.DoubleClick(Card(game, "gems_1")!);
            shopper.Answer("till.buy");
            game.Picture($"till-{result}");
            shopper.Answer("common.ok");
            report.Expect($"till: {outcome}", shopper.Take(), $"submitted gems_1, refused gems_1 {result}");
        }
    }

    /// <summary>
    /// One gift is free and two cost an advert; then both buttons are gone. The calendar is turned
    /// back a day, which must not renew them, and forward 366 days, a year after the first taking,
    /// when both return.
    /// </summary>
    static void TakeFreeGems(Report report, TestGame game, Shopper shopper)
    {
        const string Gems = "+10 HardCurrency free_gems_offer";
        shopper.DoubleClick(Card(game, "free_gems")!);
        report.Expect("free gems", shopper.Take(), Gems);
        for (var advert = 0; advert < 2; advert++)
        {
            shopper.DoubleClick(Card(game, "free_gems_ad")!);
            shopper.WatchAdvert();
        }
        report.Expect("gems for two adverts", shopper.Take(), $"{Gems}, {Gems}");
        game.Picture("free-gems-taken");
        Look("taken", 0);
        game.TurnCalendar(TimeSpan.FromDays(-1));
        Look("a day back", 0);
        game.TurnCalendar(TimeSpan.FromDays(366));
        Look("a year on", 2);
        shopper.DoubleClick(Card(game, "free_gems")!);
        // The free one has just been taken again, so the advert's button is the one left.
        Look("taken again", 1);
        report.Expect("free gems a year on", shopper.Take(), Gems);

        void Look(string when, int buttons)
        {
            TestGame.Run(1.5f);
            // Counts the cards that still have a button. Both cards must be there even when taken,
            // or the lookup fails.
            var found = new[] { "free_gems", "free_gems_ad" }.Count(id => Card(game, id)!.GetComponentInChildren<Button>() != null);
            report.Check($"buttons for free gems, {when}", found, found == buttons);
        }
    }

    static void BuyAll(Report report, TestGame game, Shopper shopper)
    {
        // Enough for the 25, 60 and 140 gems that the coins cost before the first gems are bought.
        // The Take below drops this entry.
        game.Resolve<InventoryStorage>().Add(ItemType.HardCurrency, 1000, null);
        shopper.Take();
        // Items of the store that are missing from Shelf and yet have a card: a new item fails
        // here until it is added there. Items without a card are passed over.
        var unknown = shopper.Store.StoreItemsData.Select(item => item.Id).Except(Shelf.Select(item => item.Id)).Where(id => Card(game, id) != null);
        report.Expect("cards that nobody buys here", string.Join(' ', unknown), "");
        foreach (var (id, entries) in Shelf)
        {
            shopper.DoubleClick(Card(game, id)!);
            shopper.Pay();
            TestGame.Run(0.6f);
            if (id is "gems_6" or "stars_2" or "vip_30")
                game.Picture($"bought-{id}");
            // Without entries the text is "submitted vip_7, bought vip_7", with no stray comma
            // between.
            report.Expect(id, shopper.Take(), $"submitted {id}, {entries}{(entries == "" ? "" : ", ")}bought {id}");
            if (id.StartsWith("no_ads"))
                BringAdvertsBack(report, game, id);
        }

        // As a VIP, twice; then the card rests for an hour.
        game.TurnCalendar(TimeSpan.FromHours(2));
        for (var time = 0; time < 2; time++)
        {
            // The VIP items bought above left tokens, and each purchase here spends one in place
            // of the advert, so there is nothing to watch or pay.
            shopper.DoubleClick(Card(game, "stars_ad")!);
            TestGame.Run(0.5f);
            report.Expect($"skipped advert {time + 1}", shopper.Take(), "-1 AdSkipToken ad_skip, +5 StarCurrency iap_stars_ad, bought stars_ad");
        }
        report.Expect("advert card rests", Card(game, "stars_ad")!.GetComponentInChildren<Button>() == null);
        report.Expect("blocker ends hidden", Scenes.FindComponent<StoreBlockerPanel>() == null);
    }

    /// <summary>Either way to be rid of adverts takes both off the shelf.</summary>
    static void BringAdvertsBack(Report report, TestGame game, string id)
    {
        var ads = game.Resolve<IAdsService>();
        report.Expect($"{id} is withdrawn", ads.IsNoAdsMode && Card(game, "no_ads") == null && Card(game, "no_ads_plus") == null);
        // Lets the loop go on: buying no_ads also removes the card of no_ads_plus, which is next
        // in Shelf. The store is left and entered again so that it shows both cards.
        ads.IsNoAdsMode = false;
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
        Enter(game);
    }
}
