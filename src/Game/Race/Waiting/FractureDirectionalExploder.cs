/*
 * Holds the position, direction and magnitude of a blow, which can be set directly or through its
 * methods, and hands them to the fractured object on Explode.
 */
using Dova.Engine;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>Breaks its object without anybody running into it, for scenes to wire.</summary>
[Companion(typeof(BakedFracturedObject))]
public sealed class FractureDirectionalExploder : Component
{
    const float ShortestWay = 1e-5f;

    public Vector3 explosionPosition;

    /// <summary>Its length is the push.</summary>
    public Vector3 explosionDirection;
    public float explosionMagnitude;

    public void CenterExplosionPosition() => explosionPosition = Transform.Position;

    public void TargetExplosionDirection(Transform target)
    {
        var way = target.Position - Transform.Position;
        // Only the direction turns, the length stays: (0, 0, 5) with a target 10 along X becomes
        // (5, 0, 0). A target that is too near gives no direction to normalise, so the result is
        // zero, and a zero length stays zero on later calls.
        explosionDirection = way.Length() < ShortestWay ? Vector3.Zero : Vector3.Normalize(way) * explosionDirection.Length();
    }

    public void Explode() => GetComponent<BakedFracturedObject>()!.DestructDirectional(explosionPosition, explosionDirection, explosionMagnitude);
}
