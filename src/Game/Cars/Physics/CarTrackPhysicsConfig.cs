using Dova.Engine;

namespace Dova.CarPhysics;

/// <summary>
/// How cars are held on all tracks. Gains are kp, ki, kd. The files in <c>configs/cars/physics</c> are whole copies, which the publisher
/// can have take this one's place: what changes here changes there too.
/// </summary>
[NeedsItsFile]
public sealed class CarTrackPhysicsConfig : Asset
{
    /// <summary>Turns a flying car along the track.</summary>
    public Vector3 RotationPid;

    /// <summary>Steers the wheels toward the target point.</summary>
    public Vector3 SteeringPid;

    /// <summary>Strength of the pull to the side by forward speed: a standing car can't slide over.</summary>
    public AnimationCurve SteeringSideForceFactor = new();

    /// <summary>Damping of turns in the air by how much of the flight is over, 0 to 1.</summary>
    public AnimationCurve FlyProgressAngularDrag = new();

    /// <summary>Pulls the car to the side.</summary>
    public Vector3 PidX;

    /// <summary>Lifts the car along the flights that a track asks for.</summary>
    public Vector3 PidFly;
    public Vector3 PidFreeFly;
    public float FreeFlyMaxHeight = 20;

    /// <summary>Metres that such a flight climbs.</summary>
    public float PidFlyHeight = 4;

    /// <summary>Who flew for longer rides on where he lands, not where he wanted to be before.</summary>
    public float ResetControlsOffsetAfterInAirTime = 1;

    /// <summary>Slower than this share of the top speed nothing lifts the car.</summary>
    public float MinFlyRelativeSpeed = 0.8f;

    /// <summary>Above this height the pull back to the road replaces the force along the track's up.</summary>
    public float OnTrackMaxHeight = 1;
    public float OffTrackGravity;

    /// <summary>Along the track's up: negative presses the car down.</summary>
    public float OnTrackDownForce;

    /// <summary>The speed from which on that force is whole.</summary>
    public float OnTrackDownForceSpeed;

    /// <summary>Metres a second by which full steering moves the place across the road that the car strives for.</summary>
    public float ControlGain = 25;
    public float JumpControlGain = 25;
    public float InAirControlDamping = 0.5f;

    /// <summary>How far ahead the car looks.</summary>
    public float TargetPointZOffset = 10;

    /// <summary>No force reads it, so it is no matter for files.</summary>
    [Newtonsoft.Json.JsonIgnore] public float FlyTorqueDumpingSpeed = 2;

    /// <summary>So high above the road nothing turns the car along the track any more.</summary>
    public float FlyTorqueMaxHeight = 20;

    /// <summary>Metres from the middle to where cars are held, on a road 21 m wide: 1.5 m inside its edge, as on any other.</summary>
    public float TrackBaseWidth = 5;

    /// <summary>So far beyond that a car is off the track. Only rivals whom somebody rammed get there.</summary>
    public float OffTrackBorderWidth = 4;
    public float FlyControlForce = 1000;
    public float FlyVelocityDirectionDamp = 0.5f;
    public float FlyDampingGain = 10;

    /// <summary>Metres a second by which others push the place that the car strives for.</summary>
    public float DynamicCollisionSteeringPushSpeed = 10;
}
