/*
 * Builds a blocking pop-up with a reason and two buttons, to quit and to retry. The template
 * leaves the reason empty and gives the buttons no action; whoever shows the panel reaches all
 * three through its public fields.
 */
using Dova.Engine.Interface;
using Dova.EntryPoint;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>Says that the game could not start, and lets the player try again or leave.</summary>
public sealed class StartFailedPanel : Panel
{
    /// <summary>
    /// Null until the last step of Build fills the three fields together.
    /// </summary>
    public RichText reason = null!;
    public Button retry = null!;
    public Button quit = null!;

    /// <summary>
    /// The out variables get their values while the children are built, so the With that copies
    /// them must follow the brackets. The shade is a raycast target and so catches presses beside
    /// the pop-up.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<StartFailedPanel, NullViewModel>(out _)
    [
        Curtain(),
        Block(Palette.Well.WithAlpha(0.7f)).With<Image>(shade => shade.RaycastTarget = true),
        Panel(PlateStyle.PopUp).At(Anchor.Center).Size(1100, 680)
        [
            Text("failed.title", Letters.Title).At(Anchor.Top, 0, 60),
            Paragraph("", Anchor.Center).At(Anchor.Center, 0, 20).Size(940, 340).Get(out RichText reason),
            Row(Gap.Wide).At(Anchor.Bottom, 0, 60)
            [
                Button("failed.quit", ButtonColors.Neutral).Get(out Button quit),
                Button("failed.retry", ButtonColors.Primary).IsMain().Get(out Button retry)
            ]
        ]
    ]
    .With<StartFailedPanel>(panel => (panel.reason, panel.retry, panel.quit, panel.Priority) = (reason, retry, quit, PanelPriority.Blocker));

    [ViewSample]
    static void BrokenFile(StartFailedPanel panel) => panel.reason.Text =
        LastWords.Say("failed.file", "content/configs/cars/RespawnConfig.json can't be read: After parsing a value an unexpected character was encountered: :. "
        + "Path 'PlayerRespawnTime', line 2, position 27.");
}
