using Dova.Engine;

namespace Dova.Music.Compositions;

/// <summary>A song as its file in content/audio/songs describes it: who plays, and section by section what.</summary>
public sealed class SongSheet
{
    /// <summary>Beats a minute.</summary>
    public float Tempo = 120;

    /// <summary>Its home and its scale, such as "A minor".</summary>
    public string Key = "C major";

    /// <summary>By which share of a sixteenth every second one comes late.</summary>
    public float Swing;

    public bool Loops = true;

    /// <summary>Stems that the game silences at times. All others are recorded as one.</summary>
    public string[] Apart = ["last lap"];

    /// <summary>By the names that the sections call them.</summary>
    public Dictionary<string, Player> Band = [];

    /// <summary>Tunes and grooves that several play or that come again, by names of their own.</summary>
    public Dictionary<string, string> Lines = [];

    public SongSection[] Form = [];

    /// <summary>Everything in bars, in the order in which it is played.</summary>
    public int Bars => Form.Sum(section => ChordsOf(section).Length) / Harmony.Bar;

    public Harmony ChordsOf(SongSection section) => new(Of(section, from => from.Chords) ?? "");

    public string PatternOf(SongSection section, string player)
    {
        var pattern = Of(section, from => from.Plays.GetValueOrDefault(player)) ?? "";
        return Lines.GetValueOrDefault(pattern, pattern);
    }

    public float LevelOf(SongSection section) => Of(section, from => from.Level) ?? 0;

    T? Of<T>(SongSection section, Func<SongSection, T?> value)
    {
        while (true)
        {
            if (value(section) is { } own || section.Like.Length == 0)
                return value(section);
            section = Array.Find(Form, other => other.Name == section.Like && other != section)
                ?? throw new ContentException($"The section '{section.Name}' is like '{section.Like}', which isn't there.");
        }
    }
}

public sealed class SongSection
{
    public string Name = "";

    /// <summary>The section whose values hold where this one gives none.</summary>
    public string Like = "";

    /// <summary>"Am F:8 G:8": a bar each, unless a number of sixteenths follows.</summary>
    public string? Chords;

    /// <summary>Decibels by which all play softer or louder, and by which they grow until its end.</summary>
    public float? Level;
    public float Growth;

    /// <summary>Patterns, or names of lines, by player. The others rest.</summary>
    public Dictionary<string, string> Plays = [];
}

/// <summary>One of the band: the instrument, how it reads its patterns, and how it sits in the mix.</summary>
public sealed class Player
{
    /// <summary>The group that it belongs to.</summary>
    public string Stem = "drums";

    /// <summary>A name of <see cref="Orchestra"/>; without one, the player's own.</summary>
    public string? Instrument;

    public Reading Reads;

    /// <summary>Chords lie around it, basses and tunes count upwards from it.</summary>
    public string Pitch = "C4";

    /// <summary>Plays the next tone of the chord that lies at least a third below what is written.</summary>
    public bool IsSecondVoice;

    /// <summary>Milliseconds by which it lies behind the beat, and between the tones of a chord that it strums.</summary>
    public float Late;
    public float Strum;

    /// <summary>LUFS; the rest are decibels relative to it.</summary>
    public float Loudness;
    public float Pan;
    public float Room = -16;
    public float Echo = Silent;

    /// <summary>How far it steps back for every stroke of the bass drum.</summary>
    public float Pump;

    /// <summary>Everything below is taken away, in hertz.</summary>
    public float Floor = 30;

    public const float Silent = -60;
}

/// <summary>What the signs of a pattern stand for.</summary>
public enum Reading
{
    /// <summary>X, x and o: strong, normal and ghost strokes.</summary>
    Beat,
    /// <summary>The same, with the whole chord.</summary>
    Chords,
    /// <summary>1 3 5 7 8: steps above the root of the chord.</summary>
    Bass,
    /// <summary>1 to 9: tones of the chord, counted upwards.</summary>
    Arpeggio,
    /// <summary>1 to F: steps of the scale, counted upwards; 0 is the one below.</summary>
    Tune,
}
