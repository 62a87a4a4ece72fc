using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Audio;

/// <summary>How far the road has a say in the sound of an engine.</summary>
public sealed class DriveTrainConfig
{
    /// <summary>The share that is left of the revolutions at a gear's end, by the speed beside that for which the gear is made.</summary>
    public AnimationCurve RevsBySpeed = null!;

    /// <summary>By how much a wheel that slides all the way outruns the road, and one that leans as far as it can.</summary>
    public float Slip, Lean;

    /// <summary>The share of the revolutions that a climb takes, for a wall, and a gust at most.</summary>
    public float Climb, Gust;

    /// <summary>How many gusts meet the bike in a second, and the load that one adds at most.</summary>
    public float GustsASecond, LoadByGust;

    /// <summary>How far an engine keeps its revolutions while its wheel turns in the air.</summary>
    public float Free;

    /// <summary>Load for each metre a second that was won of late.</summary>
    public float LoadBySpeedUp;

    /// <summary>Metres a second that must be won or lost of late to be a change.</summary>
    public float Change;
}

/// <summary>
/// Ties the made-up engine to the road: it turns with the wheel while it drives it, runs free in the air, and works for speed. No even
/// ride leaves it on one tone, for slopes and the wind try it.
/// </summary>
sealed class DriveTrain(DriveTrainConfig config, CarController car, CarEngineEmulator engine, uint seed)
{
    /// <summary>Seconds in which the wheel takes the engine along, and in which it runs free.</summary>
    const float Grip = 0.06f, Release = 0.15f;

    /// <summary>Seconds that count as of late.</summary>
    const float Late = 0.3f;

    readonly Noise wind = new(seed);
    float share = 1, speed, won, gust;

    /// <summary>Revolutions a minute, as they are heard.</summary>
    public float Rpm { get; private set; }

    /// <summary>What the road and the rider ask of it, beside an even ride.</summary>
    public float Effort => won * config.LoadBySpeedUp + gust * config.LoadByGust;

    /// <summary>The bike wins or loses speed.</summary>
    public bool IsChanging => Math.Abs(won) > config.Change;

    public void Follow(float seconds)
    {
        won = car.Speed - speed;
        speed += won * Units.Smoothing(Late, seconds);
        gust = wind.Drift(config.GustsASecond * seconds * Units.Rate);
        // Without drive it keeps what it had and falls by itself.
        if (engine.GasPedalPressing)
            share += (Share() - share) * Units.Smoothing(car.IsGrounded ? Grip : Release, seconds);
        Rpm = engine.Rpm * share;
    }

    float Share()
    {
        var gear = engine.gears[engine.CurrentGear];
        if (!car.IsGrounded)
            return Mix(1, gear.EndRpm / engine.Rpm, config.Free);
        var climbed = Numbers.Clamp01((engine.Rpm - gear.StartRpm) / (gear.EndRpm - gear.StartRpm));
        var outrun = config.Slip * Math.Abs(car.DriftValue) + config.Lean * Math.Abs(car.SteeringAngle) / car.MaxSteerAngle;
        var braked = config.Climb * car.Transform.Forward.Y + config.Gust * gust;
        return Mix(1, config.RevsBySpeed.Evaluate(car.Speed / gear.SpeedThresh), climbed) * (1 + outrun) * (1 - braked);
    }
}
