/*
 * Meets, buys and outlasts the offers that open by themselves, then does the same with adverts.
 * Run plays two games from different saves: one for offers, bundles and VIP, one without offers
 * for interstitials, gems and chests. Within a game the steps follow on from each other, and most
 * hand over on the race start screen, where the tiles can be clicked. Time passes by turning the
 * calendar or by restarting after an absence. What a purchase did is read from Shopper.Take, whose
 * entries are compared as one string, so an entry too many fails as surely as a missing one.
 */
using Dova.Ads;
using Dova.CharacterMeta;
using Dova.ChestOffer;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.GameContent;
using Dova.Inventory;
using Dova.NoAdsOffer;
using Dova.Offers;
using Dova.UI;
using Dova.UI.RewardRenderScene;
using Dova.Vehicles;
using Dova.VipOffer;

namespace Dova.Play.Scenarios;

/// <summary>The offers and adverts that come by themselves, met race after race while the calendar is turned.</summary>
static class OfferRounds
{
    /// <summary>
    /// How far Next turns the calendar before it loads the level again, to give the next offer its
    /// chance to come up.
    /// </summary>
    static readonly TimeSpan Break = TimeSpan.FromMinutes(21);

    public static void Run(Report report, Film? film)
    {
        // The block closes this game before the second one starts from its own save.
        using (var game = new TestGame(film: film, save: Shopper.With(0, races: 80) with { Ads = new() { InterstitialsViewCounter = 1 } }))
        {
            MeetOffers(report, game);
            BuyBundles(report, game);
            BeVip(report, game);
            report.Expect("offers: warnings and errors", string.Join(' ', game.Faults), "");
        }
        using (var game = new TestGame(film: film, save: Shopper.WithoutOffers(Shopper.With(0, races: 30))))
        {
            MeetAdverts(report, game);
            report.Expect("adverts: warnings and errors", string.Join(' ', game.Faults), "");
        }
    }

    /// <summary>Race after race they come up in the order of their tiles; VIP only after an advert.</summary>
    static void MeetOffers(Report report, TestGame game)
    {
        List<string> met = [];
        Meet();
        Next();
        // The round goes on after a restart, so an offer already met must not come up again: it
        // would stand twice in the list.
        game.Restart();
        Meet();
        // Goes on until a start brings no offer; the start screen is then open, as FinishAs below
        // expects.
        while (Next()) { }

        game.FinishAs(1);
        game.GoOn(until: () => game.Window is FinishScreen);
        game.Click("Advert");
        new Shopper(game).WatchAdvert();
        game.GoOn(until: () => game.Window is VipOfferScreen or RaceStartScreen);
        Meet();
        game.Picture("offer-tiles");
        // Clicking the tiles one by one gives the screens in tile order. The spread runs Look for
        // all of them here, before the comparison.
        string[] offers = [.. Names<IOffer>(game).Select(Look)];
        // Except moves the VIP screen to the end and also drops repeats, so a screen shared by
        // several tiles is expected once: tiles opening A, VipOfferScreen, B, B give "A B
        // VipOfferScreen".
        report.Expect("offers before the races", string.Join(' ', met),
            string.Join(' ', offers.Except([nameof(VipOfferScreen)]).Append(nameof(VipOfferScreen))));
        report.Expect("no offer comes at the next start", !Next());

        // Gives whether an offer came up at the new start.
        bool Next()
        {
            game.TurnCalendar(Break);
            game.Load(game.Level);
            return Meet();
        }

        // Notes and closes the offer that is open, or gives false when the start screen is free.
        // The second run first leaves an offer time to open.
        bool Meet()
        {
            TestGame.Run(1);
            if (game.Window is RaceStartScreen)
                return false;
            met.Add(game.Window!.GetType().Name);
            game.Picture(met[^1]);
            if (game.Window is BundleOfferScreen)
                report.Expect($"{met[^1]} has its prize on the stage", Scenes.FindComponent<RewardRenderScene>()!.turntable.Owner.Children.Count == 1);
            Leave();
            return true;
        }

        // Gives the name of the screen that a tile opens and goes back, so that the next tile can
        // be clicked.
        string Look(string tile)
        {
            game.Click(tile);
            game.Expect(() => game.Window is not RaceStartScreen, 2, tile);
            TestGame.Run(1);
            var screen = game.Window!.GetType().Name;
            Leave();
            return screen;
        }

        void Leave()
        {
            TestGame.Press(Key.Escape);
            game.WaitFor<RaceStartScreen>();
        }
    }

    /// <summary>
    /// Buys the first bundle, keeps the save of that moment, then buys the others. Going back to
    /// that save shows the unbought ones again, first still on offer and a year later expired.
    /// </summary>
    static void BuyBundles(Report report, TestGame game)
    {
        var (offers, bundles) = (Names<IOffer>(game), Names<BundleOfferDataManager>(game));
        BuyBundle(report, game, bundles[0], hesitates: true);
        game.Restart();
        // Loaded after the restart and before the other purchases, so in this save just the first
        // bundle is bought.
        var unbought = TestGame.SaveFile.Load()!.Data;
        foreach (var bundle in bundles[1..])
            BuyBundle(report, game, bundle);
        report.Expect("tiles after buying", Tiles(), string.Join(", ", offers.Except(bundles)));

        // Those that weren't bought expire in another evening.
        game.Restart(away: TimeSpan.FromHours(20), save: unbought);
        // Only the first bundle is left out: the others are unbought in this save and 20 hours
        // don't end them.
        report.Expect("tiles 20 hours on", Tiles(), string.Join(", ", offers.Except(bundles[..1])));
        game.Restart(away: TimeSpan.FromDays(365));
        report.Expect("tiles a year on", Tiles(), string.Join(", ", offers.Except(bundles)));
        report.Expect("expired", game.Resolve<IReadOnlyList<BundleOfferDataManager>>().Skip(1).All(bundle => bundle.IsExpired));

        // Names of the controls that are offer tiles, in the order of the controls. As they are
        // compared as text, the tiles must also stand in the order of the offers.
        string Tiles()
        {
            TestGame.Run(0.5f);
            return string.Join(", ", TestGame.Controls().Select(control => control.Owner.Name).Where(offers.Contains));
        }
    }

    /// <summary>It brings what its item lists, and that is put on.</summary>
    static void BuyBundle(Report report, TestGame game, string name, bool hesitates = false)
    {
        var shopper = new Shopper(game);
        var item = game.Resolve<IReadOnlyList<BundleOfferDataManager>>().Single(bundle => bundle.Look.Name == name).Config.OfferItemDef;
        Open<BundleOfferScreen>(game, name);
        if (hesitates)
        {
            // Cancelling leaves the offer open, so the purchase below goes on without opening it
            // again.
            Buy(game, shopper, "common.cancel");
            report.Expect($"{name} cancelled", shopper.Take(), $"submitted {item.Id}, refused {item.Id} Cancelled");
        }
        Buy(game, shopper);
        TestGame.Run(0.6f);
        game.Picture($"{name} bought");
        game.WaitFor<RaceStartScreen>();
        // Inventory rewards alone leave entries. A bundle X with 500 coins gives "submitted X,
        // +500 SoftCurrency iap_X, bought X"; skins and clothes are checked below by what is
        // ridden and worn.
        report.Expect(name, shopper.Take(), string.Join(", ", item.Rewards.OfType<InventoryItemContent>()
            .Select(reward => $"{reward.Amount:+0} {reward.Type} iap_{item.Id}").Prepend($"submitted {item.Id}").Append($"bought {item.Id}")));
        foreach (var skin in item.Rewards.OfType<VehicleSkinContent>().Select(reward => reward.Skin))
            report.Expect("ridden", game.Resolve<VehiclesDataManager>().Data[skin.Vehicle.VehicleType].Skin.Value.Config.Id, skin.Id);
        foreach (var clothes in item.Rewards.OfType<WardrobeItemContent>().Select(reward => reward.Config))
            report.Expect("worn", game.Resolve<CharacterDataManager>().EquippedItems[clothes.Type].Value!.Id, clothes.Id);
    }

    /// <summary>Of all offers of a kind, in the order of their tiles.</summary>
    static string[] Names<T>(TestGame game) where T : IOffer => [.. game.Resolve<IReadOnlyList<T>>().Select(offer => offer.Look.Name)];

    static void BeVip(Report report, TestGame game)
    {
        var shopper = new Shopper(game);
        var vip = game.Resolve<VipOfferDataManager>();
        Open<VipOfferScreen>(game, "VIP offer");
        game.Click("3.99 USD");
        shopper.Answer("till.buy");
        game.WaitFor<RaceStartScreen>();
        report.Expect("VIP", shopper.Take(), "submitted vip_7, +5 AdSkipToken vip_offer, bought vip_7");
        // Leaves 2 of the 5 tokens, so that a refill can be told from no change.
        game.Resolve<InventoryStorage>().Spend(ItemType.AdSkipToken, 3, null);
        // The turns add up to -24, -1, +1, +8761 and +8737 hours from the purchase. Going back
        // brings no tokens; past the time of purchase they are filled up to 5, not raised by 5 to
        // 7. After a year VIP and tokens are gone, and turning back a day doesn't revive them.
        foreach (var (hours, wanted) in new[] { (-24, "True 2"), (23, "True 2"), (2, "True 5"), (365 * 24, "False 0"), (-24, "False 0") })
        {
            game.TurnCalendar(TimeSpan.FromHours(hours));
            TestGame.Run(1.1f);
            report.Expect($"VIP and his tokens, {hours:+0;-0} hours", $"{vip.IsActive.Value} {shopper.Has(ItemType.AdSkipToken)}", wanted);
        }
    }

    /// <summary>
    /// Expects no interstitial until the calendar is turned by 30 minutes, one after that, and none
    /// once no-adverts is bought. Gems and chests are tried on the way, while the count must stay
    /// 0.
    /// </summary>
    static void MeetAdverts(Report report, TestGame game)
    {
        var shopper = new Shopper(game);
        var ads = game.Resolve<AdsDataManager>();
        game.FinishAs(2);
        RunShortOfGems(report, game, shopper);
        game.GoOn(until: () => game.Window is ChestOfferScreen);
        OpenChests(report, game, shopper);
        game.GoOn(until: () => game.Window is RaceStartScreen);
        report.Check("interstitials in the first half hour", ads.InterstitialsViewsCounter, ads.InterstitialsViewsCounter == 0);

        game.TurnCalendar(TimeSpan.FromMinutes(30));
        game.FinishAs(2);
        game.GoOn(until: () => game.Window is FirstInterstitialNoAdsOfferPopup);
        game.WaitFor<FirstInterstitialNoAdsOfferPopup>();
        game.Picture(nameof(FirstInterstitialNoAdsOfferPopup));
        game.Click("common.continue");
        game.Expect(() => Shopper.Advert != null, 2, "interstitial");
        TestGame.Run(1);
        game.Picture("interstitial");
        shopper.WatchAdvert();
        game.WaitFor<RaceStartScreen>();

        Open<NoAdsOfferScreen>(game, "No-ads offer");
        Buy(game, shopper);
        game.WaitFor<RaceStartScreen>();
        // Longer than the 30 minutes that brought the first interstitial, so the count can stay at
        // 1 only because of the purchase.
        game.TurnCalendar(TimeSpan.FromMinutes(31));
        game.FinishAs(2);
        game.GoToNextGrid();
        report.Check("interstitials, one before no-adverts and none after", ads.InterstitialsViewsCounter, ads.InterstitialsViewsCounter == 1);

        game.Restart();
        // The shopper is built from the game, so the restarted game gets a new one.
        shopper = new Shopper(game);
        game.Click("Store tab");
        game.Click("Advert");
        shopper.WatchAdvert();
        report.Expect("a rewarded advert without adverts", game.Resolve<IAdsService>().IsNoAdsMode && shopper.Take().Contains("+10 Hard"));
    }

    /// <summary>
    /// The gem store opens over the finish screen, and Escape must lead back there. The first price
    /// in it is that of gems_1.
    /// </summary>
    static void RunShortOfGems(Report report, TestGame game, Shopper shopper)
    {
        game.GoOn(until: () => game.Window is FinishScreen);
        Open<HardCurrencyStoreScreen>(game, "Gems");
        game.Picture(nameof(HardCurrencyStoreScreen));
        Buy(game, shopper);
        TestGame.Press(Key.Escape);
        game.WaitFor<FinishScreen>();
        report.Expect("gems on the finish screen", shopper.Take(), "submitted gems_1, +50 HardCurrency iap_gems_1, bought gems_1");
    }

    static void OpenChests(Report report, TestGame game, Shopper shopper)
    {
        game.WaitFor<ChestOfferScreen>();
        game.Picture("chests");
        // Drops what the race and the way here have entered, so that the chests stand alone in the
        // check.
        shopper.Take();
        game.Click("chest.open");
        TestGame.Run(0.6f);
        game.Picture("chest-opened");
        // The first chest is opened by the click above; the second and third cost an advert each.
        // That makes three collections and the three entries expected below.
        for (var chest = 0; chest < 3; chest++)
        {
            if (chest > 0)
            {
                game.Click("Advert");
                shopper.WatchAdvert();
            }
            game.Click("chest.collect");
        }
        game.Expect(() => game.Window is not ChestOfferScreen, 3, "end of the chests");
        report.Expect("chests", shopper.Take(), "+250 SoftCurrency chest_open, +2 NitroToken chest_open, +1 TicketCurrency chest_open");
    }

    static void Open<T>(TestGame game, string tile) where T : Component, Panto.IWindow
    {
        game.Click(tile);
        game.WaitFor<T>();
    }

    /// <summary>
    /// Half a second passes before the click on the price. The answer goes to the till that this
    /// opens: "till.buy" pays, "common.cancel" refuses.
    /// </summary>
    static void Buy(TestGame game, Shopper shopper, string answer = "till.buy")
    {
        TestGame.Run(0.5f);
        game.Click("Real price");
        shopper.Answer(answer);
    }
}
