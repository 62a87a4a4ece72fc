/*
 * Checks that the levels' content leads to songs that fit, and that the notation of a song becomes
 * the right notes or a telling fault. The content tests go from a level to its music event and on
 * to the song's recipe. The notation tests write a small sheet, which Read takes through SongSheet
 * and Score to the phrase of the player Lead.
 */
using Dova.Audio;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Music.Compositions;

namespace Dova.Game.Tests;

public sealed class SongTests
{
    public SongTests() => App.Reset();

    [Fact]
    public void Each_level_has_a_song_and_the_next_another()
    {
        var order = Assets.Require<DoubleSequenceLevelsConfig>("levels/order");
        // The first main level is appended again so that the step from the last one back to it is
        // compared too.
        SoundEvent[] songs = [.. order.BaseSequence.Concat(order.MainSequence).Append(order.MainSequence[0])
            .Select(level => LevelFiles.MusicOf(level.Id)!)];
        Assert.All(songs, song => Assert.NotNull(SoundLibrary.SongOf(song)));
        Assert.DoesNotContain(songs.Zip(songs.Skip(1)), pair => pair.First == pair.Second);
        Assert.True(songs.Distinct().Count() >= 5);
    }

    [Fact]
    public void All_songs_can_be_read_and_lift_the_last_lap()
    {
        foreach (var name in SongRecipe.Names)
        {
            var sheet = SongRecipe.Read(name);
            Assert.True(new Song(sheet).Length > 0, name);
            Assert.All(sheet.Form.SelectMany(section => section.Plays.Keys), player => Assert.Contains(player, sheet.Band.Keys));
        }
        // A recipe is named like its recording without "-music". At least one player's stem has to
        // be a layer of the level's music event.
        foreach (var level in LevelFiles.Names)
            Assert.Contains(SongRecipe.Read(SoundLibrary.SongOf(LevelFiles.MusicOf(level)!)!.Recording.Replace("-music", "")).Band.Values,
                player => LevelFiles.MusicOf(level)!.Layers.Any(layer => layer.Name == player.Stem));
    }

    [Fact]
    public void Patterns_repeat_end_in_a_fill_and_follow_the_chords()
    {
        var notes = Read("""
            "Key": "A minor",
            "Band": { "Lead": { "Reads": "Tune", "Pitch": "A4" } },
            "Form": [
              { "Name": "one", "Chords": "Am E7", "Plays": { "Lead": "1---7~~~ / 7-......" } },
              { "Name": "two", "Like": "one", "Level": -6, "Plays": { "Lead": "0---|" } }
            ]
            """).Notes;
        // Eight steps repeat within the sixteen of a chord, and the part behind the slash replaces
        // the last repeat. Over Am the 7 is 79, over E7 it is 80, the G sharp of that chord. The
        // second section starts at 2 * 16 = 32, and its 0 is 67, one step of the scale below 1.
        Assert.Equal([69, 79, 79, 79, 79, 69, 79, 79, 79, 79, 69, 80, 80, 80, 80, 80, 67], notes.Select(note => note.Pitch));
        Assert.Equal((32, 4, -6), (notes[^1].Start, notes[^1].Length, notes[^1].Decibels));
    }

    [Theory]
    [InlineData("Am", "1--y", "'y'")]
    [InlineData("Am", "1-----------------", "doesn't fit")]
    [InlineData("Hm", "1", "'H'")]
    public void What_is_wrong_with_a_song_is_named(string chords, string pattern, string told)
    {
        var fault = Assert.Throws<ContentException>(() => Read($$"""
            "Band": { "Lead": { "Reads": "Tune" } },
            "Form": [{ "Name": "one", "Chords": "{{chords}}", "Plays": { "Lead": "{{pattern}}" } }]
            """));
        Assert.Contains(told, fault.Message);
    }

    /// <summary>
    /// The outer braces are added here, so a sheet is passed as bare members.
    /// </summary>
    static Phrase Read(string sheet) => new Score(Json.Read<SongSheet>($"{{{sheet}}}")!).Read("Lead");
}
