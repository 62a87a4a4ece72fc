/*
 * Buys the wardrobe pieces of the store in the locker room, once for their main price and once for
 * their alternative ones. Run first follows a suite to its bundle and back, then lets the bundles
 * run out so that suites are sold singly. Both rounds of BuyAll start from the same save, because
 * a piece bought in the first would no longer be for sale in the second. Buy clicks its way to one
 * piece and tells whether it is owned, while the entries from Shopper.Take show how it was paid.
 */
using Dova.Customization;
using Dova.Engine.Input;
using Dova.GameContent;
using Dova.Offers;
using Dova.Store;
using Dova.StrangeOffer;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>What the store sells in the locker room: every piece for each of its prices.</summary>
static class WardrobeSale
{
    public static void Run(Report report, Film? film)
    {
        using var game = new TestGame(film: film, save: Shopper.With(5000, races: 50));
        ComeIn(game);
        game.Click("Suites");
        game.Click("Suite_Circuit");
        game.Click("locker.in-bundle");
        game.WaitFor<StrangeOfferScreen>();
        TestGame.Press(Key.Escape);
        game.WaitFor<LockerRoomScreen>();
        game.Picture("locker-room-after-a-bundle");
        // Only when its bundle has expired is a suite sold by itself.
        var bundles = game.Resolve<IReadOnlyList<BundleOfferDataManager>>();
        foreach (var bundle in bundles)
            bundle.ActivateOfferTimer();
        // An hour past the longest offer, so that none is left running: with offers of 24 and 48
        // hours he stays away for 49.
        game.Restart(away: bundles.Max(bundle => bundle.Config.Duration.ToTimeSpan()) + TimeSpan.FromHours(1));
        // Taken once the bundles have run out and before anything is bought; the second round
        // starts from it.
        var unsold = TestGame.SaveFile.Load()!.Data;
        BuyAll(report, game, "main prices", item => [item.PriceCurrency]);
        game.Restart(save: unsold);
        BuyAll(report, game, "other prices", item => item.AlternativePrices.Select(price => price.Currency));
        report.Expect("locker room: warnings and errors", string.Join(' ', game.Faults), "");
    }

    /// <summary>Past whatever offer comes up.</summary>
    static void ComeIn(TestGame game)
    {
        TestGame.Run(1);
        game.GoOn(until: () => game.IsAtStart);
        game.Click("LockerRoom tab");
    }

    /// <summary>
    /// Tries each wardrobe item of the store for the currencies that the function gives, and
    /// collects the failures in one check instead of stopping at the first.
    /// </summary>
    static void BuyAll(Report report, TestGame game, string name, Func<StoreItemData, IEnumerable<PriceCurrency>> currencies)
    {
        var shopper = new Shopper(game);
        List<string> wrong = [];
        var count = 0;
        ComeIn(game);
        foreach (var item in shopper.Store.StoreItemsData)
            if (item.Definition.MainReward is WardrobeItemContent { Config: var piece })
                foreach (var currency in currencies(item))
                {
                    count++;
                    var isOwned = Buy(game, shopper, piece, currency);
                    // Real money and adverts go through a submission; stars and gems are taken at
                    // once. A piece X for 300 gems gives "-300 HardCurrency store_buy, bought X".
                    var payment = currency is PriceCurrency.Real or PriceCurrency.Ads
                        ? $"submitted {item.Id}"
                        : $"-{item.GetCurrencyPrice(currency)} {currency.ToItemType()} store_buy";
                    if (shopper.Take() is var entries && (entries != $"{payment}, bought {item.Id}" || !isOwned))
                        wrong.Add($"\n    {item.Id} for {currency}: {entries}");
                }
        // A round that found no pieces fails, too.
        report.Check($"pieces bought for their {name}", $"{count - wrong.Count} of {count}{string.Concat(wrong)}", count > 0 && wrong.Count == 0);
    }

    /// <summary>Gives whether he owns it afterwards.</summary>
    static bool Buy(TestGame game, Shopper shopper, WardrobeItemConfig piece, PriceCurrency currency)
    {
        // After the first piece the view is inside a category, and the category buttons are
        // reached by going back.
        if (TestGame.Controls().Any(control => control.Owner.Name == "Back"))
            game.Click("Back");
        game.Click(piece.Type == WardrobeItemType.Suite ? "Suites" : $"{piece.Type}");
        game.Click(piece.Id);
        var name = currency switch
        {
            PriceCurrency.Star => "Buy for stars",
            PriceCurrency.Hard => "Buy for gems",
            PriceCurrency.Ads => "Advert",
            _ => "Real price",
        };
        // Waits for the button of this currency, as First below throws when there is none.
        game.Expect(() => TestGame.Controls().Any(control => control.Owner.Name == name), 2, $"'{name}' for {piece.Id}");
        shopper.DoubleClick(TestGame.Controls().First(control => control.Owner.Name == name).Owner);
        shopper.Pay();
        return game.Resolve<WardrobeCustomizationDataManager>().TryGetData(piece.Id, out var data) && data.IsOwned.Value;
    }
}
