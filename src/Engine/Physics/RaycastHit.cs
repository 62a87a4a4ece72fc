namespace Dova.Engine.Physics;

/// <summary>Where a ray or a moving sphere met a collider.</summary>
/// <param name="Collider">What was hit; none in an unused place of a list of hits.</param>
/// <param name="Point">The place on its surface.</param>
/// <param name="Normal">Points away from the surface.</param>
/// <param name="Distance">The way up to the hit; for a sphere the way of its centre.</param>
public readonly record struct RaycastHit(Collider? Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    /// <summary>None for what stands still.</summary>
    public RigidBody? Body => Collider?.Body;
}

/// <summary>The way of one sphere among many that are cast together.</summary>
public readonly record struct SphereSweep(Vector3 Origin, float Radius, Vector3 Direction, float Distance);

/// <summary>Whether rays and sweeps hit triggers.</summary>
public enum QueryTriggers
{
    /// <summary>As <see cref="PhysicsWorld.QueriesHitTriggers"/> says.</summary>
    UseGlobal,
    Ignore,
    Collide,
}
