/*
 * Lays out the row of currency counters and binds it to CurrencyPanelViewModel. Build places four
 * counters, each with a widget for its content and a flag for its visibility. Currency adds to the
 * common Counter a plus, a click that opens the store and an answer to a failed spend; Tickets
 * adds a countdown instead. WithAllCounters fills the model for a sample view.
 */
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Dova.Inventory;
using Dova.UI.ItemFlow;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The counters at the top of the screen. The corner beside them is left to the screen's own button.</summary>
public sealed class CurrencyPanel : Panel<CurrencyPanelViewModel>
{
    const float Corner = 136, IconSize = 84;

    static readonly PlateStyle PlusStyle = new(ButtonColors.Primary.Face) { Radius = 10, Depth = Depth.Flat, Light = 0.7f };

    /// <summary>
    /// A further currency needs a line here as well as a widget and a flag in the view model.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<CurrencyPanel, CurrencyPanelViewModel>(out var bar)
        .With<CurrencyPanel>(panel => panel.Priority = PanelPriority.Overlay)
    [
        Safe(Metrics.ScreenMargin)
        [
            Row(Gap.Normal, Anchor.Right).Named("Counters").At(Anchor.TopRight, Corner, 12)
            [
                Currency(ItemType.SoftCurrency, "coin", bar.Inside(m => m.SoftCurrencyWidget)).When(bar, m => m.ShowSoftCurrency),
                Currency(ItemType.HardCurrency, "gem", bar.Inside(m => m.HardCurrencyWidget)).When(bar, m => m.ShowHardCurrency),
                Tickets(bar.Inside(m => m.TicketCurrencyWidget)).When(bar, m => m.ShowTickets),
                Currency(ItemType.StarCurrency, "star", bar.Inside(m => m.StarCurrencyWidget)).When(bar, m => m.ShowStars)
            ]
        ]
    ];

    /// <summary>
    /// The whole counter takes the click, while the plus is merely the graphic that shows the
    /// button's state. The plus is hidden when the store can't be opened.
    /// </summary>
    static Element Currency(ItemType item, Symbol icon, Model<CurrencyPanelItemWidgetViewModel> widget) =>
        Counter(item, icon, widget.Get(m => m.Quantity))
        [
            Panel(PlusStyle).Named("Plus").Wants(68, 58).When(widget, m => m.CanOpenStore).Get(out Plate plus)
                [Icon("glyph-plus", 38, Palette.InkOnBright).At(Anchor.Center)]
        ]
        .Sounds().With<Button>(button => button.TargetGraphic = plus).Clicks(widget, m => m.OpenStore)
        .Answers(widget, m => m.SpendFailed, (RectTransform counter) => Refuse(counter.Transform));

    /// <summary>Shows which currency has fallen short.</summary>
    static void Refuse(Transform counter)
    {
        Assets.Require<SoundEvent>("audio/effects/denied").Play();
        // The value left falls from 1 to 0 in half a second, and the angle is 9 * left * sin(20 *
        // left): about 8 degrees at first, about -2.4 halfway, and exactly 0 at the end, so the
        // counter needs no straightening afterwards. Unscaled time keeps it moving while the
        // game's time stands still.
        Tween.To(() => 1, left => counter.LocalEulerAngles = new Vector3(0, 0, 9 * left * MathF.Sin(left * 20)), 0, 0.5f)
            .SetEase(Ease.Linear).SetUnscaled().SetTarget(counter);
    }

    /// <summary>
    /// Built on Counter rather than Currency, so it has no plus, no click and no shake. The
    /// countdown hangs below the plate and shows while IsTimerAvailable holds.
    /// </summary>
    static Element Tickets(Model<CurrencyPanelTicketItemWidgetViewModel> tickets) =>
        Counter(ItemType.TicketCurrency, "ticket", tickets.Say("currency.tickets", m => m.Quantity, m => m.MaxQuantity))
        [
            Countdown(tickets.Get(m => m.TimeLeft), Letters.Caption.In(Palette.Text).Outlined(4, 3)).Free().At(Anchor.Bottom, 0, -38)
                .When(tickets, m => m.IsTimerAvailable)
        ];

    /// <summary>
    /// The common part of both kinds. The icon's id is derived from the item type, so whoever looks
    /// for the target of an item must use the same FlowTarget.IdOf.
    /// </summary>
    static Element Counter(ItemType item, Symbol icon, Words amount) => Row(Gap.Tight, Anchor.Left, new Edges(-8, 0, 12, 0)).Named($"{item}")
        .Wants(-1, 72).On(PlateStyle.Glass).With<Plate>(plate => plate.RaycastTarget = true)
    [
        new Element("Landing").Wants(IconSize, IconSize)
        [
            Icon(icon, IconSize).With<ElementId>(element => element.Id = FlowTarget.IdOf(item))
                .With<FlowTarget>(target => target.landingSound = Assets.Require<SoundEvent>("audio/effects/coin"))
        ],
        Text(amount, Letters.Value).Named("Amount").With<RichText>(text => text.Margin = new Edges(0, 0, Gap.Small, 0))
    ];

    [ViewSample]
    static CurrencyPanelViewModel WithAllCounters(CurrencyPanelViewModel bar, InventoryStorage inventory)
    {
        inventory.Set(ItemType.SoftCurrency, 12480, null);
        // Four of the flags uncover the counters, and the fifth uncovers the plus on those that
        // have one.
        bar.ShowSoftCurrency.Value = bar.ShowHardCurrency.Value = bar.ShowTickets.Value = bar.ShowStars.Value = bar.IsStoreAvailable.Value = true;
        return bar;
    }
}
