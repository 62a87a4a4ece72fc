/*
 * Writes the music of the finish: a loop in Compose, and two openings of two bars that lead into
 * it. Phrases and harmonies are built once as static fields and placed by bar, so each part must
 * keep to the order of chords in Whole: First, First, Second, First. Parts are grouped into the
 * layers calm, groove and fanfare. Opening records both openings and names their layers by
 * outcome, so that a player can choose between them.
 */
using Dova.Engine.Audio;
using static Dova.Music.Compositions.Drums;
using static Dova.Music.Compositions.Instruments;
using static Dova.Music.Compositions.Phrase;

namespace Dova.Music.Compositions;

/// <summary>
/// 120 beats a minute in D major. Two short openings end on the dominant, so both fall into the same loop:
/// after a victory with all its layers, after a defeat without the fanfare. 32 bars, 64 seconds.
/// </summary>
public static class FinishMusic
{
    const string Calm = "calm", Groove = "groove", Fanfare = "fanfare";

    /// <summary>
    /// The space at the end matters, as the strings are joined in Whole: without it "A" and "D"
    /// would become "AD", which Chord.Parse rejects. Each string holds eight chords of one bar.
    /// </summary>
    const string FirstNames = "D A/C# Bm G D A/C# G A ", SecondNames = "G A Bm D/F# G A D Asus ";

    static readonly Harmony First = new(FirstNames), Second = new(SecondNames);
    /// <summary>
    /// Four times eight bars, 512 sixteenths: the full length of the loop.
    /// </summary>
    static readonly Harmony Whole = new(FirstNames + FirstNames + SecondNames + FirstNames);

    /// <summary>
    /// Lengths are in sixteenths, and each bar written out here adds up to 16, as 3 + 3 + 2 + 8 in
    /// the first. Another sum would shift the tune against First.
    /// </summary>
    static readonly Phrase Anthem = Melody($"""
        F#5:3 A5:3 E5:2 F#5:8 | E5:6 C#5:2 A4:8 | {Motif.Call} | D5:6 B4:2 D5:8
        F#5:3 A5:3 E5:2 F#5:4 A5:4 | C#6:6 A5:2 E5:8 | B5:3 A5:3 G5:2 D5:4 G5:4 | E5:6 F#5:2 E5:8
        """);

    /// <summary>
    /// Goes with Second. Its last bar, E then D over Asus, holds the suspended fourth that pulls
    /// back to the anthem.
    /// </summary>
    static readonly Phrase Bridge = Melody("""
        B4:4 D5:4 G5:8 | C#5:4 E5:4 A5:8 | F#5:6 E5:2 D5:8 | F#5:6 D5:2 A4:8
        B4:4 D5:4 G5:8 | C#5:4 E5:4 A5:8 | A5:6 F#5:2 D5:8 | E5:8 D5:8
        """);

    public static Song Compose()
    {
        // 16 + 8 + 8 bars. The thinner pattern in the middle falls under the bridge.
        var kick = Beat("X...x...X...x...", 16).Then(Beat("X.......X.....x.", 8)).Then(Beat("X...x...X...x...", 8));
        var stabs = Phrase.Chords(First, "X.....X...X.....", 62);
        var second = Anthem.Beneath(First);
        // The same kick phrase is the Pulse and the Kick part, so change both together. Anthem
        // sounds at bars 0, 8 and 24 and Bridge at 16, where Whole has their chords. Clap and
        // stabs rest during the bridge and return at 24, when the bell joins an octave above the
        // tune.
        return new Song("finish", tempo: 120, bars: 32) { Pulse = kick }
            .Play(Calm, ElectricPiano, Phrase.Chords(Whole, "X--x--x-X--x--x-", 64), new(-23, -0.15f) { Room = -14, Floor = 130 })
            .Play(Calm, Pad, Phrase.Chords(Whole, "X---------------", 62), new(-27) { Room = -8, Pump = 3, Floor = 160 })
            .Play(Calm, Marimba, Arpeggio(Whole, "1.3.2.4.3.5.4.3.", 74), new(-28, 0.3f) { Room = -12, Echo = -11, Floor = 250 })
            .Play(Groove, DriveBass, Phrase.Bass(Whole, "1-.1.-8-1-.1.-5-"), new(-21) { Room = -40, Pump = 5, Floor = 38 })
            .Play(Groove, Kick, kick, new(-21) { Room = -32 })
            .Play(Groove, Clap, Beat("....X.......X...", 16).And(Beat("....X.......X...", 8).At(24)), new(-25) { Room = -12, Floor = 350 })
            .Play(Groove, Hat, Beat("x.X.x.X.x.X.x.Xo", 32), new(-30, 0.25f) { Room = -24, Floor = 3500 })
            .Play(Groove, Shaker, Beat("xoxoxoxoxoxoxoxo", 32), new(-33, -0.3f) { Room = -20, Floor = 3000 })
            .Play(Groove, Crash, Strikes(16, 0, 8, 16, 24), new(-29, -0.3f) { Room = -14, Floor = 900 })
            .Play(Fanfare, Brass, Anthem.And(Anthem.At(8)).And(Bridge.At(16)).And(Anthem.At(24)),
                new(-21, 0.1f) { Room = -12, Echo = -18, Floor = 180 })
            .Play(Fanfare, Brass, second.At(8).And(Bridge.Beneath(Second).At(16)).And(second.At(24)),
                new(-25, -0.3f) { Room = -12, Floor = 200 })
            .Play(Fanfare, Stab, stabs.Times(2).And(stabs.At(24)), new(-27) { Room = -12, Pump = 4, Floor = 220 })
            .Play(Fanfare, Bell, Anthem.Up(12).At(24), new(-31, 0.35f) { Room = -8, Echo = -10, Floor = 500 });
    }

    /// <summary>Both openings side by side: only the layers of one ever sound.</summary>
    public static RecordedPart[] Opening() => [.. Named("victory", Victory()), .. Named("defeat", Defeat())];

    /// <summary>
    /// Both openings have a groove layer, so the prefix keeps the names apart: "groove" becomes
    /// "victory groove" or "defeat groove".
    /// </summary>
    static IEnumerable<RecordedPart> Named(string outcome, Song song) =>
        song.Record().Select(layer => layer with { Name = $"{outcome} {layer.Name}" });

    static Song Victory()
    {
        var call = Melody("F#5:3 A5:3 E5:2 F#5:4 A5:4 | B5:3 D6:3 B5:2 C#6:8");
        // One bar of D, then half a bar each of G and A, 32 sixteenths in all. The call reaches
        // its C# just as A begins, at sixteenth 24.
        var chords = new Harmony("D G:8 A:8");
        // The brass plays in three voices: applying Beneath a second time finds the voice below
        // the second one. The snare fills the last half bar with a roll that leads into the loop.
        return new Song("victory", tempo: 120, bars: 2, loops: false) { Pulse = Beat("X.......X.......", 2) }
            .Play(Fanfare, Brass, call, new(-20) { Room = -12, Floor = 180 })
            .Play(Fanfare, Brass, call.Beneath(chords), new(-23, -0.3f) { Room = -12, Floor = 180 })
            .Play(Fanfare, Brass, call.Beneath(chords).Beneath(chords), new(-24, 0.3f) { Room = -12, Floor = 180 })
            .Play(Groove, DriveBass, Phrase.Bass(chords, "1-----1-1-------"), new(-22) { Floor = 38 })
            .Play(Groove, Kick, Beat("X.....x.X.......", 1).Then(Beat("X.....x.X.x.x.x.", 1)), new(-21) { Room = -26 })
            .Play(Groove, Snare, Beat("........X.......", 1).Then(Beat("X.......xxxxXXXX", 1)), new(-22) { Room = -12, Floor = 130 })
            .Play(Groove, Crash, Strikes(16, 0), new(-25) { Room = -12, Floor = 800 })
            .Play(Fanfare, Bell, Melody("-:16 | -:8 A5:2 C#6:2 E6:2 A6:2"), new(-27, 0.2f) { Room = -8, Floor = 400 });
    }

    /// <summary>
    /// Keys play rich chords while the bass reads plain ones with the same roots and lengths.
    /// Change both harmonies together, or the bass will leave the chords.
    /// </summary>
    static Song Defeat() => new Song("defeat", tempo: 120, bars: 2, loops: false)
        .Play(Calm, ElectricPiano, Phrase.Chords(new("Bm9 Em9:8 A9sus:8"), "X-------x-------", 62), new(-20) { Room = -10, Floor = 110 })
        .Play(Calm, Strings, Melody("F#5:3 D5:3 E5:2 B4:8 | G4:8 A4:8"), new(-25, -0.1f) { Room = -8, Floor = 180 })
        .Play(Calm, Marimba, Melody("F#5:3 D5:3 E5:2 B4:8 | G4:3 B4:3 D5:2 E5:8"), new(-22, 0.1f) { Room = -10, Echo = -14, Floor = 180 })
        .Play(Groove, RoundBass, Phrase.Bass(new("Bm Em:8 A:8"), "1-------1-------"), new(-22) { Floor = 38 })
        .Play(Groove, Kick, Beat("X.......x.......", 2), new(-26) { Room = -20 });
}
