/*
 * Draws a line face for one cell per call; the sealed subclasses supply just the Kind that picks
 * its features. Shade finds the cell's horizontal slice, shifts the position sideways once per
 * colour channel and hands red to Mouth and green to Eyes, while a crying face sends all three
 * points to Tears. Eyes places the two eyes, and Eye and Mouth pick a stroke by Kind. The outline
 * is measured from the unshifted position, so it stands still while the features shake.
 */
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>A face of lines whose slices shake sideways, each channel on its own: red mouth, green eyes, blue tears and outline.</summary>
public abstract class GlitchFaceBase : PixelColorConfig
{
    /// <summary>
    /// A kind added here without arms of its own in Eye and Mouth falls to their discard arms,
    /// heart eyes and a short bar, which are what Love uses.
    /// </summary>
    public enum FaceKind { Happy, Sad, Sleepy, Neutral, Dizzy, Shocked, Angry, Cry, Love }

    public float faceRadius = 0.46f;
    public float eyeOffsetX = 0.22f, eyeY = 0.08f, eyeSize = 0.11f, eyeThickness = 0.06f;
    public float mouthY = -0.16f, mouthSize = 0.24f, mouthThickness = 0.06f;
    public float accentGain = 1, accentSoft = 0.04f;
    public int sliceCount = 12;
    /// <summary>
    /// The amplitude is in cells, and Shaken divides it by the grid: 2.2 on a grid of 16 moves a
    /// slice by up to 0.1375.
    /// </summary>
    public float glitchAmpPx = 2.2f, glitchFreq = 6;
    public float chromaPhaseR, chromaPhaseG = 0.33f, chromaPhaseB = 0.66f;
    public float cyclesPerLoop = 1;
    public float soften = 0.02f;

    protected abstract FaceKind Kind { get; }

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var phase = LoopPhase(cyclesPerLoop, t01) * 6.28318f;
        var p = CellCentred(cell, grid);
        // Cells in one slice share a whole number and so the same shift, which moves them as a
        // stiff strip. With 12 slices a height of 0.3 gives 3.6, slice 3.
        var slice = WholePart(CellUV(cell, grid).Y / (1f / Math.Max(1, sliceCount)));
        var (red, green, blue) = (Shaken(1, 1, chromaPhaseR), Shaken(1.07f, 1.3f, chromaPhaseG), Shaken(0.91f, 2.1f, chromaPhaseB));
        // The tears are looked up at the three shifted points and merged into blue, so one tear
        // can show in up to three places.
        var tears = Kind == FaceKind.Cry ? Math.Max(Tears(red), Math.Max(Tears(green), Tears(blue))) : 0;
        // The two factors bring the ring down to 0.24 of its value before accentGain is applied.
        var outline = Ring(p, faceRadius, 0.015f, 1.2f * accentSoft) * 0.4f * 0.6f;
        // Mouth works around its own origin, so its offset is taken off here; Eyes and Tears apply
        // theirs themselves.
        return new Vector3(Mouth(red - new Vector2(0, mouthY)), Eyes(green), (tears + outline) * accentGain);

        // Rate, seed scale and chroma phase differ between the channels, which pulls their slices
        // apart.
        Vector2 Shaken(float rate, float seedScale, float chromaPhase) => p + Vector2.UnitX * (glitchAmpPx / Math.Max(1, grid)
            * MathF.Sin(rate * phase + glitchFreq * (slice + 3.1f * chromaPhase + seedScale * seed)));
    }

    float Eyes(Vector2 p)
    {
        var (left, right) = (p - new Vector2(-eyeOffsetX, eyeY), p - new Vector2(eyeOffsetX, eyeY));
        // A dizzy face has unlike eyes: a ring on the negative X side and a caret turned by 0.2
        // radians on the other.
        return Math.Max(Eye(left), Kind == FaceKind.Dizzy
            ? Caret(Vector2.Transform(right, Matrix3x2.CreateRotation(0.2f)), eyeSize, eyeThickness, soften)
            : Eye(right));
    }

    float Eye(Vector2 p) => Kind switch
    {
        FaceKind.Happy => ArcUp(p, eyeSize, eyeThickness),
        FaceKind.Sad or FaceKind.Cry => ArcDown(p, eyeSize, eyeThickness),
        FaceKind.Sleepy => Bar(p, 1.6f * eyeSize, 0.9f * eyeThickness, soften),
        FaceKind.Neutral => Bar(p, 1.2f * eyeSize, eyeThickness, soften),
        FaceKind.Dizzy => Ring(p, 0.85f * eyeSize, 0.7f * eyeThickness, soften),
        FaceKind.Shocked => Ring(p, 0.9f * eyeSize, 0.7f * eyeThickness, soften),
        FaceKind.Angry => Caret(p, eyeSize, eyeThickness, soften),
        _ => Heart(p, 1.4f * eyeSize, eyeThickness),
    };

    float Mouth(Vector2 p) => Kind switch
    {
        FaceKind.Happy => ArcUp(p, mouthSize, mouthThickness),
        FaceKind.Sad or FaceKind.Angry => ArcDown(p, mouthSize, mouthThickness),
        FaceKind.Sleepy => Bar(p, mouthSize, 0.7f * mouthThickness, soften),
        FaceKind.Neutral => Bar(p, mouthSize, mouthThickness, soften),
        FaceKind.Dizzy => Bar(p, 0.85f * mouthSize, 0.7f * mouthThickness, soften),
        FaceKind.Shocked => Ring(p, 0.55f * mouthSize, 0.6f * mouthThickness, soften),
        FaceKind.Cry => ArcDown(p, 0.9f * mouthSize, 0.9f * mouthThickness),
        _ => Bar(p, 0.55f * mouthSize, 0.7f * mouthThickness, soften),
    };

    float Tears(Vector2 p)
    {
        // The stroke runs this far up and down from its middle. By default the middle is 0.08 -
        // 0.154 = -0.074, so a tear spans 0.047 to -0.195, at X of -0.2 and 0.2.
        var half = new Vector2(0, 1.1f * eyeSize);
        return Math.Max(Tear(0.02f - eyeOffsetX), Tear(eyeOffsetX - 0.02f));

        float Tear(float x) => Stroke(p - new Vector2(x, eyeY - 1.4f * eyeSize), half, -half, 0.6f * eyeThickness, accentSoft);
    }

    /// <summary>
    /// Keeps the part of the ring below its centre, a smile, and fades it out over 3 * soften
    /// above.
    /// </summary>
    float ArcUp(Vector2 p, float radius, float halfWidth) => Ring(p, radius, halfWidth, soften) * (1 - S01(0, 3 * soften, p.Y));

    /// <summary>
    /// Keeps the part above the centre, a frown, by the opposite ramp.
    /// </summary>
    float ArcDown(Vector2 p, float radius, float halfWidth) => Ring(p, radius, halfWidth, soften) * S01(0, 3 * soften, p.Y);

    float Heart(Vector2 p, float size, float halfWidth)
    {
        // The rings' radius equals their sideways offset, so both pass through the origin of q,
        // which lies 0.2 * size below the eye's centre.
        var (lobe, q) = (new Vector2(0.35f * size, 0), p + new Vector2(0, 0.2f * size));
        var lobes = Math.Max(Ring(q - lobe, lobe.X, 0.7f * halfWidth, soften), Ring(q + lobe, lobe.X, 0.7f * halfWidth, soften));
        return Math.Max(lobes, Caret(q, -lobe.X * MathF.Sqrt(2), 0.8f * halfWidth, soften));
    }
}

public sealed class GlitchHappy : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Happy;
}

public sealed class GlitchSad : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Sad;
}

public sealed class GlitchSleepy : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Sleepy;
}

public sealed class GlitchNeutral : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Neutral;
}

public sealed class GlitchDizzy : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Dizzy;
}

public sealed class GlitchShocked : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Shocked;
}

public sealed class GlitchAngry : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Angry;
}

public sealed class GlitchCry : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Cry;
}

public sealed class GlitchLove : GlitchFaceBase
{
    protected override FaceKind Kind => FaceKind.Love;
}
