/*
 * Renders the noises of surfaces, traffic and wind as loops, and Overtake and Respawn as single
 * sounds that fade out. The loops run a function once per sample, which shapes fresh noise with
 * filters that remember the samples before. Each ear has filters of its own, while sounds meant to
 * sit between the ears are computed once and shared. Asphalt and Steel take their squeal from
 * Squeal, which returns a generator with its own state.
 */
using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using static Dova.Audio.Recipes.Strokes;
using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Audio.Recipes;

/// <summary>Endless noises of the ride; the game sets their intensity by slip and speed.</summary>
static class Road
{
    /// <summary>Two tyres that squeal on notes of their own, never steady, over a rub of rubber.</summary>
    public static Wave Asphalt(Noise chance)
    {
        var (front, rear) = (Squeal(chance, 905), Squeal(chance, 668));
        var (rubLeft, rubRight) = (new Filter(), new Filter());
        return Wave.Stereo(4.5f, _ =>
        {
            // Each squeal is called once per sample and its value used for both ears. A second
            // call would move its oscillator on twice and raise the pitch.
            var (high, low, rub) = (front(), rear(), chance.Pink());
            // The weights are mirrored, so the high tyre leans to the right and the low one to the
            // left.
            return (0.7f * high + 0.9f * low + 1.1f * rubLeft.Band(rub + 0.5f * chance.Pink(), 1250, 0.6f),
                    0.9f * high + 0.7f * low + 1.1f * rubRight.Band(rub + 0.5f * chance.Pink(), 1250, 0.6f));
        }).Loop(0.5f);
    }

    public static Wave Dirt(Noise chance)
    {
        var (stones, soilLeft, soilRight, deep) = (new Filter(), new Filter(), new Filter(), new Filter());
        // Strength of the stone that sounds now; it lives outside the function because it must
        // last from sample to sample.
        var stone = 0f;
        return Wave.Stereo(4.5f, _ =>
        {
            // A new stone replaces what is left of the last. The product of two draws lies between
            // 0.03 and 1 and favours small stones.
            if (chance.Chance(260))
                stone = chance.Between(0.1f, 1) * chance.Between(0.3f, 1);
            // The fall is counted in samples, not seconds: after about 305 of them 1 % is left.
            // Another sample rate would change how long a stone rattles.
            stone *= 0.985f;
            var gravel = stones.Band(chance.White() * stone, 3000, 1.8f) * 8;
            var ground = deep.Band(chance.Pink(), 130, 0.7f) * (0.9f + 0.6f * chance.Drift(11));
            var rush = 0.75f + 0.25f * chance.Drift(5);
            return (gravel + ground + rush * soilLeft.Band(chance.Pink(), 620, 0.6f),
                    0.7f * gravel + ground + rush * soilRight.Band(chance.Pink(), 700, 0.6f));
        }).Loop(0.5f);
    }

    public static Wave Steel(Noise chance)
    {
        var (plate, squeal, rub) = (new StruckBody(330, 0.25f, 0.5f, StruckBody.Plate), Squeal(chance, 1240), new Filter());
        return Wave.Mono(4.5f, _ =>
        {
            // The same friction sets the plate ringing and is heard faintly by itself, so the
            // scrape and the ring swell together.
            var friction = rub.Band(chance.White(), 1800, 0.5f) * (0.6f + 0.4f * chance.Drift(14));
            return plate.Ring(friction) * 1.6f + 0.3f * friction + 0.16f * squeal();
        }).Loop(0.5f);
    }

    /// <summary>A car that rolls along: the hum of its engine under the rush of its tyres.</summary>
    public static Wave Traffic(Noise chance)
    {
        var (engine, firing, tyres) = (new Oscillator(), new Oscillator(), new Filter());
        return Wave.Mono(3.4f, t => 0.35f * engine.Sine(110, 0.4f * firing.Sine(55)) + tyres.Band(chance.Pink(), 620, 0.7f)).Loop(0.4f);
    }

    public static Wave Wind(Noise chance)
    {
        // Numbers of their own keep the two drifts apart from each other and from the noise that
        // is passed in.
        var (gusts, other) = (new Noise(71), new Noise(72));
        var (left, right, edgeLeft, edgeRight) = (new Filter(), new Filter(), new Filter(), new Filter());
        return Wave.Stereo(9, _ =>
        {
            var (gust, swirl) = (gusts.Drift(1.7f), other.Drift(2.3f));
            var (airLeft, airRight) = (chance.Pink(), chance.Pink());
            // The edge of each ear follows the drift that moves the body of the other ear, so the
            // two bands in one ear don't rise and fall as one.
            var edgeOfLeft = edgeLeft.Band(airLeft, 1900 + 600 * swirl, 1.6f);
            var edgeOfRight = edgeRight.Band(airRight, 1900 + 600 * gust, 1.6f);
            return (left.Band(airLeft, 480 + 200 * gust, 0.5f) * (1 + 0.3f * gust) + 0.45f * edgeOfLeft,
                right.Band(airRight, 480 + 200 * swirl, 0.5f) * (1 + 0.3f * swirl) + 0.45f * edgeOfRight);
        }).Loop(1);
    }

    public static Wave Overtake(Noise chance)
    {
        var passing = new Oscillator();
        var muffle = new Filter();
        // The pitch drops from 178 to 118 Hz between 0.15 and 0.4 s, around the loudest moment at
        // 0.24 s, as when an engine passes by.
        var engine = Wave.Mono(0.7f, t => muffle.Low(passing.Saw(Mix(178, 118, Ramp(t, 0.15f, 0.4f))), 900) * Swell(t, 0.24f, 0, 0.4f));
        return Air(chance, 0.7f, t => Mix(chance.Between(1700, 1750), 520, Ramp(t, 0.12f, 0.45f)), t => Swell(t, 0.22f, 0, 0.45f))
            .Add(engine, -13)
            .FadeEnds();
    }

    /// <summary>Air is drawn in, then the bike stands there, in tune with the music.</summary>
    public static Wave Respawn(Noise chance) =>
        Air(chance, 0.34f, t => Glide(t, 0.34f, 600, 5200), t => MathF.Pow(t / 0.34f, 3)).Louder(-8)
            .Add(Thump(65, 0.28f, 2), -2, 0.32f)
            .Add(Notes(Synths.Stab, chance, 0.045f, 0.12f, 74, 81, 86), -3, 0.32f)
            .Add(Notes(Keys.Bell, chance, 0.045f, 0.4f, 86, 93, 98), -8, 0.34f)
            .FadeEnds(end: 0.1f);

    static Func<float> Squeal(Noise chance, float hertz)
    {
        var (rubber, tread, ring) = (new Oscillator(), new Filter(), new Filter());
        // Derived from the pitch, so that voices of different pitch waver independently: 905 takes
        // 905 and 906, 668 takes 668 and 669. Voices only 1 Hz apart would share a drift.
        var (pitch, grip) = (new Noise((uint)hertz), new Noise((uint)hertz + 1));
        return () =>
        {
            var now = hertz * (1 + 0.05f * pitch.Drift(6) + 0.02f * chance.White());
            var tone = rubber.Pulse(now, 0.28f);
            // The ringing band stays at 2.1 times the nominal pitch while the tone wanders, so the
            // second harmonic moves nearer to it and away again, and the colour changes with the
            // pitch.
            return (tread.Low(tone, 3200) * 0.35f + ring.Band(tone, hertz * 2.1f, 3) * 0.5f) * (0.65f + 0.35f * grip.Drift(13));
        };
    }
}
