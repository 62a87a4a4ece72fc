namespace Dova.Engine;

/// <summary>Angles in degrees.</summary>
public static class Angles
{
    /// <summary>Degrees times this are radians.</summary>
    public const float ToRadians = MathF.PI / 180;

    /// <summary>Radians times this are degrees.</summary>
    public const float ToDegrees = 180 / MathF.PI;

    /// <summary>The same direction within (-180, 180].</summary>
    public static float Wrap(float angle)
    {
        angle = Numbers.Repeat(angle, 360);
        return angle > 180 ? angle - 360 : angle;
    }

    /// <summary>The shorter way from one angle to the other, within (-180, 180].</summary>
    public static float Delta(float from, float to) => Wrap(to - from);

    /// <summary>At most so far along the shorter way, and never past the target.</summary>
    public static float MoveTowards(float current, float target, float farthest)
    {
        var delta = Delta(current, target);
        return MathF.Abs(delta) <= farthest ? target : current + MathF.Sign(delta) * farthest;
    }

    /// <summary>Between two directions, 0 to 180; 0 when one of them is none.</summary>
    public static float Between(Vector3 from, Vector3 to)
    {
        var lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / lengths, -1, 1)) * ToDegrees;
    }

    /// <summary>Between two directions, with the sign of the turn about the axis.</summary>
    public static float Signed(Vector3 from, Vector3 to, Vector3 axis) =>
        Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -Between(from, to) : Between(from, to);

    /// <summary>Between two directions of a plane, positive from x toward y.</summary>
    public static float Signed(Vector2 from, Vector2 to) => Signed(new Vector3(from, 0), new Vector3(to, 0), Vector3.UnitZ);

    /// <summary>Between two rotations, 0 to 180.</summary>
    public static float Between(Quaternion from, Quaternion to)
    {
        // Nearer than this the arc cosine of a single-precision number tells nothing.
        const float Same = 0.999999f;
        var dot = MathF.Min(MathF.Abs(Quaternion.Dot(from, to)), 1);
        return dot > Same ? 0 : 2 * MathF.Acos(dot) * ToDegrees;
    }
}
