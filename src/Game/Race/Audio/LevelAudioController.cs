using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Music;

namespace Dova.Core.Levels;

/// <summary>
/// The music of one level, from the start screen to the finish, and the acoustics of the stretch of track that the player is on.
/// </summary>
public sealed class LevelAudioController(SoundEvent? levelMusic, ReverbZone reverbZone)
    : IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem, ILateTickable, IDisposable
{
    /// <summary>From this share of the race on, the race music plays all its layers, and the road makes room for them.</summary>
    const float FinalStretch = 0.75f;

    /// <summary>Seconds in which the road does.</summary>
    const float StepBack = 1.2f;

    const float WholeMusic = 2, CalmFinish = 0.5f;

    /// <summary>Places that are celebrated.</summary>
    const int Podium = 3;

    [Inject] readonly LevelLoadingLocker loadingLocker = null!;
    [Inject] readonly MusicConfig musicConfig = null!;
    [Inject] readonly MusicManager musicFilter = null!;

    readonly MixerSnapshot openRoad = Assets.Require<MixerSnapshot>("audio/snapshots/road-open");
    readonly MixerSnapshot lastStretchRoad = Assets.Require<MixerSnapshot>("audio/snapshots/road-last-stretch");
    readonly IntensityParameter musicIntensity = new(1, isLive: true);
    CarRaceData? player;

    SoundEvent MusicEvent => levelMusic ?? musicConfig.RaceMusicEvent;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        player = carRaceDatas.Player()!;
        musicFilter.ToDefaultOnMusic(0.1f);
        openRoad.TransitionTo(0.1f);
        PlayMenuMusicAsync().Forget(this);
    }

    public void OnRaceStarted()
    {
        musicIntensity.Value = 1;
        MusicEvent.PlayMusic(musicIntensity);
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        MusicEvent.Stop();
        musicConfig.FinishMusicEvent.PlayMusic(new IntensityParameter(player!.PlaceIndex < Podium ? 1 : CalmFinish));
    }

    public void LateTick()
    {
        if (player == null)
            return;
        var preset = player.Car.CurrentTrackPoint.Segment?.Curve?.ReverbPreset ?? ReverbPreset.Off;
        if (preset != ReverbPreset.Off)
            reverbZone.Preset = preset;
        reverbZone.Enabled = preset != ReverbPreset.Off;
        if (player.RaceNormalizedProgress < FinalStretch || musicIntensity.Value == WholeMusic)
            return;
        musicIntensity.Value = WholeMusic;
        lastStretchRoad.TransitionTo(StepBack);
    }

    public void Dispose()
    {
        MusicEvent.Stop();
        musicConfig.FinishMusicEvent.Stop();
    }

    async Task PlayMenuMusicAsync()
    {
        await loadingLocker.WaitUnlockAsync();
        if (!musicConfig.MenuMusicEvent.IsPlaying)
            musicConfig.MenuMusicEvent.PlayMusic();
    }
}
