using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.UI;

/// <summary>Covers the change of levels and has a word of advice.</summary>
public sealed class LevelLoadScreen : Panel<LevelLoadScreenViewModel>
{
    public string[] tips = [];

    protected override void OnViewModelChanged(LevelLoadScreenViewModel? lastViewModel, LevelLoadScreenViewModel? newViewModel)
    {
        newViewModel?.InitializeTips(tips);
        base.OnViewModelChanged(lastViewModel, newViewModel);
    }

    [ViewTemplate]
    static Element Build() => View<LevelLoadScreen>(out var model)
        .With<LevelLoadScreen>(screen =>
        {
            screen.Priority = PanelPriority.Blocker;
            screen.tips =
            [
                "Ride over the blue arrows for a boost.",
                "Steer early and gently. The barriers always win.",
                "Keep the throttle down on a ramp. It's your helmet.",
                "A crash isn't the end: you are back on the road in a moment.",
                "Rivals make mistakes too. Stay close and be ready.",
                "The faces on the bar show who is ahead of you.",
                "F11 fills the screen.",
            ];
        })
        [
            Curtain(),
            Row(24, Anchor.Center).At(Anchor.Center).With<RectTransform>(title => title.AnchoredPosition = new(0, 150))
                [Text("NEXT RACE", Letters.Hero.Outlined(11, 11)), Icon("race", 230)],
            Row(20, Anchor.Center, new Edges(50, 24)).Named("Tip").At(Anchor.Bottom, 0, 110).With<Plate>(plate => plate.Style = PlateStyle.Glass)
            [
                Icon("glyph-info", 46, Palette.Yellow),
                Text("", Letters.Reading).Shows(model, nameof(LevelLoadScreenViewModel.Tip))
            ]
        ];
}
