using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Music;
using Weftline;

namespace Dova.Game.Tests.Audio;

public sealed class LevelAudioControllerTests
{
    readonly MusicConfig music;
    readonly LevelLoadingLocker locker = new();
    readonly ReverbZone zone;
    RacetrackCurve? curve;

    public LevelAudioControllerTests()
    {
        App.Reset();
        var state = new MixerSnapshot { Mixer = new AudioMixer() };
        music = new MusicConfig
        {
            MenuMusicEvent = SilentRecording.Event(isMusic: true),
            RaceMusicEvent = SilentRecording.Event(isMusic: true),
            FinishMusicEvent = SilentRecording.Event(isMusic: true),
            DefaultMusic = state, LowpassMusic = state, ReverbMusic = state, NoSoundsMusic = state,
        };
        zone = new SceneObject("Zone").AddComponent<ReverbZone>();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_part_of_a_race_has_its_music(bool hasOwnMusic)
    {
        var own = hasOwnMusic ? SilentRecording.Event(isMusic: true) : null;
        var level = Start(own);
        using (var loading = locker.Lock())
        {
            level.OnRaceInitialized(() => curve, () => 0);
            Assert.False(music.MenuMusicEvent.IsPlaying);
            loading.Complete();
        }
        FrameLoop.RunFrames(2);
        Assert.True(music.MenuMusicEvent.IsPlaying);

        level.OnRaceStarted();
        Assert.False(music.MenuMusicEvent.IsPlaying);
        Assert.Equal((hasOwnMusic, !hasOwnMusic), (own?.IsPlaying == true, music.RaceMusicEvent.IsPlaying));

        level.OnRaceFinished(0);
        Assert.True(music.FinishMusicEvent.IsPlaying);
        level.Dispose();
        FrameLoop.RunFrames(60);
        Assert.Equal(0, Sounds.Count);
    }

    [Fact]
    public void Menu_music_that_plays_is_not_started_again()
    {
        music.MenuMusicEvent.PlayMusic();
        Start(null).OnRaceInitialized(() => curve, () => 0);
        FrameLoop.RunFrames(2);
        Assert.Equal(1, Sounds.Count);
    }

    [Fact]
    public void The_acoustics_follow_the_stretch_under_the_player()
    {
        var level = Start(null);
        level.OnRaceInitialized(() => curve, () => 0);
        curve = new RacetrackCurve { ReverbPreset = ReverbPreset.Tunnel };
        level.LateTick();
        Assert.Equal((true, ReverbPreset.Tunnel), (zone.Enabled, zone.Preset));
        curve.ReverbPreset = ReverbPreset.Off;
        level.LateTick();
        Assert.False(zone.Enabled);
        (curve.ReverbPreset, curve) = (ReverbPreset.Hall, null);
        level.LateTick();
        Assert.False(zone.Enabled);
    }

    LevelAudioController Start(SoundEvent? levelMusic) => new Scope("level", builder =>
    {
        builder.AddInstance(locker);
        builder.AddInstance(music);
        builder.Add<MusicManager>();
        builder.Add<LevelAudioController>().With(levelMusic).With(zone);
    }).Resolve<LevelAudioController>();
}
