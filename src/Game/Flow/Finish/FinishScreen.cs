using System.Numerics;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Motion.MotionElements;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.UI;

/// <summary>Tells the player his place, below the rider who rolls out behind the finish line.</summary>
public sealed class FinishScreen : Window<FinishScreenViewModel>
{
    static readonly TextStyle PlaceStyle = Letters.Hero.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(9, 9);
    static readonly TextStyle WordStyle = Letters.Headline.Outlined(7, 6);

    [ViewTemplate]
    static Element Build() => View<FinishScreen>(out var result)
    [
        Confetti().When(result, nameof(FinishScreenViewModel.IsOnPodium)),
        Safe(Metrics.ScreenMargin)
        [
            Row(30, Anchor.Center, new Edges(70, 0)).Named("Result").At(Anchor.Bottom).PopsUp()
                .With<Plate>(plate => plate.Style = PlateStyle.Panel with { Light = 0.4f })
                [
                    Icon("trophy", 170).When(result, nameof(FinishScreenViewModel.IsVictory)),
                    Text("", PlaceStyle).Named("Place").Shows(result, nameof(FinishScreenViewModel.Place)),
                    Column(-14, Anchor.Left)[Text("PLACE", WordStyle), Clock(result, nameof(FinishScreenViewModel.Time))]
                ]
        ]
    ];

    /// <summary>Falls from the upper edge of the screen.</summary>
    static Element Confetti() => new Element("Confetti").Along(Anchor.Top, 40, -40).With<UIParticle>(paper =>
    {
        paper.Sprite = Sprite.Load("ui/icons/glyph-confetti");
        paper.Colors = [Palette.Yellow, Palette.Cyan, Palette.Magenta, Palette.Success, Palette.Text];
        (paper.PlaysOnEnable, paper.Burst, paper.Rate) = (true, 70, 45);
        (paper.Direction, paper.Spread, paper.Speed, paper.Gravity) = (-90, 70, new Vector2(120, 620), new Vector2(0, -90));
        (paper.Lifetime, paper.Size, paper.Spin) = (new Vector2(1.6f, 2.6f), new Vector2(20, 36), 420);
        paper.SizeOverLife = AnimationCurve.Linear(0, 1, 1, 0.8f);
        paper.OpacityOverLife = AnimationCurve.Through(new(0, 1), new(0.4f, 1), new(0.8f, 1), new(1, 0));
    });
}
