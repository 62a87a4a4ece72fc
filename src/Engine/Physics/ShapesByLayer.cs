using System.Runtime.InteropServices;
using Jitter2.Collision.Shapes;

namespace Dova.Engine.Physics;

/// <summary>
/// Finds quickly what is near on layers that hold little. The library's tree knows no layers: a sphere that is cast along the road for a
/// few obstacles would be tried on every triangle below it.
/// </summary>
sealed class ShapesByLayer
{
    /// <summary>With more on a layer, the tree is faster than looking at each.</summary>
    const int Few = 200;

    readonly HashSet<Collider> colliders = [];
    readonly List<RigidBodyShape>[] shapes = [.. Enumerable.Range(0, 32).Select(_ => new List<RigidBodyShape>(Few))];
    uint fewLayers, crowdedLayers;
    int sortedAt;
    bool isStale;

    public void Add(Collider collider) => isStale |= colliders.Add(collider);

    public void Remove(Collider collider) => isStale |= colliders.Remove(collider);

    public void Clear()
    {
        colliders.Clear();
        Sort();
    }

    /// <summary>Gathers the shapes of these layers that reach into the box. False when there are too many to look at each.</summary>
    public bool TryFind(Vector3 min, Vector3 max, LayerMask mask, List<RigidBodyShape> found)
    {
        found.Clear();
        if (isStale || sortedAt != SceneObject.LayerChanges)
            Sort();
        if ((mask.Bits & crowdedLayers) != 0)
            return false;
        for (var layers = mask.Bits & fewLayers; layers != 0; layers &= layers - 1)
            foreach (var shape in CollectionsMarshal.AsSpan(shapes[BitOperations.TrailingZeroCount(layers)]))
            {
                var box = shape.WorldBoundingBox;
                if (Vector3.LessThanOrEqualAll(box.Min, max) && Vector3.LessThanOrEqualAll(min, box.Max))
                    found.Add(shape);
            }
        return true;
    }

    void Sort()
    {
        (isStale, sortedAt, fewLayers, crowdedLayers) = (false, SceneObject.LayerChanges, 0, 0);
        foreach (var list in shapes)
            list.Clear();
        foreach (var collider in colliders)
        {
            var layer = collider.Owner.Layer;
            if (shapes[layer].Count + collider.Shapes.Length > Few)
            {
                crowdedLayers |= 1u << layer;
                continue;
            }
            shapes[layer].AddRange(new ReadOnlySpan<RigidBodyShape>(collider.Shapes));
            fewLayers |= 1u << layer;
        }
    }
}
