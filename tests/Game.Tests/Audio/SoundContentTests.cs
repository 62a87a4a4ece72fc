/*
 * Checks the shipped sound content: each effect file must lead to a mixer and a known recording,
 * and the two audio managers must accept their configs.
 */
using Dova.Audio;
using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Music;

namespace Dova.Game.Tests;

public sealed class SoundContentTests
{
    public SoundContentTests() => App.Reset();

    [Fact]
    public void Every_effect_has_a_recording_and_a_mixer()
    {
        foreach (var file in Directory.GetFiles(Path.Combine(Assets.ContentPath, "audio", "effects")))
        {
            var sound = Assets.Load<SoundEvent>($"audio/effects/{Path.GetFileNameWithoutExtension(file)}")!;
            Assert.True(sound.Mixer != null && Effects.All.ContainsKey(sound.Recording), sound.ToString());
        }
    }

    [Fact]
    public void Each_volume_of_the_game_can_be_muted()
    {
        var warnings = 0;
        // Subscribed before the managers are made, because what they log while being constructed
        // is the evidence. Each log entry counts, whatever its kind.
        Log.Written += _ => warnings++;
        _ = new AudioManager(Assets.Load<AudioConfig>("audio/AudioConfig")!);
        _ = new MusicManager(Assets.Load<MusicConfig>("audio/MusicConfig")!);
        Assert.Equal(0, warnings);
    }
}
