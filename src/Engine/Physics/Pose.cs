namespace Dova.Engine.Physics;

/// <summary>A place and a rotation.</summary>
readonly record struct Pose(Vector3 Position, Quaternion Rotation)
{
    public static readonly Pose Identity = new(Vector3.Zero, Quaternion.Identity);

    public static Pose Of(Transform transform) => new(transform.Position, transform.Rotation);

    public static Pose Between(in Pose from, in Pose to, float t) =>
        new(Vector3.Lerp(from.Position, to.Position, t), Quaternion.Slerp(from.Rotation, to.Rotation, t));

    /// <summary>This pose as seen from another.</summary>
    public Pose SeenFrom(in Pose other)
    {
        var back = Quaternion.Conjugate(other.Rotation);
        return new Pose(Vector3.Transform(Position - other.Position, back), Quaternion.Normalize(back * Rotation));
    }

    public bool IsNear(in Pose other) =>
        Vector3.DistanceSquared(Position, other.Position) < 1e-8f && MathF.Abs(Quaternion.Dot(Rotation, other.Rotation)) > 0.9999999f;

    /// <summary>But for what rounding does to an object that gets another parent and stays where it is.</summary>
    public bool IsSame(in Pose other) =>
        Vector3.DistanceSquared(Position, other.Position) < 1e-9f && (Rotation - other.Rotation).LengthSquared() < 1e-12f;
}
