namespace Dova.Engine.Audio;

/// <summary>
/// A value given to a sound when it starts. A live one is followed while the sound plays; the others count as they were then.
/// </summary>
public abstract class SoundParameter(float value, bool isLive)
{
    /// <summary>What it stands at now.</summary>
    public float Value { get; set; } = value;

    /// <summary>Whether a later change of the value is heard.</summary>
    public bool IsLive => isLive;
}

/// <summary>How strong a sound is: 0 is silence, 1 as recorded. Several multiply.</summary>
public sealed class IntensityParameter(float value = 1, bool isLive = false) : SoundParameter(value, isLive);

/// <summary>Semitones by which a sound is higher. Several add up.</summary>
public sealed class PitchParameter(float value = 0, bool isLive = false) : SoundParameter(value, isLive);
