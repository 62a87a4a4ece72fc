using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Core.Cars;

/// <summary>Ways to move the parts of a rig that several vehicles and features share.</summary>
static class RigMotion
{
    /// <summary>Turns into the bend, lies over and gives way to the outside, by a lean from -1 (left) to 1.</summary>
    public static void Lean(Transform part, Vector3 rest, float lean, float maxRoll, float maxYaw, float maxShift) =>
        part.SetLocalPose(rest - Vector3.UnitX * (lean * maxShift), Rotations.Euler(0, lean * maxYaw, -lean * maxRoll));

    /// <summary>Lets a handlebar or a truck follow the angle of the steered wheel; gives the angle that it has now.</summary>
    public static float Steer(Transform part, float angle, float limit, ref float velocity, float damping)
    {
        var yaw = Smooth.DampAngle(part.LocalEulerAngles.Y, Math.Clamp(angle, -limit, limit), ref velocity, damping, Time.DeltaTime);
        SetYaw(part, yaw);
        return yaw;
    }

    public static void SetYaw(Transform part, float degrees) => part.LocalEulerAngles = part.LocalEulerAngles with { Y = degrees };

    /// <summary>Metres to the right and degrees of heading by which the road shakes a vehicle at a moment.</summary>
    public static (float Side, float Yaw) Shake(NoiseProfile profile, double time)
    {
        var (move, turn) = profile.Sample(time);
        var forward = Vector3.Transform(Vector3.UnitZ, turn);
        return (move.X, MathF.Atan2(forward.X, forward.Z) * Angles.ToDegrees);
    }
}
