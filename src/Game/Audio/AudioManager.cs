/*
 * Sets mixer parameters to mute groups of sounds, and the listener's volume to pause everything.
 * The constructor notes which mixers expose the configured names, and Mute later touches only
 * those. Pausing is separate: a set of holders decides when the listener is heard again.
 */
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>Mutes the groups of sounds, and everything while anybody holds a pause.</summary>
public sealed class AudioManager
{
    const float MuteAudioLevel = -81;

    readonly AudioConfig config;
    /// <summary>
    /// One entry for each pair of mixer and name, as a name may exist on several mixers.
    /// </summary>
    readonly HashSet<int> exposedVolumeParams = [];
    /// <summary>
    /// Compared by reference, so two equal objects still count as two holders.
    /// </summary>
    readonly HashSet<object> pauseHolders = new(2, ReferenceEqualityComparer.Instance);

    public AudioManager(AudioConfig config)
    {
        this.config = config;
        CollectExposed(config.SoundsVolumeExposedVarableName);
        CollectExposed(config.MusicVolumeExposedVarableName);
        CollectExposed(config.UiVolumeExposedVarableName);
    }

    /// <summary>Silences everything until every holder has let go.</summary>
    public void PauseAll(object pauseHolder)
    {
        // Holding is not counted: a holder that pauses twice lets go with one UnpauseAll.
        if (pauseHolders.Add(pauseHolder))
            AudioListener.Volume = 0;
    }

    public void UnpauseAll(object pauseHolder)
    {
        pauseHolders.Remove(pauseHolder);
        if (pauseHolders.Count == 0)
            AudioListener.Volume = 1;
    }

    /// <summary>The game's sounds and those of the interface.</summary>
    public void MuteSounds(bool mute)
    {
        Mute(config.SoundsVolumeExposedVarableName, mute);
        Mute(config.UiVolumeExposedVarableName, mute);
    }

    public void MuteMusic(bool mute) => Mute(config.MusicVolumeExposedVarableName, mute);

    /// <summary>
    /// Writes the same parameter as MuteSounds, so the later call decides; the interface's sounds
    /// keep their state.
    /// </summary>
    public void MuteGameSoundsOnly(bool mute) => Mute(config.SoundsVolumeExposedVarableName, mute);

    void CollectExposed(string varName)
    {
        if (string.IsNullOrEmpty(varName))
        {
            Log.Warning("[AudioManager] a volume parameter name is empty in AudioConfig, that bus can never be muted", this);
            return;
        }
        var isFound = false;
        foreach (var mixer in config.AudioMixers)
            if (mixer.TryGetParameter(varName, out _))
            {
                // No break here, because the other mixers may expose the name too.
                exposedVolumeParams.Add(Utils.GetVariableHashCode(mixer, varName));
                isFound = true;
            }
        if (!isFound)
            Log.Warning($"[AudioManager] {varName} is not exposed on any mixer of AudioConfig, muting it does nothing", this);
    }

    void Mute(string varName, bool mute)
    {
        if (string.IsNullOrEmpty(varName))
            return;
        foreach (var mixer in config.AudioMixers)
        {
            if (!exposedVolumeParams.Contains(Utils.GetVariableHashCode(mixer, varName)))
                continue;
            // Unmuting clears the parameter, so no earlier level has to be remembered.
            if (mute)
                mixer.SetParameter(varName, MuteAudioLevel);
            else
                mixer.ClearParameter(varName);
        }
    }
}
