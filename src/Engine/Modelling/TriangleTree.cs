/*
 * Gathers the triangles of several models into a binary tree of boxes, stored as a flat array, and
 * searches it for ray hits and nearest points. The constructor calls Grow, which splits a range of
 * the order array by recursion and asks Divide where to cut; the triangles are then copied into
 * that order, so that a leaf is a plain range. Trace and Nearest walk the nodes with a stack of
 * their own and skip boxes that can't beat the best result so far. They only read the shared
 * arrays, which stay unchanged after construction.
 */
namespace Dova.Engine.Modelling;

/// <summary>A tree of boxes over triangles that answers quickly what a ray meets. Many threads may ask at once.</summary>
public sealed class TriangleTree
{
    const int LeafSize = 4;
    const int Bins = 12;

    /// <summary>
    /// Deeper than this triangles are simply halved, so that rays never have more than <see cref="Pending"/> boxes to come back to.
    /// </summary>
    const int WellDivided = 36;
    /// <summary>
    /// A visit takes one box off and puts at most two back, so the stack holds at most one entry
    /// more than the tree is deep. Even if a million triangles were left at level 36, 18 halvings
    /// would bring them down to leaves of 4: depth 54, 55 entries.
    /// </summary>
    const int Pending = 64;

    readonly List<Node> growing = [];
    readonly Node[] nodes;

    /// <summary>In the order of the leaves, so that neighbours lie together in memory.</summary>
    readonly Triangle[] triangles;
    /// <summary>
    /// Leads from a place in the leaves back to the number of the triangle as the caller counts it,
    /// which is what the searches return.
    /// </summary>
    readonly int[] order;

    /// <summary>Triangles count through the models in the order given.</summary>
    public TriangleTree(params ReadOnlySpan<Model> models)
    {
        var all = new List<Triangle>();
        foreach (var model in models)
            for (var i = 0; i < model.Indices.Count; i += 3)
            {
                var a = model.Vertices[model.Indices[i]].Position;
                all.Add(new(a, model.Vertices[model.Indices[i + 1]].Position - a, model.Vertices[model.Indices[i + 2]].Position - a));
            }
        order = new int[all.Count];
        var boxes = new Bounds[all.Count];
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = i;
            // Boxes keep the caller's numbering while Grow rearranges the order array, so they are
            // always looked up through it.
            boxes[i] = Bounds.Around([all[i].A, all[i].A + all[i].AB, all[i].A + all[i].AC]);
        }
        Grow(0, order.Length, boxes, 0);
        nodes = [.. growing];
        growing.Clear();
        triangles = new Triangle[order.Length];
        for (var i = 0; i < order.Length; i++)
            triangles[i] = all[order[i]];
    }

    /// <summary>How far a ray gets, at most the reach.</summary>
    public float Distance(Vector3 origin, Vector3 direction, float reach)
    {
        // Distances count in lengths of the direction: with a direction of length 2, a hit 6 units
        // away gives 3. Without a hit the reach comes back unchanged.
        Trace(origin, direction, ref reach);
        return reach;
    }

    /// <summary>The nearest triangle hit, or -1; shortens the distance to it. Any hit will do when only the view matters.</summary>
    public int Trace(Vector3 origin, Vector3 direction, ref float distance, bool anyHit = false)
    {
        var inverse = Vector3.One / direction;
        Span<(int Node, float Enter)> pending = stackalloc (int, float)[Pending];
        var (depth, hit) = (0, -1);
        if (Enter(nodes[0], origin, inverse) is var first && first < distance)
            pending[depth++] = (0, first);
        while (depth > 0)
        {
            var (index, enter) = pending[--depth];
            // A hit found since this box was put aside may have shortened the distance to less
            // than its entry.
            if (enter >= distance)
                continue;
            ref readonly var node = ref nodes[index];
            if (node.Count == 0)
            {
                var (near, far) = (index + 1, node.Next);
                var (nearEnter, farEnter) = (Enter(nodes[near], origin, inverse), Enter(nodes[far], origin, inverse));
                if (farEnter < nearEnter)
                    (near, far, nearEnter, farEnter) = (far, near, farEnter, nearEnter);
                // The farther child goes on the stack first, so the nearer one is taken next and
                // its hits can rule out the farther.
                if (farEnter < distance)
                    pending[depth++] = (far, farEnter);
                if (nearEnter < distance)
                    pending[depth++] = (near, nearEnter);
                continue;
            }
            for (var i = node.Next; i < node.Next + node.Count; i++)
            {
                if (!Meets(triangles[i], origin, direction, ref distance))
                    continue;
                // Meets accepts only hits closer than the current distance, so a later hit always
                // replaces an earlier one.
                hit = order[i];
                if (anyHit)
                    return hit;
            }
        }
        return hit;
    }

    /// <summary>The triangle that comes nearest to a point, and the weights of its corners at that place; -1 without triangles.</summary>
    public int Nearest(Vector3 point, out Vector3 weights)
    {
        Span<int> pending = stackalloc int[Pending];
        var (depth, nearest, least) = (0, -1, float.MaxValue);
        weights = default;
        // The root of an empty tree has count 0 and would pass for an inner node, whose children
        // don't exist.
        if (triangles.Length > 0)
            pending[depth++] = 0;
        while (depth > 0)
        {
            var index = pending[--depth];
            ref readonly var node = ref nodes[index];
            // Clamping gives the point of the box nearest to the given one, the point itself when
            // it lies inside. No triangle in the box can be closer than that.
            if (Vector3.DistanceSquared(point, Vector3.Clamp(point, node.Min, node.Max)) >= least)
                continue;
            if (node.Count == 0)
                (pending[depth++], pending[depth++]) = (node.Next, index + 1);
            for (var i = node.Next; i < node.Next + node.Count; i++)
            {
                var at = triangles[i].NearestTo(point);
                var distance = triangles[i].DistanceSquared(at, point);
                // The shares belong to the second and third corner and the first gets the rest:
                // (0.25, 0.5) becomes the weights (0.25, 0.25, 0.5).
                if (distance < least)
                    (least, nearest, weights) = (distance, order[i], new Vector3(1 - at.X - at.Y, at.X, at.Y));
            }
        }
        return nearest;
    }

    void Grow(int first, int count, Bounds[] boxes, int depth)
    {
        var self = growing.Count;
        var (box, spread) = (Bounds.Empty, Bounds.Empty);
        for (var i = first; i < first + count; i++)
        {
            box.Include(boxes[order[i]]);
            spread.Include(boxes[order[i]].Center);
        }
        // Written as a leaf at first. If the range is split, the entry is replaced once the first
        // child's whole subtree has been added, because only then is the index of the second child
        // known.
        growing.Add(new Node(box.Min, first, box.Max, count));
        if (count <= LeafSize)
            return;
        var half = depth < WellDivided ? Divide(first, count, boxes, spread) : 0;
        // A side without triangles would repeat the same range in the recursion, so the range is
        // cut in the middle, whatever the positions.
        if (half == 0 || half == count)
            half = count / 2;
        Grow(first, half, boxes, depth + 1);
        growing[self] = new Node(box.Min, growing.Count, box.Max, 0);
        Grow(first + half, count - half, boxes, depth + 1);
    }

    /// <summary>
    /// Sorts the triangles to two sides so that rays have the least to do, and gives the number on the first; all or none when they
    /// can't be told apart.
    /// </summary>
    int Divide(int first, int count, Bounds[] boxes, Bounds spread)
    {
        var size = spread.Size;
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        if (size[axis] < 1e-6f)
            return 0;
        // The factor just below 1 keeps the largest centre out of a thirteenth bin: for centres
        // from 2 to 6 the scale is 2.9997, and 6 gives 11.9988, which is bin 11.
        var (start, scale) = (spread.Min[axis], Bins * 0.9999f / size[axis]);
        Span<Bounds> bins = stackalloc Bounds[Bins];
        Span<int> counts = stackalloc int[Bins];
        bins.Fill(Bounds.Empty);
        counts.Clear();
        for (var i = first; i < first + count; i++)
        {
            var bin = (int)((boxes[order[i]].Center[axis] - start) * scale);
            bins[bin].Include(boxes[order[i]]);
            counts[bin]++;
        }

        // The cost of a side is its number of triangles times its box surface, a measure of how
        // often rays enter it. This pass sums from the last bin down, so entry i covers bins i and
        // up; the next pass adds the side below each cut.
        Span<float> costAfter = stackalloc float[Bins];
        var (side, held) = (Bounds.Empty, 0);
        for (var i = Bins - 1; i > 0; i--)
        {
            side.Include(bins[i]);
            costAfter[i] = (held += counts[i]) * Surface(side);
        }
        (side, held) = (Bounds.Empty, 0);
        var (best, bestCost) = (1, float.MaxValue);
        for (var i = 1; i < Bins; i++)
        {
            side.Include(bins[i - 1]);
            var cost = (held += counts[i - 1]) * Surface(side) + costAfter[i];
            if (held > 0 && held < count && cost < bestCost)
                (best, bestCost) = (i, cost);
        }

        var middle = first;
        // Uses the same formula as the binning, so that rounding can't put a triangle on another
        // side than the one it was counted for.
        for (var i = first; i < first + count; i++)
            if ((int)((boxes[order[i]].Center[axis] - start) * scale) < best)
            {
                (order[middle], order[i]) = (order[i], order[middle]);
                middle++;
            }
        return middle - first;
    }

    static float Surface(Bounds box)
    {
        var size = box.Size;
        // Half the true surface, which is enough for comparing: 1 by 2 by 3 gives 11. An empty box
        // has a negative size, whose products could look like a real surface.
        return size.X < 0 ? 0 : size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }

    /// <summary>How far away a ray enters a box; infinite when it misses.</summary>
    static float Enter(in Node node, Vector3 origin, Vector3 inverse)
    {
        var toMin = (node.Min - origin) * inverse;
        var toMax = (node.Max - origin) * inverse;
        var near = Vector3.Min(toMin, toMax);
        var far = Vector3.Max(toMin, toMax);
        // The ray is in the box from the last of the three entries to the first of the three
        // exits: entries 1, 2, -3 and exits 5, 4, 6 give 2 to 4. The zero stands for an origin
        // inside and rules out boxes behind it.
        var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        return enter <= MathF.Min(far.X, MathF.Min(far.Y, far.Z)) ? enter : float.PositiveInfinity;
    }

    static bool Meets(in Triangle triangle, Vector3 origin, Vector3 direction, ref float distance)
    {
        var p = Vector3.Cross(direction, triangle.AC);
        var determinant = Vector3.Dot(triangle.AB, p);
        if (MathF.Abs(determinant) < 1e-12f)
            return false;
        var scale = 1 / determinant;
        var toOrigin = origin - triangle.A;
        var u = Vector3.Dot(toOrigin, p) * scale;
        if (u is < 0 or > 1)
            return false;
        var q = Vector3.Cross(toOrigin, triangle.AB);
        var v = Vector3.Dot(direction, q) * scale;
        if (v < 0 || u + v > 1)
            return false;
        var length = Vector3.Dot(triangle.AC, q) * scale;
        // The lower limit keeps a ray that starts on a triangle from hitting it at once. The
        // distance changes only on success.
        if (length <= 1e-5f || length >= distance)
            return false;
        distance = length;
        return true;
    }

    readonly record struct Triangle(Vector3 A, Vector3 AB, Vector3 AC)
    {
        /// <summary>As shares of its two edges.</summary>
        public Vector2 NearestTo(Vector3 point)
        {
            var way = point - A;
            float bb = AB.LengthSquared(), cc = AC.LengthSquared(), bc = Vector3.Dot(AB, AC);
            float b = Vector3.Dot(way, AB), c = Vector3.Dot(way, AC);
            // Projects the point onto the plane: edges of length 2 at right angles and a point
            // above (0.5, 0.5) give 4 / 16 = 0.25 for both. A triangle without area divides by
            // zero, fails the test below and is handled by its edges.
            var inside = new Vector2(b * cc - c * bc, c * bb - b * bc) / (bb * cc - bc * bc);
            if (inside.X >= 0 && inside.Y >= 0 && inside.X + inside.Y <= 1)
                return inside;
            var across = Share(c - b - bc + bb, bb - 2 * bc + cc);
            var best = new Vector2(1 - across, across);
            foreach (var other in (ReadOnlySpan<Vector2>)[new(Share(b, bb), 0), new(0, Share(c, cc))])
                if (DistanceSquared(other, point) < DistanceSquared(best, point))
                    best = other;
            return best;
        }

        public float DistanceSquared(Vector2 at, Vector3 point) => Vector3.DistanceSquared(A + AB * at.X + AC * at.Y, point);

        static float Share(float along, float length) => length > 0 ? Math.Clamp(along / length, 0, 1) : 0;
    }

    /// <summary>
    /// Next is the first triangle of a leaf, else the second child; the first child follows its parent. Inner nodes have no count.
    /// </summary>
    readonly record struct Node(Vector3 Min, int Next, Vector3 Max, int Count);
}
