using System.Linq.Expressions;
using Dova.Customization;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Localization;
using Dova.Tutorial.Controls;
using Dova.UI.Components;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ShowroomElements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.UI;

/// <summary>The slots at the left, the rider in the middle, and at the right what can go into the open slot.</summary>
public sealed class LockerRoomScreen : Window<LockerRoomScreenViewModel>, ICountersWindow
{
    const float TabWidth = 176, TabHeight = 150, ListWidth = 640, BuyHeight = 112;

    // Three rows lie whole within the list.
    const float PieceWidth = 186, PieceHeight = 163, PieceGap = 19;

    public Counters? WantedCounters => Counters.Gems | Counters.Tickets | Counters.Stars | Counters.Store;

    [ViewTemplate]
    static Element Build() => View<LockerRoomScreen, LockerRoomScreenViewModel>(out var room)
    [
        Safe(Metrics.ScreenMargin)
        [
            // While no tab is open, the profile has this corner.
            Row(Gap.Normal).Named("Head").At(Anchor.TopLeft).When(room, m => m.IsAnyTabOpen)
            [
                SquareButton("glyph-back").Named("Back").Sounds("back").Clicks(room, m => m.CloseTabCommand).LeadsBack(),
                Text(room.Get(m => m.SelectedTabKey).As(key => new LocalizedString(key)), Letters.Headline.Outlined(7, 6))
            ],
            Group("Content").Fill(new Edges(0, MenuRoom, 0, HeadHeight))
            [
                TurnArea(room, m => m.CharacterRotatorTable, m => m.CameraChanged)
                    .Sets(room.Get(m => m.IsAnyTabOpen), (RectTransform area, bool isOpen) =>
                        (area.AnchorMin, area.AnchorMax, area.OffsetMax) = isOpen
                            ? (new Vector2(0.22f, 0), Vector2.One, new Vector2(-ListWidth, 0))
                            : (new Vector2(0.38f, 0), new Vector2(0.745f, 1), Vector2.Zero)),
                Slots(room).At(Anchor.TopLeft, 0, Gap.Normal).Upright(0.35f),
                // Higher than its room, so that its prices stay above the raised tab of the menu.
                Column(Gap.Small, padding: new Edges(0, 18, 0, -18)).Named("List").Along(Anchor.Right, ListWidth).Upright(0.6f, 2, FromTheTop)
                    .When(room, m => m.IsAnyTabOpen)
                [
                    Stack().Unfitted().Holds(room, m => m.OpenTab, RowFor<WardrobeTabViewModel>(Items)),
                    Offer(room)
                ],
                Button("glyph-check", "locker.done", ButtonColors.Primary, 340, BuyHeight).At(Anchor.BottomRight, 0, Gap.Normal)
                    .Upright(0.4f, place: AboveTheHint).Clicks(room, m => m.Close).LeadsBack().IsMain().When(room, m => !m.IsAnyTabOpen.Value)
            ]
        ]
    ];

    static void AboveTheHint(Element button) => button.At(Anchor.BottomRight, 0, 150);

    static void FromTheTop(Element list) => list.Rectangle.Pivot = Vector2.One;

    static Element Slots(Model<LockerRoomScreenViewModel> room) => Grid(TabWidth, TabHeight, Gap.Small, columns: 2).Named("Slots").Fitted()
    [
        Slot(room, m => m.CharacterTabButton, "Character", "glyph-rider"),
        Slot(room, m => m.SuitesTabButton, "Suites", "glyph-suite"),
        Slot(room, m => m.HeadTabButton, "Head", "glyph-cap"),
        Slot(room, m => m.TopTabButton, "Top", "glyph-shirt"),
        Slot(room, m => m.FaceDetailTabButton, "FaceDetail", "glyph-glasses"),
        Slot(room, m => m.BottomTabButton, "Bottom", "glyph-trousers"),
        Slot(room, m => m.FaceMaskTabButton, "FaceMask", "glyph-mask"),
        Slot(room, m => m.ShoesTabButton, "Shoes", "glyph-shoe")
    ];

    static Element Slot(Model<LockerRoomScreenViewModel> room,
        Expression<Func<LockerRoomScreenViewModel, IReadOnlyObservableVariable<LockerRoomTabButtonViewModel?>?>> button, string name,
            string glyph)
    {
        var tab = room.Inside(button);
        var ink = tab.Get(m => m.IsSelected.Value ? Palette.InkOnBright : Palette.Text);
        return SideTab(tab, glyph, ink, TabWidth, TabHeight).Named(name).Control($"LockerRoom/{name}")
        [
            Text(tab.Get(m => m.NameKey).As(key => new LocalizedString(key)), Letters.Body).Tints(ink).At(Anchor.Bottom, -5, 12),
            Alert(tab.Get(m => m.ShowAlert))
        ];
    }

    static Element Items(Model<WardrobeTabViewModel> tab) => Panel(PlateStyle.Panel with { Slant = 0 }).Named("Items").Wants(ListWidth)
        .PopsUp(0.94f)
        .Sets(tab.Get(m => m.Items.Count), (LayoutElement wish, int count) =>
            wish.PreferredHeight = Math.Min(640, 92 + (count + 2) / 3 * (PieceHeight + PieceGap)))
    [
        Text(tab.Get(m => m.Focused.Value!.Name.Value), Letters.Value).Named("Name").At(Anchor.TopLeft, 28, 14),
        Text(tab.Say("garage.of", m => m.OwnedCount, m => m.ItemsCount), Letters.Body.In(Palette.QuietText)).At(Anchor.TopRight, 28, 24)
            .When(tab, m => m.WardrobeItemType != WardrobeItemType.Body),
        Scroll(Grid(PieceWidth, PieceHeight, PieceGap, columns: 3).With<Grid>(grid => grid.Padding = new Edges(22, 12, 22, 22)))
            .Fill(new Edges(0, 6, 0, 64)).With<KeysSetOut>().With<ScrollRectBinder>(list =>
            {
                tab.Bind(list.focusItem, m => m.ScrollTarget);
                (list.focusMargin, list.resetScrollWhenNothingFocused) = (new Vector2(12), false);
            })
            .Lists(tab, m => m.Items, Item)
    ];

    static Element Item(Model<WardrobeItemViewModel> item) => Tile(item, item.Get(m => m.IsOwned), Tones.Sky, PieceWidth, PieceHeight)
        .Sets(item.Get(m => m.Id), (Button button, string id) => button.Owner.Name = id)
    [
        Icon(item.Get(m => m.Icon), 152).At(Anchor.Center),
        Cost(item, "star", ItemType.StarCurrency),
        Cost(item, "gem", ItemType.HardCurrency),
        Icon("lock", 44).At(Anchor.BottomRight, 8, 8).When(item, m => m.IsLocked.Value && m.Price.Value.Value == 0),
        Tick().When(item, m => m.IsUsed),
        NewMark().When(item, m => m.IsNew.Value),
        Alert(item.Get(m => m.IsAffordable.Value && m.IsLocked.Value))
    ];

    static Element Cost(Model<WardrobeItemViewModel> item, string icon, ItemType currency) =>
        Price(icon, item.Get(m => m.Price.Value.Value), Letters.Body).With<Row>(row => row.Padding = new Edges(12, 2, 18, 2))
            .On(PlateStyle.Glass)
            .At(Anchor.BottomRight, 8, 6).When(item, m => m.IsLocked.Value && m.Price.Value.Item == currency);

    static Element Offer(Model<LockerRoomScreenViewModel> room) => Row(Gap.Small, Anchor.Center).Named("Offer").Wants(ListWidth, BuyHeight)
    [
        Stack().Unfitted().Holds(room, m => m.SelectedStoreItemData, RowFor<LockerRoomStoreItemViewModel>(BuyButtons))
            .When(room, m => m.IsBuyButtonGroupVisible),
        Button("gift", "locker.in-bundle", ButtonColors.Hot, 480, BuyHeight).Clicks(room, m => m.ShowBundleCommand)
            .When(room, m => m.IsAvailableInBundle),
        Row(Gap.Small, Anchor.Center, new Edges(36, 16)).On(PlateStyle.Panel).When(room, m => m.IsBuyHintVisible)
            [Icon("lock", 48), Text("locker.not-yet", Letters.Body)]
    ];

    static Element BuyButtons(Model<LockerRoomStoreItemViewModel> buy) => Row(Gap.Small, Anchor.Center)
    [
        PriceButton("star", buy.Get(m => m.StarPrice), buy.Get(m => m.HasStars), 300, BuyHeight).Named("Buy for stars")
            .Control("LockerRoom/Buy")
            .Clicks(buy, m => m.SubmitPurchaseStar).When(buy, m => m.IsStarsButtonVisible),
        PriceButton("gem", buy.Get(m => m.HardCurrencyPrice), buy.Get(m => m.HasGems), 300, BuyHeight).Named("Buy for gems")
            .Clicks(buy, m => m.SubmitPurchaseHardCurrency).When(buy, m => m.IsHardCurrencyButtonVisible),
        AdvertFace(buy.Inside(m => m.RewardedAdButton), "common.free", 300, BuyHeight)
            .Clicks(buy, m => m.SubmitPurchaseAds).When(buy, m => m.IsAdsButtonVisible),
        RealPriceButton(buy.Get(m => m.RealPrice), 300, BuyHeight).Clicks(buy, m => m.SubmitPurchaseIap).When(buy, m => m.IsIapButtonVisible)
    ];

    [ViewSample]
    static LockerRoomScreenViewModel AsItOpens(LockerRoomScreenViewModel room) => room;

    [ViewSample]
    static void TryingOnAHat(LockerRoomScreen view, IResolver services)
    {
        var room = services.Resolve<LockerRoomScreenViewModel>();
        view.SetViewModel(room);
        room.HeadTabButton.Value.Click.Execute();
        room.OpenTab.Value!.Items.Last().Click.Execute();
    }
}
