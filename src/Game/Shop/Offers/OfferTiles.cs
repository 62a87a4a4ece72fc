/*
 * Builds the two-column grid of the start screen: the quests tile, then a tile for each entry of
 * OfferWidgets. The type of a widget picks its row, so a plain offer shows its caption and a
 * bundle a countdown. Both rows go through OfferTile, which binds the look, and then Tile, which
 * makes the button, the icon and the caption strip.
 */
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Quests;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.Offers;

/// <summary>The tiles of the start screen that lead to offers.</summary>
public static class OfferTiles
{
    const float Width = 176, Height = 150;

    public static Element Build(Model<OffersPanelViewModel> panel) => Grid(Width, Height, Gap.Normal, columns: 2).Named("Offers")
        .With<Grid>(grid => grid.Spacing = new(Gap.Small, 40))
        [Quests(panel.Inside(m => m.QuestsWidget))]
        .Lists(panel, m => m.OfferWidgets, RowFor<OfferWidgetViewModel>(Offer), RowFor<BundleOfferWidgetViewModel>(Bundle)).Recycles(ready: 1);

    static TextStyle Caption => Letters.Caption.In(Palette.Text);

    static Element Quests(Model<QuestsWidgetViewModel> widget)
    {
        // Shown while the panel's QuestsWidget holds a widget; OffersPanelViewModel.Refresh clears
        // it when there are no quests to be had.
        var tile = Tile(widget, "quests").Named("Quests").On(Plate(Tones.Sky)).When(widget, m => m != null)[Text("quests.tile", Caption)];
        // Attached by hand, since whatever follows Tile in brackets lands in the caption strip and
        // not on the tile itself.
        Alert(widget.Get(m => m.HasAlert)).Object.SetParent(tile, keepWorldPose: false);
        return tile;
    }

    static Element Offer(Model<OfferWidgetViewModel> widget) => OfferTile(widget)[Text(widget.Get(m => m.Look.Caption), Caption)];

    static Element Bundle(Model<BundleOfferWidgetViewModel> widget) => OfferTile(widget)[Countdown(widget.Get(m => m.Timer), Caption)];

    /// <summary>
    /// The look is bound, not read once, so a tile that gets another widget changes its icon, name
    /// and fill too.
    /// </summary>
    static Element OfferTile<T>(Model<T> widget) where T : OfferWidgetViewModel =>
        Tile(widget, widget.Get(m => Sprite.Load("ui/icons/" + m.Look.Icon)))
            .Sets(widget.Get(m => m.Look.Name), (RectTransform tile, string name) => tile.Owner.Name = name)
            .Sets(widget.Get(m => m.Look.Fill), (Plate plate, Tone fill) => plate.Style = Plate(fill));

    /// <summary>Its caption follows in brackets.</summary>
    static Element Tile<T>(Model<T> widget, Symbol icon) where T : TileViewModel =>
        Panel().Sounds().With<Button>().Clicks(widget, m => m.Click)
            [Icon(icon, 124).At(Anchor.Top, 4, -11)]
            .Into(Row(0, Anchor.Center, new Edges(18, 4)).At(Anchor.Bottom, -8, -14)
                .On(new PlateStyle(Palette.Navy) { Radius = Metrics.SmallRadius, Depth = Depth.Flat, Light = 0.2f }));

    static PlateStyle Plate(Tone fill) => new(fill) { Light = 0.7f, Outline = 3.5f, Burst = 0.13f };
}
