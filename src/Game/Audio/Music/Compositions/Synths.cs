/*
 * Draws single notes of the melodic instruments as stereo waves. Each method sets up its
 * oscillators and filters, then hands Held a function that gives the left and right sample at a
 * time t, along with release and attack. Oscillators and filters carry state from one sample to
 * the next, so they are made anew for each note, and each side has its own where the sides differ.
 * Pad, Stab, Strings and Brass are settings of Saws, told apart by envelope, detuning and
 * brightness over time.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static Dova.Music.Compositions.Notes;
using static System.MathF;

namespace Dova.Music.Compositions;

public static class Synths
{
    /// <summary>
    /// The saw and the pulse an octave below are shared by both sides and stay in the middle; the
    /// two outer saws, about 10 cents sharp and flat, give the width.
    /// </summary>
    public static Wave Lead(float note, float seconds, float force, Noise chance)
    {
        var (middle, low, left, right) = (new Oscillator(), new Oscillator(), new Oscillator(0.3f), new Oscillator(0.6f));
        var (filterLeft, filterRight) = (new Filter(), new Filter());
        var hertz = Hertz(note);
        return Held(seconds, 0.15f, t =>
        {
            var vibrato = 0.16f * Sin(Tau * 5.3f * t) * Ramp(t, 0.2f, 0.5f);
            // Ratio takes semitones: the note starts 0.4 below its pitch and slides up, before the
            // vibrato sets in.
            var pitch = hertz * Ratio(vibrato - 0.4f * Decay(t, 0.09f));
            var core = 0.5f * middle.Saw(pitch) + 0.35f * low.Pulse(pitch / 2);
            // Adding hertz keeps the filter above the fundamental on high notes too. At full force
            // it opens at 6760 Hz above the note and settles at 3120.
            var bright = Mix(1800, 5200, force) * (0.6f + 0.7f * Decay(t, 0.7f)) + hertz;
            return (filterLeft.Low(Soft(1.4f * (core + 0.42f * left.Saw(pitch * 1.0058f))), bright, 0.9f),
                    filterRight.Low(Soft(1.4f * (core + 0.42f * right.Saw(pitch * 0.9945f))), bright, 0.9f));
        }, 0.006f);
    }

    /// <summary>
    /// Opens slowly: at force 0.5 the filter goes from 700 to 1400 Hz within 1.5 s.
    /// </summary>
    public static Wave Pad(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds, 0.8f, 0.35f, 13, chance, t => 700 + 1400 * force * Ramp(t, 0, 1.5f));

    /// <summary>
    /// The reverse of the pad: a fast attack with the filter wide open, 6200 Hz at full force,
    /// closing towards 700.
    /// </summary>
    public static Wave Stab(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds, 0.22f, 0.004f, 11, chance, t => 700 + Mix(2500, 5500, force) * Decay(t, 0.45f));

    public static Wave Strings(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds, 0.25f, 0.03f, 9, chance, t => 1800 + 3000 * force);

    /// <summary>
    /// Held for 82 percent of its length, which leaves a gap between notes. The filter opens within
    /// 0.06 s and then sinks, while the scoop starts the note half a semitone flat.
    /// </summary>
    public static Wave Brass(float note, float seconds, float force, Noise chance) =>
        Saws(note, seconds * 0.82f, 0.12f, 0.025f, 5, chance, t =>
            350 + Hertz(note) + Mix(2400, 6500, force) * Ramp(t, 0, 0.06f) * (0.5f + 0.5f * Decay(t, 0.6f)), scoop: -0.5f);

    public static Wave Pluck(float note, float seconds, float force, Noise chance)
    {
        // Held for 0.02 s whatever length is written; what is heard is mostly the 0.5 s release.
        // The triangle lies just off the octave, so it beats slowly against the pulse.
        var (body, shine, filter) = (new Oscillator(), new Oscillator(), new Filter());
        var hertz = Hertz(note);
        return Held(0.02f, 0.5f, t =>
        {
            var tone = 0.6f * body.Pulse(hertz, 0.32f) + 0.3f * shine.Triangle(hertz * 2.003f);
            var heard = filter.Low(tone, hertz + Mix(2500, 7000, force) * Decay(t, 0.28f), 1.1f);
            return (heard, heard);
        });
    }

    /// <summary>A narrow reed with breath and a scoop into each note.</summary>
    public static Wave Reed(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        var (tone, twin, throat, mouth, air) = (new Oscillator(), new Oscillator(0.4f), new Filter(), new Filter(), new Filter());
        return Held(seconds, 0.08f, t =>
        {
            // Starts 0.7 semitones low and scoops up; the vibrato fades in only afterwards.
            var sway = 0.22f * Sin(Tau * 5.6f * t) * Ramp(t, 0.18f, 0.4f) - 0.7f * Decay(t, 0.1f);
            var pitch = hertz * Ratio(sway);
            var blown = 0.6f * tone.Pulse(pitch, 0.2f) + 0.35f * twin.Saw(pitch * 1.004f) + 0.1f * air.Band(chance.White(), 2400, 0.8f);
            var heard = Soft(1.2f * mouth.Low(throat.Bell(blown, 1250, 1.3f, 7), Mix(2400, 5200, force)));
            return (heard, heard);
        }, 0.018f);
    }

    /// <summary>A choir that sings an open vowel.</summary>
    public static Wave Choir(float note, float seconds, float force, Noise chance)
    {
        var hertz = Hertz(note);
        // ToArray matters: it fixes the singers once, where a lazy query would draw new ones at
        // each access.
        var singers = Enumerable.Range(0, 6).Select(_ => (Tone: new Oscillator(chance.Between(0, 1)),
            Sway: chance.Between(4.6f, 6), Tuning: Ratio(chance.Between(-0.09f, 0.09f)))).ToArray();
        var vowels = Enumerable.Range(0, 6).Select(_ => new Filter()).ToArray();
        return Held(seconds, 0.5f, t =>
        {
            var (left, right) = (0f, 0f);
            for (var i = 0; i < singers.Length; i++)
            {
                // Adding i shifts each singer's sway so that they don't waver together. Even
                // singers go left, odd ones right.
                var voice = singers[i].Tone.Saw(hertz * singers[i].Tuning * (1 + 0.006f * Sin(Tau * singers[i].Sway * t + i)));
                (left, right) = i % 2 == 0 ? (left + voice, right) : (left, right + voice);
            }
            return (Sing(left, 0), Sing(right, 3));
        }, 0.12f);

        // Three bands make the vowel, and force brings up the highest. Left uses filters 0 to 2,
        // right 3 to 5, so that neither disturbs the other's state.
        float Sing(float voice, int first) => 0.35f * (vowels[first].Band(voice, 780, 4) + 0.7f * vowels[first + 1].Band(voice, 1180, 5)
            + Mix(0.15f, 0.4f, force) * vowels[first + 2].Band(voice, 2850, 6));
    }

    /// <summary>An ensemble: three detuned saws on each side behind a moving filter.</summary>
    static Wave Saws(
        float note, float seconds, float release, float attack, float cents, Noise chance, Func<float, float> brightness, float scoop = 0)
    {
        var hertz = Hertz(note);
        var players = Enumerable.Range(0, 6).Select(_ => new Oscillator(chance.Between(0, 1))).ToArray();
        // With 13 cents, the left side gets -13, 1.95 and 10.4 and the right 13, -1.3 and -9.75:
        // different on each side, yet both centred near the note.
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
}
