/*
 * Synthesises percussion played by hand, one wave per stroke, with methods that fit the Instrument
 * delegate. Each stroke has a fixed length whatever seconds says, and only Conga takes its pitch
 * from the note. The usual build is a sine or pulse for the body and filtered noise for the touch,
 * each with its own decay. Oscillators and filters are created per stroke because they carry state
 * from sample to sample.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Music.Compositions;

public static class HandDrums
{
    public static Wave Shaker(float note, float seconds, float force, Noise chance)
    {
        var grains = new Filter();
        return Wave.Mono(0.12f, t => grains.Band(chance.White(), 6400, 1.1f) * Swell(t, 0.03f, 0, 0.08f) * force);
    }

    /// <summary>Jingles that fall into place one after the other.</summary>
    public static Wave Tambourine(float note, float seconds, float force, Noise chance)
    {
        var (left, right, top) = (new Filter(), new Filter(), new Filter().Tune(11000));
        // Drawn once per stroke and kept by ToArray. The shifts of up to 0.004 s are smaller than
        // the gaps, so the jingles keep their order.
        var falls = new[] { 0, 0.012f, 0.027f }.Select(at => at + chance.Between(0, 0.004f)).ToArray();
        return Wave.Stereo(0.2f, t =>
        {
            var loud = force * falls.Max(at => Decay(t - at, 0.07f));
            var core = top.Low(chance.White());
            // Both sides filter the same noise and differ only in cutoff, so the sound is slightly
            // wide but stays in the middle.
            return (left.High(core, 6200, 1.3f) * loud, right.High(core, 6800, 1.3f) * loud);
        });
    }

    public static Wave Cowbell(float note, float seconds, float force, Noise chance)
    {
        var (low, high, body) = (new Oscillator(), new Oscillator(), new Filter());
        // The shares 0.7 and 0.3 add up to 1: a short knock, then a quieter ring. The two pulses
        // lie close to a fifth apart, 845 / 562 being about 1.5.
        return Wave.Mono(0.3f, t => force * Ramp(t, 0, 0.001f) * (0.7f * Decay(t, 0.08f) + 0.3f * Decay(t, 0.28f))
            * body.Band(low.Pulse(562) + high.Pulse(845), 1300, 0.9f));
    }

    /// <summary>A tall drum under an open hand; hard strokes slap.</summary>
    public static Wave Conga(float note, float seconds, float force, Noise chance)
    {
        var (skin, over, hand) = (new Oscillator(), new Oscillator(), new Filter());
        var hertz = Hertz(note);
        // The slap is scaled by force three times in all: at half force it has an eighth of its
        // level while the skin has half, so only hard strokes slap.
        return Wave.Mono(0.4f, t => force * Ramp(t, 0, 0.0008f) * (
            skin.Sine(hertz * (1 + 0.14f * Decay(t, 0.05f))) * Decay(t, 0.32f) +
            0.35f * over.Sine(hertz * 2.3f) * Decay(t, 0.08f) +
            force * force * hand.Band(chance.White(), 1900, 1.2f) * Decay(t, 0.04f)));
    }

    /// <summary>The deep stroke in the middle of a goblet drum.</summary>
    public static Wave Doum(float note, float seconds, float force, Noise chance)
    {
        var (skin, over, finger) = (new Oscillator(), new Oscillator(), new Filter());
        // The pitch falls from about 78 + 34 = 112 Hz to 78. Only the skin goes through Soft,
        // which keeps overtone and finger clear of its distortion.
        return Wave.Mono(0.55f, t => force * Ramp(t, 0, 0.001f) * (
            Soft(1.6f * skin.Sine(78 + 34 * Decay(t, 0.07f)) * Decay(t, 0.5f)) +
            0.3f * over.Sine(236) * Decay(t, 0.12f) + 0.3f * finger.Band(chance.White(), 900, 0.8f) * Decay(t, 0.03f)));
    }

    /// <summary>The sharp stroke at its rim.</summary>
    public static Wave Tek(float note, float seconds, float force, Noise chance)
    {
        var (rim, over, finger) = (new Oscillator(), new Oscillator(), new Filter());
        // The overtone lies at about 2.3 times the rim, not at a whole multiple, so the stroke
        // sounds like a hit and not a note. The noise dies first, the rim last.
        return Wave.Mono(0.22f, t => force * Ramp(t, 0, 0.0006f) * (
            0.7f * rim.Sine(418) * Decay(t, 0.12f) + 0.6f * over.Sine(967) * Decay(t, 0.07f) +
            0.9f * finger.Band(chance.White(), 3300, 0.9f) * Decay(t, 0.05f)));
    }
}
