/*
 * Renders the sounds of the nitro and the boost pad by layering Strokes with three private
 * sources, Flame, Turbine and Call. Ignite and Burn share Flame, Turbine and the pitch Whine, so
 * that the looped burn takes over where the ignition has climbed to. In Add, decibels come first,
 * then the start in seconds. Oscillators and filters carry state from one sample to the next, so
 * each call makes its own.
 */
using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using static Dova.Audio.Recipes.Strokes;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Audio.Recipes;

static class Nitro
{
    const float Whine = 1174.7f;

    /// <summary>
    /// The rush of air grows with the square of time, a quarter of its strength at 0.07 s, and the
    /// blast enters at 0.12 s, just before that rush ends at 0.14 s. The other three layers share
    /// this start and must move together.
    /// </summary>
    public static Wave Ignite(Noise chance) =>
        Air(chance, 0.14f, t => Glide(t, 0.12f, 500, 2600), t => Pow(t / 0.14f, 2))
            .Add(Thump(44, 0.6f, 3), 2, 0.12f)
            .Add(Flame(chance, 1.5f, t => Glide(t, 0.3f, 900, 5200)).Scale(t => Swell(t, 0.02f, 0.5f, 0.95f)), 0, 0.12f)
            .Add(Turbine(1.4f, t => Glide(t, 0.7f, 290, Whine)).Scale(t => Swell(t, 0.2f, 0.5f, 0.6f)), -12, 0.12f)
            .FadeEnds();

    /// <summary>
    /// Both layers last 3.4 s, so neither stops before the loop closes. The whine wavers five times
    /// a second by 0.6 %, about 7 Hz either way.
    /// </summary>
    public static Wave Burn(Noise chance) =>
        Flame(chance, 3.4f, _ => 3600)
            .Add(Turbine(3.4f, t => Whine * (1 + 0.006f * Sin(Tau * 5 * t))), -18)
            .Loop(0.4f);

    /// <summary>
    /// The fifth stab starts at 4 * 0.035 = 0.14 s, which is also when the air is loudest; the
    /// bells answer at 0.15 s.
    /// </summary>
    public static Wave BoostPad(Noise chance) =>
        Notes(Synths.Stab, chance, 0.035f, 0.14f, 62, 69, 74, 78, 81)
            .Add(Air(chance, 0.7f, t => Glide(t, 0.3f, 500, 6500), t => Swell(t, 0.14f, 0, 0.5f)), -3)
            .Add(Thump(55, 0.4f, 2.5f), 0)
            .Add(Notes(Keys.Bell, chance, 0, 0.4f, 86, 93), -12, 0.15f)
            .FadeEnds(end: 0.1f);

    /// <summary>Flutters up the overtones of one low note, and so never leaves it.</summary>
    public static Wave Charge(Noise chance)
    {
        var (tone, beat, throat) = (new Oscillator(), new Oscillator(), new Filter());
        return Wave.Mono(0.55f, t =>
            {
                var pulse = 0.6f + 0.4f * beat.Sine(Mix(14, 34, t / 0.55f));
                // The saw stays on note 50 while a narrow band climbs from note 62 to 86, one to
                // three octaves above it, and so picks out its harmonics from the 2nd to the 8th.
                // The bell at 0.4 s rings on note 86, where the climb ends.
                return throat.Band(tone.Saw(Hertz(50)), Glide(t, 0.42f, Hertz(62), Hertz(86)), 7) * pulse * Swell(t, 0.08f, 0.3f, 0.16f);
            })
            .ToFullScale()
            .Add(Notes(Keys.Bell, chance, 0, 0.25f, 86), -4, 0.4f)
            .Add(Air(chance, 0.5f, t => Glide(t, 0.45f, 900, 5000), t => Swell(t, 0.38f, 0, 0.1f)), -14)
            .FadeEnds(end: 0.05f);
    }

    /// <summary>
    /// Two calls of one horn, short and long, as nothing else in a race sounds. They wait for a breath: what has filled the nitro is heard
    /// at the same moment.
    /// </summary>
    public static Wave Full(Noise chance) =>
        Air(chance, 0.16f, t => Glide(t, 0.14f, 700, 2600), t => Pow(t / 0.16f, 2)).Louder(-16)
            .Add(Call(chance, 0.07f), -2, 0.12f)
            .Add(Call(chance, 0.42f), 0, 0.26f)
            .FadeEnds(end: 0.2f);

    static Wave Call(Noise chance, float seconds) =>
        Notes(Keys.Organ, chance, 0, seconds, 69, 74, 81).Scale(t => Decay(t, 1))
            .Add(Notes(Keys.Bell, chance, 0, seconds, 81, 86), -6);

    /// <summary>Burning gas: noise driven hard, fluttering some thirty times a second.</summary>
    static Wave Flame(Noise chance, float seconds, Func<float, float> brightness)
    {
        var (left, right, chest) = (new Filter(), new Filter(), new Filter());
        var flutter = new Noise(5);
        return Wave.Stereo(seconds, t =>
        {
            var (bright, lick) = (brightness(t), 0.72f + 0.28f * flutter.Drift(34));
            var shared = chance.Pink();
            var roar = chest.Band(shared, 170, 0.9f);
            // Each ear adds its own noise to the shared one, which makes the flame wide. The
            // flutter is applied after Soft, so it changes the loudness and not the distortion.
            return (Soft(2.5f * left.Low(shared + 0.6f * chance.Pink(), bright) + roar) * lick,
                    Soft(2.5f * right.Low(shared + 0.6f * chance.Pink(), bright) + roar) * lick);
        });
    }

    /// <summary>
    /// The pitch function is called twice per sample, so it must depend on time alone; a random one
    /// would give blade and rotor unrelated pitches.
    /// </summary>
    static Wave Turbine(float seconds, Func<float, float> hertz)
    {
        var (blade, rotor) = (new Oscillator(), new Oscillator());
        return Wave.Mono(seconds, t => blade.Sine(hertz(t), 0.12f * rotor.Sine(hertz(t) * 0.5f)));
    }
}
