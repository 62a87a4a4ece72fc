/*
 * Writes the menu song as a stack of tracks in three named layers: warmth, groove and melody. The
 * harmonies and tunes are built once as static fields, and Compose places them in the song with
 * Then, And and At. The form is home, home, away, home, eight bars each, and harmony, bass and
 * tunes all have to keep to it.
 */
using static Dova.Music.Compositions.Drums;
using static Dova.Music.Compositions.Instruments;
using static Dova.Music.Compositions.Phrase;

namespace Dova.Music.Compositions;

/// <summary>96 beats a minute in D major, lightly swung: an evening in the garage; 32 bars, 80 seconds.</summary>
public static class MenuMusic
{
    const string Warmth = "warmth", Groove = "groove", Tune = "melody";

    /// <summary>
    /// The space at the end is needed, because the strings are joined into Whole and the last chord
    /// would otherwise run into the next name.
    /// </summary>
    const string HomeNames = "Dmaj9 Bm9 Gmaj9 A9sus Dmaj9 Bm9 Em9 A9sus ", AwayNames = "Gmaj9 F#m7 Bm9 D9 Gmaj9 F#m7 Em9 A9sus ";

    static readonly Harmony Home = new(HomeNames), Away = new(AwayNames), Whole = new(HomeNames + HomeNames + AwayNames + HomeNames);

    static readonly Phrase HomeTune = Melody($"""
        {Motif.Calm} | F#5:6 D5:2 B4:8 | -:4 A4:2 B4:2 D5:4 F#5:4 | E5:12 -:4
        {Motif.Calm} | F#5:6 A5:2 B5:8 | -:4 B5:2 A5:2 F#5:4 D5:4 | E5:14 -:2
        """);

    static readonly Phrase AwayTune = Melody("""
        B4:6 D5:2 F#5:8 | E5:6 C#5:2 A4:8 | D5:6 F#5:2 A5:8 | F#5:6 E5:2 D5:8
        B4:6 D5:2 F#5:8 | E5:6 F#5:2 A5:8 | G5:4 F#5:4 E5:4 D5:4 | E5:12 -:4
        """);

    public static Song Compose()
    {
        var kick = Beat("X.....x.X.......", 8).At(8).And(Beat("X.........x.....", 8).At(16)).And(Beat("X.....x.X......x", 8).At(24));
        var walk = Phrase.Bass(Home, "1----.1-5--.8-5-");
        // Follows the order of Whole, section by section; a section moved in one must move in the
        // other, or the bass plays roots of other chords.
        var bass = Phrase.Bass(Home, "1-------5-------").Then(walk).Then(Phrase.Bass(Away, "1----.1-----5---")).Then(walk);
        // Marimba and guitar take turns with the tune, at bars 0 and 8, then 16 and 24. The bell's
        // second voice is found with Beneath before At moves it, because Home counts from its own
        // start.
        return new Song("menu", tempo: 96, bars: 32, swing: 0.22f) { Pulse = kick }
            .Play(Warmth, ElectricPiano, Phrase.Chords(Whole, "X-----x---x-----", 62), new(-21, -0.1f) { Room = -12, Floor = 110 })
            .Play(Warmth, Pad, Phrase.Chords(Whole, "X---------------", 66), new(-28) { Room = -6, Pump = 2, Floor = 200 })
            .Play(Warmth, SoftGuitar, Arpeggio(Whole, "..1.2.3...4.3.2.", 62), new(-25, 0.45f) { Room = -12, Echo = -16, Floor = 140 })
            .Play(Groove, RoundBass, bass, new(-20) { Room = -36, Pump = 3, Floor = 36 })
            .Play(Groove, Kick, kick, new(-23) { Room = -30 })
            .Play(Groove, Rim, Beat("....X.......X..o", 8).And(Beat("....X.......X..o", 8).At(16)),
                new(-29, 0.1f) { Room = -12, Floor = 200 })
            .Play(Groove, Snare, Beat("....x..o....x...", 8).At(8).And(Beat("....x..o....x..o", 8).At(24)),
                new(-26) { Room = -12, Floor = 160 })
            .Play(Groove, Shaker, Beat("x.oxx.oxx.oxx.ox", 32), new(-32, -0.35f) { Room = -20, Floor = 2500 })
            .Play(Groove, Hat, Beat("..x...x...x...xo", 8).At(8).And(Beat("..x...x...x...xo", 8).At(24)),
                new(-33, 0.3f) { Room = -18, Floor = 3500 })
            .Play(Tune, Marimba, HomeTune.And(AwayTune.At(16)), new(-23, 0.12f) { Room = -10, Echo = -12, Floor = 180 })
            .Play(Tune, SoftGuitar, HomeTune.At(8).And(HomeTune.At(24)), new(-21, -0.12f) { Room = -11, Echo = -15, Floor = 150 })
            .Play(Tune, Bell, HomeTune.Beneath(Home).Up(12).At(24), new(-29, 0.35f) { Room = -6, Echo = -9, Floor = 300 });
    }
}
