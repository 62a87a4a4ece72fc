using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>How a place answers to sound.</summary>
/// <param name="Seconds">Time until the tail has fallen by 60 dB.</param>
/// <param name="Brightness">Where the walls begin to swallow highs, in hertz.</param>
/// <param name="Delay">Seconds before the tail starts.</param>
/// <param name="Slap">Level of the single echo from the nearest wall.</param>
/// <param name="Level">Level of everything, in decibels.</param>
public readonly record struct Room(float Seconds, float Brightness, float Delay, float Slap, float Level)
{
    /// <summary>A place between this one and another.</summary>
    public Room Towards(Room other, float share) => new(
        Mix(Seconds, other.Seconds, share), Mix(Brightness, other.Brightness, share), Mix(Delay, other.Delay, share),
        Mix(Slap, other.Slap, share), Mix(Level, other.Level, share));
}
