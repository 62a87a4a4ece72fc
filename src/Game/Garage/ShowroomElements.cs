using System.Linq.Expressions;
using Dova.Common.Components;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Tutorial.UI;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>What the screens of the garage, the locker room and the profile are all written with.</summary>
static class ShowroomElements
{
    /// <summary>Of the screen's margins, what the main menu takes at the bottom.</summary>
    public const float MenuRoom = 112;

    static readonly PlateStyle RestingTab = PlateStyle.Panel with { Slant = Metrics.TallSlant * 2 };
    static readonly PlateStyle RaisedTab = RestingTab with { Fill = ButtonColors.Primary.Face, Light = 0.8f };

    /// <summary>
    /// Dragged, it turns the turntable, and tells of it after a while, unless something else has to be read there. The event puts the turntable
    /// straight again.
    /// </summary>
    public static Element TurnArea<T>(Model<T> model, Expression<Func<T, object?>> turntable, Expression<Func<T, object?>> reset,
        Bound<bool>? isTaken = null) where T : class, IViewModel => Group("Turn area").With<TouchArea>()
        .With<RotatorDragInputProvider>(drag => (drag.rotationSpeed, drag.inertiaDamping, drag.resetCooldown) = (420, 0.45f, 4))
        .With<RotatorDragInputProviderBinder>(binder =>
        {
            model.Bind(binder.rotator, turntable);
            model.Bind(binder.resetRotation, reset);
        })[isTaken == null ? TurnHint() : TurnHint().When(isTaken, isInverted: true)];

    static Element TurnHint() => Row(0, Anchor.Center, new Edges(36, 6)).Named("Turn hint").On(PlateStyle.Glass).At(Anchor.Bottom, 0, 36).Upright(1)
        .With<CanvasGroup>().With<HideTutorial>(hint => hint.tutorialCanvasGroup = hint.GetComponent<CanvasGroup>())
        [DeviceText("garage.turn", Letters.Reading)];

    /// <summary>A tab with a large sign. What follows in brackets stands below that.</summary>
    public static Element SideTab<T>(Model<T> tab, Symbol glyph, Bound<Color> ink, float width, float height)
        where T : SelectableButtonViewModel<T> => new Element("Tab").Size(width, height).Wants(width, height).On(RestingTab)
        .Sets(tab.Get(m => m.IsSelected), (Plate plate, bool isSelected) => plate.Style = isSelected ? RaisedTab : RestingTab)
        .Sounds("tab").With<Button>().Clicks(tab, m => m.Click)
        [Icon(glyph, height * 0.52f).Tints(ink).At(Anchor.Top, 3, height * 0.09f)];

    /// <summary>A card in a list of things to own: dark while it is locked, framed while it is the chosen one.</summary>
    public static Element Tile<T>(Model<T> item, Bound<bool> isOwned, Tone tone, float width, float height)
        where T : SelectableButtonViewModel<T>
    {
        var frame = new PlateStyle(Palette.Yellow) { Slant = Metrics.TallSlant, Radius = Metrics.LargeRadius, Depth = Depth.Flat };
        return new Element("Tile").Size(width, height).Wants(width, height)
        [
            Panel(frame).Named("Frame").Fill(new Edges(-11)).When(item, m => m.IsSelected),
            Panel(PlateStyle.Card(tone)).Fill().Get(out Plate card)
                .Sets(isOwned, (Plate plate, bool owned) =>
                    plate.Style = owned ? PlateStyle.Card(tone) : PlateStyle.Card(Tones.Blue) with { Burst = 0 })
        ].Sounds().With<Button>(button => button.TargetGraphic = card).Clicks(item, m => m.Click);
    }

    /// <summary>The mark in a tile's corner for what is worn or ridden.</summary>
    public static Element Tick() => Panel(PlateStyle.Title with { Radius = Metrics.SmallRadius }).Named("Tick").Size(58, 50)
        .At(Anchor.TopRight, -8, -8)[Icon("glyph-check", 34, Palette.InkOnBright).At(Anchor.Center)];

    public static Element NewMark() => Tag("common.new").At(Anchor.TopLeft, -2, -8);
}
