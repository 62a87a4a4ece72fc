/*
 * Synthesises the drum kit, one wave per stroke, with methods that fit the Instrument delegate.
 * Most strokes have a length of their own: only Tom takes its pitch from the note, and only Riser
 * lasts as long as seconds says. Hats, ride and crash are settings of Metal, and GatedSnare lays a
 * burst over Snare. Oscillators and filters are made per stroke and carry state from sample to
 * sample, while chance supplies both the noise and the small differences between strokes.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Music.Compositions;

public static class Drums
{
    /// <summary>
    /// Ratios to the base pitch in Metal. Beyond the first they are not whole numbers, so the tones
    /// clash instead of fusing into one note: for a hat they run from 430 to about 1428 Hz.
    /// </summary>
    static readonly float[] Cymbal = [1, 1.41f, 1.73f, 2.17f, 2.71f, 3.32f];

    public static Wave Kick(float note, float seconds, float force, Noise chance)
    {
        var (skin, beater) = (new Oscillator(), new Filter());
        return Wave.Mono(0.35f, t =>
        {
            // Two decays bend the pitch, from about 52 + 110 + 260 = 422 Hz at the stroke down
            // towards 52. The faster one gives the punch, the slower one the fall.
            var boom = skin.Sine(52 + 110 * Decay(t, 0.09f) + 260 * Decay(t, 0.018f)) * Hit(t, 0.0008f, 0.34f);
            var click = beater.Band(chance.White(), 3400, 0.9f) * Decay(t, 0.016f);
            // With its edges reversed, Ramp falls from 1 at 0.28 s to 0 at 0.35 s, where the wave
            // ends, so the end does not click.
            return (Soft(2.1f * boom) + 0.7f * click) * Mix(0.6f, 1, force) * Ramp(t, 0.35f, 0.28f);
        });
    }

    public static Wave Snare(float note, float seconds, float force, Noise chance)
    {
        var (skin, rim, low, air, right) = (new Oscillator(), new Oscillator(), new Filter(), new Filter(), new Filter());
        return Wave.Stereo(0.42f, t =>
        {
            var bend = 1 + 0.5f * Decay(t, 0.05f);
            var shell = skin.Sine(192 * bend) * Decay(t, 0.17f) + 0.5f * rim.Sine(331 * bend) * Decay(t, 0.1f);
            var rattle = 0.75f * Decay(t, 0.12f) + 0.35f * Decay(t, 0.38f);
            var wires = low.High(chance.White(), 1300) * rattle;
            var core = Soft(1.5f * (0.8f * shell + 0.55f * wires)) * Mix(0.35f, 1, force);
            // Each side draws its own noise through its own filter, which makes the wires wide;
            // the core is the same on both and stays in the centre.
            return (core + 0.2f * rattle * force * air.Band(chance.White(), 5200, 0.7f),
                    core + 0.2f * rattle * force * right.Band(chance.White(), 5200, 0.7f));
        });
    }

    /// <summary>A wide burst of room that is cut off before it can fade.</summary>
    public static Wave GatedSnare(float note, float seconds, float force, Noise chance)
    {
        var wave = Snare(note, seconds, force, chance);
        var (left, right, thud) = (new Filter(), new Filter(), new Oscillator());
        return wave.Add(Wave.Stereo(0.26f, t =>
        {
            // The gate shuts between 0.21 and 0.25 s, before the wave ends at 0.26. The slow decay
            // leaves the burst still loud by then, so the cut is heard.
            var loud = 0.5f * force * Ramp(t, 0, 0.012f) * Ramp(t, 0.25f, 0.21f) * Decay(t, 1.1f);
            var body = 0.5f * thud.Sine(168) * Decay(t, 0.5f);
            return ((left.Band(chance.White(), 1500, 0.5f) + body) * loud, (right.Band(chance.White(), 1700, 0.5f) + body) * loud);
        }));
    }

    public static Wave Clap(float note, float seconds, float force, Noise chance)
    {
        var (left, right) = (new Filter(), new Filter());
        // ToArray fixes the four moments once per clap. Without it the lazy query would draw new
        // ones for every sample.
        var hands = new[] { 0, 0.009f, 0.019f, 0.028f }.Select(at => at + chance.Between(0, 0.003f)).ToArray();
        return Wave.Stereo(0.35f, t =>
        {
            // Max lets the loudest hand lead, where a sum would pile up. The longer tail counts
            // from the last hand.
            var loud = hands.Max(at => Decay(t - at, 0.03f)) + 0.35f * Decay(t - hands[3], 0.28f);
            return (left.Band(chance.White(), 1250, 0.9f) * loud * force, right.Band(chance.White(), 1400, 0.9f) * loud * force);
        });
    }

    /// <summary>
    /// A harder stroke also rings longer: 0.07 s at no force, 0.12 s at full force.
    /// </summary>
    public static Wave Hat(float note, float seconds, float force, Noise chance) => Metal(430, 0.07f + 0.05f * force, force, 7200, chance);
    public static Wave OpenHat(float note, float seconds, float force, Noise chance) => Metal(430, 0.42f, force, 6800, chance);
    public static Wave Ride(float note, float seconds, float force, Noise chance) => Metal(620, 0.9f, force * 0.7f, 5200, chance);
    public static Wave Crash(float note, float seconds, float force, Noise chance) => Metal(350, 2.6f, force, 3200, chance);

    public static Wave Rim(float note, float seconds, float force, Noise chance)
    {
        var (wood, edge) = (new Oscillator(), new Oscillator());
        return Wave.Mono(0.09f, t =>
            force * Ramp(t, 0, 0.0006f) * (wood.Sine(472) * Decay(t, 0.05f) + 0.7f * edge.Sine(1710) * Decay(t, 0.03f)));
    }

    public static Wave Tom(float note, float seconds, float force, Noise chance)
    {
        var (skin, stick) = (new Oscillator(), new Filter());
        var hertz = Hertz(note);
        // The skin starts about 1.6 times above its note and drops to it. Force is applied outside
        // Soft, so it changes the loudness and not the tone.
        return Wave.Mono(0.6f, t => force * (
            Soft(1.6f * skin.Sine(hertz * (1 + 0.6f * Decay(t, 0.12f))) * Hit(t, 0.001f, 0.55f)) +
            0.4f * stick.Band(chance.White(), 1800, 0.8f) * Decay(t, 0.04f)));
    }

    /// <summary>Air that rises for as long as it is held and stops where the next part begins.</summary>
    public static Wave Riser(float note, float seconds, float force, Noise chance)
    {
        var (left, right) = (new Filter(), new Filter());
        return Wave.Stereo(seconds, t =>
        {
            var share = t / seconds;
            // Loudness grows with the square of the share: halfway through it is a quarter. The
            // ramp closes the last 0.02 s, so the sound stops without a click.
            var (centre, loud) = (Glide(share, 1, 350, 6500), force * share * share * Ramp(t, seconds, seconds - 0.02f));
            return (left.Band(chance.Pink(), centre, 1.2f) * loud, right.Band(chance.Pink(), centre * 1.1f, 1.2f) * loud);
        });
    }

    /// <summary>Clashing square tones and noise with everything low and the very top taken away.</summary>
    static Wave Metal(float hertz, float ring, float force, float floor, Noise chance)
    {
        // ToArray keeps the same six oscillators for the whole stroke; a lazy query would restart
        // them at every sample. Random phases and up to half a percent of detuning make repeated
        // strokes differ.
        var tones = Cymbal
            .Select(ratio => (Tone: new Oscillator(chance.Between(0, 1)), Hertz: hertz * ratio * chance.Between(0.995f, 1.005f))).ToArray();
        var (left, right, body) = (new Filter(), new Filter(), new Filter());
        var (topLeft, topRight) = (new Filter().Tune(10500), new Filter().Tune(10500));
        return Wave.Stereo(ring + 0.02f, t =>
        {
            var clash = 0f;
            foreach (var (tone, pitch) in tones)
                clash += tone.Pulse(pitch);
            // Half of the level dies in about a third of the ring and half lasts for all of it: a
            // sharp stroke with a long shimmer.
            var loud = force * Ramp(t, 0, 0.0008f) * (0.5f * Decay(t, ring * 0.35f) + 0.5f * Decay(t, ring));
            var core = body.High(0.14f * clash + 0.3f * chance.White(), floor, 0.9f);
            return (topLeft.Low(core + 0.3f * left.High(chance.White(), floor)) * loud,
                topRight.Low(core + 0.3f * right.High(chance.White(), floor)) * loud);
        });
    }
}
