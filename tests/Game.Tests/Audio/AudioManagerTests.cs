/*
 * Checks muting and pausing through AudioManager. Three mixers with two parameter names stand for
 * the sound and interface groups, and the tests read the mixers' volumes, the listener's volume
 * and the logged warnings after each call.
 */
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Game.Tests;

public sealed class AudioManagerTests
{
    readonly AudioMixer sounds = new() { VolumeParameter = "Sounds" };
    /// <summary>
    /// Shares its parameter with sounds but starts at -6, which shows that unmuting gives back each
    /// mixer's own level and not a common 0.
    /// </summary>
    readonly AudioMixer moreSounds = new() { VolumeParameter = "Sounds", Volume = -6 };
    readonly AudioMixer ui = new() { VolumeParameter = "Ui" };
    readonly List<string> warnings = [];
    readonly AudioManager manager;

    public AudioManagerTests()
    {
        App.Reset();
        // Subscribed before the manager is made, so a warning from its constructor would be
        // counted too.
        Log.Written += entry => warnings.Add(entry.Text);
        manager = new AudioManager(new AudioConfig
        {
            AudioMixers = [sounds, moreSounds, ui],
            SoundsVolumeExposedVarableName = "Sounds",
            UiVolumeExposedVarableName = "Ui",
            MusicVolumeExposedVarableName = "Music",
        });
    }

    [Fact]
    public void A_group_is_muted_on_every_mixer_and_given_back()
    {
        manager.MuteSounds(true);
        // MuteSounds takes the interface along; MuteGameSoundsOnly below leaves it at 0.
        Assert.Equal([-81, -81, -81], Volumes);
        manager.MuteSounds(false);
        manager.MuteGameSoundsOnly(true);
        Assert.Equal([-81, -81, 0], Volumes);
        manager.MuteGameSoundsOnly(false);
        Assert.Equal([0, -6, 0], Volumes);
    }

    [Fact]
    public void A_name_that_no_mixer_has_is_reported_once_and_mutes_nothing()
    {
        manager.MuteMusic(true);
        Assert.Equal([0, -6, 0], Volumes);
        Assert.Equal(["[AudioManager] Music is not exposed on any mixer of AudioConfig, muting it does nothing"], warnings);
    }

    [Fact]
    public void Everything_is_silent_until_every_holder_has_let_go()
    {
        var (first, second) = (new object(), new object());
        manager.PauseAll(first);
        // Pausing twice with one holder counts once, since a single UnpauseAll has to release it.
        // The second holder still keeps everything silent.
        manager.PauseAll(first);
        manager.PauseAll(second);
        manager.UnpauseAll(first);
        Assert.Equal(0, AudioListener.Volume);
        manager.UnpauseAll(second);
        Assert.Equal(1, AudioListener.Volume);
    }

    /// <summary>
    /// In the order sounds, moreSounds, ui. The fallback of 1 matches no expected level, so a
    /// missing parameter fails the test.
    /// </summary>
    float[] Volumes => [.. new[] { sounds, moreSounds, ui }.Select(mixer => mixer.TryGetParameter(mixer.VolumeParameter, out var volume) ? volume : 1)];
}
