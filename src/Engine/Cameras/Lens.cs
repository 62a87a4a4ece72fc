namespace Dova.Engine.Cameras;

/// <summary>What a camera is set to, apart from its place.</summary>
public struct Lens()
{
    /// <summary>Between the top and the bottom of the picture, in degrees.</summary>
    public float FieldOfView = 60;

    /// <summary>The roll about the line of sight, in degrees; positive leans the camera to the left.</summary>
    public float Dutch;

    /// <summary>How far it sees, in metres; 0 leaves that to the real camera.</summary>
    public float FarClip;

    internal static Lens Blend(in Lens a, in Lens b, float t) =>
        b with { FieldOfView = Numbers.Lerp(a.FieldOfView, b.FieldOfView, t), Dutch = Numbers.Lerp(a.Dutch, b.Dutch, t) };
}
