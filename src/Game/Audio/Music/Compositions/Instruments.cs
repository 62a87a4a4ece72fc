/*
 * Renders single notes into waves, one public method for each timbre, all with the parameters of
 * the Instrument delegate so that a song can take the method itself. A call builds its own
 * oscillators, filters and strings and captures them in a function of the time, where they keep
 * their state from sample to sample. Most methods give that function to Held, which shapes attack
 * and release; Pad, Stab, Strings and Brass reach it through Saws. Bell and Marimba set their own
 * loudness and go straight to Wave.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Music.Compositions;

/// <param name="note">Pitch in semitones, 60 being the middle C.</param>
/// <param name="seconds">How long it is held; it may ring on.</param>
/// <param name="force">0 to 1: louder and brighter.</param>
public delegate Wave Instrument(float note, float seconds, float force, Noise chance);

public static class Instruments
{
    public static Wave Lead(float note, float seconds, float force, Noise chance)
    {
        var (middle, low, left, right) = (new Oscillator(), new Oscillator(), new Oscillator(0.3f), new Oscillator(0.6f));
        var (filterLeft, filterRight) = (new Filter(), new Filter());
        var hertz = Hertz(note);
        return Held(seconds, 0.15f, t =>
        {
            var vibrato = 0.16f * Sin(Tau * 5.3f * t) * Ramp(t, 0.2f, 0.5f);
            var pitch = hertz * Ratio(vibrato - 0.4f * Decay(t, 0.09f));
            var core = 0.5f * middle.Saw(pitch) + 0.35f * low.Pulse(pitch / 2);
            // The pitch is added to the cutoff so that high notes keep their fundamental below it.
            // At force 1 the sweep falls from 6760 above the pitch towards 3120.
            var bright = Mix(1800, 5200, force) * (0.6f + 0.7f * Decay(t, 0.7f)) + hertz;
            // Both sides share one core, computed once because each oscillator call moves it on,
            // and add a saw about 10 cents sharp or flat for width.
            return (filterLeft.Low(Soft(1.4f * (core + 0.42f * left.Saw(pitch * 1.0058f))), bright, 0.9f),
                    filterRight.Low(Soft(1.4f * (core + 0.42f * right.Saw(pitch * 0.9945f))), bright, 0.9f));
        }, 0.006f);
    }

    public static Wave Pad(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds, 0.8f, 0.35f, 13, chance, t => 700 + 1400 * force * Ramp(t, 0, 1.5f));

    public static Wave Stab(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds, 0.22f, 0.004f, 11, chance, t => 700 + Mix(2500, 5500, force) * Decay(t, 0.45f));

    public static Wave Strings(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds, 0.25f, 0.03f, 9, chance, t => 1800 + 3000 * force);

    /// <summary>
    /// Held for only 0.82 of its length, so that repeated notes stay apart; the scoop of -0.5
    /// starts it half a semitone low.
    /// </summary>
    public static Wave Brass(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds * 0.82f, 0.12f, 0.025f, 5, chance, t =>
            350 + Hertz(note) + Mix(2400, 6500, force) * Ramp(t, 0, 0.06f) * (0.5f + 0.5f * Decay(t, 0.6f)), scoop: -0.5f);

    /// <summary>
    /// Ignores seconds: the note is held for 0.02 and released over 0.5, so its wave lasts 0.52
    /// seconds at any length.
    /// </summary>
    public static Wave Pluck(float note, float seconds, float force, Noise chance)
    {
        var (body, shine, filter) = (new Oscillator(), new Oscillator(), new Filter());
        var hertz = Hertz(note);
        return Held(0.02f, 0.5f, t =>
        {
            var tone = 0.6f * body.Pulse(hertz, 0.32f) + 0.3f * shine.Triangle(hertz * 2.003f);
            var heard = filter.Low(tone, hertz + Mix(2500, 7000, force) * Decay(t, 0.28f), 1.1f);
            return (heard, heard);
        });
    }

    public static Wave Bell(float note, float seconds, float force, Noise chance)
    {
        var (left, right, striker, shimmer) = (new Oscillator(), new Oscillator(0.1f), new Oscillator(), new Oscillator());
        var hertz = Hertz(note);
        return Wave.Stereo(seconds + 0.9f, t =>
        {
            var bend = 0.22f * force * Decay(t, 0.35f) * striker.Sine(hertz * 3.006f);
            var top = 0.16f * Decay(t, 0.3f) * shimmer.Sine(hertz * 5.43f);
            var loud = Ramp(t, 0, 0.0015f) * Decay(t, seconds + 0.8f) * 0.6f;
            return ((left.Sine(hertz * 1.0012f, bend) + top) * loud, (right.Sine(hertz * 0.9988f, bend) + top) * loud);
        });
    }

    public static Wave Marimba(float note, float seconds, float force, Noise chance)
    {
        var (bar, over, knock) = (new Oscillator(), new Oscillator(), new Filter());
        var hertz = Hertz(note);
        // Fixed at 0.9 seconds whatever the length. The ramp of a millisecond keeps the start from
        // clicking, and force changes only the overtone.
        return Wave.Mono(0.9f, t => Ramp(t, 0, 0.001f) * (
            0.7f * bar.Sine(hertz) * Decay(t, 0.85f) +
            0.25f * force * over.Sine(hertz * 3.93f) * Decay(t, 0.2f) +
            0.5f * knock.Band(chance.White(), 1400, 1) * Decay(t, 0.03f)));
    }

    public static Wave ElectricPiano(float note, float seconds, float force, Noise chance)
    {
        var (tone, hammer, tine, bite) = (new Oscillator(), new Oscillator(), new Oscillator(), new Oscillator());
        var hertz = Hertz(note);
        // Low notes ring longer, twice as long for each 24 semitones down: 4.5 at note 60, 9 at
        // 36, 2.25 at 84.
        var ring = 4.5f * Ratio((60 - note) / 2);
        return Held(seconds, 0.3f, t =>
        {
            var warm = tone.Sine(hertz, (0.04f + 0.16f * force * Decay(t, 1.4f)) * hammer.Sine(hertz));
            var metal = 0.16f * force * Decay(t, 0.35f) * tine.Sine(hertz, 0.1f * bite.Sine(hertz * 7.02f));
            var sway = 0.16f * Sin(Tau * 4.1f * t);
            var loud = Decay(t, ring) * 0.6f;
            return ((warm + metal) * loud * (1 + sway), (warm - metal * 0.4f) * loud * (1 - sway));
        }, 0.002f);
    }

    public static Wave SoftGuitar(float note, float seconds, float force, Noise chance)
    {
        var wire = new PluckedString(Hertz(note), 3.2f, Mix(0.35f, 0.7f, force), chance, 0.23f);
        // The finger's cutoff is set before the first sample, which is why Low is called on it
        // without a frequency; force raises it from 900 to 2600 above 1.5 times the pitch.
        var (finger, box, air) = (new Filter().Tune(Hertz(note) * 1.5f + Mix(900, 2600, force)), new Filter(), new Filter());
        return Held(seconds, 0.35f, _ =>
        {
            var tone = Soft(2 * finger.Low(wire.Next()));
            tone = air.Bell(box.Bell(tone, 115, 1.5f, 4), 230, 1.8f, 3);
            return (tone, tone);
        });
    }

    /// <summary>Root, fifth and octave through an amplifier; short notes are muted with the palm.</summary>
    public static Wave PowerChord(float note, float seconds, float force, Noise chance)
    {
        // A sixteenth at 160 beats a minute lasts 0.094 seconds and is muted; two of them last
        // 0.1875 and ring.
        var muted = seconds < 0.15f;
        // The array matters: a lazy query would build new strings and draw new detunings each time
        // it is looped over, that is for each sample.
        var strings = new[] { 0, 7, 12 }.Select(step => new PluckedString(
            Hertz(note + step + chance.Between(-0.04f, 0.04f)), muted ? 0.5f : 5, muted ? 0.3f : 0.8f, chance)).ToArray();
        var (tight, first, second, nose, box) = (new Filter(), new Filter(), new Filter(), new Filter(), new Filter());
        return Held(seconds, muted ? 0.08f : 0.12f, _ =>
        {
            var plucked = 0f;
            foreach (var wire in strings)
                plucked += wire.Next();
            plucked = tight.High(plucked, 120);
            // Force scales what goes into the saturation, so it adds grit more than loudness. The
            // 0.25 makes the curve lopsided, and the high-pass at 95 below takes out the constant
            // offset this leaves.
            var driven = Soft(4 * Soft(5 * force * plucked) + 0.25f);
            var speaker = second.Low(first.Low(driven, 4300, 0.9f), 5200);
            var tone = 0.4f * box.High(nose.Bell(speaker, 2300, 1.2f, 4), 95);
            return (tone, tone);
        });
    }

    public static Wave DriveBass(float note, float seconds, float force, Noise chance)
    {
        var (saw, deep, growl, filter) = (new Oscillator(), new Oscillator(), new Oscillator(0.4f), new Filter());
        var hertz = Hertz(note);
        return Held(seconds, 0.06f, t =>
        {
            var bright = 220 + Mix(900, 3200, force) * Decay(t, 0.4f);
            var tone = filter.Low(0.5f * saw.Saw(hertz) + 0.4f * growl.Pulse(hertz * 1.0025f, 0.3f), bright, 1.3f);
            // The sine joins after the filter, so the closing cutoff doesn't thin the fundamental.
            var heard = Soft(1.8f * (tone + 0.55f * deep.Sine(hertz))) * 0.6f;
            return (heard, heard);
        }, 0.003f);
    }

    public static Wave RoundBass(float note, float seconds, float force, Noise chance)
    {
        var (wire, deep, filter) = (new PluckedString(Hertz(note), 2.5f, 0.22f, chance, 0.35f), new Oscillator(), new Filter());
        var hertz = Hertz(note);
        return Held(seconds, 0.12f, t =>
        {
            var heard = Soft(filter.Low(1.6f * wire.Next(), 900) + 0.5f * deep.Sine(hertz) * Decay(t, 2.2f));
            return (heard, heard);
        }, 0.004f);
    }

    /// <summary>An ensemble: three detuned saws on each side behind a moving filter.</summary>
    static Wave Saws(
        float note, float seconds, float release, float attack, float cents, Noise chance, Func<float, float> brightness, float scoop = 0)
    {
        var hertz = Hertz(note);
        var players = Enumerable.Range(0, 6).Select(_ => new Oscillator(chance.Between(0, 1))).ToArray();
        // Shares of the detuning in the order of the players, three for the left and three for the
        // right: with 13 cents, -1 gives -13 cents and 0.8 gives 10.4. Dividing by 100 turns cents
        // into the semitones that Ratio takes.
        var tunings = new[] { -1f, 0.15f, 0.8f, 1, -0.1f, -0.75f }.Select(share => hertz * Ratio(share * cents / 100)).ToArray();
        var (filterLeft, filterRight) = (new Filter(), new Filter());
        return Held(seconds, release, t =>
        {
            var bend = scoop == 0 ? 1 : Ratio(scoop * Decay(t, 0.12f));
            var (left, right, bright) = (0f, 0f, brightness(t));
            for (var i = 0; i < 3; i++)
            {
                left += players[i].Saw(tunings[i] * bend);
                right += players[i + 3].Saw(tunings[i + 3] * bend);
            }
            return (filterLeft.Low(left, bright) * 0.25f, filterRight.Low(right, bright) * 0.25f);
        }, attack);
    }

    /// <summary>
    /// Adds the release to the length: 0.5 held with a release of 0.15 makes 0.65 seconds. The tone
    /// runs on with the time since the start of the note, while the loudness decays from the moment
    /// it is let go. A note shorter than its attack goes on rising during the release.
    /// </summary>
    static Wave Held(float seconds, float release, Func<float, (float Left, float Right)> tone, float attack = 0.0015f) =>
        Wave.Stereo(seconds + release, t =>
        {
            var (left, right) = tone(t);
            var loud = Ramp(t, 0, attack) * (t < seconds ? 1 : Decay(t - seconds, release));
            return (left * loud, right * loud);
        });
}
