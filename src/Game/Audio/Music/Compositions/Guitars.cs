/*
 * Renders plucked strings, one wave per note, with methods that fit the Instrument delegate. Each
 * builds its PluckedStrings and filters first, then hands Held a function that takes the next
 * sample from the strings and shapes it as a body or amplifier would. Strings and filters keep
 * state, so they are made anew for each note and read once per sample. Held sets the attack and
 * how long the note rings after its release.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static Dova.Music.Compositions.Notes;
using static System.MathF;

namespace Dova.Music.Compositions;

public static class Guitars
{
    public static Wave SoftGuitar(float note, float seconds, float force, Noise chance)
    {
        var wire = new PluckedString(Hertz(note), 3.2f, Mix(0.35f, 0.7f, force), chance, 0.23f);
        // The cutoff follows the pitch, so high notes do not turn dull: 220 Hz at full force gives
        // 330 + 2600 = 2930 Hz.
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
        // A sixteenth at 120 beats a minute lasts 0.125 s and is muted; an eighth, 0.25 s, rings.
        var muted = seconds < 0.15f;
        // Steps are semitones, each string up to 0.04 off pitch so that the chord is not sterile.
        // ToArray keeps the strings; a lazy query would pluck new ones at every sample.
        var strings = new[] { 0, 7, 12 }.Select(step => new PluckedString(
            Hertz(note + step + chance.Between(-0.04f, 0.04f)), muted ? 0.5f : 5, muted ? 0.3f : 0.8f, chance)).ToArray();
        var (tight, first, second, nose, box) = (new Filter(), new Filter(), new Filter(), new Filter(), new Filter());
        return Held(seconds, muted ? 0.08f : 0.12f, _ =>
        {
            var plucked = 0f;
            foreach (var wire in strings)
                plucked += wire.Next();
            // Lows are cut before the distortion, where they would blur the chord.
            plucked = tight.High(plucked, 120);
            // Two stages of clipping. The offset of 0.25 makes the second one lopsided, which adds
            // even harmonics but also a constant level, and the high-pass at 95 Hz below takes
            // that out again.
            var driven = Soft(4 * Soft(5 * force * plucked) + 0.25f);
            var speaker = second.Low(first.Low(driven, 4300, 0.9f), 5200);
            var tone = 0.4f * box.High(nose.Bell(speaker, 2300, 1.2f, 4), 95);
            return (tone, tone);
        });
    }

    /// <summary>Bright and dry: short notes are damped at once, as in a strumming hand.</summary>
    public static Wave CleanGuitar(float note, float seconds, float force, Noise chance)
    {
        var muted = seconds < 0.14f;
        var wire = new PluckedString(Hertz(note), muted ? 0.35f : 2.2f, Mix(0.55f, 0.85f, force), chance, 0.12f);
        var (thin, nose, top) = (new Filter().Tune(260), new Filter(), new Filter().Tune(6500));
        return Held(seconds, muted ? 0.03f : 0.09f, _ =>
        {
            var tone = top.Low(nose.Bell(thin.High(wire.Next()), 2600, 1, 5));
            var heard = Soft(2.4f * tone);
            return (heard, heard);
        });
    }

    /// <summary>Low strings with a trembling amplifier.</summary>
    public static Wave Twang(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        var wire = new PluckedString(hertz, 3, Mix(0.6f, 0.9f, force), chance, 0.09f);
        var (tight, nose, top) = (new Filter().Tune(110), new Filter(), new Filter().Tune(5200));
        return Held(seconds, 0.12f, t =>
        {
            var tone = Soft(3.2f * force * top.Low(nose.Bell(tight.High(wire.Next()), 1900, 0.9f, 5)));
            // The sides swing against each other 6.2 times a second, by up to 22 percent, so their
            // sum stays level. The ramp lets the stroke sound before the trembling sets in.
            var tremble = 0.22f * Sin(Tau * 6.2f * t) * Ramp(t, 0.12f, 0.35f);
            return (tone * (1 + tremble), tone * (1 - tremble));
        });
    }

    /// <summary>Pairs of gut strings over a round, hollow body.</summary>
    public static Wave Oud(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        // The second string is 0.26 percent sharp: at 200 Hz the pair beats about once in two
        // seconds.
        var (first, second) = (new PluckedString(hertz, 1.5f, Mix(0.3f, 0.6f, force), chance, 0.14f),
            new PluckedString(hertz * 1.0026f, 1.4f, Mix(0.3f, 0.6f, force), chance, 0.16f));
        var (bowl, chest, quill) = (new Filter(), new Filter(), new Filter());
        return Held(seconds, 0.25f, t =>
        {
            var (near, far) = (first.Next(), second.Next());
            var scratch = 0.25f * force * quill.Band(chance.White(), 3100, 1.4f) * Decay(t, 0.014f);
            var body = chest.Bell(bowl.Bell(near + far, 210, 1.6f, 6), 520, 1.5f, 4) + scratch;
            return (Soft(1.4f * body + 0.3f * near), Soft(1.4f * body + 0.3f * far));
        });
    }
}
