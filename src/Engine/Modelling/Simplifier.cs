namespace Dova.Engine.Modelling;

/// <summary>Removes the edges that matter least to the shape until a triangle budget is met. Only positions survive.</summary>
sealed class Simplifier
{
    readonly Vector3[] positions;
    readonly Quadric[] quadrics;
    readonly List<int>[] facesOf;

    /// <summary>Three corners a face; the first is -1 once the face is gone.</summary>
    readonly int[] corners;
    readonly int[] age;
    readonly bool[] onBorder;
    readonly PriorityQueue<(int A, int B, int AgeA, int AgeB, Vector3 Target), double> queue = new();
    readonly List<int> neighbours = new(16);
    readonly List<int> otherNeighbours = new(16);
    int alive;

    public static Model Reduce(Model model, int triangles)
    {
        if (model.TriangleCount <= triangles)
            return model;
        var simplifier = new Simplifier(model);
        simplifier.Run(triangles);
        return simplifier.Result();
    }

    Simplifier(Model model)
    {
        positions = [.. model.Vertices.Select(v => v.Position)];
        corners = [.. model.Indices];
        quadrics = new Quadric[positions.Length];
        facesOf = new List<int>[positions.Length];
        for (var i = 0; i < facesOf.Length; i++)
            facesOf[i] = new List<int>(8);
        age = new int[positions.Length];
        onBorder = new bool[positions.Length];
        alive = model.TriangleCount;
        var edgeUses = new Dictionary<(int, int), int>(alive * 2);
        for (var face = 0; face < alive; face++)
        {
            var normal = Normal(face, out var area);
            for (var i = 0; i < 3; i++)
            {
                var corner = corners[face * 3 + i];
                facesOf[corner].Add(face);
                quadrics[corner] += Quadric.Plane(normal, positions[corner], area);
                var next = corners[face * 3 + (i + 1) % 3];
                var edge = corner < next ? (corner, next) : (next, corner);
                edgeUses[edge] = edgeUses.GetValueOrDefault(edge) + 1;
            }
        }
        HoldBorders(edgeUses);
        foreach (var (a, b) in edgeUses.Keys)
            Enqueue(a, b);
    }

    void HoldBorders(Dictionary<(int, int), int> edgeUses)
    {
        foreach (var ((a, b), uses) in edgeUses)
        {
            if (uses != 1)
                continue;
            var face = facesOf[a].Find(f => Has(f, b));
            var along = positions[b] - positions[a];
            var wall = Vector3.Cross(along, Normal(face, out _));
            if (wall.LengthSquared() < 1e-16f)
                continue;
            var hold = Quadric.Plane(Vector3.Normalize(wall), positions[a], along.LengthSquared() * 20);
            quadrics[a] += hold;
            quadrics[b] += hold;
            onBorder[a] = onBorder[b] = true;
        }
    }

    void Run(int triangles)
    {
        while (alive > triangles && queue.TryDequeue(out var edge, out _))
        {
            if (age[edge.A] != edge.AgeA || age[edge.B] != edge.AgeB)
                continue;
            if (KeepsTopology(edge.A, edge.B) && KeepsOrientation(edge.A, edge.B, edge.Target) && KeepsOrientation(edge.B, edge.A, edge.Target))
                Collapse(edge.A, edge.B, edge.Target);
        }
    }

    void Enqueue(int a, int b)
    {
        var quadric = quadrics[a] + quadrics[b];
        var middle = (positions[a] + positions[b]) / 2;
        var length = Vector3.Distance(positions[a], positions[b]);
        Vector3 target;
        if (onBorder[a] != onBorder[b])
            target = positions[onBorder[a] ? a : b];
        else if (!quadric.TryBestPoint(out target) || Vector3.Distance(target, middle) > length)
        {
            target = middle;
            if (quadric.Error(positions[a]) < quadric.Error(target))
                target = positions[a];
            if (quadric.Error(positions[b]) < quadric.Error(target))
                target = positions[b];
        }
        var cost = Math.Max(quadric.Error(target), 0) + length * length * length * length * 1e-4;
        queue.Enqueue((a, b, age[a], age[b], target), cost);
    }

    bool KeepsTopology(int a, int b)
    {
        var sharedFaces = 0;
        foreach (var face in facesOf[a])
            if (Has(face, b))
                sharedFaces++;
        FindNeighbours(a, neighbours);
        FindNeighbours(b, otherNeighbours);
        var shared = 0;
        foreach (var vertex in otherNeighbours)
            if (neighbours.Contains(vertex))
                shared++;
        return shared == sharedFaces;
    }

    bool KeepsOrientation(int moved, int other, Vector3 target)
    {
        var original = positions[moved];
        foreach (var face in facesOf[moved])
        {
            if (Has(face, other))
                continue;
            var before = Normal(face, out _);
            positions[moved] = target;
            var after = Normal(face, out var area);
            positions[moved] = original;
            if (area < 1e-12f || Vector3.Dot(before, after) < 0.5f)
                return false;
        }
        return true;
    }

    void Collapse(int a, int b, Vector3 target)
    {
        positions[a] = target;
        quadrics[a] += quadrics[b];
        onBorder[a] |= onBorder[b];
        foreach (var face in facesOf[b])
        {
            if (Has(face, a))
            {
                for (var i = 0; i < 3; i++)
                    if (corners[face * 3 + i] != b)
                        facesOf[corners[face * 3 + i]].Remove(face);
                corners[face * 3] = -1;
                alive--;
                continue;
            }
            corners[Array.IndexOf(corners, b, face * 3, 3)] = a;
            facesOf[a].Add(face);
        }
        facesOf[b].Clear();
        age[b]++;
        age[a]++;
        FindNeighbours(a, neighbours);
        foreach (var neighbour in neighbours)
            Enqueue(a, neighbour);
    }

    void FindNeighbours(int vertex, List<int> found)
    {
        found.Clear();
        foreach (var face in facesOf[vertex])
            for (var i = 0; i < 3; i++)
            {
                var corner = corners[face * 3 + i];
                if (corner != vertex && !found.Contains(corner))
                    found.Add(corner);
            }
    }

    Model Result()
    {
        var model = new Model();
        var renamed = new int[positions.Length];
        Array.Fill(renamed, -1);
        for (var i = 0; i < corners.Length; i++)
        {
            if (corners[i - i % 3] < 0)
                continue;
            ref var name = ref renamed[corners[i]];
            if (name < 0)
                name = model.AddVertex(positions[corners[i]], Vector3.UnitY);
            model.Indices.Add(name);
        }
        return model;
    }

    bool Has(int face, int vertex) => corners[face * 3] == vertex || corners[face * 3 + 1] == vertex || corners[face * 3 + 2] == vertex;

    Vector3 Normal(int face, out float area)
    {
        var a = positions[corners[face * 3]];
        var cross = Vector3.Cross(positions[corners[face * 3 + 1]] - a, positions[corners[face * 3 + 2]] - a);
        var length = cross.Length();
        area = length / 2;
        return length > 1e-14f ? cross / length : Vector3.UnitY;
    }
}
