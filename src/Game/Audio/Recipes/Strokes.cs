using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Audio.Recipes;

/// <summary>The few gestures that most sounds are layered from. All peak at full scale, so decibels alone balance the layers.</summary>
static class Strokes
{
    /// <summary>A body that is hit: starts high, settles at once. The knock is what small loudspeakers let through.</summary>
    public static Wave Thump(float hertz, float seconds, float drive = 1.6f)
    {
        var (skin, knock) = (new Oscillator(), new Oscillator());
        return Wave.Mono(seconds, t =>
        {
            var bend = 1 + 1.6f * Decay(t, 0.07f);
            var deep = skin.Sine(hertz * bend) * Hit(t, 0.0015f, seconds);
            var dry = knock.Sine(hertz * 3.4f * bend) * Hit(t, 0.001f, seconds * 0.45f);
            return Soft(drive * (deep + 0.6f * dry)) * Ramp(t, seconds, seconds * 0.7f);
        }).ToFullScale();
    }

    /// <summary>Moving air, different in each ear.</summary>
    public static Wave Air(Noise chance, float seconds, Func<float, float> hertz, Func<float, float> loudness, float sharpness = 0.9f)
    {
        var (left, right) = (new Filter(), new Filter());
        return Wave.Stereo(seconds, t =>
        {
            var (centre, loud, shared) = (hertz(t), loudness(t), chance.Pink());
            return (left.Band(shared + 0.7f * chance.Pink(), centre, sharpness) * loud,
                    right.Band(shared + 0.7f * chance.Pink(), centre, sharpness) * loud);
        }).ToFullScale();
    }

    /// <summary>Metal struck once: a few milliseconds of noise set it ringing.</summary>
    public static Wave Clang(Noise chance, float hertz, float ring, float tilt, float[] ratios, float strike = 0.012f)
    {
        var plate = new StruckBody(hertz, ring, tilt, ratios);
        return Wave.Mono(ring, t => plate.Ring(chance.White() * Decay(t, strike)) * Ramp(t, ring, ring * 0.8f)).ToFullScale();
    }

    /// <summary>Fragments that fall, each smaller and later.</summary>
    public static Wave Debris(Noise chance, int pieces, float seconds, float low, float high)
    {
        var wave = new Wave(Frames(seconds));
        for (var i = 0; i < pieces; i++)
        {
            var at = seconds * Pow(chance.Between(0, 1), 1.4f);
            var piece = Clang(chance, chance.Between(low, high), chance.Between(0.04f, 0.14f), 0.3f, StruckBody.Plate, 0.004f);
            wave.Add(piece, -14 * at / seconds + chance.Between(-6, 0), at, chance.Between(-0.7f, 0.7f));
        }
        return wave.ToFullScale();
    }

    /// <summary>Notes one after another, or together when the gap is 0.</summary>
    public static Wave Notes(Instrument instrument, Noise chance, float gap, float seconds, params float[] notes)
    {
        var wave = new Wave(0);
        for (var i = 0; i < notes.Length; i++)
        {
            var pan = notes.Length > 1 ? Mix(-0.25f, 0.25f, (float)i / (notes.Length - 1)) : 0;
            wave.Add(instrument(notes[i], seconds, 0.8f, chance), 0, i * gap, pan);
        }
        return wave.ToFullScale();
    }
}
