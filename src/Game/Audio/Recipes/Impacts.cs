/*
 * Draws the sounds of bodies and vehicles that land, jump, crash, scrape and explode. Most are
 * stacks: a first layer, onto which Add puts others at a level in decibels and a start in seconds,
 * and FadeEnds to finish. Scrape and the fireball of Explosion are computed sample by sample
 * instead. All layers of a take draw from the same Noise in the order they are written, so moving
 * or adding one changes the chance that later ones get.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Audio.Recipes.Strokes;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static System.MathF;

namespace Dova.Audio.Recipes;

static class Impacts
{
    public static Wave SoftLanding(Noise chance) =>
        Thump(chance.Between(82, 92), 0.24f)
            .Add(Air(chance, 0.16f, t => Glide(t, 0.1f, 1900, 380), t => Hit(t, 0.004f, 0.14f)), -1)
            .Add(Suspension(chance, 0.5f), -14, 0.03f)
            .FadeEnds();

    /// <summary>
    /// The second, softer thump 0.15 to 0.19 s later is the rebound; clang, debris and suspension
    /// start within 0.05 s of the first blow.
    /// </summary>
    public static Wave HardLanding(Noise chance) =>
        Thump(chance.Between(54, 60), 0.5f, 3)
            .Add(Air(chance, 0.3f, t => Glide(t, 0.16f, 3200, 300), t => Hit(t, 0.002f, 0.26f), 0.6f), 3)
            .Add(Clang(chance, chance.Between(230, 290), 0.4f, 0.6f, StruckBody.Plate), -6, 0.008f)
            .Add(Thump(64, 0.2f), -9, chance.Between(0.15f, 0.19f))
            .Add(Debris(chance, 7, 0.4f, 900, 2600), -15, 0.05f)
            .Add(Suspension(chance, 1), -13, 0.05f)
            .FadeEnds();

    /// <summary>
    /// The suspension gets a negative travel because it is relieved here. The last layer flutters:
    /// its sine swings the level between 0 and 1, 21 times a second.
    /// </summary>
    public static Wave Jump(Noise chance) =>
        Air(chance, 0.6f, t => Glide(t, 0.3f, 420, chance.Between(1900, 2300)), t => Swell(t, 0.09f, 0.05f, 0.42f))
            .Add(Suspension(chance, -0.7f), -12)
            .Add(Thump(95, 0.13f), -10)
            .Add(Air(chance, 0.5f, _ => 700, t => Swell(t, 0.15f, 0.05f, 0.3f) * (0.5f + 0.5f * Sin(Tau * 21 * t))), -7)
            .FadeEnds();

    /// <summary>Clothes that whip round a turning body: a swish, and a quicker one.</summary>
    public static Wave Twirl(Noise chance) =>
        Swish(chance, 0.3f, 620, 2300)
            .Add(Swish(chance, 0.2f, 1100, 4200), 1, chance.Between(0.14f, 0.18f))
            .Add(Thump(chance.Between(120, 140), 0.1f), -11)
            .FadeEnds();

    public static Wave Crash(Noise chance)
    {
        // Drawn once and shared, so that both bodies keep their interval in each take: with 300 Hz
        // for the plate, the pipe rings at 189.
        var pitch = chance.Between(270, 360);
        return Clang(chance, pitch, 0.9f, 0.35f, StruckBody.Plate)
            .Add(Clang(chance, pitch * 0.63f, 0.5f, 0.7f, StruckBody.Pipe), -3, 0.006f)
            .Add(Thump(72, 0.22f, 2.5f), -5)
            .Add(Air(chance, 0.12f, _ => 2400, t => Hit(t, 0.001f, 0.09f), 0.5f), -3)
            .Add(Debris(chance, 9, 0.6f, 1500, 4200), -11, 0.07f)
            .FadeEnds();
    }

    /// <summary>
    /// Built like SoftLanding, but with a drum-like body almost as loud as the thump in place of
    /// the suspension.
    /// </summary>
    public static Wave Bump(Noise chance) =>
        Thump(chance.Between(82, 96), 0.24f, 2)
            .Add(Air(chance, 0.2f, t => Glide(t, 0.12f, 1100, 260), t => Hit(t, 0.003f, 0.17f), 0.7f), 2)
            .Add(Clang(chance, chance.Between(165, 200), 0.2f, 0.6f, StruckBody.Drum), -2)
            .FadeEnds();

    /// <summary>Metal that sticks and slips along a wall, with sparks.</summary>
    public static Wave Scrape(Noise chance)
    {
        var (panel, rail) = (new StruckBody(410, 0.16f, 0.4f, StruckBody.Plate), new StruckBody(1130, 0.1f, 0.3f, StruckBody.Plate));
        var sparks = new Filter();
        var (grip, crackle) = (0f, 0f);
        return Wave.Stereo(2.3f, t =>
        {
            // Grip and crackle jump to a new strength at random moments and fade in between, which
            // makes the sticking and slipping.
            if (chance.Chance(170))
                grip = chance.Between(0.3f, 1);
            if (chance.Chance(90))
                crackle = chance.Between(0.2f, 1);
            // Applied per sample: grip halves in about 460 samples, crackle in about 115, so
            // sparks are much shorter than scratches.
            grip *= 0.9985f;
            crackle *= 0.994f;
            var scratch = chance.White() * (0.12f + grip) * (0.75f + 0.25f * chance.Drift(9));
            var spark = sparks.High(chance.White(), 5200) * crackle * 0.12f;
            var (low, high) = (panel.Ring(scratch), rail.Ring(scratch));
            return (low + 0.55f * high + spark, low + 0.75f * high + 0.6f * spark);
        }).Loop(0.3f);
    }

    public static Wave Explosion(Noise chance)
    {
        var (left, right) = (new Filter(), new Filter());
        var fireball = Wave.Stereo(3, t =>
        {
            // The cut-off starts at 160 + 7000 + 1500 = 8660 Hz. The large part falls quickly and
            // the small one slowly, leaving a long dark rumble.
            var bright = 160 + 7000 * Decay(t, 0.5f) + 1500 * Decay(t, 2.4f);
            var loud = Hit(t, 0.004f, 3.6f) * (0.8f + 0.2f * chance.Drift(17));
            var shared = chance.Pink();
            // Both sides share one noise and add 0.6 of their own, which is wide but still one
            // source. The loudness comes after Soft, so the distortion stays while the sound dies
            // away.
            return (Soft(4 * left.Low(shared + 0.6f * chance.Pink(), bright)) * loud,
                    Soft(4 * right.Low(shared + 0.6f * chance.Pink(), bright)) * loud);
        });
        // Brought to full scale first, so that the decibels of the layers relate to a known peak.
        // The envelope outlasts the 3 s wave, hence the long fade at the end.
        return fireball.ToFullScale()
            .Add(Thump(46, 1.6f, 4), -3)
            .Add(Air(chance, 0.06f, _ => 3800, t => Hit(t, 0.0005f, 0.05f), 0.4f), 0)
            .Add(Debris(chance, 22, 1.5f, 500, 2600), -13, 0.18f)
            .FadeEnds(end: 0.6f);
    }

    /// <summary>
    /// Rise and fall take 45 and 55 percent, which fills the length exactly: 0.135 and 0.165 s of
    /// 0.3. The pitch still climbs a little after the loudest point.
    /// </summary>
    static Wave Swish(Noise chance, float seconds, float low, float high) =>
        Air(chance, seconds, t => Glide(t, seconds * 0.6f, low, high), t => Swell(t, seconds * 0.45f, 0, seconds * 0.55f), 1.4f);

    /// <summary>A spring that gives way (positive) or lets go (negative).</summary>
    static Wave Suspension(Noise chance, float travel)
    {
        var (spring, oil) = (new Oscillator(), new Filter());
        var rest = chance.Between(190, 230);
        // Travel bends the spring's start and Decay brings it back to rest. With rest at 200 Hz,
        // travel 1 starts at 130 and rises, travel -0.7 starts at 249 and falls.
        return Wave.Mono(0.22f, t =>
            spring.Triangle(rest * (1 - 0.35f * travel * Decay(t, 0.2f))) * Hit(t, 0.008f, 0.16f) * 0.5f +
            oil.Band(chance.White(), 2600, 1.5f) * Swell(t, 0.05f, 0, 0.12f));
    }
}
