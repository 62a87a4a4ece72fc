using Dova.Ads;
using Dova.CharacterMeta;
using Dova.ChestOffer;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inventory;
using Dova.NoAdsOffer;
using Dova.Offers;
using Dova.StrangeOffer;
using Dova.UI;
using Dova.UI.RewardRenderScene;
using Dova.Vehicles;
using Dova.VipOffer;

namespace Dova.Play.Scenarios;

/// <summary>The offers and adverts that come by themselves, met race after race while the calendar is turned.</summary>
static class OfferRounds
{
    static readonly TimeSpan Break = TimeSpan.FromMinutes(21);

    public static void Run(Report report, Film? film)
    {
        using (var game = new TestGame(film: film, save: Shopper.With(0, races: 80) with { Ads = new() { InterstitialsViewCounter = 1 } }))
        {
            MeetOffers(report, game);
            BuyBundles(report, game);
            BeVip(report, game);
            report.Expect("offers: warnings and errors", string.Join(' ', game.Faults), "");
        }
        using (var game = new TestGame(film: film, save: Shopper.With(0, races: 30) with { WelcomePackOffer = new() { IsPurchased = true } }))
        {
            MeetAdverts(report, game);
            report.Expect("adverts: warnings and errors", string.Join(' ', game.Faults), "");
        }
    }

    static void MeetOffers(Report report, TestGame game)
    {
        List<string> met = [];
        Meet();
        Next();
        game.Restart();
        Meet();
        Next();

        game.FinishAs(1);
        game.GoOn(until: () => game.Window is FinishScreen);
        game.Click("Advert");
        new Shopper(game).WatchAdvert();
        game.GoOn(until: () => game.Window is VipOfferScreen or RaceStartScreen);
        Meet();
        report.Expect("offers of five starts", string.Join(' ', met),
            "WelcomePackOfferScreen StrangeOfferScreen FutureOfferScreen NoAdsOfferScreen VipOfferScreen");
        game.Picture("offer-tiles");
        met.Clear();
        Next();
        report.Expect("the sixth start", met[0], nameof(RaceStartScreen));

        void Next()
        {
            game.TurnCalendar(Break);
            game.Load(game.Level);
            Meet();
        }

        void Meet()
        {
            TestGame.Run(1);
            met.Add(game.Window!.GetType().Name);
            if (game.Window is RaceStartScreen)
                return;
            game.Picture(met[^1]);
            if (game.Window is BundleOfferScreen)
                report.Expect($"{met[^1]} has its prize on the stage", Scenes.FindComponent<RewardRenderScene>()!.turntable.Owner.Children.Count == 1);
            TestGame.Press(Key.Escape);
            game.WaitFor<RaceStartScreen>();
        }
    }

    static void BuyBundles(Report report, TestGame game)
    {
        var shopper = new Shopper(game);
        Open<BundleOfferScreen>(game, "Welcome pack");
        Buy(game, shopper, "common.cancel");
        report.Expect("bundle cancelled", shopper.Take(), "submitted welcome_pack, refused welcome_pack Cancelled");
        Buy(game, shopper);
        TestGame.Run(0.6f);
        game.Picture("bundle-bought");
        game.WaitFor<RaceStartScreen>();
        report.Expect("welcome pack", shopper.Take(),
            "submitted welcome_pack, +1000 SoftCurrency iap_welcome_pack, +100 HardCurrency iap_welcome_pack, bought welcome_pack");
        report.Expect("ridden", game.Resolve<VehiclesDataManager>().Data[VehicleType.Bike].Skin.Value.Config.Id, "bike_gold");

        // Either of the other two is bought, and in another evening expires.
        game.Restart();
        var unbought = TestGame.SaveFile.Load()!.Data;
        foreach (var (tile, entries) in new[]
        {
            ("Strange offer", "submitted strange_offer, +60 StarCurrency iap_strange_offer, bought strange_offer"),
            ("Future offer",
                "submitted future_offer, +3000 SoftCurrency iap_future_offer, +200 HardCurrency iap_future_offer, bought future_offer"),
        })
        {
            shopper = new Shopper(game);
            Open<BundleOfferScreen>(game, tile);
            Buy(game, shopper);
            game.WaitFor<RaceStartScreen>();
            report.Expect(tile, shopper.Take(), entries);
        }
        report.Expect("worn", game.Resolve<CharacterDataManager>().EquippedItems[WardrobeItemType.Suite].Value!.Id, "Suite_Circuit");
        report.Expect("tiles after buying", Tiles(), "VIP offer, No-ads offer");

        game.Restart(away: TimeSpan.FromHours(22), save: unbought);
        report.Expect("tiles 22 hours on", Tiles(), "Strange offer, Future offer, VIP offer, No-ads offer");
        game.Restart(away: TimeSpan.FromDays(365));
        report.Expect("tiles a year on", Tiles(), "VIP offer, No-ads offer");
        report.Expect("expired", game.Resolve<StrangeOfferDataManager>().IsExpired);

        static string Tiles()
        {
            TestGame.Run(0.5f);
            var names = TestGame.Controls().Select(control => control.Owner.Name);
            return string.Join(", ", names.Where(name => name.EndsWith(" offer") || name.EndsWith(" pack")));
        }
    }

    static void BeVip(Report report, TestGame game)
    {
        var shopper = new Shopper(game);
        var vip = game.Resolve<VipOfferDataManager>();
        Open<VipOfferScreen>(game, "VIP offer");
        game.Click("3.99 USD");
        shopper.Answer("till.buy");
        game.WaitFor<RaceStartScreen>();
        report.Expect("VIP", shopper.Take(), "submitted vip_7, +5 AdSkipToken vip_offer, bought vip_7");
        game.Resolve<InventoryStorage>().Spend(ItemType.AdSkipToken, 3, null);
        foreach (var (hours, wanted) in new[] { (-24, "True 2"), (23, "True 2"), (2, "True 5"), (365 * 24, "False 0"), (-24, "False 0") })
        {
            game.TurnCalendar(TimeSpan.FromHours(hours));
            TestGame.Run(1.1f);
            report.Expect($"VIP and his tokens, {hours:+0;-0} hours", $"{vip.IsActive.Value} {shopper.Has(ItemType.AdSkipToken)}", wanted);
        }
    }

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
        game.TurnCalendar(TimeSpan.FromMinutes(31));
        game.FinishAs(2);
        game.GoToNextGrid();
        report.Check("interstitials, one before no-adverts and none after", ads.InterstitialsViewsCounter, ads.InterstitialsViewsCounter == 1);

        game.Restart();
        shopper = new Shopper(game);
        game.Click("Store tab");
        game.Click("Advert");
        shopper.WatchAdvert();
        report.Expect("a rewarded advert without adverts", game.Resolve<IAdsService>().IsNoAdsMode && shopper.Take().Contains("+10 Hard"));
    }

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
        shopper.Take();
        game.Click("chest.open");
        TestGame.Run(0.6f);
        game.Picture("chest-opened");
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

    static void Buy(TestGame game, Shopper shopper, string answer = "till.buy")
    {
        TestGame.Run(0.5f);
        game.Click("Real price");
        shopper.Answer(answer);
    }
}
