using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>How a bike shows what its car does. Angles in degrees, times in seconds.</summary>
[NeedsItsFile]
public sealed class BikePoseConfig : Asset
{
    /// <summary>The lean of a change of lanes, by the metres that are still to go.</summary>
    public AnimationCurve LeanByWayAcross = new();

    /// <summary>Share of the lean that balance would ask for in a bend.</summary>
    public float BendLean;

    /// <summary>Share of both.</summary>
    public AnimationCurve LeanBySpeed = new();
    public float LeanDamping;
    public float MaxLean;

    /// <summary>How far the bike turns into the bend at the most lean.</summary>
    public float MaxYaw;

    /// <summary>The surge is the gain of speed in m/s², cut off and smoothed so that a knock doesn't count.</summary>
    public float LargestSurge;
    public float SurgeDamping;
    public AnimationCurve WheelieBySurge = new();
    public float WheelieDamping;

    /// <summary>Metres by which the fork sinks.</summary>
    public AnimationCurve DiveBySurge = new();

    /// <summary>In the air the front wheel comes up, and steering throws the tail about.</summary>
    public float AirPitch;
    public float AirYaw;
    public float TakeOffTime;
    public float TouchDownTime;

    /// <summary>After so long in the air the bike soars: not at all at the first height above the road, wholly from the second.</summary>
    public float SoarAfter;
    public Vector2 SoarClearance;

    /// <summary>The height counts that a falling bike will have after this time, so that it is straight again when it lands.</summary>
    public float SoarForesight;
    public float SoarUpTime;
    public float SoarDownTime;

    /// <summary>How far a soaring bike turns and lies over.</summary>
    public Vector2 Whip;

    /// <summary>How the springs swing over the time after a landing, and how much of that a landing brings.</summary>
    public AnimationCurve Bounce = new();
    public AnimationCurve ForceByLandingSpeed = new();
    public AnimationCurve ForceByAirTime = new();

    /// <summary>A wrecked bike falls onto its side and spins, in degrees a second by its speed.</summary>
    public float FallAngle;
    public float FallTime;
    public AnimationCurve SpinBySpeed = new();
}
