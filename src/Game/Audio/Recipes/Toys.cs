using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Audio.Recipes;

static class Toys
{
    /// <summary>A rubber duck that quacks a tune over two notes of a marimba, round and round.</summary>
    public static Wave DuckSong(Noise chance)
    {
        const float Step = 0.16f;
        float[] tune = [74, 74, 81, 78, 76, 76, 78, 69, 74, 74, 81, 83, 81, 78, 76, 78];
        var wave = new Wave(0);
        for (var i = 0; i < tune.Length; i++)
        {
            wave.Add(Quack(tune[i], Step * 0.8f), 0, i * Step);
            if (i % 2 == 0)
                wave.Add(Keys.Marimba(i % 8 < 4 ? 50 : 57, Step, 0.6f, chance), -5, i * Step);
        }
        return wave.Wrap(Frames(tune.Length * Step));
    }

    /// <summary>A reed in a narrow beak. It opens while the note lasts.</summary>
    static Wave Quack(float note, float seconds)
    {
        var (reed, throat, beak) = (new Oscillator(), new Filter(), new Filter());
        return Wave.Mono(seconds + 0.04f, t =>
        {
            var tone = reed.Pulse(Hertz(note) * Ratio(-3 * Decay(t, 0.07f)), 0.2f);
            var open = throat.Band(tone, Glide(t, seconds, 800, 1600), 3) + 0.7f * beak.Band(tone, 2700, 4);
            return open * Swell(t, 0.008f, seconds - 0.008f, 0.04f);
        }).ToFullScale();
    }
}
