using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Tutorial.Controls;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

public sealed partial class RaceScreen
{
    static readonly TextStyle HintStyle = Letters.Label.Outlined(5, 4);

    static Element Nitro(Model<RaceScreenViewModel> race)
    {
        var nitro = race.Inside(m => m.NitroWidget);
        var isReady = nitro.Get(m => m.IsReady);
        return new Element("Nitro").Size(248, 248).Wants(248, 248).With<ChargeRing>().Fills(nitro, m => m.Progress)
            .Clicks(nitro, m => m.Click).With<Button>(button => button.IsNavigable = false).Control("Race/Nitro")
            .With<UISoundCue>(cue => cue.sound = Assets.Require<SoundEvent>("audio/effects/nitro-full"))
            .Answers(nitro, m => m.Readied, (UISoundCue cue) => cue.Play())
            .Jolts(nitro, m => m.Readied).Jolts(race, m => m.PlayNitroPickUpEffect)
        [
            Flame(Palette.Cyan),
            Flame(Palette.Navy).FadesWith(isReady),
            ByDevice(device => KeyCap($"nitro.control.{NameOf(device)}")).Fitted().At(Anchor.Bottom, 0, -14).FadesWith(isReady),
            EarlyPrice(nitro).At(Anchor.TopRight, -8, -92)
                .FadesWith(nitro.Get(m => m.ShowEarlyNitroUseIndicator.Value && m.HasEnoughResourcesForEarlyNitroUse.Value))
        ];
    }

    static Element Flame(Color color) =>
        Icon("glyph-nitro", 104, color).At(Anchor.Center).With<RectTransform>(icon => icon.AnchoredPosition = new(0, 12));

    /// <summary>Nitro before the charge is full: with which control, and how much of what he has it costs.</summary>
    static Element EarlyPrice(Model<NitroViewModel> nitro) => Row(Gap.Small, Anchor.Center, new Edges(14, 8, 22, 8)).Named("Price").On(PlateStyle.Title)
    [
        ByDevice(device => KeyCap($"nitro.early.{NameOf(device)}")),
        Column(-8, Anchor.Left)
        [
            Text("nitro.now", Letters.Body.In(Palette.InkOnBright)),
            Row(Gap.Tight)
            [
                Text(nitro.Say("nitro.price", m => m.EarlyNitroActivationCost, m => m.Tokens), Letters.Caption.In(Palette.InkOnBright)),
                Icon("nitro", 34)
            ]
        ]
    ];

    static Element TrickHint() => Row(Gap.Small).Named("Trick hint")
    [
        Text("trick.hint", HintStyle.In(Palette.Yellow)),
        ByDevice(device => device != InputDevice.Keys ? Text($"trick.control.{NameOf(device)}", HintStyle)
            : Row(Gap.Tight)[KeyCap("trick.control.left"), Arrow(90), Arrow(-90), KeyCap("trick.control.right")])
    ];

    static Element Arrow(float degrees) => KeyCap("")[Icon("glyph-next", 34, Palette.Navy).Free().At(Anchor.Center)
        .With<RectTransform>(icon => icon.Transform.LocalRotation = Rotations.Euler(0, 0, degrees))];
}
