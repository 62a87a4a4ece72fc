using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

public static partial class PhysicsWorld
{
    /// <summary>More than the rounding of a shape's box.</summary>
    const float BoxMargin = 0.01f;

    /// <summary>Metres of a ray that are looked at first.</summary>
    const float Nearby = 2;

    static readonly HitList Found = new();
    static readonly List<RigidBodyShape> Few = new(capacity: 64);
    static readonly DynamicTree.RayCastFilterPre AcceptForRay = Accept;
    static readonly DynamicTree.SweepCastFilterPre AcceptForSweep = Accept;
    static readonly DynamicTree.RayCastFilterPost OnlyFromOutside = hit => hit.Normal != JVector.Zero;
    static readonly DynamicTree.SweepCastFilterPost OnlyNewTouch = hit => hit.Normal != JVector.Zero;
    static readonly DynamicTree.RayCastFilterPost CollectRay = hit =>
    {
        if (hit.Normal != JVector.Zero)
            Found.Add(new RaycastHit(ColliderShapes.ColliderOf(hit.Entity!), origin + direction * hit.Lambda, hit.Normal, hit.Lambda));
        return false;
    };
    static readonly DynamicTree.SweepCastFilterPost CollectSweep = hit =>
    {
        if (hit.Normal != JVector.Zero)
            Found.Add(ToHit(hit.Entity!, hit.PointB, hit.Normal, hit.Lambda));
        return false;
    };
    static LayerMask queryMask;
    static bool areFew;
    static bool queryHitsTriggers;
    static Vector3 origin;
    static Vector3 direction;

    /// <summary>What queries do that don't say whether they hit triggers.</summary>
    public static bool QueriesHitTriggers { get; set; }

    /// <summary>The first collider along a ray. Colliders that the ray starts in and the back of triangles aren't hit.</summary>
    public static bool Raycast(Vector3 from, Vector3 towards, float distance, LayerMask mask, out RaycastHit hit,
        QueryTriggers triggers = QueryTriggers.UseGlobal)
    {
        hit = default;
        if (!Prepare(from, radius: 0, towards, distance, mask, triggers))
            return false;
        hit = FindNearby(Math.Min(distance, Nearby));
        if (hit.Collider == null && distance > Nearby
            && World.DynamicTree.RayCast(origin, direction, distance, AcceptForRay, OnlyFromOutside, out _, out _, out var way))
            hit = FindAt(way, radius: 0);
        return hit.Collider != null;
    }

    /// <summary>The nearest colliders along a ray, each once, nearest first. Gives how many were written.</summary>
    public static int Raycast(Vector3 from, Vector3 towards, float distance, LayerMask mask, Span<RaycastHit> hits,
        QueryTriggers triggers = QueryTriggers.UseGlobal)
    {
        if (!Prepare(from, radius: 0, towards, distance, mask, triggers))
            return 0;
        World.DynamicTree.RayCast(origin, direction, distance, AcceptForRay, CollectRay, out _, out _, out _);
        return Found.TakeNearest(hits);
    }

    /// <summary>The first collider that a moving sphere meets. What it touches from the start isn't hit.</summary>
    public static bool SphereCast(Vector3 from, float radius, Vector3 towards, float distance, LayerMask mask, out RaycastHit hit,
        QueryTriggers triggers = QueryTriggers.UseGlobal)
    {
        hit = default;
        if (!Prepare(from, radius, towards, distance, mask, triggers))
            return false;
        if (areFew)
            hit = FindAmongFew(distance, radius);
        else if (World.DynamicTree.SweepCastSphere(radius, origin, direction, distance, AcceptForSweep, OnlyNewTouch,
            out _, out _, out _, out _, out var way))
            hit = FindAt(way, radius);
        return hit.Collider != null;
    }

    /// <summary>The nearest colliders that a moving sphere meets, each once, nearest first. Gives how many were written.</summary>
    public static int SphereCast(Vector3 from, float radius, Vector3 towards, float distance, LayerMask mask, Span<RaycastHit> hits,
        QueryTriggers triggers = QueryTriggers.UseGlobal)
    {
        if (!Prepare(from, radius, towards, distance, mask, triggers))
            return 0;
        World.DynamicTree.SweepCastSphere(radius, origin, direction, distance, AcceptForSweep, CollectSweep,
            out _, out _, out _, out _, out _);
        return Found.TakeNearest(hits);
    }

    /// <summary>
    /// Casts many spheres. The hits of sweep i stand from i * <paramref name="hitsEach"/> on; places without a hit have no collider.
    /// </summary>
    public static void SphereCast(ReadOnlySpan<SphereSweep> sweeps, Span<RaycastHit> hits, int hitsEach, LayerMask mask,
        QueryTriggers triggers = QueryTriggers.UseGlobal)
    {
        for (var i = 0; i < sweeps.Length; i++)
        {
            var sweep = sweeps[i];
            var own = hits.Slice(i * hitsEach, hitsEach);
            if (hitsEach == 1)
                SphereCast(sweep.Origin, sweep.Radius, sweep.Direction, sweep.Distance, mask, out own[0], triggers);
            else
                own[SphereCast(sweep.Origin, sweep.Radius, sweep.Direction, sweep.Distance, mask, own, triggers)..].Clear();
        }
    }

    /// <summary>
    /// Most rays are those of wheels and end on the road right below. To look through the box around their first metres takes half as long
    /// as to follow them through the library's tree.
    /// </summary>
    static RaycastHit FindNearby(float distance)
    {
        var end = origin + direction * distance;
        var nearest = new NearestHit(distance, radius: 0);
        World.DynamicTree.Query(ref nearest, new JBoundingBox(Vector3.Min(origin, end), Vector3.Max(origin, end)));
        return nearest.Hit;
    }

    static RaycastHit FindAmongFew(float distance, float radius)
    {
        var nearest = new NearestHit(distance, radius);
        foreach (var shape in Few)
            nearest.Add(shape);
        return nearest.Hit;
    }

    /// <summary>The library's tree knows how far the way leads, but of things that are equally near it takes whichever it comes upon.</summary>
    static RaycastHit FindAt(float way, float radius)
    {
        var (end, margin) = (origin + direction * way, new Vector3(radius + BoxMargin));
        var nearest = new NearestHit(way, radius);
        World.DynamicTree.Query(ref nearest, new JBoundingBox(end - margin, end + margin));
        return nearest.Hit;
    }

    /// <summary>False when the query can hit nothing.</summary>
    static bool Prepare(Vector3 from, float radius, Vector3 towards, float distance, LayerMask mask, QueryTriggers triggers)
    {
        origin = from;
        direction = Vectors.Normalize(towards);
        queryMask = mask;
        queryHitsTriggers = triggers == QueryTriggers.Collide || triggers == QueryTriggers.UseGlobal && QueriesHitTriggers;
        // An endless way would make the box no number along the axes that it doesn't run along.
        var to = origin + direction * Math.Min(distance, float.MaxValue);
        var margin = new Vector3(radius + BoxMargin);
        areFew = ShapesByLayer.TryFind(Vector3.Min(origin, to) - margin, Vector3.Max(origin, to) + margin, mask, Few);
        return direction != Vector3.Zero && !(areFew && Few.Count == 0);
    }

    static bool Accept(IDynamicTreeProxy proxy)
    {
        var collider = ColliderShapes.ColliderOf(proxy)!;
        return queryMask.Contains(collider.Owner.Layer) && (queryHitsTriggers || !collider.IsTrigger)
            && collider is { Life: LifeState.Alive, IsResting: false };
    }

    static RaycastHit ToHit(IDynamicTreeProxy proxy, Vector3 point, Vector3 normal, float way) =>
        new(ColliderShapes.ColliderOf(proxy), point, -normal, way);

    struct NearestHit(float farthest, float radius) : ISink<IDynamicTreeProxy>
    {
        RaycastHit nearest = new(null, default, default, farthest);

        public readonly RaycastHit Hit => nearest.Collider == null ? default : nearest;

        public void Add(in IDynamicTreeProxy proxy)
        {
            if (Accept(proxy) && Meets((RigidBodyShape)proxy, out var hit) && hit.Distance <= nearest.Distance
                && (nearest.Collider == null || HitList.Compare(hit, nearest) < 0))
                nearest = hit;
        }

        readonly bool Meets(RigidBodyShape shape, out RaycastHit hit)
        {
            hit = default;
            if (radius == 0 && shape.RayCast(origin, direction, out var facing, out var distance))
                hit = new RaycastHit(ColliderShapes.ColliderOf(shape), origin + direction * distance, facing, distance);
            else if (radius > 0 && shape.Sweep(SupportPrimitives.CreateSphere(radius), JQuaternion.Identity, origin, direction,
                out _, out var point, out var normal, out var way))
                hit = ToHit(shape, point, normal, way);
            return hit.Normal != Vector3.Zero;
        }
    }
}
