using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Dova.UI.Motion;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Tutorial.UI;

/// <summary>What the tutorials' screens share.</summary>
static class TutorialElements
{
    public static Element Fade() => Block(Palette.Well.WithAlpha(0.6f)).Named("Fade");

    /// <summary>What to do, and below it with which control; so far below the upper edge.</summary>
    public static Element Card(Words what, Element how, float distance) => Stack().At(Anchor.Top, 0, distance).Upright(0.94f)
    [
        Column(Gap.Tight, Anchor.Center, new Edges(72, 22, 72, 28)).Named("Lesson").On(PlateStyle.PopUp with { OutlineColor = Palette.Yellow }).PopsUp(from: 0.7f)
            [Text(what, Letters.Title.In(Palette.Yellow).Outlined(6, 5)), how]
    ];

    /// <summary>Swings to and fro for as long as it is shown, also in slow motion.</summary>
    public static Element Swings(this Element element, Vector2 way) => element.With<TweenAnimation>(swing =>
    {
        (swing.Kind, swing.End, swing.IsRelative, swing.Duration, swing.Ease) = (TweenKind.Move, new Vector3(way, 0), true, 0.4f, Ease.InOutSine);
        (swing.Loops, swing.IsBackAndForth, swing.IsUnscaled, swing.PlaysOnEnable) = (-1, true, true, true);
    });

    /// <summary>Its tip is at the offset element's place, and it comes from below.</summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void RegisterPointer() => Templates.Register(ControlHighlighter.PointerResourcePath, () =>
    {
        var tip = new Element("Tip").Size(0, 0)[Icon("pointer", 130).At(Anchor.Top, 0, 8).Swings(new Vector2(0, -26))];
        return new Element("Pointer").Size(0, 0).Free().With<HighlightPointer>(pointer => pointer.offsetTransform = tip.Rectangle)[tip];
    });
}
