/*
 * Builds the trick hint: a dimmed background, a card, and arrows around the centre in a vertical
 * and a horizontal group, which the view model's flags show separately. Way places and turns each
 * arrow by a single direction vector, and adds a key cap when the player uses keys.
 */
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Tutorial.UI;

/// <summary>Shows around the rider in which directions a turn can be asked for. Downwards there is only a pose.</summary>
public sealed class TrickTutorialScreen : Panel<TrickTutorialScreenViewModel>
{
    /// <summary>
    /// How far an arrow's place lies from the centre, for each axis; Way multiplies it by the
    /// direction.
    /// </summary>
    static readonly Vector2 Reach = new(340, 210);

    /// <summary>
    /// Background and card hang on no flag: they are there whenever the screen is.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<TrickTutorialScreen, TrickTutorialScreenViewModel>(out var hint)
        .With<TrickTutorialScreen>(panel => panel.Priority = PanelPriority.Tutorial)
    [
        Block(Palette.Well.WithAlpha(0.3f)),
        TutorialElements.Card("tutorial.trick", DeviceText("tutorial.trick-how", Letters.Value), 70),
        Group("Vertical").When(hint, m => m.ShowVerticalSwipe)[Way(Vector2.UnitY, "tutorial.key-up")],
        Group("Horizontal").When(hint, m => m.ShowHorizontalSwipe)[Way(-Vector2.UnitX, "trick.control.left"), Way(Vector2.UnitX, "trick.control.right")]
    ];

    /// <summary>
    /// Expects a unit vector along an axis. UnitY lands at (0, 210 - 120) = (0, 90) and UnitX at
    /// (340, -120), for the -120 shifts all ways alike. The icon is turned by Atan2(-x, y): 0
    /// degrees for UnitY, -90 for UnitX and 90 for -UnitX, so its picture must point along UnitY
    /// when unturned.
    /// </summary>
    static Element Way(Vector2 direction, Words key) => new Element("Way").At(Anchor.Center, direction.X * Reach.X, direction.Y * Reach.Y - 120)
    [
        Icon("pointer", 110).At(Anchor.Center, direction.X * 90, direction.Y * 80).Swings(direction * 24)
            .With<RectTransform>(arrow =>
                arrow.Transform.LocalRotation = Rotations.Euler(0, 0, float.RadiansToDegrees(MathF.Atan2(-direction.X, direction.Y)))),
        ByDevice(device => device == InputDevice.Keys ? KeyCap(key) : null).At(Anchor.Center, direction.X * -12, direction.Y * -12)
    ];

    [ViewSample]
    static void AllWays(TrickTutorialScreenViewModel hint) => hint.ShowVerticalSwipe.Value = hint.ShowHorizontalSwipe.Value = true;
}

public sealed class TrickTutorialScreenViewModel : ViewModel
{
    /// <summary>
    /// Covers one arrow only, since its group holds no way downwards.
    /// </summary>
    public ObservableVariable<bool> ShowVerticalSwipe { get; } = new();
    public ObservableVariable<bool> ShowHorizontalSwipe { get; } = new();
}
