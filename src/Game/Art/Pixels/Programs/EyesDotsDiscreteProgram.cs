/*
 * Gives the brightness of one cell for a pair of eyes. Sample makes one draw per hold, works out
 * how far the lids are open, squashes the position to match and keeps the brighter of two Eye
 * calls. Both calls get the same draw, so the eyes change shape together.
 */
using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Two dots that are round, tall or laughing for a while, and blink.</summary>
public sealed class EyesDotsDiscreteProgram : PixelAnimConfig
{
    public float eyeOffsetX = 0.26f, eyeOffsetY, baseRadius = 0.18f, soften = 0.03f;
    public float tallScaleY = 1.6f, tallScaleX = 0.65f;
    public float laughScaleY = 0.45f, laughScaleX = 1.2f, laughArc = 0.1f;
    public int holdsPerLoop = 8;
    public float circleProb = 0.4f, tallProb = 0.3f;
    public int blinksPerLoop = 2;
    public float blinkDuration = 0.1f, minOpen = 0.18f;

    public override float Sample((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var draw = H2(WholePart(Math.Max(2, holdsPerLoop) * t01) + 3.17f * seed, 7.31f * seed);
        // Duty narrows the eyes even between blinks: a duty of 1 gives 1 - 0.82 * 0.25 = 0.795.
        var open = Numbers.Lerp(1, Sat(minOpen), 0.25f * Sat(duty) + BlinkEnvelope(t01, seed));
        // Dividing Y by a small number flattens the eye, and Tiny keeps the divisor above zero.
        var squash = new Vector2(1, Math.Max(open, Tiny));
        var p = CellCentred(cell, grid);
        return Math.Max(
            Eye((p + new Vector2(eyeOffsetX, eyeOffsetY)) / squash, draw), Eye((p + new Vector2(-eyeOffsetX, eyeOffsetY)) / squash, draw));
    }

    float Eye(Vector2 p, float draw)
    {
        if (draw < circleProb)
            return Ellipse(p, 1, 1);
        // By default draws below 0.4 are round, those below 0.7 tall, and the rest laugh.
        if (draw < circleProb + tallProb)
            return Ellipse(p, tallScaleX, tallScaleY);
        return Ellipse(p, laughScaleX, laughScaleY) * Mask(p.Y - (laughArc - 6 * p.X * p.X), soften);
    }

    float Ellipse(Vector2 p, float scaleX, float scaleY)
    {
        var radii = new Vector2(scaleX, scaleY) * baseRadius;
        // A radius near zero gives an empty shape instead of a division by zero.
        return Math.Min(radii.X, radii.Y) <= 0.00001f ? 0 : 1 - S01(1, 1 + 2 * soften, (p / radii).LengthSquared());
    }

    float BlinkEnvelope(float t01, float seed)
    {
        var most = 0f;
        for (var i = 0; i < blinksPerLoop; i++)
        {
            // Two blinks are centred on 0.25 and 0.75 before the seeded term moves them. With no
            // blinks the loop is skipped, so nothing is divided by zero.
            var centre = (i + 0.5f + 0.2f * H1(9.1f * seed + 3.7f * i)) / blinksPerLoop;
            most = Math.Max(most, Mask(TurnDistance(t01, centre), blinkDuration / 2));
        }
        return most;
    }
}
