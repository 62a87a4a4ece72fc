namespace Dova.Engine.Rendering;

/// <summary>The one strong light. It shines along the object's forward direction and casts the shadows.</summary>
public sealed class SunLight : Component
{
    /// <summary>As light, not as a screen colour.</summary>
    public Color Color = new(1, 0.82f, 0.58f);
    public float Intensity = 2.6f;
    public bool CastsShadows = true;

    /// <summary>How high the painted sun stands, in degrees: usually lower than the light, so that it fits into the picture.</summary>
    public float DiscElevation = 10.7f;

    /// <summary>Slanted so little that nobody sees it: shaders ask where the sun stands above the horizon.</summary>
    internal static Vector3 Overhead { get; } = Vector3.Normalize(new Vector3(0, 1, 0.001f));

    /// <summary>The light of the scene; the last one that was switched on.</summary>
    public static SunLight? Current => RenderWorld.Suns.Count > 0 ? RenderWorld.Suns[^1] : null;

    /// <summary>From the ground towards the light.</summary>
    public Vector3 TowardsLight => -Transform.Forward;

    /// <summary>From the ground towards the painted sun.</summary>
    public Vector3 TowardsDisc
    {
        get
        {
            var towards = TowardsLight;
            var flat = new Vector3(towards.X, 0, towards.Z);
            if (flat.LengthSquared() < 1e-6f)
                return Overhead;
            var elevation = float.DegreesToRadians(DiscElevation);
            return Vector3.Normalize(flat) * MathF.Cos(elevation) + Vector3.UnitY * MathF.Sin(elevation);
        }
    }

    protected internal override void OnEnable() => RenderWorld.Suns.Add(this);

    protected internal override void OnDisable() => RenderWorld.Suns.Remove(this);
}
