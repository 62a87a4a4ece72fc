namespace VellPhysics.Common;

public static class QuaternionExtensions
{
    /// <summary>The turn that takes one orientation to the other, the shorter way round.</summary>
    public static Quaternion RequiredRotation(Quaternion from, Quaternion to)
    {
        var required = to * Quaternion.Inverse(from);
        return required.W < 0 ? -required : required;
    }

    public static Quaternion Subtract(this Quaternion lhs, Quaternion rhs) => lhs - rhs;

    public static Quaternion Multiply(this Quaternion quaternion, float scalar) => quaternion * scalar;
}
