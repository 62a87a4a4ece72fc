/*
 * Compares the tuning of each effect that is a cue with each level song and lists the pairs that
 * are too foreign, so a failure names them all.
 */
using Dova.Audio;
using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Game.Tests;

public sealed class TuningTests
{
    [Fact]
    public void What_is_won_in_a_race_is_in_tune_with_every_song()
    {
        App.Reset();
        var sour = from cue in SoundFiles.Load("effects").Where(SoundFiles.IsCue)
                   let tuning = new Tuning(Effects.All[cue.Recording].Draw(new Noise(1)))
                   from song in SoundLibrary.LevelSongs
                   where tuning.Foreign(song) > Tuning.Sour
                   select $"{cue.Name} in {song}: {tuning.Foreign(song):0.00}";
        Assert.Empty(sour);
    }
}
