namespace Dova.Art.Riders;

/// <summary>Where the start number sits on the back of every top.</summary>
public static class BackPrint
{
    static readonly Func<Vector3, Vector3> FromSpine = Figure.SeenFrom(Bone.Spine);

    public static readonly Vector2 Centre = new(0, 0.105f);
    public static readonly Vector2 Size = new(0.235f, 0.235f);

    public static Vector3 View(Vector3 point)
    {
        var local = FromSpine(point);
        return new Vector3(local.X, local.Y, -local.Z);
    }
}
