using System.Linq.Expressions;
using Dova.Engine.Interface;
using Dova.UI.Components;
using Dova.UI.Motion;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>What frames a screen: the view, a page, a pop-up, tabs, and the ways out.</summary>
public static partial class Kit
{
    /// <summary>The room that the head of a page takes.</summary>
    public const float HeadHeight = 128;

    const float TabsHeight = 92;

    static readonly Edges PopUpPadding = new(84, 52, 84, 92);

    /// <summary>The topmost element of a window's or panel's template.</summary>
    public static Element View<TView, TModel>(out Model<TModel> model, float fadeSeconds = 0.2f)
        where TView : View<TModel>, new() where TModel : class, IViewModel
    {
        var view = ViewElements.View<TView>(out var component, fadeSeconds);
        model = new(component);
        return view;
    }

    /// <summary>A screen with a title. What follows in brackets lies below the head, within the screen's margins.</summary>
    public static Element Page(Words title) => PageWith(title, null);

    /// <summary>The same with a button back, which Escape presses too. Without a command it closes the window.</summary>
    public static Element Page<T>(Model<T> model, Words title, Expression<Func<T, IObservableCommand?>>? back) where T : class, IViewModel =>
        PageWith(title, SquareButton("glyph-back").Named("Back").Leaves(model, back).LeadsBack());

    /// <summary>
    /// Makes the view a pop-up: a window as high as the column that follows in brackets. Its cross, Escape and a click beside it
    /// execute the command; without one they close the window.
    /// </summary>
    public static Element PopUp<T>(Model<T> model, Words title, Expression<Func<T, IObservableCommand?>>? close, float width = 1000)
        where T : class, IViewModel, new()
    {
        var cross = SquareButton("glyph-close", ButtonColors.Hot).Named("Close").Leaves(model, close).Get(out Button button);
        var popUp = PopUp(model, title, width)[cross.Free().At(Anchor.TopRight, -24, -32)];
        popUp.Object.GetComponentInChildren<ShadeClick>(includeInactive: true)!.button = button;
        return popUp;
    }

    /// <summary>A pop-up without a cross: one of its own buttons is the way out.</summary>
    public static Element PopUp<T>(Model<T> model, Words title, float width = 1000) where T : class, IViewModel, new()
    {
        if (model.Component.GetComponent<Window<T>>() is { } window)
            (window.IsPopup, window.CloseOnShadowClick) = (true, false);
        var card = Column(Gap.Normal, Anchor.Top, PopUpPadding).Named("Window").At(Anchor.Center, 0, -20).Size(width, 0).Fitted(width: false)
            .On(PlateStyle.PopUp).With<Plate>(plate => plate.RaycastTarget = true).PopsUp(from: 0.8f)
        [
            Row(0, Anchor.Center, new Edges(85, 18)).Named("Title").Free().At(Anchor.Top, 0, -54).On(PlateStyle.Title)
                [Text(title, Letters.Title.In(Palette.InkOnBright))]
        ];
        return Group("Pop-up")[Group("Shade").With<TouchArea>().With<ShadeClick>()]
            .Into(Group("Room").GrowsWithScreen(0.94f).With<GrowsWithScreen>(room => room.content = card.Rectangle).Into(card));
    }

    /// <summary>
    /// Uses the room of an upright screen: becomes larger as a whole, up to this part of the parent's width, from the corner or side at which
    /// it lies.
    /// </summary>
    public static Element GrowsWithScreen(this Element element, float part = 1) => element.With<GrowsWithScreen>(growth => growth.part = part);

    /// <summary>On an upright screen lies elsewhere, and becomes larger as a whole up to these parts of the parent's width and height.</summary>
    public static Element Upright(this Element element, float width, float height = 1, Action<Element>? place = null,
        float from = StandsUpright.LeastHeight)
    {
        var usual = Placement.Of(element.Rectangle);
        place?.Invoke(element);
        var upright = Placement.Of(element.Rectangle);
        usual.Give(element.Rectangle);
        return element.With<StandsUpright>(posture =>
            (posture.usual, posture.upright, posture.part, posture.from) = (usual, upright, new Vector2(width, height), from));
    }

    /// <summary>A screen that a click anywhere, Enter or Escape ends. What follows in brackets lies on it.</summary>
    public static Element Anywhere<T>(Model<T> model, Expression<Func<T, IObservableCommand?>> command) where T : class, IViewModel =>
        Group("Anywhere").With<TouchArea>().Sounds().With<Button>().Clicks(model, command).IsMain().IsWayOut();

    /// <summary>
    /// The control is selected when it appears, so that Enter or the gamepad's lower button acts at once. None with a price: whoever still presses
    /// what was there before would pay it.
    /// </summary>
    /// <param name="isMain">False for the way back of a page, which is one by itself.</param>
    public static Element IsMain(this Element element, bool isMain = true)
    {
        element.Get(out Selectable control);
        control.IsMain = isMain;
        return element;
    }

    /// <summary>Escape and the gamepad's right button press it, while the player can reach it.</summary>
    public static Element IsWayOut(this Element element) => element.With<Button>(button => button.IsWayOut = true);

    /// <summary>A way out that Escape takes also in passing, when it is pressed twice for a pop-up and the page below.</summary>
    /// <param name="leadsBack">False for the way back of a page that comes by itself, and would go unread.</param>
    public static Element LeadsBack(this Element element, bool leadsBack = true)
    {
        element.Get(out Button button);
        (button.IsWayOut, button.LeadsBack) = (true, leadsBack);
        return element;
    }

    /// <summary>
    /// It has a price, or gives up something for good. Whoever still presses what was there before doesn't mean it, so it answers only after a pause.
    /// </summary>
    public static Element IsCostly(this Element element) => element.With<Button>(button => button.IsCostly = true);

    /// <summary>A bar for the tabs that follow in brackets. They share its width.</summary>
    public static Element Tabs(float width) => Row().Named("Tabs").Fitted(false, false).Size(width, TabsHeight)
        .Wants(width, TabsHeight, flexibleWidth: 0, flexibleHeight: 0)
        .With<Row>(row => row.ExpandsWidth = row.ExpandsHeight = true)
        .On(PlateStyle.Glass);

    /// <summary>The tab of a button of a group.</summary>
    public static Element Tab<T>(Model<T> button, Words label, Symbol? glyph = null) where T : SelectableButtonViewModel<T> =>
        Tab(button.Get(m => m.IsSelected), label, glyph).Clicks(button, m => m.Click);

    /// <summary>A tab that is raised while the flag is true. It takes a badge in brackets.</summary>
    public static Element Tab(Bound<bool> isSelected, Words label, Symbol? glyph = null) =>
        TabOf(label, glyph).With<Button>().Sets<TabFace, bool>(isSelected, Raise);

    /// <summary>Tabs for a choice that is a number: the command hears of each that is taken.</summary>
    public static Element Choices<T>(Model<T> model, Bound<int> chosen, Expression<Func<T, IObservableCommand<int>?>> choose, float width,
        params Words[] labels) where T : class, IViewModel
    {
        var bar = Tabs(width).With<ExtendedToggleGroupBinder>(binder =>
        {
            chosen.Bind(binder.value);
            model.Bind(binder.onValueChanged, TypedElements.Untyped(choose));
        }).Get(out ExtendedToggleGroup group);
        foreach (var (place, label) in labels.Index())
        {
            _ = bar[TabOf(label, null).With<ExtendedToggle>(toggle => toggle.m_Group = group).Get(out TabFace face)];
            group.onValueChanged.Add(face, (tab, index) => Raise(tab, index == place));
        }
        return bar;
    }

    /// <summary>A thin line across a column.</summary>
    public static Element Rule() => Block(Palette.Line.WithAlpha(0.45f)).Named("Rule").Wants(-1, 3, flexibleWidth: 1);

    static Element TabOf(Words label, Symbol? glyph) => new Element(label.Name).Wants(-1, -1, 1, 1)
        .With<TabFace>(face => face.HasDivider = false).Sounds("tab")
        [
            Row(Gap.Tight, Anchor.Center).Fill(new Edges(Gap.Small, 0))
            [
                glyph is { } symbol ? Icon(symbol, 44, Palette.QuietText) : null,
                Text(label, Letters.Label.In(Palette.QuietText)).Unfitted()
            ]
        ];

    static void Raise(TabFace tab, bool isRaised)
    {
        tab.IsSelected = isRaised;
        foreach (var part in tab.Owner.Children[0].GetComponentsInChildren<Graphic>(includeInactive: true))
            part.Color = isRaised ? Palette.InkOnBright : Palette.QuietText;
    }

    static Element PageWith(Words title, Element? back) => Safe(Metrics.ScreenMargin).Named("Page")
        [Row(Gap.Normal, Anchor.Left).Named("Head").At(Anchor.TopLeft)[back, Text(title, Letters.Headline.Outlined(7, 6)).Named("Title")]]
        .Into(Group("Content").Fill(new Edges(0, 0, 0, HeadHeight)));

    /// <summary>It is the main control only where there is no other.</summary>
    static Element Leaves<T>(this Element button, Model<T> model, Expression<Func<T, IObservableCommand?>>? command)
        where T : class, IViewModel => command != null
        ? button.Sounds("back").IsWayOut().IsMain().Clicks(model, command)
        : button.Sounds("back").IsWayOut().IsMain()
            .With<Button>(control => control.OnClick.Add(model.Component.GetComponent<View<T>>()!, view => view.Close()));
}
