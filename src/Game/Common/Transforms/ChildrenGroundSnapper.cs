/*
 * Casts a ray along worldDown for each direct child and moves the child to the point it hits.
 * AlignChildrenToSurface drives this through FindGround, which asks the physics world first if
 * preferPhysics is set, and falls back to the meshes listed in sceneMeshes. That list is filled on
 * enabling, or on aligning if it is empty, so meshes added later are missed until
 * RebuildSceneMeshCache runs again.
 */
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>On request, sets the children of its object on the ground below them: on a collider, or else on any mesh that is drawn.</summary>
public sealed class ChildrenGroundSnapper : Component
{
    const float LeastLength = 0.01f;

    /// <summary>
    /// The ray starts this far above the child, so that ground above a sunken child is found too.
    /// With the defaults it reaches from 100 above the child to 900 below.
    /// </summary>
    public float rayUpOffset = 100;
    public float maxRayDistance = 1000;
    public Vector3 worldDown = -Vector3.UnitY;
    public bool alignRotationToNormal = true;
    public Vector3 upAxisLocal = Vector3.UnitY;
    public bool preferPhysics = true;
    public LayerMask physicsMask = LayerMask.All;
    public bool includeInactiveMeshes;
    public bool useRendererBoundsCulling = true;
    public bool ignoreOwnHierarchy = true;
    public LayerMask excludeMeshLayers = LayerMask.None;

    List<MeshRenderer> sceneMeshes = [];

    public void AlignChildrenToSurface()
    {
        if (sceneMeshes.Count == 0)
            RebuildSceneMeshCache();
        var down = Vectors.Normalize(worldDown);
        var snapped = 0;
        foreach (var child in Owner.Children.Select(child => child.Transform))
        {
            // A child with no ground in reach keeps its place and rotation.
            if (FindGround(child.Position - down * rayUpOffset, down) is not { } hit)
                continue;
            child.Position = hit.Point;
            // The turn from the child's present up axis to the normal is in world space, so it
            // stands before the rotation the child already has.
            if (alignRotationToNormal)
                child.Rotation = Rotations.FromTo(child.TransformDirection(upAxisLocal), hit.Normal) * child.Rotation;
            snapped++;
        }
        Log.Info($"[ChildrenGroundSnapper] Processed {Owner.Children.Count} children, snapped {snapped}.", this);
    }

    public void ResetChildrenYToZero()
    {
        foreach (var child in Owner.Children)
            child.Transform.LocalPosition = child.Transform.LocalPosition with { Y = 0 };
        Log.Info($"[ChildrenGroundSnapper] Set local Y = 0 for {Owner.Children.Count} children.", this);
    }

    public void RebuildSceneMeshCache()
    {
        var own = ignoreOwnHierarchy ? Owner.GetComponentsInChildren<MeshRenderer>(includeInactive: true) : [];
        sceneMeshes = [.. Scenes.FindComponents<MeshRenderer>(includeInactiveMeshes).Except(own)
            .Where(drawn => drawn.Mesh != null && !excludeMeshLayers.Contains(drawn.Owner.Layer) && drawn.Owner.Scene?.Name is { Length: > 0 })];
        Log.Info($"[ChildrenGroundSnapper] Cached {sceneMeshes.Count} scene MeshFilters for custom raycast.", this);
    }

    protected override void OnEnable() => RebuildSceneMeshCache();

    protected override void OnValidate()
    {
        rayUpOffset = Math.Max(rayUpOffset, LeastLength);
        // Needs the offset already corrected above: an offset of 100 with a distance of 50 gives
        // 100.01, so the ray always gets past the child's own place.
        maxRayDistance = Math.Max(maxRayDistance, rayUpOffset + LeastLength);
    }

    RaycastHit? FindGround(Vector3 origin, Vector3 down)
    {
        if (preferPhysics && PhysicsWorld.Raycast(origin, down, maxRayDistance, physicsMask, out var solid, QueryTriggers.Ignore))
            return solid;

        RaycastHit? nearest = null;
        // Renderers and meshes may have gone since the list was made, hence the checks. With no
        // hit yet the comparison with null is false, so its negation accepts the first hit; at
        // equal distances the earlier one stays.
        foreach (var drawn in sceneMeshes)
            if (drawn.IsAlive() && drawn.Mesh is { IsDisposed: false } mesh
                && (!useRendererBoundsCulling || MeshRays.Meets(drawn.Bounds, origin, down, maxRayDistance))
                && MeshRays.Cast(mesh, drawn.Transform, origin, down, maxRayDistance) is { } hit && !(nearest?.Distance <= hit.Distance))
                nearest = hit;
        return nearest;
    }
}
