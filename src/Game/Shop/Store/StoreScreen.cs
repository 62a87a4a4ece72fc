/*
 * Builds the store window from its view model: a backdrop, a sideways scroll of sections, and one
 * of two title bars, the one with a back button while IsShowBackButton is true. A section with a
 * When follows its flag, so the view model has to keep those flags in step with its collections.
 * FocusItem goes to StoreShelf, which looks the section up by name in its next late update; the
 * names that Part gives are thus a contract between the two.
 */
using System.Linq.Expressions;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Dova.VipOffer;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.UI;

/// <summary>The store as one long shelf, two tiles high, between the currency bar and the menu.</summary>
public sealed class StoreScreen : Window<StoreScreenViewModel>, ICountersWindow
{
    const float MenuHeight = 132;

    public Counters? WantedCounters => Counters.All;

    [ViewTemplate]
    static Element Build() => View<StoreScreen, StoreScreenViewModel>(out var store)
    [
        DistantLights.Curtain().With<CanvasGroup>().Get(out CanvasGroup curtain),
        Safe(new Edges(0, MenuHeight, 0, HeadHeight + 8))
        [
            Scroll(Row(Gap.Wide, Anchor.Left, new Edges(Metrics.ScreenMargin.Left, 0)), horizontal: true).Watches().With<StoreShelf>()
                .Sets(store.Get(m => m.FocusItem), (StoreShelf shelf, StoreScreenCategory category) => shelf.TurnTo(category))
                .Upright(1, place: upright => upright.Between(new Vector2(0.2f), new Vector2(0.8f)))
            [
                // Who comes for gems, or for the mark on the store's tab, may have some for nothing.
                Part("common.free", Palette.Cyan, StoreScreenCategory.HardCurrency)[StoreCards.FreeGems(store.Inside(m => m.FreeGemsOffer))],
                Part("store.gems", Palette.Magenta).When(store, m => m.HasHardItems)[Cards(store, m => m.HardItems)],
                Part("store.coins", Palette.Yellow, StoreScreenCategory.SoftCurrency).When(store, m => m.HasSoftItems)
                    [Cards(store, m => m.SoftItems)],
                Part("store.no-ads", Tones.Mint.Top).When(store, m => m.HasAdsItems)[Cards(store, m => m.AdsItems)],
                Part("store.stars", Palette.Orange, StoreScreenCategory.StarsCurrency).When(store, m => m.HasStarsItems)
                    [Cards(store, m => m.StarsItems)],
                Part("store.special", Palette.Violet).When(store, m => m.HasOffers)[VipCard.Build(store.Inside(m => m.VipOffer))]
            ]
        ],
        Page("store.title").When(store, m => !m.IsShowBackButton.Value),
        Page(store, "store.title", m => m.Back).When(store, m => m.IsShowBackButton)
    ]
    .With<StoreScreen>(screen =>
    {
        // The menu puts the level to rest at once, and its bare sky would show through a curtain that fades in.
        screen.transitionEvents.OnShowing.Add(curtain, group => group.IgnoreParentGroups = true);
        // Undone at hiding, so that the curtain fades out together with the window around it.
        screen.transitionEvents.OnHiding.Add(curtain, group => group.IgnoreParentGroups = false);
    });

    /// <summary>
    /// Lays a section's cards in two rows. The wanted height is two cards and the gap between them,
    /// the same sum that VipCard uses, so the sections stand equally tall. The template is chosen
    /// by the type of the row's view model, so a new kind of card needs its own RowFor here.
    /// </summary>
    internal static Element Cards(Model<StoreScreenViewModel> store, Expression<Func<StoreScreenViewModel, object?>> items) =>
        Grid(StoreCards.Width, StoreCards.Height, Gap.Normal).With<Grid>(grid => grid.Rows = 2).Fitted()
            .Wants(-1, StoreCards.Height * 2 + Gap.Normal)
            .Lists(store, items,
                RowFor<InventoryStoreItemViewModel>(StoreCards.Goods),
                RowFor<AdsItemViewModel>(StoreCards.NoAds),
                RowFor<BundleAdsItemViewModel>(StoreCards.NoAdsBundle));

    /// <summary>
    /// StoreShelf searches for this name among the direct children of the scrolled content:
    /// HardCurrency gives "HardCurrency", while None gives "Section". A focus on a category that no
    /// section bears, such as Tickets, finds nothing and leaves the shelf at its start.
    /// </summary>
    static Element Part(Words title, Color accent, StoreScreenCategory category = StoreScreenCategory.None) =>
        Column(Gap.Normal, Anchor.TopLeft).Named(category == StoreScreenCategory.None ? "Section" : category.ToString())[Section(title, accent)];

    [ViewSample]
    static StoreScreenViewModel AsItOpens(StoreScreenViewModel store) => store;
}
