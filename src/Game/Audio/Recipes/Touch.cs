/*
 * Renders the short sounds of the interface, mostly marimba notes cut short by a decay and layered
 * with a breath of air.
 */
using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using static Dova.Audio.Recipes.Strokes;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Audio.Recipes;

/// <summary>Answers to a finger: short, soft at the start, in key.</summary>
static class Touch
{
    public static Wave Click(Noise chance) =>
        Notes(Keys.Marimba, chance, 0, 0.05f, 86).Scale(t => Decay(t, 0.12f))
            .Add(Air(chance, 0.03f, _ => 3800, t => Hit(t, 0.001f, 0.02f)), -6)
            .FadeEnds();

    /// <summary>
    /// The second note is the lower one, so the sound steps down.
    /// </summary>
    public static Wave Back(Noise chance) =>
        Notes(Keys.Marimba, chance, 0.065f, 0.08f, 81, 74).Scale(t => Decay(t, 0.5f)).FadeEnds();

    public static Wave Denied(Noise chance)
    {
        var (low, close, mute) = (new Oscillator(), new Oscillator(), new Filter());
        // Notes 50 and 51 are a semitone apart and rub against each other. The first buzz is over
        // at 0.104 s and the second starts at 0.13 s; until then its Swell gets negative time and
        // has to stay silent.
        return Wave.Mono(0.3f, t =>
            mute.Low(low.Pulse(Hertz(50)) + close.Pulse(Hertz(51)), 1800) * 0.4f
                * (Swell(t, 0.004f, 0.05f, 0.05f) + Swell(t - 0.13f, 0.004f, 0.06f, 0.09f)))
            .FadeEnds();
    }

    public static Wave Tab(Noise chance) =>
        Air(chance, 0.14f, t => Glide(t, 0.1f, 1500, 4200), t => Swell(t, 0.04f, 0, 0.09f), 1.4f)
            .Add(Notes(Keys.Marimba, chance, 0, 0.04f, 81).Scale(t => Decay(t, 0.12f)), -6, 0.03f)
            .FadeEnds();
}
