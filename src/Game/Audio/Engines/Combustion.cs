/*
 * Produces exhaust pressure one sample at a time. Set turns revolutions and load into rates, Next
 * advances the cycle and adds a charge at each firing moment, and Backfire adds one from outside.
 * Until Set has run the cycle stands still.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Audio.Engines;

/// <summary>Pressure at the exhaust valves: no two explosions are alike, least of all at idle.</summary>
public sealed class Combustion(float[] firing, Noise chance)
{
    float cycle, turn, pace = 1;
    float charge, flow, fall, rise;
    float power, unrest, turbulence;

    public void Set(float rpm, float load, float power)
    {
        // A cycle is two turns, hence 120: 6000 rpm gives 50 cycles a second.
        turn = rpm / 120 / Rate;
        fall = Exp(-6 * Max(rpm, EngineSpec.Idle) / 34 / Rate);
        rise = Smoothing(Mix(0.00028f, 0.00005f, load));
        this.power = power;
        unrest = Mix(0.34f, 0.18f, load);
        turbulence = Mix(0.5f, 1.1f, rpm / EngineSpec.Limit);
    }

    public void Backfire(float strength) => charge += strength;

    public float Next()
    {
        var before = cycle;
        cycle += turn * pace;
        // Moments must lie above 0 and at most at 1. The wrap comes after this loop, so 1 is still
        // met.
        foreach (var moment in firing)
            if (before < moment && cycle >= moment)
            {
                charge += power * (1 + unrest * chance.White());
                pace = 1 + 0.03f * unrest * chance.White();
            }
        if (cycle >= 1)
            cycle -= 1;

        charge *= fall;
        flow += (charge - flow) * rise;
        return flow * (1 + turbulence * chance.White());
    }
}
