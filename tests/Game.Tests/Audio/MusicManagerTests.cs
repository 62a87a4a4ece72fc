/*
 * Drives a MusicManager through a row of state changes on one shared mixer, where each of the four
 * snapshots has its own volume, so that the number read at the end tells which state is on.
 */
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Music;

namespace Dova.Game.Tests;

public sealed class MusicManagerTests
{
    readonly AudioMixer mixer = new() { VolumeParameter = "Music" };

    /// <summary>
    /// Going back remembers a single step: "low reverb previous previous" goes -1, -2, -1 and stays
    /// at -1. In "low low previous" the repeated request counts as a step, so it ends on -1 and not
    /// on 0.
    /// </summary>
    [Theory]
    [InlineData("low none previous", -1)]
    [InlineData("low low previous", -1)]
    [InlineData("low reverb previous previous", -1)]
    [InlineData("low default", 0)]
    [InlineData("previous", 0)]
    [InlineData("none", -80)]
    public void The_mixer_goes_to_the_state_asked_for_and_one_step_back(string steps, float volume)
    {
        App.Reset();
        var filter = new MusicManager(new MusicConfig
        {
            DefaultMusic = State(0), LowpassMusic = State(-1), ReverbMusic = State(-2), NoSoundsMusic = State(-80),
        });
        foreach (var step in steps.Split(' '))
        {
            Action<float> go = step switch
            {
                "low" => filter.ToLowPassOnMusic,
                "reverb" => filter.ToReverbOnMusic,
                "none" => filter.ToNoSoundsOnMusic,
                "default" => filter.ToDefaultOnMusic,
                _ => filter.ToPreviousStateOnMusic,
            };
            // The frames let the transition of 0.1 s run out before the next step.
            go(0.1f);
            FrameLoop.RunFrames(10);
        }
        mixer.TryGetParameter("Music", out var now);
        Assert.Equal(volume, now);
    }

    MixerSnapshot State(float volume) => new() { Mixer = mixer, Volume = volume };
}
