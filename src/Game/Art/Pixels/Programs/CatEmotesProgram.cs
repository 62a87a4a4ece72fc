/*
 * Draws a cat's face cell by cell, mouth and tongue in red, eyes in green. Shade finds the current
 * beat, decides from hashes of beat and seed whether the cat blinks or shows its tongue, and then
 * combines the masks of the parts. The cell plays no role in those decisions, so a whole frame
 * agrees on them.
 */
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>A cat that blinks and sticks out its tongue on some beats: red mouth, green eyes.</summary>
public sealed class CatEmotesProgram : PixelColorConfig
{
    public float eyeOffsetX = 0.22f, eyeOffsetY = -0.02f, eyeSize = 0.16f, eyeThickness = 0.06f;
    public float mouthY = -0.18f, mouthSize = 0.3f, mouthThickness = 0.06f;
    public float tongueChance = 0.18f, tongueWindow = 0.2f, tongueWidth = 0.08f, tongueHeight = 0.14f;
    public float cyclesPerLoop = 1;
    public int beatsPerLoop = 12;
    public float blinkChance = 0.22f, blinkWindow = 0.18f;
    public float soften = 0.02f;

    /// <summary>
    /// Kept above 0, since a mask without softness would cover the whole grid.
    /// </summary>
    float Soft => Math.Max(soften, Tiny);

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        // With one cycle and 12 beats, t01 = 0.3 gives 3.6: beat 3, six tenths through.
        var beats = LoopPhase(cyclesPerLoop, t01) * Math.Max(1, beatsPerLoop);
        var (beat, tongueSeed) = (WholePart(beats), seed + 17);
        var isShut = H2(3.17f * beat + 7.3f * seed, 11.9f * seed) < blinkChance
            && IsWithin(beats - beat, H1(1.71f * beat + 5.1f * seed), blinkWindow);
        var showsTongue = H2(5.13f * beat + 3.7f * tongueSeed, 2.9f * tongueSeed) < tongueChance
            && IsWithin(beats - beat, H1(9.41f * beat + 4.2f * tongueSeed), tongueWindow);

        var p = CellCentred(cell, grid);
        var mouth = p - new Vector2(0, mouthY);
        var eyes = Math.Max(Eye(p - new Vector2(-eyeOffsetX, eyeOffsetY), isShut), Eye(p - new Vector2(eyeOffsetX, eyeOffsetY), isShut));
        return new Vector3(Mouth(mouth) + (showsTongue ? Tongue(mouth - new Vector2(0, 0.18f * mouthSize)) : 0), eyes, 0);
    }

    static bool IsWithin(float uBeat, float lateness, float window)
    {
        // Scales the lateness so that the window ends within its beat: lateness 0.5 and window 0.2
        // give 0.4 to 0.6.
        var start = lateness * (1 - window);
        return uBeat > start && uBeat < start + window;
    }

    float Eye(Vector2 p, bool isShut) =>
        isShut ? Bar(p, 1.8f * eyeSize, 1.1f * eyeThickness, 0.6f * Soft) : Caret(p, eyeSize, eyeThickness, Soft);

    float Mouth(Vector2 p)
    {
        var (aside, radius) = (new Vector2(0.42f * mouthSize, 0), 0.46f * mouthSize);
        var lips = Ring(p + aside, radius, 0.9f * mouthThickness, Soft) + Ring(p - aside, radius, 0.9f * mouthThickness, Soft);
        // The mask keeps the lower halves of the two rings, which form a w. Where parts overlap
        // the sum may pass 1; SampleRGB clamps it.
        return lips * Mask(p.Y, 2 * Soft) + Stroke(p, default, new(0, -0.22f * mouthSize), 0.65f * mouthThickness, Soft);
    }

    float Tongue(Vector2 p) =>
        Mask(Vector2.Max(Vector2.Abs(p) - new Vector2(tongueWidth, tongueHeight) / 2, Vector2.Zero).Length(), 0.8f * Soft);
}
