/*
 * Colours one cell of two eyes that draw a new X or O on every beat. Shade finds the beat and
 * whether the eyes agree, and EvalChannel then runs once per colour: it asks GetGlitch for a
 * burst, shifts the position and lets Eye blend the last beat's Symbol into the present one.
 * Choices come from beat, seed and channel numbers, so equal arguments give equal pictures and no
 * state is kept.
 */
using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Two eyes that show an X or an O, beat by beat. Short bursts throw single channels aside.</summary>
public sealed class XOEyesProgram : PixelColorConfig
{
    public float eyeOffsetX = 0.26f, eyeOffsetY, eyeRadius = 0.22f, soften = 0.03f;
    public float xThickness = 0.08f;
    public float oRadiusRel = 0.7f, oWidth = 0.1f;
    public int beatsPerLoop = 8;
    public float switchWindow = 0.08f;
    public bool crossfade;
    public float syncChance = 0.6f, probO = 0.45f;
    public Vector2 rgbOffsetPxR, rgbOffsetPxG, rgbOffsetPxB;
    public bool glitchEnabled = true;
    public float glitchChancePerBeat = 0.25f, glitchWindowFrac = 0.25f, glitchShiftMaxPx = 2, glitchTimeJitter;
    public float phaseShiftR, phaseShiftG, phaseShiftB;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var beats = Math.Max(1, beatsPerLoop) * t01;
        var beat = WholePart(beats);
        // In step, both eyes pass 0 to Symbol and get the same draw; otherwise 11.1 and 23.7 give
        // them separate draws, which may still agree.
        var isInStep = H1(1.73f * seed + 0.91f * beat) < syncChance;
        return new Vector3(
            EvalChannel(0, rgbOffsetPxR, phaseShiftR), EvalChannel(1, rgbOffsetPxG, phaseShiftG), EvalChannel(2, rgbOffsetPxB, phaseShiftB));

        float EvalChannel(int channel, Vector2 offsetPx, float phaseShift)
        {
            // The phase shift wraps within the beat and leaves the beat number alone, so the
            // channels still agree on the symbol.
            var uBeat = Frac(beats - beat + phaseShift);
            var (shiftPx, dtPhase) = GetGlitch(channel, beat, uBeat, seed);
            // Offsets are in cells, and subtracting them moves the picture in their direction.
            var p = CellCentred(cell, grid) - (offsetPx + shiftPx) / Math.Max(1, grid);
            // The fade fills the first switchWindow of the beat, 0.08 by default; a mix of 1 shows
            // the present symbol alone.
            var mix = crossfade && switchWindow > 0 ? S01(0, Math.Min(switchWindow, 1), Frac(uBeat + dtPhase)) : 1;
            return Math.Max(
                Eye(p + new Vector2(eyeOffsetX, eyeOffsetY), isInStep ? 0 : 11.1f, mix),
                Eye(p + new Vector2(-eyeOffsetX, eyeOffsetY), isInStep ? 0 : 23.7f, mix));
        }

        float Eye(Vector2 p, float jitter, float mix) => Numbers.Lerp(Symbol(p, beat - 1, seed, jitter), Symbol(p, beat, seed, jitter), mix);
    }

    float Symbol(Vector2 p, int beat, float seed, float eyeJitter)
    {
        if (H2(3.17f * seed + beat, 7.31f * seed + eyeJitter) < probO)
            return BandMask(SdCircle(p, Math.Clamp(oRadiusRel, 0.05f, 0.95f) * eyeRadius), oWidth, soften);

        var q = p / Math.Max(eyeRadius, Tiny);
        // This is the distance to the nearer diagonal, with 0.70710677 as 1 / sqrt(2): (0.5, 0.5)
        // gives 0 and (1, 0) gives 0.707. As q is in eye radii, so is xThickness.
        var offDiagonal = Math.Min(Math.Abs(q.X - q.Y), Math.Abs(q.X + q.Y)) * 0.70710677f;
        return Mask(SdCircle(p, eyeRadius), soften) * BandMask(offDiagonal, xThickness, soften);
    }

    /// <summary>How far a channel is thrown in cells and in time; nothing outside a burst.</summary>
    (Vector2 ShiftPx, float DtPhase) GetGlitch(int c, int beat, float uBeat, float seed)
    {
        // The channel is part of the draw, so one colour can burst while the others stay put.
        if (!glitchEnabled || glitchWindowFrac <= 0
            || H2(13.37f * c + 0.73f * beat + 5.1f * seed, 3.3f * c + 9.91f * seed) >= glitchChancePerBeat)
            return default;
        // Scaling by the time left over lets the burst end within its beat: a window of 0.25
        // starts by 0.75.
        var start = H1(1.19f * c + 2.17f * beat + 4.2f * seed) * (1 - glitchWindowFrac);
        if (uBeat < start || uBeat > start + glitchWindowFrac)
            return default;

        // Normalising leaves the length to size alone. A vector too short for that gives no shift,
        // but the time jitter still applies.
        var way = new Vector2(H2(7.7f * c + beat + 1.31f * seed, 11.1f), H2(5.3f * c + beat + 2.27f * seed, 21.7f)) * 2 - Vector2.One;
        var size = (0.25f + 0.75f * H1(6.9f * c + 3.31f * beat + 8.8f * seed)) * glitchShiftMaxPx;
        var jitter = Math.Max(glitchTimeJitter, 0) * (H1(4.4f * c + 1.7f * beat + 3.3f * seed) < 0.5f ? -1 : 1);
        return (way.Length() > 0.00001f ? Vector2.Normalize(way) * size : default, H1(2.2f * c + 7.7f * beat + 9.9f * seed) * jitter);
    }
}
