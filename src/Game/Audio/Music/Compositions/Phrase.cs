namespace Dova.Music.Compositions;

/// <summary>Times count sixteenths.</summary>
public readonly record struct Note(float Start, float Length, float Pitch, float Force = 0.75f);

public sealed record Phrase(IReadOnlyList<Note> Notes, int Length)
{
    /// <summary>Reads "F#5:3 A5:5 -:8": pitches with their lengths, a dash being a rest.</summary>
    public static Phrase Melody(string text)
    {
        var (notes, time) = (new List<Note>(), 0);
        foreach (var word in text.Split([' ', '|', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            var length = int.Parse(parts[1]);
            if (parts[0] != "-")
                notes.Add(new(time, length, Pitch.Parse(parts[0])));
            time += length;
        }
        return new(notes, time);
    }

    /// <summary>Reads "X..x.o": strong, normal and ghost strokes.</summary>
    public static Phrase Beat(string strokes, int bars, int pitch = 45)
    {
        var notes = Hits(strokes, bars * 16, "Xxo")
            .Select(hit => new Note(hit.Start, hit.Length, pitch, hit.Sign switch { 'X' => 1, 'x' => 0.75f, _ => 0.3f }));
        return new([.. notes], bars * 16);
    }

    /// <summary>Eight bars: seven of the groove and a fill that leads on.</summary>
    public static Phrase Groove(string strokes, string fill) => Beat(strokes, 7).Then(Beat(fill, 1));

    /// <summary>One note at the start of each of these bars.</summary>
    public static Phrase Strikes(int length, params int[] bars) =>
        new([.. bars.Select(bar => new Note(16 * bar, length, 60, 0.9f))], 16 * bars.Max() + length);

    /// <summary>Reads "1--1--8-": degrees of the present chord, each held over its dashes.</summary>
    public static Phrase Bass(Harmony harmony, string degrees, int lowest = 33)
    {
        var notes = Hits(degrees, harmony.Length, "135789").Select(hit =>
        {
            var chord = harmony.At(hit.Start);
            var root = lowest + ((chord.Bass - lowest) % 12 + 12) % 12;
            var third = chord.Steps.Contains(3) ? 3 : 4;
            var step = hit.Sign switch { '3' => third, '5' => 7, '7' => 10, '8' => 12, '9' => 14, _ => 0 };
            return new Note(hit.Start, hit.Length, root + step);
        });
        return new([.. notes], harmony.Length);
    }

    /// <summary>Reads "1-3-2-4-": tones of the present chord, counted upwards.</summary>
    public static Phrase Arpeggio(Harmony harmony, string tones, int centre)
    {
        var notes = Hits(tones, harmony.Length, "123456789").Select(hit =>
        {
            var chord = harmony.At(hit.Start).Around(centre);
            var index = hit.Sign - '1';
            return new Note(hit.Start, hit.Length, chord[index % chord.Length] + 12 * (index / chord.Length));
        });
        return new([.. notes], harmony.Length);
    }

    public static Phrase Chords(Harmony harmony, string strokes, int centre)
    {
        var notes = Hits(strokes, harmony.Length, "Xxo").SelectMany(hit => harmony.At(hit.Start).Around(centre)
            .Select(pitch => new Note(hit.Start, hit.Length, pitch, hit.Sign == 'X' ? 0.9f : 0.65f)));
        return new([.. notes], harmony.Length);
    }

    public Phrase At(int bar) => new([.. Notes.Select(note => note with { Start = note.Start + 16 * bar })], Length + 16 * bar);
    public Phrase And(Phrase other) => new([.. Notes, .. other.Notes], Math.Max(Length, other.Length));
    public Phrase Then(Phrase next) =>
        And(new Phrase([.. next.Notes.Select(note => note with { Start = note.Start + Length })], Length + next.Length));
    public Phrase Times(int count) => count == 1 ? this : Then(Times(count - 1));
    public Phrase Up(int semitones) => this with { Notes = [.. Notes.Select(note => note with { Pitch = note.Pitch + semitones })] };

    /// <summary>A second voice: always the next tone of the chord that lies at least a third lower.</summary>
    public Phrase Beneath(Harmony harmony) => this with { Notes = [.. Notes.Select(note =>
    {
        var chord = harmony.At((int)note.Start);
        var pitch = note.Pitch - 3;
        while (!chord.Steps.Contains((int)(pitch + 12 - chord.Root) % 12))
            pitch--;
        return note with { Pitch = pitch };
    })] };

    static IEnumerable<(int Start, int Length, char Sign)> Hits(string pattern, int length, string signs)
    {
        for (var i = 0; i < length; i++)
        {
            var sign = pattern[i % pattern.Length];
            if (!signs.Contains(sign))
                continue;
            var end = i + 1;
            while (end < length && pattern[end % pattern.Length] == '-')
                end++;
            yield return (i, end - i, sign);
        }
    }
}
