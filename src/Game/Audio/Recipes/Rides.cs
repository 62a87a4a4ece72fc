using Dova.Engine.Audio.Synthesis;
using static Dova.Audio.Recipes.Strokes;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static System.MathF;

namespace Dova.Audio.Recipes;

/// <summary>What each vehicle sounds like at its cruising speed; the game bends the pitch.</summary>
static class Rides
{
    /// <summary>Rubber on the road: a hush with the hum of its tread.</summary>
    public static Wave Tyres(Noise chance)
    {
        var (hush, hum, tread) = (new Filter(), new Filter(), new Oscillator());
        return Wave.Mono(3.5f, _ => hush.Band(chance.Pink(), 780, 0.6f) + 0.1f * hum.Low(tread.Saw(196 + 3 * chance.Drift(4)), 700)).Loop(0.5f);
    }

    /// <summary>A chain that runs without load.</summary>
    public static Wave Chain(Noise chance)
    {
        var links = new Filter();
        return Wave.Mono(2.5f, t => links.Band(chance.White() * Decay(t % 0.025f, 0.012f), 3400, 2.5f)).Loop(0.5f);
    }

    /// <summary>Hard little wheels that roar through a wooden deck, and clack over a joint now and then.</summary>
    public static Wave Board(Noise chance)
    {
        var (deck, grain, bearing, joint) = (new Filter(), new Filter(), new Filter(), new Filter());
        return Wave.Mono(4.5f, t =>
        {
            var (road, since) = (chance.Pink() * (0.85f + 0.15f * chance.Drift(23)), t % 0.8f);
            var clack = Decay(since, 0.04f) + (since > 0.07f ? Decay(since - 0.07f, 0.04f) : 0);
            return 1.3f * deck.Band(road, 240, 1.6f) + grain.Band(road, 900, 0.8f) + 0.12f * bearing.Band(chance.White(), 3900, 4)
                + 1.2f * joint.Band(chance.White() * clack, 1100, 2);
        }).Loop(0.5f);
    }

    /// <summary>A small electric motor over soft tyres.</summary>
    public static Wave Scooter(Noise chance)
    {
        var (motor, poles, hush, belt) = (new Oscillator(), new Oscillator(), new Filter(), new Filter());
        return Wave.Mono(4.5f, t => 0.1f * motor.Sine(587.3f * (1 + 0.004f * Sin(Tau * 4 * t)), 0.2f * poles.Sine(146.8f))
            + hush.Band(chance.Pink(), 520, 0.7f) + 0.1f * belt.Band(chance.White(), 3000, 1.5f)).Loop(0.5f);
    }

    /// <summary>Two fields that beat against each other, in tune with the music.</summary>
    public static Wave Hover(Noise chance)
    {
        var (low, beside, fifth, soft, air) = (new Oscillator(), new Oscillator(), new Oscillator(), new Filter(), new Filter());
        return Wave.Mono(3.5f, t => soft.Low(low.Saw(146.8f) + beside.Saw(148.8f) + 0.6f * fifth.Saw(220), 900 + 350 * Sin(Tau * 6 * t))
            + 0.8f * air.Band(chance.Pink(), 2400, 1.2f)).Loop(0.5f);
    }

    public static Wave Jet(Noise chance)
    {
        var (left, right, chest, first, second) = (new Filter(), new Filter(), new Filter(), new Oscillator(), new Oscillator());
        return Wave.Stereo(4.5f, _ =>
        {
            var roar = chest.Band(chance.Pink(), 210, 0.8f) * (1 + 0.2f * chance.Drift(9));
            return (roar + left.Band(chance.Pink(), 1300, 0.5f) + 0.025f * first.Sine(1760),
                roar + right.Band(chance.Pink(), 1400, 0.5f) + 0.025f * second.Sine(1767));
        }).Loop(0.5f);
    }

    /// <summary>The ribs of a steel deck under the wheels.</summary>
    public static Wave Grating(Noise chance)
    {
        var plate = new StruckBody(196, 0.12f, 0.5f, StruckBody.Plate);
        return Wave.Mono(3.5f, t => plate.Ring(chance.White() * Decay(t % 0.02f, 0.012f))).Loop(0.5f);
    }

    /// <summary>A sole that slaps the road and scuffs along it.</summary>
    public static Wave Push(Noise chance) =>
        Air(chance, 0.24f, t => Glide(t, 0.2f, 2300, 900), t => Swell(t, 0.02f, 0.04f, 0.17f))
            .Add(Thump(chance.Between(105, 125), 0.09f), -3).FadeEnds();
}
