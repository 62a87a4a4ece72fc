using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Game.Tests;

public sealed class RoadMixTests
{
    [Theory]
    [InlineData(false, false, 1, 0)]
    [InlineData(false, false, 4, -5)]
    [InlineData(false, true, 4, 0)]
    [InlineData(true, false, 4, -10)]
    public void The_road_makes_room_for_the_music(bool isAirborne, bool isChanging, float seconds, float decibels)
    {
        App.Reset();
        var mixer = new AudioMixer { VolumeParameter = "Road" };
        var mix = new RoadMix(new RoadMixConfig
        {
            Usual = new() { Mixer = mixer },
            Steady = new() { Mixer = mixer, Volume = -5 },
            Air = new() { Mixer = mixer, Volume = -10 },
            StepBack = 0.5f,
        });
        mix.Follow(isAirborne: false, isChanging: true, 0.02f);
        mix.Follow(isAirborne, isChanging, seconds);
        FrameLoop.RunFrames(60);
        mixer.TryGetParameter("Road", out var heard);
        Assert.Equal(decibels, heard, 0.01f);
    }
}
