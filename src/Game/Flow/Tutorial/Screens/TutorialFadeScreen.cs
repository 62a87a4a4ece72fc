/*
 * Covers the screen with a fade that takes raycasts, and adds four captions and a skip button. The
 * captions start hidden and are controls with ids, so a flow can reveal them by registering a
 * group in the controls registry. The skip button is a control as well: its click performs the
 * control's action, for which a flow can wait.
 */
using Dova.Engine.Interface;
using Dova.Tutorial.Controls;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Tutorial.UI;

/// <summary>Dims everything but the highlighted control, and catches every press beside it. Its captions are controls that a flow shows.</summary>
public sealed class TutorialFadeScreen : Panel
{
    /// <summary>
    /// The button's control id; a flow that waits for the button must name the same text.
    /// </summary>
    public const string Skip = "Tutorial/Skip";

    /// <summary>
    /// Caption("open") gives "Tutorial/Caption/open". Build and the sample both go through it, so
    /// that their ids agree.
    /// </summary>
    public static string Caption(string name) => $"Tutorial/Caption/{name}";

    [ViewTemplate]
    static Element Build() => View<TutorialFadeScreen, NullViewModel>(out _).With<TutorialFadeScreen>(panel => panel.Priority = PanelPriority.Tutorial)
    [
        TutorialElements.Fade().With<Image>(fade => fade.RaycastTarget = true),
        Safe(Metrics.ScreenMargin)
        [
            [.. new[] { "open", "tab", "buy", "race" }.Select(CaptionOf)]
        ],
        Safe(Metrics.ScreenMargin)
        [
            Button(ButtonColors.Neutral, 330, 96).Named("Skip").At(Anchor.BottomLeft, 0, -22).Upright(0.3f, place: AboveTheMenu)
                .IsWayOut().IsCostly()
                .With<ActionProviderControl>(control => control.Id = Skip).Get(out ActionProviderControl skip)
                .With<Button>(button => button.OnClick.Add(skip, control => control.OnActionPerform()))
                [DeviceText("tutorial.skip", ButtonColors.Neutral.Write(Letters.Body))]
        ]
    ];

    /// <summary>As large as it is there, it would cover a tab to which the lesson points.</summary>
    static void AboveTheMenu(Element skip) => skip.At(Anchor.BottomLeft, 0, MainMenuPanel.Height);

    /// <summary>
    /// The name picks the text "tutorial.wardrobe-{name}", names the group and makes the control's
    /// id. A new caption therefore needs an entry in Build's list and a text under that key. The
    /// control sits on the group and lists the hidden card as what it shows.
    /// </summary>
    static Element CaptionOf(string name)
    {
        var card = TutorialElements.Card($"tutorial.wardrobe-{name}", DeviceText("tutorial.confirm", Letters.Label), -16).Hidden();
        return Group(name)[card].Control(Caption(name)).With<GenericControl>(control => control.RenderableComponents = [card]);
    }

    /// <summary>
    /// Registers the same kind of group as ShowControl does, for the card would stay hidden without
    /// one.
    /// </summary>
    [ViewSample]
    static void WithACaption() => ControlsRegistry.Register(ControlsGroup.Of<IRenderable>(Caption("open"), (caption, isOn) => caption.SetVisible(isOn)));
}
