using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Audio.Engines;

/// <summary>Turns the speed of the bike into revolutions, gears and load, so that the game needs no drive train.</summary>
/// <param name="topSpeeds">Metres a second at which each gear reaches the limit of the revolutions.</param>
public sealed class Gearbox(float[] topSpeeds)
{
    public int Gear { get; private set; }
    public float Rpm { get; private set; } = EngineSpec.Idle;
    public float Load { get; private set; }

    /// <returns>1 in the moment of a change up, -1 in that of a change down.</returns>
    public int Update(float seconds, float speed, float throttle, bool airborne)
    {
        var before = Gear;
        var turning = Turning(speed);
        if (!airborne && turning > 0.95f && Gear < topSpeeds.Length - 1)
            Gear++;
        if (!airborne && turning < 0.52f && Gear > 0)
            Gear--;

        var wanted = airborne ? Mix(0.35f, 1, throttle) : Math.Clamp(Max(Turning(speed), throttle * 0.3f), 0.15f, 1);
        Rpm += (wanted * EngineSpec.Limit - Rpm) * Smoothing(airborne ? 0.18f : 0.05f, seconds);
        Load += (throttle * (airborne ? 0.45f : 1) - Load) * Smoothing(0.04f, seconds);
        return Gear - before;
    }

    float Turning(float speed) => speed / topSpeeds[Gear];
}
