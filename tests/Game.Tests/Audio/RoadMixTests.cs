/*
 * Checks how RoadMix sets the volumes of road and music for the moment it is told to follow, and
 * that End gives both back. Each test feeds Follow with time, then Heard runs frames until the
 * transitions are over and reads both mixers. Road and music have a mixer each, so the same
 * parameter name doesn't make them clash.
 */
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Game.Tests;

public sealed class RoadMixTests
{
    readonly AudioMixer road = new() { VolumeParameter = "Volume" }, music = new() { VolumeParameter = "Volume" };
    readonly RoadMixConfig config;

    public RoadMixTests()
    {
        App.Reset();
        config = new() { Usual = Moment(0, 0), Steady = Moment(-5, 0), Wreck = Moment(-10, -3) };
    }

    /// <summary>
    /// With no moment given, the time without change decides: after 1 s the usual mix still holds,
    /// after 4 s the steady one takes the road to -5, and ongoing change keeps it at 0.
    /// </summary>
    [Theory]
    [InlineData(false, false, 1, 0, 0)]
    [InlineData(false, false, 4, -5, 0)]
    [InlineData(false, true, 4, 0, 0)]
    [InlineData(true, false, 4, -10, -3)]
    public void Road_and_music_make_room(bool isWrecked, bool isChanging, float seconds, float roadDecibels, float musicDecibels)
    {
        var mix = new RoadMix(config);
        mix.Follow(null, isChanging: true, 0.02f);
        mix.Follow(isWrecked ? config.Wreck : null, isChanging, seconds);
        Assert.Equal((roadDecibels, musicDecibels), Heard());
        mix.End();
        Assert.Equal((0, 0), Heard());
    }

    [Fact]
    public void Whoever_leads_the_music_otherwise_is_left_alone()
    {
        // The music stands at -4 before the mix begins. Its snapshots are on top, so the wreck
        // adds -3 to make -7, and End takes back just that share.
        new MixerSnapshot { Mixer = music, Volume = -4 }.TransitionTo(0);
        var mix = new RoadMix(config);
        mix.Follow(config.Wreck, isChanging: false, 0.02f);
        Assert.Equal((-10, -7), Heard());
        mix.End();
        Assert.Equal((0, -4), Heard());
    }

    RideMoment Moment(float roadDecibels, float musicDecibels) => new()
    {
        Road = new() { Mixer = road, Volume = roadDecibels },
        Music = new() { Mixer = music, Volume = musicDecibels, IsOnTop = true },
    };

    (float Road, float Music) Heard()
    {
        FrameLoop.RunFrames(60);
        road.TryGetParameter("Volume", out var ofRoad);
        music.TryGetParameter("Volume", out var ofMusic);
        return (MathF.Round(ofRoad, 2), MathF.Round(ofMusic, 2));
    }
}
