namespace Dova.Engine;

/// <summary>Quaternions from and to angles in degrees, turned by heading, then pitch, then bank.</summary>
public static class Rotations
{
    const float ToRadians = MathF.PI / 180;

    /// <summary>Pitch (x), heading (y) and bank (z).</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * ToRadians, x * ToRadians, z * ToRadians);

    /// <summary>Pitch, heading and bank from x, y and z.</summary>
    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>No turn at all when there is no axis.</summary>
    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * ToRadians);

    /// <summary>The angles of a rotation: pitch within 90 degrees, heading and bank within 180.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, q);
        var pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        if (MathF.Abs(forward.Y) > 0.99999f)
        {
            // Looking straight up or down heading and bank are one turn; call it heading.
            var right = Vector3.Transform(Vector3.UnitX, q);
            return new Vector3(pitch, MathF.Atan2(-right.Z, right.X), 0) / ToRadians;
        }
        var heading = MathF.Atan2(forward.X, forward.Z);
        var level = Quaternion.Inverse(Quaternion.CreateFromYawPitchRoll(heading, pitch, 0)) * q;
        var up = Vector3.Transform(Vector3.UnitY, level);
        return new Vector3(pitch, heading, MathF.Atan2(-up.X, up.Y)) / ToRadians;
    }

    /// <summary>
    /// Forward along the direction, up as near to <paramref name="up"/> as it can be. Stays finite for zero and parallel vectors.
    /// </summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        forward = Vector3.Normalize(forward);
        var right = Vector3.Cross(up, forward);
        if (right.LengthSquared() < 1e-8f)
            right = Vector3.Cross(MathF.Abs(forward.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitZ * -MathF.Sign(forward.Y), forward);
        right = Vector3.Normalize(right);
        up = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1)));
    }

    /// <summary>With up as near to the sky as it can be.</summary>
    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>The shortest turn from one direction to the other; their lengths don't matter.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        from = Vectors.Normalize(from);
        to = Vectors.Normalize(to);
        if (from == Vector3.Zero || to == Vector3.Zero)
            return Quaternion.Identity;
        var half = from + to;
        if (half.LengthSquared() > 1e-10f)
            return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));
        // Opposite directions: any axis across them serves.
        var across = Vector3.Cross(MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY, from);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(across), MathF.PI);
    }
}
