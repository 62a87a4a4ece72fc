using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>How a bike and its rider show what the car does. Angles in degrees, times in seconds.</summary>
public sealed class BikePoseConfig : Asset
{
    /// <summary>Lean for each unit of steering, of which 1 is the most.</summary>
    public float LeanGain;
    public AnimationCurve LeanBySpeed = new();

    /// <summary>Share of the lean that balance would ask for in a bend.</summary>
    public float BendLean;
    public float LeanDamping;
    public float MaxLean;

    /// <summary>How far the bike turns into the bend at the most lean.</summary>
    public float MaxYaw;

    public float SteeringGain;
    public float SteeringDamping;

    /// <summary>The rider's crouch by speed, 0 to 1.</summary>
    public AnimationCurve TuckBySpeed = new();

    /// <summary>How deep a landing presses him down, by its speed.</summary>
    public AnimationCurve LandingTuck = new();
    public float LandingDamping;

    public float TuckDamping;

    /// <summary>In the air the front wheel comes up and the rider stands, in metres; steering throws the tail about.</summary>
    public float AirPitch;
    public float AirRise;
    public float AirTuck;
    public float AirLean;
    public float AirYaw;
    public float TakeOffTime;
    public float TouchDownTime;

    /// <summary>A wrecked bike falls onto its side and spins, in degrees a second by its speed.</summary>
    public float FallAngle;
    public float FallTime;
    public AnimationCurve SpinBySpeed = new();

    /// <summary>How far the rider looks to where he wants to go.</summary>
    public float LookGain;
}
