namespace Weftline;

/// <summary>Small sums that the whole track library shares.</summary>
public static class RacetrackUtil
{
    const float HashStep = 1f / 8192;

    /// <summary>The angle within (-180, 180].</summary>
    public static float LocalAngle(float angle)
    {
        var local = angle - MathF.Floor(angle / 360) * 360;
        return local > 180 ? local - 360 : local;
    }

    public static float RoundToNearest(float value, float granularity) => MathF.Round(value / granularity) * granularity;

    public static float SnapToNearest(float value, float snap) => RoundToNearest(value, snap);

    /// <summary>Coarse enough that the noise of a regenerated path doesn't change a hash.</summary>
    public static float RoundedFloat(float value) => RoundToNearest(value, HashStep);

    public static bool AreSame(float a, float b, float tolerance) => MathF.Abs(a - b) <= tolerance;

    public static bool AreSame(Vector3 a, Vector3 b, float tolerance) =>
        AreSame(a.X, b.X, tolerance) && AreSame(a.Y, b.Y, tolerance) && AreSame(a.Z, b.Z, tolerance);

    /// <summary>Whether the components agree; a quaternion and its negative count as different.</summary>
    public static bool AreEqual(Quaternion a, Quaternion b) => 1 - Quaternion.Dot(a, b) < 0.0001f;

    /// <summary>Drops the fourth component.</summary>
    public static Vector3 ToVector3(Vector4 v) => v.AsVector3();

    /// <summary>Adds a fourth component.</summary>
    public static Vector4 ToVector4(Vector3 v, float w) => new(v, w);

    /// <summary>Where that very object first comes, or -1.</summary>
    public static int FindIndex<T>(IEnumerable<T> items, T item) where T : class => FindIndex(items, other => ReferenceEquals(other, item));

    /// <summary>Where the first match comes, or -1.</summary>
    public static int FindIndex<T>(IEnumerable<T> items, Func<T, bool> predicate) =>
        items.Index().FirstOrDefault(entry => predicate(entry.Item), (-1, default!)).Index;

    /// <summary>Scale and place of the matrix without its rotation.</summary>
    public static Matrix4x4 ClearRotation(Matrix4x4 matrix)
    {
        var cleared = Matrix4x4.CreateScale(AxisX(matrix).Length(), AxisY(matrix).Length(), AxisZ(matrix).Length());
        cleared.Translation = matrix.Translation;
        return cleared;
    }

    /// <summary>From the descendant's space into the ancestor's.</summary>
    public static Matrix4x4 GetAncestorFromDescendentMatrix(Component ancestor, Component descendent) =>
        descendent.Transform.LocalToWorld * ancestor.Transform.WorldToLocal;

    /// <summary>The pose stood upright: the same place, scale and heading without pitch and bank.</summary>
    public static Matrix4x4 AlignYAxisToWorldY(Matrix4x4 matrix)
    {
        Vector3 x = AxisX(matrix), z = AxisZ(matrix);
        float scaleX = x.Length(), scaleZ = z.Length();
        var y = new Vector3(0, AxisY(matrix).Length(), 0);
        var right = Vector3.Cross(y, z);
        if (right.Length() > 0.001f)
        {
            x = scaleX * NormalizeOrZero(right);
            z = scaleZ * NormalizeOrZero(Vector3.Cross(x, y));
        }
        else
        {
            z = scaleZ * NormalizeOrZero(Vector3.Cross(x, y));
            x = scaleX * NormalizeOrZero(Vector3.Cross(y, z));
        }
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, matrix.M41, matrix.M42, matrix.M43, 1);
    }

    /// <summary>
    /// The first component of the type on the object of <paramref name="searchFrom"/> or above, up to and with that of <paramref
    /// name="searchTo"/>.
    /// </summary>
    public static T? FindEffectiveComponent<T>(Component searchFrom, Component searchTo) where T : class
    {
        for (var at = searchFrom.Owner; at != null; at = at.Parent)
        {
            if (at.GetComponent<T>() is { } found)
                return found;
            if (at == searchTo.Owner)
                return null;
        }
        return null;
    }

    /// <summary>Puts an object at a place in track space: x across, y up, z along the path.</summary>
    public static void PositionObjectOnRacetrack(SceneObject target, Racetrack racetrack, Vector3 position, Quaternion rotation)
    {
        var path = racetrack.Path;
        var segment = path.GetSegmentAndOffset(Math.Clamp(position.Z, 0, path.TotalLength), out var offset);
        var worldFromSegment = segment.GetSegmentToTrack(offset) * racetrack.Transform.LocalToWorld;
        var forward = Vector3.TransformNormal(Vector3.Transform(Vector3.UnitZ, rotation), worldFromSegment);
        var up = Vector3.TransformNormal(Vector3.Transform(Vector3.UnitY, rotation), worldFromSegment);
        target.Transform.SetPose(Vector3.Transform(position with { Z = offset }, worldFromSegment), Rotations.Look(forward, up));
    }

    internal static Matrix4x4 HalfTurn => Matrix4x4.CreateRotationY(MathF.PI);

    internal static Quaternion RotationOf(in Matrix4x4 m) => Rotations.Look(AxisZ(m), AxisY(m));

    internal static Vector3 NormalizeOrZero(Vector3 v)
    {
        var length = v.Length();
        return length > 0.00001f ? v / length : Vector3.Zero;
    }

    internal static Vector3 AxisX(in Matrix4x4 m) => new(m.M11, m.M12, m.M13);
    internal static Vector3 AxisY(in Matrix4x4 m) => new(m.M21, m.M22, m.M23);
    internal static Vector3 AxisZ(in Matrix4x4 m) => new(m.M31, m.M32, m.M33);
}
