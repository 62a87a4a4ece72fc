using Dova.Engine;

namespace Dova.Helpers;

/// <summary>Spins its object about one of its own axes.</summary>
public sealed class Rotator : Component
{
    public Vector3 axis = Vector3.UnitY;

    /// <summary>Degrees a second.</summary>
    public float speed = 10;

    protected override void OnFixedUpdate() =>
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * Rotations.AngleAxis(speed * Time.FixedDeltaTime, axis));
}
