using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Things as seen from above.</summary>
public static class GroundPlan
{
    public static Vector2 Flat(this Vector3 place) => new(place.X, place.Z);

    public static Vector3 AtHeight(this Vector2 place, float height) => new(place.X, height, place.Y);

    /// <summary>Degrees to the right of +z.</summary>
    public static float Heading(this Frame frame) => float.RadiansToDegrees(MathF.Atan2(frame.Forward.X, frame.Forward.Z));
}
