using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;

namespace Dova.Testing;

/// <summary>Which notes a sound is made of, in whatever octave.</summary>
sealed class Tuning
{
    /// <summary>The share of a cue's energy from which it sounds out of tune with a song. Half of a mere noise is.</summary>
    public const float Sour = 0.2f;

    /// <summary>Long enough to tell two low notes apart.</summary>
    const int Size = 32768;

    /// <summary>Hertz between which the ear hears notes rather than a thump or a hiss.</summary>
    const float Lowest = 100, Highest = 5000;

    readonly float[] notes = new float[12];

    public Tuning(Wave sound)
    {
        foreach (var side in new[] { sound.Left, sound.Right })
            for (var start = -Size / 2; start < sound.Length; start += Size / 2)
                if (side.AsSpan(Math.Max(start, 0)..Math.Min(start + Size, side.Length)).ContainsAnyExcept(0))
                    Add(Spectrum.Of(side, start, Size));
    }

    /// <summary>The share of its energy on notes that a song's key doesn't have.</summary>
    public float Foreign(string song)
    {
        var key = Scale.Parse(SongRecipe.Read(song).Key);
        return Enumerable.Range(0, 12).Where(note => !key.Has(note)).Sum(note => notes[note]) / notes.Sum();
    }

    void Add(float[] spectrum)
    {
        for (var i = (int)(Lowest * Size / Units.Rate); i < Highest * Size / Units.Rate; i++)
            notes[(int)MathF.Round(69 + 12 * MathF.Log2((float)i * Units.Rate / Size / 440)) % 12] += spectrum[i] * spectrum[i];
    }
}
