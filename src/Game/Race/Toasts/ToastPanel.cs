/*
 * Lays out the column of toasts and binds it to the view model. Build gives each type of widget a
 * row template of its own, and HitToastShowed jolts the whole column. The templates share Line,
 * which ties the fading to Show, and put Message, Count, icons and streaks into it.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.UI.Toasts;

/// <summary>Toasts hang in the sky below the race's bar, the newest on top. None catches a touch.</summary>
public sealed class ToastPanel : Panel<ToastPanelViewModel>
{
    static readonly TextStyle Small = Letters.Value.Outlined(6, 5);
    static readonly TextStyle Medium = Letters.Title.Outlined(7, 6);
    static readonly TextStyle Large = Letters.Headline.Outlined(9, 8);

    /// <summary>As high as all that are shown.</summary>
    public RectTransform toasts = null!;

    [ViewTemplate]
    static Element Build() => View<ToastPanel, ToastPanelViewModel>(out var panel).Get(out ToastPanel screen)
    [
        Safe(Metrics.ScreenMargin)
        [
            Column(-4).Named("Toasts").At(Anchor.Top, 0, 104).Jolts(panel, m => m.HitToastShowed)
                .Lists(panel, m => m.ToastsWidgets, RowFor<ToastWidgetViewModel>(Plain), RowFor<HitToastWidgetViewModel>(Hit),
                    RowFor<NitroPadToastWidgetViewModel>(PickUp), RowFor<TrickToastWidgetViewModel>(Trick)).Recycles(ready: 3).Get(out screen.toasts)
        ]
    ];

    static Element Plain(Model<ToastWidgetViewModel> toast) => Line(toast)[Message(toast, Medium)];

    static Element Hit(Model<HitToastWidgetViewModel> toast) => Line(toast)
        [Streaks(Palette.Magenta, -1), Message(toast, Medium.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F))), Streaks(Palette.Magenta, 1)];

    /// <summary>
    /// The count stays away until a second pick-up renews the toast.
    /// </summary>
    static Element PickUp(Model<NitroPadToastWidgetViewModel> toast) => Line(toast)
        [Icon("nitro", 54), Message(toast, Small), Count(toast, Small.In(Palette.Yellow))];

    /// <summary>
    /// Here the count appears when another trick follows a success on the same toast.
    /// </summary>
    static Element Trick(Model<TrickToastWidgetViewModel> toast) => Line(toast)
        [Streaks(Palette.Success, -1), Message(toast, Large), Count(toast, Large.In(Palette.Yellow)), Streaks(Palette.Success, 1)];

    /// <summary>
    /// Show goes off HideTime before the toast is removed, which leaves the row that long to fade.
    /// </summary>
    static Element Line<T>(Model<T> toast) where T : ToastWidgetViewModel =>
        Row(Gap.Small, Anchor.Center).Named("Toast").PopsUp().FadesWith(toast.Get(m => m.Show));

    static Element Message<T>(Model<T> toast, TextStyle style) where T : ToastWidgetViewModel =>
        Text(toast.Get(m => m.Message), style).Named("Message");

    /// <summary>
    /// Only counting widgets fit here. The text is bound from the start, but shown only while
    /// IsMultiplier is on.
    /// </summary>
    static Element Count<T>(Model<T> toast, TextStyle style) where T : CountingToastWidgetViewModel =>
        Text(toast.Get(m => m.MultiplierMessage), style).Named("Count").When(toast, m => m.IsMultiplier);

    /// <summary>
    /// The side is -1 or 1 and scales x, so one sprite serves both ends of a row, mirrored on one
    /// of them.
    /// </summary>
    static Element Streaks(Color color, int side) => Picture(Sprite.Load("ui/icons/streaks"), 220, 70).Named("Streaks")
        .With<Image>(image => (image.Color, image.Transform.LocalScale) = (color, new Vector3(side, 1, 1)));

    [ViewSample]
    internal static void ShowEveryKind(ToastPanelViewModel panel)
    {
        var (bottle, trick) = (new Toast(ToastType.NitroPad, Strings.Get("toast.bottle", 4), 1), new Toast(ToastType.Trick, "TRICK: 360", 1));
        // Each toast is inserted at the top, so the trick, added last, stands highest.
        foreach (var toast in (Toast[])[new(ToastType.Default, Strings.Get("toast.jump.2"), 1), new(ToastType.Hit, Strings.Get("toast.hit.2"), 1),
            bottle, trick])
            panel.AddToast(toast);
        // Adding was the widget's first update and this is its second, so the sample shows "2×" on
        // the bottle.
        panel.UpdateToast(bottle);
    }
}
