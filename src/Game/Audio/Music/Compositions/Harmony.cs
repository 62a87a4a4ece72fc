namespace Dova.Music.Compositions;

public sealed record Chord(int Root, int Bass, int[] Steps)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["add9"] = [0, 2, 4, 7], ["m9"] = [0, 2, 3, 7, 10], ["maj9"] = [0, 2, 4, 7, 11], ["9"] = [0, 2, 4, 7, 10],
        ["sus"] = [0, 5, 7], ["9sus"] = [0, 2, 5, 7, 10],
    };

    /// <summary>Reads names such as F#m7, A9sus or D/F#.</summary>
    public static Chord Parse(string name)
    {
        var parts = name.Split('/');
        var letters = parts[0].Length > 1 && parts[0][1] == '#' ? 2 : 1;
        var root = Pitch.Parse(parts[0][..letters]);
        return new(root, parts.Length > 1 ? Pitch.Parse(parts[1]) : root, Kinds[parts[0][letters..]]);
    }

    /// <summary>Every tone in the octave around the centre: shared tones stay where they are, the others move by a step.</summary>
    public int[] Around(int centre) =>
        [.. Steps.Select(step => centre - 6 + ((Root + step - centre + 6) % 12 + 12) % 12).Order()];
}

/// <summary>Chords in a row, each a bar long unless a number of sixteenths follows its name.</summary>
public sealed class Harmony
{
    readonly List<(int Start, int Length, Chord Chord)> chords = [];

    public Harmony(string names)
    {
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = name.Split(':');
            var length = parts.Length > 1 ? int.Parse(parts[1]) : 16;
            chords.Add((Length, length, Chord.Parse(parts[0])));
            Length += length;
        }
    }

    public int Length { get; private set; }
    public Chord At(int sixteenth) => chords.Last(chord => chord.Start <= sixteenth % Length).Chord;
}

public static class Pitch
{
    const string Letters = "C D EF G A B";

    /// <summary>F#5 is 78; without an octave, F# is 6.</summary>
    public static int Parse(string name)
    {
        var sharp = name.Length > 1 && name[1] == '#' ? 1 : 0;
        var octave = name.Length > 1 + sharp ? name[^1] - '0' + 1 : 0;
        return Letters.IndexOf(name[0]) + sharp + 12 * octave;
    }
}
