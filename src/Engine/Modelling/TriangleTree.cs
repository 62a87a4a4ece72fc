namespace Dova.Engine.Modelling;

/// <summary>A tree of boxes over triangles that answers quickly what a ray meets. Many threads may ask at once.</summary>
public sealed class TriangleTree
{
    const int LeafSize = 4;

    readonly (Vector3 A, Vector3 AB, Vector3 AC)[] triangles;
    readonly int[] order;
    readonly List<Node> nodes = [];

    /// <summary>Triangles count through the models in the order given.</summary>
    public TriangleTree(params ReadOnlySpan<Model> models)
    {
        var all = new List<(Vector3, Vector3, Vector3)>();
        foreach (var model in models)
            for (var i = 0; i < model.Indices.Count; i += 3)
            {
                var a = model.Vertices[model.Indices[i]].Position;
                all.Add((a, model.Vertices[model.Indices[i + 1]].Position - a, model.Vertices[model.Indices[i + 2]].Position - a));
            }
        triangles = [.. all];
        order = new int[triangles.Length];
        var centres = new Vector3[triangles.Length];
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = i;
            centres[i] = triangles[i].A + (triangles[i].AB + triangles[i].AC) / 3;
        }
        Build(0, order.Length, centres);
    }

    /// <summary>How far a ray gets, at most the reach.</summary>
    public float Distance(Vector3 origin, Vector3 direction, float reach)
    {
        Trace(origin, direction, ref reach);
        return reach;
    }

    /// <summary>The nearest triangle hit, or -1; shortens the distance to it. Any hit will do when only the view matters.</summary>
    public int Trace(Vector3 origin, Vector3 direction, ref float distance, bool anyHit = false)
    {
        var inverse = Vector3.One / direction;
        Span<int> pending = stackalloc int[64];
        var (depth, hit) = (1, -1);
        pending[0] = 0;
        while (depth > 0)
        {
            var index = pending[--depth];
            var node = nodes[index];
            if (!Touches(node, origin, inverse, distance))
                continue;
            if (node.Count == 0)
            {
                pending[depth++] = node.Right;
                pending[depth++] = index + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                if (!Meets(triangles[order[i]], origin, direction, ref distance))
                    continue;
                hit = order[i];
                if (anyHit)
                    return hit;
            }
        }
        return hit;
    }

    int Build(int first, int count, Vector3[] centres)
    {
        var self = nodes.Count;
        var box = Bounds.Empty;
        var spread = Bounds.Empty;
        for (var i = first; i < first + count; i++)
        {
            var (a, ab, ac) = triangles[order[i]];
            box.Include(a);
            box.Include(a + ab);
            box.Include(a + ac);
            spread.Include(centres[order[i]]);
        }
        nodes.Add(new Node(box.Min, box.Max, first, count, 0));
        if (count <= LeafSize)
            return self;
        var size = spread.Size;
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        var half = count / 2;
        Array.Sort(order, first, count, Comparer<int>.Create((a, b) =>
        {
            var byPlace = centres[a][axis].CompareTo(centres[b][axis]);
            return byPlace != 0 ? byPlace : a.CompareTo(b);
        }));
        Build(first, half, centres);
        var right = Build(first + half, count - half, centres);
        nodes[self] = new Node(box.Min, box.Max, 0, 0, right);
        return self;
    }

    static bool Touches(in Node node, Vector3 origin, Vector3 inverse, float distance)
    {
        var toMin = (node.Min - origin) * inverse;
        var toMax = (node.Max - origin) * inverse;
        var near = Vector3.Min(toMin, toMax);
        var far = Vector3.Max(toMin, toMax);
        var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var leave = MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, distance));
        return enter <= leave;
    }

    static bool Meets(in (Vector3 A, Vector3 AB, Vector3 AC) triangle, Vector3 origin, Vector3 direction, ref float distance)
    {
        var p = Vector3.Cross(direction, triangle.AC);
        var determinant = Vector3.Dot(triangle.AB, p);
        if (MathF.Abs(determinant) < 1e-12f)
            return false;
        var toOrigin = origin - triangle.A;
        var u = Vector3.Dot(toOrigin, p) / determinant;
        if (u is < 0 or > 1)
            return false;
        var q = Vector3.Cross(toOrigin, triangle.AB);
        var v = Vector3.Dot(direction, q) / determinant;
        if (v < 0 || u + v > 1)
            return false;
        var length = Vector3.Dot(triangle.AC, q) / determinant;
        if (length <= 1e-5f || length >= distance)
            return false;
        distance = length;
        return true;
    }

    readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count, int Right);
}
