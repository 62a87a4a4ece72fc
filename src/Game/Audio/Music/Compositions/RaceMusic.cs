/*
 * Writes the race song in six sections of eight bars. Harmonies and tunes are static fields that
 * count from the start of their own section; Compose creates the song and passes it to the Add
 * methods, each of which fills one named layer. They chain sections with Then, from the first bar
 * on, or put a phrase in its place with At and the section constants. A change to the form
 * therefore concerns the constants, Whole and each chain.
 */
using static Dova.Music.Compositions.Drums;
using static Dova.Music.Compositions.Instruments;
using static Dova.Music.Compositions.Phrase;

namespace Dova.Music.Compositions;

/// <summary>160 beats a minute in B minor: riff, verse, chorus, a breath, chorus, riff; 48 bars, 72 seconds.</summary>
public static class RaceMusic
{
    const string Drums = "drums", Bass = "bass", Chords = "chords", Hook = "lead", LastLap = "last lap";
    const int Riff = 0, Verse = 8, Chorus = 16, Breath = 24, SecondChorus = 32, Outro = 40;

    /// <summary>
    /// Eight names for the eight bars of a section. The closing space keeps the last name apart
    /// from the next when Whole joins them.
    /// </summary>
    const string RiffNames = "Bm Bm G A Bm Bm Em F#m ", ChorusNames = "Bm G D A Bm G Em F#7 ",
        BreathNames = "G A Bm D G A F#sus F#7 ", OutroNames = "Bm Bm G A Bm Bm F#sus F#7 ";

    static readonly Harmony RiffChords = new(RiffNames), ChorusChords = new(ChorusNames);
    static readonly Harmony BreathChords = new(BreathNames), OutroChords = new(OutroNames);
    /// <summary>
    /// In the order of the form, where the verse has the riff's chords, hence RiffNames twice: six
    /// times eight bars make 48.
    /// </summary>
    static readonly Harmony Whole = new(RiffNames + RiffNames + ChorusNames + BreathNames + ChorusNames + OutroNames);

    static readonly Phrase RiffCall = Melody("F#3:3 A3:3 E3:2 F#3:4 D3:2 B2:2 | B2:1 B2:1 B2:2 B2:1 B2:1 B2:2 D3:4 E3:4");
    static readonly Phrase RiffAnswer = Melody("G2:3 G2:3 G2:2 G2:1 G2:1 G2:2 D3:4 | A2:3 A2:3 A2:2 E3:4 A2:1 A2:1 A2:2");
    static readonly Phrase RiffTurn = Melody("F#2:3 F#2:3 F#2:2 F#2:1 F#2:1 F#2:2 B2:4 | F#2:3 F#2:3 F#2:2 F#2:8");

    static readonly Phrase VerseTune = Melody("""
        -:4 B4:3 D5:3 E5:2 D5:4 | B4:6 A4:2 B4:8 | -:4 B4:3 D5:3 E5:2 F#5:4 | E5:10 C#5:6
        -:4 B4:3 D5:3 E5:2 D5:4 | F#5:6 E5:2 D5:8 | -:4 E5:3 G5:3 F#5:2 E5:4 | F#5:10 C#5:6
        """);

    /// <summary>
    /// Each bar must add up to 16 sixteenths, as the motif does with 3+3+2+4+2+2, or the bars after
    /// it slip against the chords.
    /// </summary>
    static readonly Phrase ChorusTune = Melody($"""
        {Motif.Call} | B4:6 -:2 D5:4 E5:4 | F#5:3 A5:3 E5:2 F#5:4 A5:2 B5:2 | A5:6 E5:2 C#5:6 E5:2
        {Motif.Call} | B4:6 -:2 D5:4 G5:4 | G5:3 B5:3 F#5:2 G5:4 E5:2 G5:2 | F#5:6 E5:2 C#5:4 A#4:4
        """);

    static readonly Phrase BreathTune = Melody("""
        F#5:6 A5:6 E5:4 | F#5:8 E5:4 C#5:4 | F#5:6 A5:6 E5:4 | F#5:16
        G5:6 B5:6 F#5:4 | E5:8 C#5:8 | B4:8 C#5:8 | A#4:4 C#5:4 E5:4 F#5:4
        """);

    static readonly Phrase CounterTune = Melody("""
        D5:16 | D5:8 B4:8 | A4:8 D5:8 | C#5:16 | D5:16 | D5:8 G5:8 | E5:16 | E5:8 C#5:8
        """);

    public static Song Compose()
    {
        var song = new Song("race", tempo: 160, bars: 48);
        AddDrums(song);
        AddBass(song);
        AddChords(song);
        AddLead(song);
        AddLastLap(song);
        return song;
    }

    static void AddDrums(Song song)
    {
        const string broken = "X.........x.....", rolling = "....X..o.o..X..o", straight = "X...x...X...x...", march = "....X.......X..o";
        const string eighths = "X.x.X.x.X.x.X.xo";
        // Then starts a part where the one before it ends, so a changed length moves all that
        // follow. The pattern of nothing but dots plays no notes but still takes up its time,
        // which keeps the second chorus in place.
        var kick = Groove(broken, "X.....x...x.....").Times(2).Then(Beat(straight, 8))
            .Then(Beat("X...............", 6)).Then(Beat("................", 2))
            .Then(Beat(straight, 8)).Then(Groove(broken, "X..x..x.X.x.x.x."));
        var snare = Groove(rolling, "....X..o.x..XxXX").Then(Groove(rolling, "....X...x.xxXXXX")).Then(Groove(march, "....X...X...X.XX"))
            .Then(Beat("........x.......", 6)).Then(Beat("x...x...x...x...", 1)).Then(Beat("x.x.x.x.xxxxXXXX", 1))
            .Then(Groove(march, "....X...X...X.XX")).Then(Groove(rolling, "....X..x..X.XXXX"));
        // One bar, half of it rest: 8+2+2+2+2. It is laid over the last bar before the first
        // chorus and over the last bar of the song.
        var roll = Melody("-:8 D3:2 D3:2 A2:2 F#2:2");
        song.Pulse = kick;
        // The riser's 32 sixteenths from bar 30 end where the second chorus starts at 32; those of
        // 16 fill the single bars 7, 15 and 47 before a section or the end.
        song.Play(Drums, Kick, kick, new(-19) { Room = -34 })
            .Play(Drums, Snare, snare, new(-21) { Room = -15, Floor = 130 })
            .Play(Drums, Clap, InChoruses(Beat("....X.......X...", 8)), new(-25) { Room = -10, Floor = 400 })
            .Play(Drums, Hat, Beat(eighths, 24).Then(Beat("..x...x...x...x.", 8)).Then(Beat(eighths, 16)),
                new(-33, 0.25f) { Room = -26, Floor = 3000 })
            .Play(Drums, OpenHat, InChoruses(Beat("..X...X...X...X.", 8)), new(-30, -0.2f) { Room = -24, Floor = 3000 })
            .Play(Drums, Crash, Strikes(16, Riff, Verse, Chorus, Chorus + 4, Breath, SecondChorus, SecondChorus + 4, Outro),
                new(-29, -0.35f) { Room = -14, Floor = 900 })
            .Play(Drums, Tom, roll.At(Chorus - 1).And(roll.At(47)), new(-26, 0.2f) { Room = -12 })
            .Play(Drums, Riser, Strikes(32, Breath + 6).And(Strikes(16, Verse - 1, Chorus - 1, 47)), new(-27) { Room = -12, Floor = 250 });
    }

    static void AddBass(Song song)
    {
        var gallop = Phrase.Bass(RiffChords, "1-.11-1-.11-8-5-");
        // One phrase for each section, each with that section's chords, in the order of the form.
        // The breath thins out to one long root for each bar.
        song.Play(Bass, DriveBass, gallop
                .Then(Phrase.Bass(RiffChords, "1--1--1-1-1-8-7-"))
                .Then(Phrase.Bass(ChorusChords, "1-8-1-8-1-8-1-8-"))
                .Then(Phrase.Bass(BreathChords, "1---------------"))
                .Then(Phrase.Bass(ChorusChords, "1-8-1-8-1-8-5-8-"))
                .Then(Phrase.Bass(OutroChords, "1-.11-1-.11-8-5-")),
            new(-20) { Room = -40, Pump = 5, Floor = 38 });
    }

    static void AddChords(Song song)
    {
        // Six bars, with the last two left open: RiffAnswer completes it at the start of the song,
        // and RiffTurn, which stays on F#, in the outro.
        var riff = RiffCall.Then(RiffAnswer).Then(RiffCall);
        var wall = PowerChords(ChorusChords, "1-----1-----1---");
        var chug = PowerChords(RiffChords, "1.111.111.111-..");
        var guitars = riff.Then(RiffAnswer).Then(chug).And(InChoruses(wall)).And(riff.Then(RiffTurn).At(Outro));
        // The same part twice, far left and far right. PowerChord detunes its strings at random,
        // which lets the two differ and sound wide.
        song.Play(Chords, PowerChord, guitars, new(-23.5f, -0.8f) { Room = -18, Floor = 110 })
            .Play(Chords, PowerChord, guitars, new(-23.5f, 0.8f) { Room = -18, Floor = 110 })
            .Play(Chords, Stab, InChoruses(Phrase.Chords(ChorusChords, "..X...X..X..X...", 66)),
                new(-25) { Room = -12, Pump = 4, Floor = 200 })
            .Play(Chords, Pad, Phrase.Chords(BreathChords, "X---------------", 62).At(Breath),
                new(-26) { Room = -8, Pump = 3, Floor = 150 })
            .Play(Chords, Pluck, Sparkle(RiffChords).Times(2).And(Sparkle(BreathChords).At(Breath)).And(Sparkle(OutroChords).At(Outro)),
                new(-30, -0.15f) { Room = -12, Echo = -7, Floor = 300 });
    }

    /// <summary>
    /// Beneath comes before At, because ChorusChords counts from the start of the chorus and not of
    /// the song.
    /// </summary>
    static void AddLead(Song song) => song
        .Play(Hook, Lead, VerseTune.At(Verse).And(InChoruses(ChorusTune)), new(-20) { Room = -14, Echo = -15, Floor = 180 })
        .Play(Hook, Lead, ChorusTune.Beneath(ChorusChords).At(SecondChorus), new(-25, 0.4f) { Room = -12, Floor = 220 })
        .Play(Hook, Bell, BreathTune.At(Breath), new(-23, 0.1f) { Room = -8, Echo = -9, Floor = 250 })
        .Play(Hook, Strings, CounterTune.At(SecondChorus), new(-28, -0.4f) { Room = -8, Floor = 250 });

    static void AddLastLap(Song song)
    {
        // Runs through all sections and so needs Whole. A digit beyond the chord's tones wraps an
        // octave up: on a triad, 4 is the first tone plus 12 and 6 the third plus 12.
        song.Play(LastLap, Strings, Arpeggio(Whole, "4343535343436353", 74), new(-25, -0.3f) { Room = -12, Floor = 400 })
            .Play(LastLap, Clap, Beat("X...X...X...X.x.", 48), new(-29, 0.2f) { Room = -14, Floor = 500 })
            .Play(LastLap, Ride, Beat("X.xxX.xxX.xxX.xx", 48), new(-34, -0.4f) { Room = -20, Floor = 4000 })
            .Play(LastLap, Bell, InChoruses(ChorusTune.Up(12)), new(-29, 0.3f) { Room = -10, Echo = -12, Floor = 600 });
    }

    static Phrase InChoruses(Phrase phrase) => phrase.At(Chorus).And(phrase.At(SecondChorus));
    static Phrase Sparkle(Harmony harmony) => Arpeggio(harmony, "1.3.2.4.3.5.4.2.", 74);
    /// <summary>
    /// Roots are enough, since the PowerChord instrument adds the fifth and octave itself. The
    /// lowest pitch of 40 puts them between 40 and 51, so a B becomes 47.
    /// </summary>
    static Phrase PowerChords(Harmony harmony, string strokes) => Phrase.Bass(harmony, strokes, lowest: 40);
}
