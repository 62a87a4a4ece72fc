/*
 * Renders single bass notes, each method fitting the Instrument delegate so that a song can play
 * it. A method builds fresh oscillators, strings and filters, then gives Held a function that
 * computes one sample pair, and Held adds attack and release. The sources move on with each call,
 * so they belong to one note and must not be shared. In each bass a sine at the note's own pitch
 * bypasses the low-pass filter, so the bottom stays firm while the filter closes.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static Dova.Music.Compositions.Notes;
using static System.MathF;

namespace Dova.Music.Compositions;

public static class Basses
{
    public static Wave DriveBass(float note, float seconds, float force, Noise chance)
    {
        var (saw, deep, growl, filter) = (new Oscillator(), new Oscillator(), new Oscillator(0.4f), new Filter());
        var hertz = Hertz(note);
        return Held(seconds, 0.06f, t =>
        {
            var bright = 220 + Mix(900, 3200, force) * Decay(t, 0.4f);
            // The pulse runs 0.25 percent sharp of the saw: at 100 Hz that is 100.25 Hz, a slow
            // beat every four seconds.
            var tone = filter.Low(0.5f * saw.Saw(hertz) + 0.4f * growl.Pulse(hertz * 1.0025f, 0.3f), bright, 1.3f);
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
            // The sine fades by itself because the string does too; held level, it would outlast
            // the pluck on long notes.
            var heard = Soft(filter.Low(1.6f * wire.Next(), 900) + 0.5f * deep.Sine(hertz) * Decay(t, 2.2f));
            return (heard, heard);
        }, 0.004f);
    }

    /// <summary>Plucked so hard that the string slaps the neck: a knock, a bright start, a firm bottom.</summary>
    public static Wave SlapBass(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        var (wire, deep, filter, knock) = (new PluckedString(hertz, 1.6f, 0.75f, chance, 0.11f), new Oscillator(), new Filter(), new Filter());
        return Held(seconds, 0.05f, t =>
        {
            var bright = 420 + Mix(1200, 5200, force) * Decay(t, 0.35f);
            // Force scales only this knock and the opening of the filter, so a soft note loses its
            // slap but keeps its bottom.
            var pop = 0.5f * force * knock.Band(chance.White(), 2600, 1.2f) * Decay(t, 0.02f);
            var heard = Soft(1.3f * filter.Low(1.5f * wire.Next(), bright, 0.9f) + 0.6f * deep.Sine(hertz) * Decay(t, 1.6f) + pop);
            return (heard, heard);
        }, 0.002f);
    }

    /// <summary>Saws that beat against each other behind a slowly breathing filter, over a clean bottom.</summary>
    public static Wave GrowlBass(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        var (low, left, right, deep) = (new Oscillator(), new Oscillator(0.3f), new Oscillator(0.7f), new Oscillator());
        var (filterLeft, filterRight, narrowLeft, narrowRight) = (new Filter(), new Filter(), new Filter().Tune(190), new Filter().Tune(190));
        return Held(seconds, 0.09f, t =>
        {
            // The sine swings the bracket between 0.1 and 1, so at full force the cutoff moves
            // between 350 and 1160 Hz, 0.9 times a second.
            var bright = 260 + Mix(300, 900, force) * (0.55f + 0.45f * Sin(Tau * 0.9f * t));
            var core = 0.45f * low.Saw(hertz * 2);
            var bottom = 0.75f * deep.Sine(hertz);
            // Each side has its own detuned saw and filters, since a filter remembers its last
            // samples. The shared sine keeps the bottom in the centre.
            return (Soft(bottom + 0.5f * filterLeft.Low(core + narrowLeft.High(left.Saw(hertz * 2.013f)), bright, 1.1f)),
                    Soft(bottom + 0.5f * filterRight.Low(core + narrowRight.High(right.Saw(hertz * 1.987f)), bright, 1.1f)));
        }, 0.006f);
    }
}
