using Dova.CarPhysics;
using Dova.Engine;

namespace Dova.Camera;

/// <summary>
/// How the track lies under a car, smoothed. Cameras hold on to it and not to the car, which rolls and pitches. It turns with the physics
/// steps; between them it is shown as far on as the bodies are, or the car would tremble in the picture.
/// </summary>
sealed class TrackPose
{
    Vector3 up = Vector3.UnitY, forward = Vector3.UnitZ;
    Vector3 upSpeed, forwardSpeed;
    Quaternion before = Quaternion.Identity, now = Quaternion.Identity;

    public Quaternion Shown => Quaternion.Slerp(before, now, Time.StepFraction);

    /// <summary>For whoever advances it once a frame.</summary>
    public Quaternion Newest => now;

    public void Advance(CarTrackController car, float smoothTime, float deltaTime)
    {
        before = now;
        var (trackUp, trackForward) = Of(car);
        up = Smooth.Damp(up, trackUp, ref upSpeed, smoothTime, deltaTime);
        forward = Smooth.Damp(forward, trackForward, ref forwardSpeed, smoothTime, deltaTime);
        now = Rotations.Look(forward, up);
    }

    public void Jump(CarTrackController car) => Jump(Of(car));

    /// <summary>Goes on from the way something else stands.</summary>
    public void Jump((Vector3 Up, Vector3 Forward) to)
    {
        (up, forward) = to;
        upSpeed = forwardSpeed = Vector3.Zero;
        before = now = Rotations.Look(forward, up);
    }

    static (Vector3 Up, Vector3 Forward) Of(CarTrackController car) =>
        (Vector3.TransformNormal(Vector3.UnitY, car.TrackMatrix), Vector3.TransformNormal(Vector3.UnitZ, car.TrackMatrix));
}
