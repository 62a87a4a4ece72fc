/*
 * Builds the debug menu and the countdown as trees of elements, from a few shared pieces.
 * ZBUtils.FindOrCreate uses the two public view templates when the game has placed no such view
 * itself. Each template adds the view's component first and then stores the child parts in its
 * fields through Get, so a new field there needs its part here.
 */
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Brimlo.Internal;

/// <summary>The templates of the SDK's own views. They are plain, for they lie over any game.</summary>
static class ZalboAssets
{
    static readonly Color Shade = new(0, 0, 0, 0.7f), Paper = Color.Rgb(0x20242E), Face = Color.Rgb(0x3A4152), Accent = Color.Rgb(0x3DDC84);

    public static SceneObject ZalboUI() => Cover("Zalbo UI").With<ZalboUI>().Get(out ZalboUI ui)
    [
        Column(20, Anchor.Top, new Edges(48)).Named("Debug menu").At(Anchor.Center).With<Image>(paper => paper.Color = Paper)
        [
            Label($"Zalbo {ZBManager.Version}", 52),
            Switch("RewardedDisabled").Get(out ui.rewardedDisabled),
            Switch("InterstitialDisabled").Get(out ui.interstitialDisabled),
            Switch("BannerDisabled").Get(out ui.bannerDisabled),
            Line("Close").With<Button>(close => close.IsWayOut = close.IsMain = true).Get(out ui.buttonClose)
        ]
    ];

    /// <summary>
    /// The radial fill is what ShowTime shrinks through FillAmount. The label may start empty,
    /// since ShowPopup writes the time before it activates the view.
    /// </summary>
    public static SceneObject InterstitialCirclePopup() => Cover("Countdown")
        .With<ZalboInterstitialCirclePopup>().Get(out ZalboInterstitialCirclePopup popup)
    [
        new Element("Progress").Size(240, 240)
            .With<Image>(bar => (bar.Color, bar.Type, bar.FillMethod) = (Face, ImageType.Filled, FillMethod.Radial)).Get(out popup.progressBar),
        Label("", 120).Get(out popup.timerText)
    ];

    public static Element Label(string text, float size) =>
        new Element("Label").With<RichText>(label => (label.Text, label.FontSize, label.Alignment) = (text, size, Anchor.Center)).Fitted();

    /// <summary>
    /// Starts hidden, which the views rely on: ShowDebugMenu and ShowPopup take an active object as
    /// already shown and return at once.
    /// </summary>
    static Element Cover(string name) => Root(name).With<InputMute>().Hidden()[Block(Shade).With<Image>(shade => shade.RaycastTarget = true)];

    static Element Line(string name) => new Element(name).Wants(720, 96).With<Image>(face => face.Color = Face)[Label(name, 38)];

    /// <summary>
    /// The mark is caught while the children are built, and only then given to the toggle, so the
    /// children must come before With.
    /// </summary>
    static Element Switch(string name) => Line(name)
        [new Element("Box").Size(48, 48).At(Anchor.Left, 24)[Block(Paper), Block(Accent).Fill(new Edges(8)).Get(out Image mark)]]
        .With<Toggle>(toggle => toggle.CheckMark = mark);
}
