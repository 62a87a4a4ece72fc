using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.VFX;

/// <summary>Lets whatever is picked up in a row climb a chord, and begin again below after a pause.</summary>
public sealed class PickUpRow
{
    /// <summary>Semitones by which each of the row differs from its recording. Beyond the last it stays there.</summary>
    public float[] Steps = [];

    /// <summary>Seconds after which a row is over.</summary>
    public float Pause;

    readonly PitchParameter pitch = new();
    double last = double.NegativeInfinity;
    int step;

    /// <summary>How high the next one sounds.</summary>
    public PitchParameter Next()
    {
        step = Time.Now - last < Pause ? Math.Min(step + 1, Steps.Length - 1) : 0;
        (last, pitch.Value) = (Time.Now, Steps[step]);
        return pitch;
    }
}
