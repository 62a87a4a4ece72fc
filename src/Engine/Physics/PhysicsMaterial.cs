namespace Dova.Engine.Physics;

/// <summary>How a collider's surface rubs and bounces.</summary>
public sealed class PhysicsMaterial : Asset
{
    internal static readonly PhysicsMaterial Default = new();

    /// <summary>Two surfaces rub with the geometric mean of both, so 0 on either side is frictionless.</summary>
    public float Friction = 0.6f;

    /// <summary>The share of the closing speed that comes back, 0 to 1; the livelier of two surfaces counts.</summary>
    public float Bounciness;
}
