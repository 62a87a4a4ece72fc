using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Music.Compositions;

/// <param name="note">Pitch in semitones, 60 being the middle C.</param>
/// <param name="seconds">How long it is held; it may ring on.</param>
/// <param name="force">0 to 1: louder and brighter.</param>
public delegate Wave Instrument(float note, float seconds, float force, Noise chance);

static class Notes
{
    /// <summary>A tone that begins at once, is held and dies away.</summary>
    public static Wave Held(float seconds, float release, Func<float, (float Left, float Right)> tone, float attack = 0.0015f) =>
        Wave.Stereo(seconds + release, t =>
        {
            var (left, right) = tone(t);
            var loud = Ramp(t, 0, attack) * (t < seconds ? 1 : Decay(t - seconds, release));
            return (left * loud, right * loud);
        });
}
