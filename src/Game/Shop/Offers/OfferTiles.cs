using System.Linq.Expressions;
using Dova.Engine.Interface;
using Dova.Quests;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Offers;

/// <summary>The tiles of the start screen that lead to offers.</summary>
public static class OfferTiles
{
    const float Width = 176, Height = 150;

    public static Element Build(Model<OffersPanelViewModel> panel) => Grid(Width, Height, Gap.Normal, columns: 2).Named("Offers")
        .With<Grid>(grid => grid.Spacing = new(Gap.Small, 40))
        [
            Quests(panel.Inside(m => m.QuestsWidget)),
            Bundle(panel, m => m.WelcomePackOfferWidget, "gift", Tones.Mint).Named("Welcome pack"),
            Bundle(panel, m => m.StrangeOfferWidget, "helmet", Tones.Pink).Named("Strange offer"),
            Bundle(panel, m => m.FutureOfferWidget, "crown", Tones.Blue).Named("Future offer"),
            Tile(panel.Inside(m => m.VipOfferWidget), "vip", Tones.Violet).Named("VIP offer")[Text("vip.title", Caption)],
            Tile(panel.Inside(m => m.NoAdsOfferWidget), "no-adverts", Tones.Gold).Named("No-ads offer")[Text("store.no-ads", Caption)]
        ];

    static TextStyle Caption => Letters.Caption.In(Palette.Text);

    static Element Quests(Model<QuestsWidgetViewModel> widget)
    {
        var tile = Tile(widget, "quests", Tones.Sky).Named("Quests")[Text("quests.tile", Caption)];
        Alert(widget.Get(m => m.HasAlert)).Object.SetParent(tile, keepWorldPose: false);
        return tile;
    }

    static Element Bundle(Model<OffersPanelViewModel> panel,
        Expression<Func<OffersPanelViewModel, IReadOnlyObservableVariable<BundleOfferWidgetViewModel?>?>> slot, Symbol icon, Tone fill)
    {
        var widget = panel.Inside(slot);
        return Tile(widget, icon, fill)[Countdown(widget.Get(m => m.Timer), Caption)];
    }

    /// <summary>Its caption follows in brackets.</summary>
    static Element Tile<T>(Model<T> widget, Symbol icon, Tone fill) where T : TileViewModel =>
        Panel(new PlateStyle(fill) { Light = 0.7f, Outline = 3.5f, Burst = 0.13f }).With<Button>().Sounds().Clicks(widget, m => m.Click)
            .When(widget, m => m != null)[Icon(icon, 124).At(Anchor.Top, 4, -11)]
            .Into(Row(0, Anchor.Center, new Edges(18, 4)).At(Anchor.Bottom, -8, -14)
                .On(new PlateStyle(Palette.Navy) { Radius = Metrics.SmallRadius, Depth = Depth.Flat, Light = 0.2f }));
}
