/*
 * Records a song once, on construction, and measures it against fixed limits. The stems are added
 * up into two waves, Usual without the last lap's stem and Whole with all of them; the sound is
 * measured mostly on Usual, the tune mostly on the notes of the sheet. Describe writes the
 * findings into a report. SharedShapes and SpectralDistance compare two songs by the tune and the
 * bands that the constructor has stored.
 */
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;

namespace Dova.Play;

/// <summary>A song as it is heard, and what can be measured on it.</summary>
sealed class PerformedSong
{
    const string Leading = "lead", Lift = "last lap";

    /// <summary>
    /// What released music of many styles has on average in seven bands from 20 Hz to 16 kHz, in decibels below the whole, and how
    /// far a style may be off.
    /// </summary>
    static readonly float[] Balance = [-11, -5, -7, -8, -11, -14, -19];
    /// <summary>
    /// Exclusive at both ends: the first band, meant to be at -11, passes between -15.5 and -6.5.
    /// </summary>
    const float Freedom = 4.5f;

    /// <summary>Decibels from which two sections sound different, and seconds after which the ear wants something new.</summary>
    const float Change = 1.5f, Dull = 30;

    /// <summary>Semitones from note to note of the first four notes of the motif, of which the scale may bend each by one.</summary>
    static readonly int[] Motif = [3, -5, 2];

    readonly Note[] tune;
    readonly float[] bands;
    readonly Song song;
    readonly TimeSpan work;

    public PerformedSong(string name)
    {
        (Name, Sheet) = (name, SongRecipe.Read(name));
        song = new Song(Sheet);
        // Processor time of all threads, so that recording in parallel counts as if one core had
        // done it.
        var before = Environment.CpuUsage.TotalTime;
        var stems = song.Record();
        work = Environment.CpuUsage.TotalTime - before;
        (Usual, Whole) = (new Wave(song.Length), new Wave(song.Length));
        foreach (var stem in stems)
        {
            Whole.Add(stem.Wave);
            if (stem.Name != Lift)
                Usual.Add(stem.Wave);
        }
        tune = [.. Tune()];
        TuneAbove = Above(stems);
        bands = BandsOf(Usual);
    }

    /// <summary>Decibels by which the tune rises above the band, in its best third of an octave at the usual moment.</summary>
    float TuneAbove { get; }

    public string Name { get; }
    public SongSheet Sheet { get; }

    /// <summary>As it is heard for most of a race, and with what the last stretch adds.</summary>
    public Wave Usual { get; }
    public Wave Whole { get; }

    public void Describe(Report report)
    {
        report.Add(Name, $"{Sheet.Key}, {Sheet.Tempo} beats a minute, {Usual.Seconds:0.0} s; recorded in {work.TotalSeconds:0.0} s of one core");
        var loudness = Loudness.Integrated(Usual);
        var range = Loudness.Range(Usual);
        report.Check($"{Name}: loudness, LUFS; range, LU", $"{loudness:0.0}; {range:0.0}", loudness is > -19 and < -15 && range > 3);
        report.Add($"{Name}: the last lap lifts it by, LU", $"{Loudness.Integrated(Whole) - loudness:0.0}");
        DescribeForm(report);
        report.Add($"{Name}: crest, dB; sides against middle, dB", $"{Crest():0.0}; {Width(0):0.0}, below 120 Hz {Width(120):0.0}");
        var balance = Octaves().ToArray();
        report.Check($"{Name}: dB in 40 100 250 600 1500 4000 10000 Hz", string.Join(" ", balance.Select(level => $"{level:0}")),
            balance.Zip(Balance).All(pair => Math.Abs(pair.First - pair.Second) < Freedom));
        DescribeTune(report);
        report.Check($"{Name}: the seam against the steepest step, dB", $"{Seam():0.0}", Seam() < -3);
    }

    /// <summary>Sections that sound alike count as one: it would grow dull.</summary>
    void DescribeForm(Report report)
    {
        var sections = Sections()
            .Select(part => (part.Name, part.Wave.Seconds, Loudness: Loudness.Integrated(part.Wave), Bands: BandsOf(part.Wave))).ToArray();
        report.Add($"{Name}: sections, LUFS", string.Join(", ", sections.Select(part => $"{part.Name} {part.Loudness:0.0}")));
        // Apart leaves loudness out, so that is added on its own. The 0 in front gives the first
        // section an entry too, which keeps both arrays in step.
        var changes = sections.Zip(sections.Skip(1), (one, next) =>
            Math.Abs(one.Loudness - next.Loudness) + Apart(one.Bands, next.Bands)).Prepend(0).ToArray();
        report.Add($"{Name}: each section against the one before, dB", string.Join(" ", changes.Select(change => $"{change:0.0}")));
        var (longest, same) = (0f, 0f);
        // Sections of 12, 10 and 15 s with changes of 0, 0.8 and 2.1 dB give runs of 12, 22 and 15
        // s: the third starts afresh, and the longest is 22.
        for (var i = 0; i < sections.Length; i++)
            longest = Math.Max(longest, same = sections[i].Seconds + (changes[i] < Change ? same : 0));
        report.Check($"{Name}: longest without a change, s", $"{longest:0}", longest < Dull);
    }

    void DescribeTune(Report report)
    {
        var steps = Steps().Where(step => step != 0).Select(Math.Abs).ToArray();
        report.Add($"{Name}: tune", $"{tune.Length} notes from {tune.Min(note => note.Pitch)} to {tune.Max(note => note.Pitch)}, "
            + $"{tune.Length / Usual.Seconds:0.0} a second, steps {Share(1, 2)} %, thirds {Share(3, 4)} %, leaps {Share(5, 99)} %");
        report.Check($"{Name}: the tune above the band, dB", $"{TuneAbove:0.0}", TuneAbove > 3);
        // Repeated notes stay in here, since the motif's notes must follow each other directly.
        // Steps of 4, -5 and 1 still count, as each is off by one at most.
        var intervals = Steps();
        var motifs = Enumerable.Range(0, Math.Max(0, intervals.Length - Motif.Length + 1))
            .Count(i => Motif.Select((step, j) => Math.Abs(intervals[i + j] - step)).All(off => off <= 1));
        report.Check($"{Name}: motifs", motifs, motifs >= 2);
        var clashes = Clashes().ToArray();
        report.Check($"{Name}: clashes with the chords", clashes.Length == 0 ? "none" : string.Join(", ", clashes), clashes.Length == 0);

        int Share(int from, int to) => 100 * steps.Count(step => step >= from && step <= to) / Math.Max(1, steps.Length);
    }

    /// <summary>What the ear follows: in each section the first of those who play a tune there.</summary>
    IEnumerable<Note> Tune()
    {
        var (start, score) = (0, new Score(Sheet));
        var singers = Sheet.Band.Where(member => member.Value is { Reads: Reading.Tune, IsSecondVoice: false, Stem: Leading })
            .Select(member => score.Read(member.Key).Notes).ToArray();
        foreach (var section in Sheet.Form)
        {
            var end = start + Sheet.ChordsOf(section).Length;
            // A note belongs to the section in which it starts, even if it rings on. The order of
            // the band decides: once a singer has a note here, those after him are passed over. A
            // section without any adds nothing.
            foreach (var note in singers.Select(notes => notes.Where(note => note.Start >= start && note.Start < end))
                .FirstOrDefault(notes => notes.Any()) ?? [])
                yield return note;
            start = end;
        }
    }

    static float Above(RecordedPart[] stems)
    {
        var (lead, others) = (new Wave(0), new Wave(0));
        foreach (var stem in stems.Where(stem => stem.Name != Lift))
            (stem.Name == Leading ? lead : others).Add(stem.Wave);
        var (tune, band) = (Spectrum.Thirds(lead), Spectrum.Thirds(others));
        // A hundredth of the power at the loudest moment, which is 20 dB below it. Quieter moments
        // are left out, so that pauses in the tune don't pull the result down.
        var usual = tune.Select(row => row.Sum()).Max() / 100;
        var rises = tune.Zip(band).Where(rows => rows.First.Sum() > usual)
            .Select(rows => Enumerable.Range(12, 14).Max(third => rows.First[third] / rows.Second[third])).Order().ToArray();
        // The middle one of the sorted rises, so that a few extremes don't matter. They are ratios
        // of power: 2 gives 3 dB. At least one moment must have passed, or there is no middle to
        // read.
        return 10 * MathF.Log10(rises[rises.Length / 2]);
    }

    int[] Steps() => [.. tune.Zip(tune.Skip(1), (one, next) => (int)(next.Pitch - one.Pitch))];

    /// <summary>Held notes a semitone above a tone of the chord, and those of another scale, whoever sings them.</summary>
    IEnumerable<string> Clashes()
    {
        var (score, scale) = (new Score(Sheet), Scale.Parse(Sheet.Key));
        return Sheet.Band.Where(member => member.Value.Reads == Reading.Tune)
            .SelectMany(member => Clashes(score.Read(member.Key).Notes, scale).Select(place => $"{member.Key} in {place}"));
    }

    IEnumerable<string> Clashes(IReadOnlyList<Note> sung, Scale scale)
    {
        var start = 0;
        foreach (var section in Sheet.Form)
        {
            var harmony = Sheet.ChordsOf(section);
            foreach (var note in sung.Where(note => note.Start >= start && note.Start < start + harmony.Length))
                for (var at = (int)note.Start - start; at < Math.Min(note.Start - start + note.Length, harmony.Length); at += 4)
                {
                    var (chord, pitch) = (harmony.At(at), (int)note.Pitch);
                    var held = Math.Min(note.Start - start + note.Length, harmony.Length) - at;
                    // Over a C major chord in that key a held F clashes, being a semitone above E,
                    // but D doesn't: it is in the scale and no semitone above a tone of the chord.
                    if (held >= 4 && !chord.Has(pitch) && (chord.Has(pitch - 1) || !scale.Has(pitch)))
                        yield return $"{section.Name} bar {at / Harmony.Bar + 1} sixteenth {at % Harmony.Bar + 1}";
                }
            start += harmony.Length;
        }
    }

    IEnumerable<(string Name, Wave Wave)> Sections()
    {
        var at = 0;
        foreach (var section in Sheet.Form)
        {
            // Multiplied before it is divided, to lose less to rounding, and as a long, because
            // samples times sixteenths can exceed an int.
            var end = at + (int)((long)song.Length * Sheet.ChordsOf(section).Length / Harmony.Bar / Sheet.Bars);
            var part = new Wave(end - at);
            Usual.Left.AsSpan(at..Math.Min(end, Usual.Length)).CopyTo(part.Left);
            Usual.Right.AsSpan(at..Math.Min(end, Usual.Length)).CopyTo(part.Right);
            yield return (section.Name, part);
            at = end;
        }
    }

    float Crest() => Units.Decibels(Usual.Peak() / MathF.Sqrt(Usual.Left.Average(value => value * value)));

    /// <summary>
    /// Power of the channels' difference against that of their sum: sides half as strong as the
    /// middle give -6 dB. With 0 the whole sound counts, otherwise what a low-pass leaves of it.
    /// </summary>
    float Width(float below)
    {
        var (middle, sides, lowMiddle, lowSides) = (0.0, 0.0, new Filter(), new Filter());
        for (var i = 0; i < Usual.Length; i++)
        {
            var (mid, side) = (Usual.Left[i] + Usual.Right[i], Usual.Left[i] - Usual.Right[i]);
            if (below > 0)
                (mid, side) = (lowMiddle.Low(mid, below), lowSides.Low(side, below));
            (middle, sides) = (middle + mid * mid, sides + side * side);
        }
        return (float)(10 * Math.Log10((sides + 1e-9) / (middle + 1e-9)));
    }

    IEnumerable<float> Octaves()
    {
        var edges = new[] { 20f, 60, 150, 400, 1000, 2500, 6000, 16000 };
        var total = bands.Sum(band => MathF.Pow(10, band / 10));
        // The bands are in decibels and must become power again before they can be added. One on
        // an edge goes to the upper range, and a range with half of the whole power gives -3 dB.
        return edges.Zip(edges.Skip(1), (from, to) => 10 * MathF.Log10(Enumerable.Range(0, Spectrum.Bands)
            .Where(band => Spectrum.Hertz(band) >= from && Spectrum.Hertz(band) < to).Sum(band => MathF.Pow(10, bands[band] / 10)) / total));
    }

    /// <summary>
    /// How far the left channel jumps from its last sample back to its first, as when the song
    /// repeats; 0 dB is as much as its steepest step elsewhere.
    /// </summary>
    float Seam()
    {
        var steepest = Enumerable.Range(1, Usual.Length - 1).Max(i => Math.Abs(Usual.Left[i] - Usual.Left[i - 1]));
        return Units.Decibels(Math.Abs(Usual.Left[0] - Usual.Left[^1]) / steepest);
    }

    /// <summary>The share of the tune's turns, three steps with their lengths each, that the other one takes too.</summary>
    public float SharedShapes(PerformedSong other)
    {
        var (mine, its) = (Shapes().ToHashSet(), other.Shapes().ToHashSet());
        // Measured by the smaller set, so that a short tune taken whole gives 1: 5 shared of 20
        // and 50 give 0.25.
        return (float)mine.Intersect(its).Count() / Math.Max(1, Math.Min(mine.Count, its.Count));
    }

    IEnumerable<(int, int, int, int)> Shapes()
    {
        var steps = Steps();
        // Made of steps, not pitches, so a tune moved to another key keeps its shapes. Fewer than
        // four notes give none.
        for (var i = 0; i + 2 < steps.Length; i++)
            yield return (steps[i], steps[i + 1], steps[i + 2], (int)(tune[i + 2].Start - tune[i].Start));
    }

    public float SpectralDistance(PerformedSong other) => Apart(bands, other.bands);

    static float[] BandsOf(Wave wave)
    {
        var rows = Spectrum.Thirds(wave);
        // Power is averaged before the logarithm is taken. The small term gives an empty band -120
        // dB instead of minus infinity.
        return [.. Enumerable.Range(0, Spectrum.Bands).Select(band => 10 * MathF.Log10(rows.Average(row => row[band]) + 1e-12f))];
    }

    /// <summary>The usual difference between the bands once both are equally loud.</summary>
    static float Apart(float[] first, float[] second)
    {
        // The two outermost bands at each end don't count. Differences of 1, 3 and 5 dB have an
        // average of 3, which is mere loudness, and leave about 1.6.
        var apart = first.Zip(second, (one, two) => one - two).Skip(2).SkipLast(2).ToArray();
        var loudness = apart.Average();
        return MathF.Sqrt(apart.Average(band => (band - loudness) * (band - loudness)));
    }
}
