using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>The kinds of places a stretch of track can sound like.</summary>
public enum ReverbPreset { Off, Street, Canyon, Tunnel, Hall }

static class ReverbPresets
{
    public static Room Room(this ReverbPreset preset) => preset switch
    {
        ReverbPreset.Street => new(1.1f, 3600, 0.034f, 0.55f, -9),
        ReverbPreset.Canyon => new(2.2f, 2400, 0.045f, 0.75f, -9),
        ReverbPreset.Tunnel => new(2.6f, 3000, 0.008f, 0.35f, -3),
        ReverbPreset.Hall => new(1.8f, 4600, 0.02f, 0.15f, -6),
        _ => new(0.5f, 2600, 0.012f, 0.10f, -17),
    };
}
