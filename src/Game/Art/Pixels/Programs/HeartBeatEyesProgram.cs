/*
 * Gives the brightness of one cell for two hearts that share one beat and one sway. Sample turns
 * loop time into a pulse, moves and scales the position for each eye, and keeps the brighter Heart
 * result.
 */
using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Two hearts that beat and sway.</summary>
public sealed class HeartBeatEyesProgram : PixelAnimConfig
{
    public float eyeOffsetX = 0.26f, eyeOffsetY, baseSize = 0.18f, soften = 0.03f;
    public float bpmLoops = 1.5f, pulseDepth = 0.35f, wobble = 0.1f;

    public override float Sample((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var beat = Frac(0.07f * seed + Math.Max(speed, Tiny) * (bpmLoops * t01));
        // The pulse is 1 at beat 0 and 0 at 0.5; the cube narrows it, leaving about 0.025 at 0.25.
        var pulse = MathF.Pow(1 - Math.Abs(MathF.Sin(MathF.PI * beat)), 3);
        var size = baseSize * (pulseDepth * pulse + 1);
        var sway = MathF.Sin((2 * t01 + 0.23f * seed) * MathF.Tau) * wobble * 0.5f;
        var p = CellCentred(cell, grid) + new Vector2(-sway, eyeOffsetY);
        // A duty of 0 leaves full brightness, while one of 1 gives 0.6 to 0.72 with the pulse.
        var gain = duty > 0 ? Numbers.Lerp(1, 0.6f, duty) * (0.2f * S01(pulse)) + 0.6f : 1;
        return gain * Math.Max(Heart((p + new Vector2(eyeOffsetX, 0)) / size), Heart((p - new Vector2(eyeOffsetX, 0)) / size));
    }

    float Heart(Vector2 p)
    {
        var (x, y) = (p.X, p.Y - 0.2f);
        // The cubic below is negative inside the heart and positive outside.
        var a = x * x + y * y - 1;
        return 1 - S01(-soften, soften, a * a * a - x * x * y * y * y);
    }
}
