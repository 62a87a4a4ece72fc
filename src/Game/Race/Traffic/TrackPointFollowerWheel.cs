/*
 * Rolls a follower's wheels by its speed and steers them by how far its heading turned since the
 * last frame. Nothing moves while the follower is switched off or stands still, or when the main
 * camera is too far away.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Tracks;

public sealed class WheelData
{
    public Transform? WheelTransform;
    public Transform? SteeringParent;
    public bool IsSteerable;
}

/// <summary>Rolls and steers the wheels of a follower, where the camera is near enough to see it.</summary>
public sealed class TrackPointFollowerWheel : Component
{
    public List<WheelData> wheels = [];
    /// <summary>
    /// Sets the rate of rolling too: at speed 5 a radius of 0.5 gives 10 radians, about 573
    /// degrees, a second.
    /// </summary>
    public float wheelRadius = 0.5f;
    public TrackPointFollower? trackPointFollower;
    public float maxSteeringAngle = 30;
    public float steeringSensitivity = 2;
    public float steeringDecaySpeed = 3;
    public float animationActivationDistance = 30;

    float currentAngle, accumulatedSteeringAngle;
    Vector3 lastForward;

    protected override void OnCreate() => trackPointFollower ??= GetComponent<TrackPointFollower>();

    /// <summary>
    /// Starts from the present heading, or the first frame would take an old one for a turn.
    /// </summary>
    protected override void OnEnable() => (currentAngle, lastForward) = (0, Transform.Forward);

    protected override void OnUpdate()
    {
        if (trackPointFollower is not { Enabled: true, IsMoving: true } follower)
            return;
        // Height is left out, so a slope doesn't steer.
        var turned = Angles.Signed(lastForward with { Y = 0 }, Transform.Forward with { Y = 0 }, Vector3.UnitY);
        // Kept up before the distance check, so a car that comes near doesn't get all its missed
        // turning at once.
        lastForward = Transform.Forward;
        if (CameraComponent.Main is { } camera && Vector3.Distance(camera.Transform.Position, Transform.Position) >= animationActivationDistance)
            return;
        accumulatedSteeringAngle = Math.Clamp(accumulatedSteeringAngle + turned * steeringSensitivity, -maxSteeringAngle, maxSteeringAngle);
        // Pulls the wheels back to straight. With the defaults, a turn of 2 degrees adds 4, and a
        // frame of 0.02 seconds leaves 3.76.
        accumulatedSteeringAngle = Numbers.Lerp(accumulatedSteeringAngle, 0, steeringDecaySpeed * Time.DeltaTime);

        // A follower faces the way it goes, so its wheels roll forwards in both directions.
        currentAngle = Numbers.Repeat(currentAngle + follower.Speed / wheelRadius * Angles.ToDegrees * Time.DeltaTime, 360);
        foreach (var wheel in wheels)
        {
            wheel.WheelTransform?.LocalRotation = Rotations.Euler(currentAngle, 0, 0);
            if (wheel.IsSteerable)
                wheel.SteeringParent?.LocalRotation = Rotations.Euler(0, accumulatedSteeringAngle, 0);
        }
    }
}
