using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Music;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>
/// The music of one level, from the start screen to the finish, and the acoustics of the stretch of track that the player is on.
/// </summary>
public sealed class LevelAudioController(SoundEvent? levelMusic, ReverbZone reverbZone) : IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem,
    ILateTickable, IDisposable
{
    /// <summary>From this share of the race on, the race music plays all its layers.</summary>
    const float FinalStretch = 0.75f;

    const float WholeMusic = 2, CalmFinish = 0.5f;

    /// <summary>Places that are celebrated.</summary>
    const int Podium = 3;

    [Inject] readonly LevelLoadingLocker loadingLocker = null!;
    [Inject] readonly MusicConfig musicConfig = null!;
    [Inject] readonly MusicManager musicManager = null!;

    readonly IntensityParameter musicIntensity = new(1, isLive: true);
    Func<RacetrackCurve?>? playerCurve;
    Func<float>? playerProgress;

    SoundEvent MusicEvent => levelMusic ?? musicConfig.RaceMusicEvent;

    void IRaceInitSubSystem.OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        var player = carRaceDatas.First(car => car.CarIdentityData.IsPlayer);
        OnRaceInitialized(() => player.Car.CurrentTrackPoint.Segment?.Curve, () => player.RaceNormalizedProgress);
    }

    void IRaceFinishSubSystem.OnRaceFinished(CarRaceData[] carRaceDatas) =>
        OnRaceFinished(carRaceDatas.First(car => car.CarIdentityData.IsPlayer).PlaceIndex);

    /// <param name="playerCurve">The stretch that the player is on, if any.</param>
    /// <param name="playerProgress">How much of the race the player has behind, 0 to 1.</param>
    public void OnRaceInitialized(Func<RacetrackCurve?> playerCurve, Func<float> playerProgress)
    {
        (this.playerCurve, this.playerProgress) = (playerCurve, playerProgress);
        musicManager.ToDefaultOnMusic(0.1f);
        PlayMenuMusicAsync().Forget(this);
    }

    public void OnRaceStarted()
    {
        musicIntensity.Value = 1;
        MusicEvent.PlayMusic(musicIntensity);
    }

    /// <param name="playerPlaceIndex">0 is the first place.</param>
    public void OnRaceFinished(int playerPlaceIndex)
    {
        MusicEvent.Stop();
        musicConfig.FinishMusicEvent.PlayMusic(new IntensityParameter(playerPlaceIndex < Podium ? 1 : CalmFinish));
    }

    public void LateTick()
    {
        if (playerCurve == null || playerProgress == null)
            return;
        var preset = playerCurve()?.ReverbPreset ?? ReverbPreset.Off;
        if (preset != ReverbPreset.Off)
            reverbZone.Preset = preset;
        reverbZone.Enabled = preset != ReverbPreset.Off;
        if (playerProgress() >= FinalStretch)
            musicIntensity.Value = WholeMusic;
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
