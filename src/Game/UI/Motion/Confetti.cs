/*
 * Builds a ready-made particle element for a celebration: a burst when it is enabled, then a
 * steady rate of paper in palette colours, thrown downwards from a strip along the top.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.UI.Style;

namespace Dova.UI.Motion;

public static class Confetti
{
    /// <summary>Falls from the upper edge of the screen for as long as it is shown.</summary>
    public static Element Falling() => new Element("Confetti").Along(Anchor.Top, 40, -40).With<UIParticle>(paper =>
    {
        paper.Sprite = Sprite.Load("ui/icons/glyph-confetti");
        paper.Colors = [Palette.Yellow, Palette.Cyan, Palette.Magenta, Palette.Success, Palette.Text];
        (paper.PlaysOnEnable, paper.Burst, paper.Rate) = (true, 70, 30);
        (paper.Direction, paper.Spread, paper.Speed, paper.Gravity) = (-90, 70, new Vector2(120, 620), new Vector2(0, -90));
        (paper.Lifetime, paper.Size, paper.Spin) = (new Vector2(1.6f, 2.6f), new Vector2(20, 36), 420);
        paper.SizeOverLife = AnimationCurve.Linear(0, 1, 1, 0.8f);
        // Times are shares of a piece's life: one that lives 2 seconds is opaque at 1.6 and gone
        // at the end, so it doesn't vanish abruptly.
        paper.OpacityOverLife = AnimationCurve.Through(new(0, 1), new(0.4f, 1), new(0.8f, 1), new(1, 0));
    });
}
