using Dova.Engine;

namespace Dova.Common;

/// <summary>Vectors with axes left out (O), and rotations that follow a target softly.</summary>
public static class MathUtils
{
    public static Vector3 OYZ(this Vector3 v) => new(0, v.Y, v.Z);
    public static Vector3 XOZ(this Vector3 v) => new(v.X, 0, v.Z);
    public static Vector3 XOO(this Vector3 v) => new(v.X, 0, 0);
    public static Vector2 XZ(this Vector3 v) => new(v.X, v.Z);
    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);
    public static Vector2 XO(this Vector2 v) => new(v.X, 0);
    public static Vector3 XOZ(this Vector2 v) => new(v.X, 0, v.Y);

    /// <summary>One step from the current rotation toward the target. The caller keeps the velocity, in degrees a second.</summary>
    public static Quaternion SmoothDampQuaternion(Quaternion current, Quaternion target, ref float angularVelocity, float smoothTime,
        float deltaTime)
    {
        var angle = Angles.Between(current, target);
        if (angle == 0)
            return target;
        var newAngle = Smooth.Damp(angle, 0, ref angularVelocity, smoothTime, deltaTime);
        return Quaternion.Slerp(current, target, Numbers.Clamp01(1 - newAngle / angle));
    }
}
