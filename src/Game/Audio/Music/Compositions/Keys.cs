/*
 * Renders struck and keyed notes as waves, with the parameters of the Instrument delegate, so that
 * Orchestra can list the methods. Each call makes its own oscillators and filters, and its
 * function of the time uses them once per sample, since they move on with each use. Bell and
 * Marimba shape their loudness themselves; the others pass the tone to Held with a length, a
 * release and sometimes an attack. Bell, Marimba and ElectricPiano have the same bodies as those
 * in Instruments, so a change of timbre concerns both.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static Dova.Music.Compositions.Notes;
using static System.MathF;

namespace Dova.Music.Compositions;

public static class Keys
{
    public static Wave Bell(float note, float seconds, float force, Noise chance)
    {
        var (left, right, striker, shimmer) = (new Oscillator(), new Oscillator(0.1f), new Oscillator(), new Oscillator());
        var hertz = Hertz(note);
        return Wave.Stereo(seconds + 0.9f, t =>
        {
            var bend = 0.22f * force * Decay(t, 0.35f) * striker.Sine(hertz * 3.006f);
            var top = 0.16f * Decay(t, 0.3f) * shimmer.Sine(hertz * 5.43f);
            var loud = Ramp(t, 0, 0.0015f) * Decay(t, seconds + 0.8f) * 0.6f;
            // The sides lie about 2 cents above and below the pitch: at 440 hertz they are 1.06
            // hertz apart and drift slowly against each other.
            return ((left.Sine(hertz * 1.0012f, bend) + top) * loud, (right.Sine(hertz * 0.9988f, bend) + top) * loud);
        });
    }

    public static Wave Marimba(float note, float seconds, float force, Noise chance)
    {
        var (bar, over, knock) = (new Oscillator(), new Oscillator(), new Filter());
        var hertz = Hertz(note);
        return Wave.Mono(0.9f, t => Ramp(t, 0, 0.001f) * (
            0.7f * bar.Sine(hertz) * Decay(t, 0.85f) +
            0.25f * force * over.Sine(hertz * 3.93f) * Decay(t, 0.2f) +
            0.5f * knock.Band(chance.White(), 1400, 1) * Decay(t, 0.03f)));
    }

    public static Wave ElectricPiano(float note, float seconds, float force, Noise chance)
    {
        var (tone, hammer, tine, bite) = (new Oscillator(), new Oscillator(), new Oscillator(), new Oscillator());
        var hertz = Hertz(note);
        var ring = 4.5f * Ratio((60 - note) / 2);
        return Held(seconds, 0.3f, t =>
        {
            var warm = tone.Sine(hertz, (0.04f + 0.16f * force * Decay(t, 1.4f)) * hammer.Sine(hertz));
            var metal = 0.16f * force * Decay(t, 0.35f) * tine.Sine(hertz, 0.1f * bite.Sine(hertz * 7.02f));
            var sway = 0.16f * Sin(Tau * 4.1f * t);
            var loud = Decay(t, ring) * 0.6f;
            // Metal enters the right side weaker and inverted, which widens it. The sway is
            // opposite on the two sides, so the warm part wanders while its sum stays the same.
            return ((warm + metal) * loud * (1 + sway), (warm - metal * 0.4f) * loud * (1 - sway));
        }, 0.002f);
    }

    /// <summary>A hammered oil drum: its octave blooms a moment after the note.</summary>
    public static Wave SteelPan(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        var (left, right, octave, twelfth, knock) = (new Oscillator(), new Oscillator(0.1f), new Oscillator(), new Oscillator(), new Filter());
        // From note 72, where force moves it between 0.9 and 1.5, the time doubles for each 36
        // semitones down and halves for each 36 up.
        var ring = Mix(0.9f, 1.5f, force) * Ratio((72 - note) / 3);
        return Held(Max(seconds, 0.12f), 0.35f, t =>
        {
            var bloom = Mix(0.3f, 0.62f, force) * Ramp(t, 0, 0.03f) * Decay(t, ring * 0.55f) * octave.Sine(hertz * 2.004f);
            var shine = 0.3f * force * Decay(t, 0.22f) * twelfth.Sine(hertz * 3.012f);
            var stick = 0.22f * force * knock.Band(chance.White(), 3800, 1.1f) * Decay(t, 0.012f);
            var loud = Decay(t, ring) * 0.7f;
            return (Soft(left.Sine(hertz * 1.0011f) * loud + bloom + shine + stick), Soft(right.Sine(hertz * 0.9989f) * loud + bloom + shine + stick));
        });
    }

    /// <summary>Drawbars behind a turning loudspeaker.</summary>
    public static Wave Organ(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        // The array keeps the same oscillators for the whole note; a lazy query would make new
        // ones for each sample.
        var pipes = new[] { 1f, 2, 3, 4, 6 }.Select(ratio => (Ratio: ratio, Tone: new Oscillator(chance.Between(0, 1)))).ToArray();
        var click = new Filter();
        return Held(seconds, 0.035f, t =>
        {
            var tone = 0.2f * force * click.Band(chance.White(), 2500, 1) * Decay(t, 0.012f);
            // Pipes 1 and 2 have a fixed level, while 3, 4 and 6 follow the force: a harder note
            // is brighter, not just louder.
            foreach (var (ratio, pipe) in pipes)
                tone += pipe.Sine(hertz * ratio) * (ratio < 3 ? 0.34f : 0.2f * force);
            var turn = 0.18f * Sin(Tau * 6.4f * t);
            return (Soft(1.2f * tone) * (1 + turn), Soft(1.2f * tone) * (1 - turn));
        }, 0.004f);
    }

    /// <summary>Struck strings, three to a note, with the stiffness that stretches their overtones.</summary>
    public static Wave Piano(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        var ring = 5 * Ratio((60 - note) / 2.2f);
        // Fewer partials for high notes, to stay near 9000 hertz: ten at 262 hertz, nine at 1000,
        // and at least three at 4000. The root stretches them, the tenth by about 2 percent.
        // Higher ones fade sooner and start softer, and force lifts them: the second has 0.27 of
        // the first one's level at force 0 and 0.52 at force 1. The seventh is cut to a fifth.
        var partials = Enumerable.Range(1, Math.Clamp((int)(9000 / hertz), 3, 10)).Select(n => (
            Hertz: hertz * n * Sqrt(1 + 0.0004f * n * n), Ring: ring / (1 + 0.45f * n),
            Level: 0.5f * Pow(n, -Mix(1.9f, 0.95f, force)) * (n % 7 == 0 ? 0.2f : 1),
            Left: new Oscillator(), Right: new Oscillator(0.02f * n))).ToArray();
        var felt = new Filter();
        return Held(seconds, 0.2f, t =>
        {
            var knock = 0.12f * felt.Band(chance.White(), 900, 0.8f) * Decay(t, 0.03f);
            var (left, right) = (knock, knock);
            foreach (var partial in partials)
            {
                var loud = partial.Level * Decay(t, partial.Ring);
                left += loud * partial.Left.Sine(partial.Hertz * 1.0004f);
                right += loud * partial.Right.Sine(partial.Hertz * 0.9996f);
            }
            return (left, right);
        }, 0.001f);
    }
}
