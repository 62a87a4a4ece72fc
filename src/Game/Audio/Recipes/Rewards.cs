/*
 * Renders the one-shot sounds for coins, tricks, the start and the prizes, each as one chain of
 * layers that ends in FadeEnds. Notes, Clang, Air and Thump come from Strokes at full scale, and
 * the decibels given to Add set the balance. Many start times are worked out from the rhythm of
 * another layer, so a change of tempo has to be carried over by hand. The layers draw from one
 * noise source in turn, so a new layer also changes the random details of those after it.
 */
using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using static Dova.Audio.Recipes.Strokes;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Audio.Recipes;

/// <summary>
/// What is won in a race keeps to D, F# and A, which every song has. The music around races is in D major, so that E and B fit there too.
/// </summary>
static class Rewards
{
    public static Wave Coin(Noise chance) =>
        Notes(Keys.Bell, chance, 0.028f, 0.05f, 90, 86)
            .Add(Clang(chance, chance.Between(3300, 3700), 0.16f, 0.2f, StruckBody.Pipe, 0.003f), -4)
            .FadeEnds(end: 0.2f);

    /// <summary>
    /// Each pluck lies an octave below the bell that sounds with it, 66 under 78 and so on. Both
    /// runs need the same gap and the same order to stay paired.
    /// </summary>
    public static Wave Collectible(Noise chance) =>
        Notes(Keys.Bell, chance, 0.055f, 0.25f, 78, 81, 90, 86)
            .Add(Notes(Synths.Pluck, chance, 0.055f, 0.1f, 66, 69, 78, 74), -8)
            .Add(Air(chance, 0.7f, t => Glide(t, 0.4f, 5000, 9000), t => Swell(t, 0.2f, 0, 0.5f), 1.6f), -9)
            .FadeEnds(end: 0.2f);

    /// <summary>Struck glass that leaps up an octave and nothing else, so that the game can play it higher without leaving the key.</summary>
    public static Wave Bottle(Noise chance) =>
        Notes(Keys.Bell, chance, 0.05f, 0.15f, 69, 81)
            .Add(Notes(Keys.Marimba, chance, 0.05f, 0.1f, 69, 81), -7)
            .Add(Notes(Keys.Bell, chance, 0, 0, 93), -7, 0.05f)
            .Add(Clang(chance, chance.Between(3900, 4200), 0.12f, 0.3f, StruckBody.Pipe, 0.003f), -14)
            .FadeEnds(end: 0.2f);

    /// <summary>
    /// The stabs fall at 0, 0.075 and 0.15 s, and the chord at 0.225 s is the next step of that
    /// rhythm. The air peaks at 0.22 s to lead into it.
    /// </summary>
    public static Wave TrickLanded(Noise chance) =>
        Notes(Synths.Stab, chance, 0.075f, 0.09f, 66, 69, 74)
            .Add(Notes(Synths.Stab, chance, 0, 0.32f, 62, 69, 74, 78), 1, 0.225f)
            .Add(Notes(Keys.Bell, chance, 0.04f, 0.5f, 86, 90, 93), -7, 0.225f)
            .Add(Air(chance, 0.5f, t => Glide(t, 0.25f, 700, 5000), t => Swell(t, 0.22f, 0, 0.25f)), -3)
            .FadeEnds(end: 0.2f);

    public static Wave TrickFailed(Noise chance)
    {
        var (horn, mute) = (new Oscillator(), new Filter());
        return Wave.Mono(0.75f, t =>
            {
                var second = t > 0.2f;
                // Time starts again with the second note, so that both notes can use the same
                // envelopes.
                var since = second ? t - 0.2f : t;
                // The second note holds its pitch for 0.2 s and then sags until 0.5 s after its
                // start.
                var hertz = second ? Hertz(62) * Ratio(-2.2f * Ramp(since, 0.2f, 0.5f)) : Hertz(66);
                var wah = 450 + 900 * Swell(since, 0.05f, 0.02f, second ? 0.4f : 0.1f);
                // The first note is silent after 0.02 + 0.1 + 0.06 = 0.18 s, so the jump in pitch
                // at 0.2 s happens unheard. The second ends at 0.72 s, within the 0.75 s of the
                // wave.
                return mute.Low(horn.Saw(hertz), wah, 2.2f) * Swell(since, 0.02f, second ? 0.2f : 0.1f, second ? 0.3f : 0.06f) * 0.5f;
            })
            .Add(Thump(80, 0.2f), -4)
            .FadeEnds(end: 0.05f);
    }

    public static Wave RaceStart(Noise chance) =>
        Notes(Synths.Brass, chance, 0, 0.8f, 50, 62, 69, 74, 78)
            .Add(Thump(55, 0.8f, 3), -3)
            .Add(Drums.Crash(0, 0, 0.8f, chance), 0)
            .Add(Clang(chance, 520, 0.25f, 0.5f, StruckBody.Plate), -6)
            .Add(Air(chance, 0.9f, t => Glide(t, 0.6f, 5000, 500), t => Hit(t, 0.01f, 0.8f)), 0)
            .FadeEnds(end: 0.3f);

    public static Wave RollUp(Noise chance)
    {
        int[] ladder = [74, 76, 78, 81, 83, 86, 88, 90, 93];
        var wave = new Wave(0);
        // The gaps shrink from 0.07 s towards 0.038 s, which puts the last of the 22 strikes at
        // about 1.15 s. The closing bells at 1.17 s depend on that sum.
        for (var (at, step) = (0f, 0); step < 22; at += Mix(0.07f, 0.038f, step / 21f), step++)
        {
            // Climbs in overlapping groups of three: rungs 0 1 2, 1 2 3, 2 3 4. The highest index
            // is 8, at step 20 (6 + 2), the last rung of the ladder; a step 23 would ask for rung
            // 9 and fail.
            var note = ladder[step / 3 + step % 3];
            wave.Add(Keys.Marimba(note, 0.05f, 0.5f + 0.02f * step, chance), -3 + 0.1f * step, at, 0.3f * chance.White());
        }
        return wave.Add(Notes(Keys.Bell, chance, 0, 0.4f, 86, 90, 93), -3, 1.17f).FadeEnds(end: 0.2f);
    }

    /// <summary>
    /// Louder sets the level of the first layer, since Add only weighs the layer it adds. The creak
    /// runs from 0.10 to 0.45 s, and the pad slips in under its end at 0.42 s.
    /// </summary>
    public static Wave Chest(Noise chance) =>
        Clang(chance, 640, 0.14f, 0.6f, StruckBody.Plate).Louder(-10)
            .Add(Thump(110, 0.14f), -16)
            .Add(Creak(chance), -22, 0.10f)
            .Add(Air(chance, 1.1f, t => Glide(t, 0.6f, 400, 6000), t => Swell(t, 0.45f, 0, 0.6f)), -18, 0.2f)
            .Add(Notes(Synths.Pad, chance, 0, 0.9f, 62, 69, 74, 78, 83), -12, 0.42f)
            .Add(Notes(Keys.Bell, chance, 0.06f, 0.7f, 78, 81, 86, 90, 93, 98), -14, 0.5f)
            .FadeEnds(end: 0.4f);

    public static Wave Purchase(Noise chance) =>
        Clang(chance, 1900, 0.12f, 0.4f, StruckBody.Plate, 0.006f)
            .Add(Thump(140, 0.1f), -10)
            .Add(Notes(Keys.Bell, chance, 0.07f, 0.35f, 81, 86, 93), -3, 0.09f)
            .Add(Debris(chance, 8, 0.45f, 3000, 5200), -6, 0.1f)
            .FadeEnds(end: 0.2f);

    public static Wave LevelUp(Noise chance)
    {
        var wave = new Wave(0);
        // Turns beats of 0.42 s into seconds and adds to the captured wave in place. The last
        // chord on beat 2 starts at 0.84 s, the time written out for the thump and the crash
        // below, so a new tempo must change them too.
        void Play(float beat, float beats, float decibels, params float[] notes) =>
            wave.Add(Notes(Synths.Brass, chance, 0, beats * 0.42f, notes), decibels, beat * 0.42f);
        Play(0, 0.65f, -2, 66, 62);
        Play(0.75f, 0.65f, -1, 69, 66);
        Play(1.5f, 0.4f, -1, 76, 69);
        Play(2, 2.6f, 0, 50, 62, 69, 74, 78);
        return wave
            .Add(Thump(50, 0.7f, 2.5f), 0, 0.84f)
            .Add(Drums.Crash(0, 0, 0.7f, chance), -4, 0.84f)
            .Add(Notes(Keys.Bell, chance, 0.07f, 0.8f, 86, 90, 93, 98), -8, 0.9f)
            .FadeEnds(end: 0.4f);
    }

    /// <summary>
    /// A saw that speeds up from 38 to 95 Hz drives a ringing plate, as a hinge that sticks and
    /// slips. Unlike the Strokes it is not brought to full scale, so its decibels in Chest hold for
    /// this raw level only.
    /// </summary>
    static Wave Creak(Noise chance)
    {
        var (hinge, wood) = (new Oscillator(), new StruckBody(430, 0.06f, 0.4f, StruckBody.Plate));
        return Wave.Mono(0.35f, t =>
            wood.Ring(hinge.Saw(Mix(38, 95, t / 0.35f) * (1 + 0.2f * chance.Drift(30)))) * Swell(t, 0.08f, 0.1f, 0.16f));
    }
}
