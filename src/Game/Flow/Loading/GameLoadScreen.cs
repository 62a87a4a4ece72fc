using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.UI;

/// <summary>Covers the screen while the game starts: its name over a bar that fills.</summary>
public sealed class GameLoadScreen : Panel<GameLoadScreenViewModel>
{
    static readonly TextStyle NameStyle = (Letters.Hero with { Size = 330 }).Shaded(Tone.Of(0xFFF3B0, 0xFFA71E)).Outlined(16, 14);

    [ViewTemplate]
    static Element Build() => View<GameLoadScreen>(out var model)
        .With<GameLoadScreen>(screen => screen.Priority = PanelPriority.Blocker)
        [
            Curtain(),
            Text("DOVA", NameStyle).At(Anchor.Center).With<RectTransform>(name => name.AnchoredPosition = new(0, 120)),
            Bar(0, 860, 44, Style.Bar.Gold).At(Anchor.Bottom, 0, 150).Fills(model, nameof(GameLoadScreenViewModel.Progress)),
            Safe(Metrics.ScreenMargin)
            [
                Text("", Letters.Caption).At(Anchor.BottomRight).Shows(model, nameof(GameLoadScreenViewModel.Version)),
                new Element("Developer mode").Size(160, 96).At(Anchor.BottomRight).With<TouchArea>()
                    .Clicks(model, nameof(GameLoadScreenViewModel.ActivateDeveloperMode))
            ]
        ];
}
