namespace Dova.Engine.Modelling;

/// <summary>
/// Removes the edges that matter least to the shape until a triangle budget is met. Colours keep their borders, and normals those of
/// the full model, so a light model still shades like it.
/// </summary>
public sealed class Simplifier
{
    readonly Vector3[] places;
    readonly Quadric[] quadrics;
    readonly List<int>[] facesOf;

    /// <summary>Three places a face; the first is -1 once the face is gone.</summary>
    readonly int[] corners;

    /// <summary>For each corner the vertex with its colour, normal and so on; several may share a place.</summary>
    readonly int[] looks;
    readonly Vertex[] vertices;
    readonly int[] age;
    readonly bool[] onBorder;
    readonly PriorityQueue<(int A, int B, int AgeA, int AgeB, Vector3 Target), double> queue = new();
    readonly List<int> neighbours = new(16);
    readonly List<int> otherNeighbours = new(16);
    readonly List<(int AtA, int AtB)> pairs = new(4);
    readonly List<(int Look, Vertex Vertex)> changes = new(8);
    int alive;

    /// <summary>Separate parts shorter than the smallest part are left out.</summary>
    public static Model Reduce(Model model, int triangles, float smallestPart = 0)
    {
        if (model.TriangleCount <= triangles)
            return model;
        var simplifier = new Simplifier(model);
        if (smallestPart > 0)
            simplifier.DropParts(smallestPart);
        simplifier.Run(triangles);
        return simplifier.Result();
    }

    Simplifier(Model model)
    {
        vertices = [.. model.Vertices];
        looks = [.. model.Indices];
        (places, var placeOf) = Weld(vertices, looks);
        corners = new int[looks.Length];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = placeOf[looks[i]];
        quadrics = new Quadric[places.Length];
        facesOf = new List<int>[places.Length];
        for (var i = 0; i < facesOf.Length; i++)
            facesOf[i] = new List<int>(8);
        age = new int[places.Length];
        onBorder = new bool[places.Length];

        var edges = new Dictionary<(int, int), Edge>(corners.Length);
        for (var face = 0; face < corners.Length / 3; face++)
        {
            var (a, b, c) = (corners[face * 3], corners[face * 3 + 1], corners[face * 3 + 2]);
            if (a == b || b == c || c == a)
            {
                corners[face * 3] = -1;
                continue;
            }
            alive++;
            var normal = Normal(face, out var area);
            for (var i = 0; i < 3; i++)
            {
                var (from, to) = (face * 3 + i, face * 3 + (i + 1) % 3);
                if (corners[from] > corners[to])
                    (from, to) = (to, from);
                facesOf[corners[face * 3 + i]].Add(face);
                quadrics[corners[face * 3 + i]] += Quadric.Plane(normal, places[corners[face * 3 + i]], area);
                var key = (corners[from], corners[to]);
                edges[key] = edges.TryGetValue(key, out var edge)
                    ? edge.MetAgain(Differ(edge.LookA, looks[from]) || Differ(edge.LookB, looks[to]))
                    : new Edge(1, face, looks[from], looks[to], false);
            }
        }
        foreach (var ((a, b), edge) in edges)
            if (edge.Uses == 1 || edge.IsSeam)
                Hold(a, b, edge);
        foreach (var (a, b) in edges.Keys)
            Enqueue(a, b);
    }

    /// <summary>Finds the vertices that share a place, and of those with the same look keeps one.</summary>
    static (Vector3[] Places, int[] PlaceOf) Weld(Vertex[] vertices, int[] looks)
    {
        var known = new Dictionary<(int, int, int), int>(vertices.Length);
        var same = new Dictionary<(int, Vector2, Vector2, Finish, Vector3), int>(vertices.Length);
        var places = new List<Vector3>(vertices.Length);
        var placeOf = new int[vertices.Length];
        var lookOf = new int[vertices.Length];
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref vertices[i];
            var key = SmoothNormals.Key(vertex.Position);
            if (!known.TryGetValue(key, out placeOf[i]))
            {
                known[key] = placeOf[i] = places.Count;
                places.Add(vertex.Position);
            }
            var look = (placeOf[i], vertex.Uv, vertex.Pattern, vertex.Finish, Vector3.Round(vertex.Normal * 50) + vertex.Color * 1000);
            if (!same.TryGetValue(look, out lookOf[i]))
                same[look] = lookOf[i] = i;
        }
        for (var i = 0; i < looks.Length; i++)
            looks[i] = lookOf[looks[i]];
        return ([.. places], placeOf);
    }

    bool Differ(int a, int b) => a != b && (vertices[a].Finish != vertices[b].Finish || vertices[a].Pattern != vertices[b].Pattern
        || Vector2.DistanceSquared(vertices[a].Uv, vertices[b].Uv) > 1e-8f
        || Vector3.DistanceSquared(vertices[a].Color, vertices[b].Color) > 1e-4f);

    /// <summary>Keeps open rims and the lines between colours where they are.</summary>
    void Hold(int a, int b, Edge edge)
    {
        var along = places[b] - places[a];
        var wall = Vector3.Cross(along, Normal(edge.Face, out _));
        if (wall.LengthSquared() < 1e-16f)
            return;
        var hold = Quadric.Plane(Vector3.Normalize(wall), places[a], along.LengthSquared() * (edge.Uses == 1 ? 20 : 2));
        quadrics[a] += hold;
        quadrics[b] += hold;
        onBorder[a] = onBorder[b] = true;
    }

    void DropParts(float smallest)
    {
        var seen = new bool[places.Length];
        var part = new List<int>();
        for (var start = 0; start < places.Length; start++)
        {
            if (seen[start])
                continue;
            part.Clear();
            part.Add(start);
            seen[start] = true;
            var box = Bounds.Empty;
            for (var i = 0; i < part.Count; i++)
            {
                box.Include(places[part[i]]);
                FindNeighbours(part[i], neighbours);
                foreach (var neighbour in neighbours)
                {
                    if (!seen[neighbour])
                        part.Add(neighbour);
                    seen[neighbour] = true;
                }
            }
            if (box.Size.Length() >= smallest)
                continue;
            foreach (var place in part)
            {
                foreach (var face in facesOf[place])
                    if (corners[face * 3] >= 0)
                    {
                        corners[face * 3] = -1;
                        alive--;
                    }
                facesOf[place].Clear();
                age[place]++;
            }
        }
    }

    void Run(int triangles)
    {
        while (alive > triangles && queue.TryDequeue(out var edge, out _))
        {
            if (age[edge.A] != edge.AgeA || age[edge.B] != edge.AgeB)
                continue;
            var target = edge.Target;
            if (KeepsTopology(edge.A, edge.B) && KeepsLooks(edge.A, edge.B, ref target)
                && KeepsOrientation(edge.A, edge.B, target) && KeepsOrientation(edge.B, edge.A, target))
                Collapse(edge.A, edge.B, target);
        }
    }

    void Enqueue(int a, int b)
    {
        var quadric = quadrics[a] + quadrics[b];
        var middle = (places[a] + places[b]) / 2;
        var length = Vector3.Distance(places[a], places[b]);
        Vector3 target;
        if (onBorder[a] != onBorder[b])
            target = places[onBorder[a] ? a : b];
        else if (!quadric.TryBestPoint(out target) || Vector3.Distance(target, middle) > length)
        {
            target = middle;
            if (quadric.Error(places[a]) < quadric.Error(target))
                target = places[a];
            if (quadric.Error(places[b]) < quadric.Error(target))
                target = places[b];
        }
        var cost = Math.Max(quadric.Error(target), 0) + length * length * length * length * 1e-4;
        queue.Enqueue((a, b, age[a], age[b], target), cost);
    }

    bool KeepsTopology(int a, int b)
    {
        var sharedFaces = 0;
        foreach (var face in facesOf[a])
            if (CornerAt(face, b) >= 0)
                sharedFaces++;
        FindNeighbours(a, neighbours);
        FindNeighbours(b, otherNeighbours);
        var shared = 0;
        foreach (var place in otherNeighbours)
            if (neighbours.Contains(place))
                shared++;
        return shared == sharedFaces;
    }

    /// <summary>A place with colours that don't run along the edge has to stay where it is.</summary>
    bool KeepsLooks(int a, int b, ref Vector3 target)
    {
        pairs.Clear();
        foreach (var face in facesOf[a])
            if (CornerAt(face, b) is >= 0 and var end && (looks[CornerAt(face, a)], looks[end]) is var pair && !pairs.Contains(pair))
                pairs.Add(pair);
        var (aMayMove, bMayMove) = (IsCovered(a, true), IsCovered(b, false));
        if (!aMayMove)
            target = places[a];
        else if (!bMayMove)
            target = places[b];
        return aMayMove || bMayMove;
    }

    bool IsCovered(int place, bool isA)
    {
        foreach (var face in facesOf[place])
            if (PairLike(looks[CornerAt(face, place)], isA) < 0)
                return false;
        return true;
    }

    int PairLike(int look, bool isA)
    {
        for (var i = 0; i < pairs.Count; i++)
            if (!Differ(look, isA ? pairs[i].AtA : pairs[i].AtB))
                return i;
        return -1;
    }

    bool KeepsOrientation(int moved, int other, Vector3 target)
    {
        var original = places[moved];
        foreach (var face in facesOf[moved])
        {
            if (CornerAt(face, other) >= 0)
                continue;
            var before = Normal(face, out _);
            places[moved] = target;
            var after = Normal(face, out var area);
            places[moved] = original;
            if (area < 1e-12f || Vector3.Dot(before, after) < 0.5f)
                return false;
        }
        return true;
    }

    void Collapse(int a, int b, Vector3 target)
    {
        MergeLooks(a, b, target);
        places[a] = target;
        quadrics[a] += quadrics[b];
        onBorder[a] |= onBorder[b];
        foreach (var face in facesOf[b])
        {
            if (CornerAt(face, a) >= 0)
            {
                for (var i = 0; i < 3; i++)
                    if (corners[face * 3 + i] != b)
                        facesOf[corners[face * 3 + i]].Remove(face);
                corners[face * 3] = -1;
                alive--;
                continue;
            }
            var corner = CornerAt(face, b);
            corners[corner] = a;
            foreach (var (atA, atB) in pairs)
                if (looks[corner] == atB)
                    looks[corner] = atA;
            facesOf[a].Add(face);
        }
        facesOf[b].Clear();
        age[b]++;
        age[a]++;
        FindNeighbours(a, neighbours);
        foreach (var neighbour in neighbours)
            Enqueue(a, neighbour);
    }

    /// <summary>What met along the edge takes the look of the place between; other normals there stay their own.</summary>
    void MergeLooks(int a, int b, Vector3 target)
    {
        var along = places[b] - places[a];
        var amount = Math.Clamp(Vector3.Dot(target - places[a], along) / along.LengthSquared(), 0, 1);
        changes.Clear();
        foreach (var (atA, atB) in pairs)
        {
            var between = Vertex.Between(vertices[atA], vertices[atB], amount);
            if (!float.IsFinite(between.Normal.X))
                between.Normal = vertices[atA].Normal;
            changes.Add((atA, between));
        }
        for (var end = 0; end < 2; end++)
            foreach (var face in facesOf[end == 0 ? a : b])
            {
                var look = looks[CornerAt(face, end == 0 ? a : b)];
                if (!pairs.Exists(pair => (end == 0 ? pair.AtA : pair.AtB) == look) && PairLike(look, end == 0) is >= 0 and var like)
                    changes.Add((look, changes[like].Vertex with { Normal = vertices[look].Normal }));
            }
        foreach (var (look, vertex) in changes)
            vertices[look] = vertex;
    }

    void FindNeighbours(int place, List<int> found)
    {
        found.Clear();
        foreach (var face in facesOf[place])
            for (var i = face * 3; i < face * 3 + 3; i++)
                if (corners[i] != place && !found.Contains(corners[i]))
                    found.Add(corners[i]);
    }

    Model Result()
    {
        var model = new Model();
        var renamed = new int[vertices.Length];
        Array.Fill(renamed, -1);
        for (var i = 0; i < corners.Length; i++)
        {
            if (corners[i - i % 3] < 0)
                continue;
            ref var name = ref renamed[looks[i]];
            if (name < 0)
            {
                name = model.Vertices.Count;
                model.Vertices.Add(vertices[looks[i]] with { Position = places[corners[i]] });
            }
            model.Indices.Add(name);
        }
        return model;
    }

    /// <summary>The corner of a face that lies at a place, or -1.</summary>
    int CornerAt(int face, int place)
    {
        var first = face * 3;
        return corners[first] == place ? first : corners[first + 1] == place ? first + 1 : corners[first + 2] == place ? first + 2 : -1;
    }

    Vector3 Normal(int face, out float area)
    {
        var a = places[corners[face * 3]];
        var cross = Vector3.Cross(places[corners[face * 3 + 1]] - a, places[corners[face * 3 + 2]] - a);
        var length = cross.Length();
        area = length / 2;
        return length > 1e-14f ? cross / length : Vector3.UnitY;
    }

    /// <summary>The first face at an edge and the vertices it has there.</summary>
    readonly record struct Edge(int Uses, int Face, int LookA, int LookB, bool IsSeam)
    {
        public Edge MetAgain(bool looksOther) => this with { Uses = Uses + 1, IsSeam = IsSeam || looksOther };
    }
}
