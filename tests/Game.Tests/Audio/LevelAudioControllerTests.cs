/*
 * Follows the music and reverb of a level through a race, using silent recordings. Start builds a
 * TestRace whose container gets the shared loading locker, the music config, a music manager and
 * the controller under test. The tests then complete the loading, move the race on and look at
 * which events play, how many sounds are left or how the reverb zone is set.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Music;
using Weftline;

namespace Dova.Game.Tests;

public sealed class LevelAudioControllerTests : IDisposable
{
    readonly LevelLoadingLocker locker = new();
    readonly MusicConfig music;
    /// <summary>
    /// Set by the install callback in Start, so it is usable only after Start has returned.
    /// </summary>
    ReverbZone zone = null!;

    public LevelAudioControllerTests()
    {
        var state = new MixerSnapshot { Mixer = new AudioMixer() };
        music = new MusicConfig
        {
            MenuMusicEvent = SilentRecording.Event(isMusic: true),
            RaceMusicEvent = SilentRecording.Event(isMusic: true),
            FinishMusicEvent = SilentRecording.Event(isMusic: true),
            DefaultMusic = state, LowpassMusic = state, ReverbMusic = state, NoSoundsMusic = state,
        };
    }

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_part_of_a_race_has_its_music(bool hasOwnMusic)
    {
        var own = hasOwnMusic ? SilentRecording.Event(isMusic: true) : null;
        TestRace race;
        // Menu music must wait until loading is complete, so the race is built while the lock is
        // held and the music is expected only in the frames after it.
        using (var loading = locker.Lock())
        {
            race = Start(own);
            Assert.False(music.MenuMusicEvent.IsPlaying);
            loading.Complete();
        }
        FrameLoop.RunFrames(2);
        Assert.True(music.MenuMusicEvent.IsPlaying);

        race.System.StartRace();
        Assert.False(music.MenuMusicEvent.IsPlaying);
        // A level's own music replaces the common race music. Without any, own is null and the
        // comparison with true gives false.
        Assert.Equal((hasOwnMusic, !hasOwnMusic), (own?.IsPlaying == true, music.RaceMusicEvent.IsPlaying));

        race.System.FinishRace();
        Assert.True(music.FinishMusicEvent.IsPlaying);
        race.Scope.Dispose();
        // Stopped music gets 60 frames to end before no sound may be left.
        FrameLoop.RunFrames(60);
        Assert.Equal(0, Sounds.Count);
    }

    [Fact]
    public void Menu_music_that_plays_goes_on_into_the_next_level()
    {
        using var loading = locker.Lock();
        Start(null);
        // Started while the level is still loading. The count of 1 below shows that the controller
        // lets it go on instead of starting it a second time.
        music.MenuMusicEvent.PlayMusic();
        loading.Complete();
        FrameLoop.RunFrames(2);
        Assert.Equal(1, Sounds.Count);
    }

    [Fact]
    public void The_acoustics_follow_the_stretch_under_the_player()
    {
        var level = Start(null).Scope.Resolve<LevelAudioController>();
        var curve = Racetrack.Instance!.Path.GetSegmentAndOffset(30, out _).Curve!;
        curve.ReverbPreset = ReverbPreset.Tunnel;
        // Called by hand, so the zone is checked right after the preset changes, without running a
        // frame.
        level.LateTick();
        Assert.Equal((true, ReverbPreset.Tunnel), (zone.Enabled, zone.Preset));
        curve.ReverbPreset = ReverbPreset.Off;
        level.LateTick();
        Assert.False(zone.Enabled);
    }

    TestRace Start(SoundEvent? levelMusic) => new(install: builder =>
    {
        zone = new SceneObject("Zone").AddComponent<ReverbZone>();
        builder.AddInstance(locker);
        builder.AddInstance(music);
        builder.Add<MusicManager>();
        // AsSelf lets a test resolve the controller by its own type. The level music may be null,
        // which means that the level has none of its own.
        builder.Add<LevelAudioController>().AsInterfaces().AsSelf().With(levelMusic).With(zone);
    });
}
