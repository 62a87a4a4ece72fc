using Dova.Engine;

namespace Dova.Music.Compositions;

/// <summary>Times count sixteenths.</summary>
public readonly record struct Note(float Start, float Length, float Pitch, float Force = 0.75f, float Decibels = 0);

/// <summary>Patterns hold one sign for each sixteenth: a dash holds the note, a dot is a rest, ~ strikes the last note again.</summary>
public sealed record Phrase(IReadOnlyList<Note> Notes, int Length)
{
    public static readonly Phrase Nothing = new([], 0);

    const string Strokes = "Xxo", Tones = "123456789", Steps = "0123456789ABCDEF";

    public static Phrase Beat(string strokes, int pitch) => new([.. Hits(strokes, Strokes)
        .Select(hit => new Note(hit.Start, hit.Length, pitch, hit.Sign switch { 'X' => 1, 'x' => 0.75f, _ => 0.35f }))], strokes.Length);

    /// <summary>Steps above the root of the present chord. What the chord leaves open, the scale decides.</summary>
    public static Phrase Bass(Harmony harmony, Scale scale, string degrees, int lowest) => new([.. Hits(degrees, "13578").Select(hit =>
    {
        var chord = harmony.At(hit.Start);
        var root = lowest + ((chord.Bass - lowest) % 12 + 12) % 12;
        var third = chord.Steps.Contains(3) ? 3 : 4;
        var seventh = chord.Has(root + 11) || (!chord.Has(root + 10) && !scale.Has(root + 10)) ? 11 : 10;
        var step = hit.Sign switch { '3' => third, '5' => 7, '7' => seventh, '8' => 12, _ => 0 };
        return new Note(hit.Start, hit.Length, root + step);
    })], degrees.Length);

    /// <summary>Tones of the present chord, counted upwards.</summary>
    public static Phrase Arpeggio(Harmony harmony, string tones, int centre) => new([.. Hits(tones, Tones).Select(hit =>
    {
        var chord = harmony.At(hit.Start).Around(centre);
        var index = Tones.IndexOf(hit.Sign);
        return new Note(hit.Start, hit.Length, chord[index % chord.Length] + 12 * (index / chord.Length));
    })], tones.Length);

    public static Phrase Chords(Harmony harmony, string strokes, int centre) => new([.. Hits(strokes, Strokes)
        .SelectMany(hit => harmony.At(hit.Start).Around(centre)
            .Select(pitch => new Note(hit.Start, hit.Length, pitch, hit.Sign switch { 'X' => 0.9f, 'x' => 0.65f, _ => 0.35f })))], strokes.Length);

    /// <summary>Steps of the scale. Higher notes are sung out.</summary>
    public static Phrase Tune(Harmony harmony, Scale scale, string steps, int lowest) => new([.. Hits(steps, Steps).Select(hit =>
    {
        var index = Steps.IndexOf(hit.Sign) - 1;
        return new Note(hit.Start, hit.Length, scale.Step(index, lowest, harmony.At(hit.Start)), 0.66f + 0.018f * index);
    })], steps.Length);

    public Phrase Then(Phrase next) =>
        new([.. Notes, .. next.Notes.Select(note => note with { Start = note.Start + Length })], Length + next.Length);

    /// <summary>Brings it to a level, from which it grows over its length. What is played softly also sounds softer.</summary>
    public Phrase Swell(float decibels, float growth, int length) => new([.. Notes.Select(note =>
    {
        var now = decibels + growth * note.Start / length;
        return note with { Decibels = now, Force = note.Force + 0.02f * now };
    })], length);

    /// <summary>A second voice: always the next tone of the chord that lies at least a third lower.</summary>
    public Phrase Beneath(Harmony harmony) => this with { Notes = [.. Notes.Select(note =>
    {
        var chord = harmony.At((int)note.Start);
        var pitch = note.Pitch - 3;
        while (!chord.Has((int)pitch))
            pitch--;
        return note with { Pitch = pitch };
    })] };

    static IEnumerable<(int Start, int Length, char Sign)> Hits(string pattern, string signs)
    {
        var last = '.';
        for (var i = 0; i < pattern.Length; i++)
        {
            if (pattern[i] is '.' or '-')
                continue;
            var sign = pattern[i] == '~' ? last : pattern[i];
            if (!signs.Contains(sign))
                throw new ContentException($"'{pattern[i]}' is no sign of a pattern that reads {signs}.");
            last = sign;
            var end = i + 1;
            while (end < pattern.Length && pattern[end] == '-')
                end++;
            yield return (i, end - i, sign);
        }
    }
}
