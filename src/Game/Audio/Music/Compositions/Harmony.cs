using Dova.Engine;

namespace Dova.Music.Compositions;

public sealed record Chord(int Root, int Bass, int[] Steps)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9], ["add9"] = [0, 2, 4, 7], ["madd9"] = [0, 2, 3, 7], ["m9"] = [0, 2, 3, 7, 10],
        ["maj9"] = [0, 2, 4, 7, 11], ["9"] = [0, 2, 4, 7, 10], ["5"] = [0, 7], ["sus"] = [0, 5, 7], ["9sus"] = [0, 2, 5, 7, 10],
    };

    /// <summary>Reads names such as F#m7, Bbmaj9 or D/F#.</summary>
    public static Chord Parse(string name)
    {
        var parts = name.Split('/');
        var letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (!Kinds.TryGetValue(parts[0][letters..], out var steps))
            throw new ContentException($"'{name}' is no chord that the band knows.");
        var root = Pitch.Parse(parts[0][..letters]);
        return new(root, parts.Length > 1 ? Pitch.Parse(parts[1]) : root, steps);
    }

    /// <summary>Whether a pitch is one of its tones, in any octave.</summary>
    public bool Has(int pitch) => Steps.Contains(((pitch - Root) % 12 + 12) % 12);

    /// <summary>Every tone in the octave around the centre: shared tones stay where they are, the others move by a step.</summary>
    public int[] Around(int centre) =>
        [.. Steps.Select(step => centre - 6 + ((Root + step - centre + 6) % 12 + 12) % 12).Order()];
}

/// <summary>Chords in a row, each a bar long unless a number of sixteenths follows its name.</summary>
public sealed class Harmony
{
    /// <summary>Sixteenths.</summary>
    public const int Bar = 16;

    readonly List<(int Start, Chord Chord)> chords = [];

    public Harmony(string names)
    {
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = name.Split(':');
            chords.Add((Length, Chord.Parse(parts[0])));
            Length += parts.Length > 1 ? int.Parse(parts[1]) : Bar;
        }
    }

    public int Length { get; private set; }
    public Chord At(int sixteenth) => chords.Last(chord => chord.Start <= sixteenth).Chord;
}

/// <summary>The seven notes that a song is at home in.</summary>
public sealed record Scale(int Home, int[] Steps)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11], ["minor"] = [0, 2, 3, 5, 7, 8, 10], ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10], ["lydian"] = [0, 2, 4, 6, 7, 9, 11], ["hijaz"] = [0, 1, 4, 5, 7, 8, 10],
    };

    /// <summary>Reads names such as "F# minor".</summary>
    public static Scale Parse(string name) => name.Split(' ') is [var home, var kind] && Kinds.TryGetValue(kind, out var steps)
        ? new(Pitch.Parse(home), steps)
        : throw new ContentException($"'{name}' is no key: it is a note and one of {string.Join(", ", Kinds.Keys)}.");

    public bool Has(int pitch) => Steps.Contains(((pitch - Home) % 12 + 12) % 12);

    /// <summary>
    /// A step above the first home note from the lowest pitch on. Where the chord has it raised, as the dominant of a minor key does,
    /// so has the tune.
    /// </summary>
    public int Step(int index, int lowest, Chord chord)
    {
        var pitch = lowest + ((Home - lowest) % 12 + 12) % 12 + (index < 0 ? Steps[^1] - 12 : Steps[index % 7] + 12 * (index / 7));
        return !chord.Has(pitch) && chord.Has(pitch + 1) && !Has(pitch + 1) ? pitch + 1 : pitch;
    }
}

public static class Pitch
{
    const string Letters = "C D EF G A B";

    /// <summary>F#5 is 78; without an octave, F# is 6.</summary>
    public static int Parse(string name)
    {
        var sign = name.Length > 1 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0;
        var octave = name.Length > 1 + Math.Abs(sign) ? name[^1] - '0' + 1 : 0;
        return name.Length > 0 && name[0] != ' ' && Letters.IndexOf(name[0]) is >= 0 and var letter
            ? letter + sign + 12 * octave
            : throw new ContentException($"'{name}' is no pitch.");
    }
}
