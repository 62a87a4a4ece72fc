using Dova.Engine.Audio;

namespace Dova.Music;

/// <summary>Plays the music plain, muffled, with an echo or not at all, and remembers the state before. Durations are seconds.</summary>
public sealed class MusicManager(MusicConfig config)
{
    readonly MixerSnapshot musicSnapshotDefault = config.DefaultMusic;
    readonly MixerSnapshot musicSnapshotLowpass = config.LowpassMusic;
    readonly MixerSnapshot musicSnapshotReverb = config.ReverbMusic;
    readonly MixerSnapshot musicSnapshotNoSounds = config.NoSoundsMusic;
    MixerSnapshot previousState = config.DefaultMusic;
    MixerSnapshot currentState = config.DefaultMusic;

    public void ToDefaultOnMusic(float duration) => Switch(musicSnapshotDefault, duration);

    public void ToLowPassOnMusic(float duration) => Switch(musicSnapshotLowpass, duration);

    public void ToReverbOnMusic(float duration) => Switch(musicSnapshotReverb, duration);

    public void ToNoSoundsOnMusic(float duration) => Switch(musicSnapshotNoSounds, duration);

    /// <summary>Back to the state before the last switch. The history is one step deep.</summary>
    public void ToPreviousStateOnMusic(float duration)
    {
        currentState = previousState;
        currentState.TransitionTo(duration);
    }

    void Switch(MixerSnapshot target, float duration)
    {
        (previousState, currentState) = (currentState, target);
        target.TransitionTo(duration);
    }
}
