namespace Dova.Engine.Modelling;

/// <summary>Smooths normals over shared positions, but keeps an edge hard where its faces meet at more than the crease angle.</summary>
public static class SmoothNormals
{
    /// <summary>Positions closer than this count as one corner.</summary>
    const float Grain = 1 / 20000f;

    /// <summary>A new model; the normals that this one has play no part.</summary>
    public static Model WithNormals(this Model model, float creaseDegrees = 40)
    {
        var creaseCosine = MathF.Cos(creaseDegrees * MathF.PI / 180);
        var faceNormals = new Vector3[model.TriangleCount];
        var corners = new Dictionary<(int, int, int), List<(int Face, float Weight)>>();
        for (var face = 0; face < faceNormals.Length; face++)
        {
            var a = model.Vertices[model.Indices[face * 3]].Position;
            var b = model.Vertices[model.Indices[face * 3 + 1]].Position;
            var c = model.Vertices[model.Indices[face * 3 + 2]].Position;
            faceNormals[face] = Direction(Vector3.Cross(b - a, c - a));
            Register(corners, a, face, Angle(b - a, c - a));
            Register(corners, b, face, Angle(c - b, a - b));
            Register(corners, c, face, Angle(a - c, b - c));
        }

        var result = new Model();
        var shared = new Dictionary<(int, Vector3), int>();
        for (var i = 0; i < model.Indices.Count; i++)
        {
            var source = model.Indices[i];
            var vertex = model.Vertices[source];
            var own = faceNormals[i / 3];
            var sum = Vector3.Zero;
            foreach (var (face, weight) in corners[Key(vertex.Position)])
                if (Vector3.Dot(faceNormals[face], own) >= creaseCosine)
                    sum += faceNormals[face] * weight;
            vertex.Normal = Direction(sum);
            var key = (source, Vector3.Round(vertex.Normal * 200));
            if (!shared.TryGetValue(key, out var index))
            {
                index = result.Vertices.Count;
                result.Vertices.Add(vertex);
                shared[key] = index;
            }
            result.Indices.Add(index);
        }
        return result;
    }

    static void Register(Dictionary<(int, int, int), List<(int, float)>> corners, Vector3 position, int face, float weight)
    {
        var key = Key(position);
        if (!corners.TryGetValue(key, out var list))
            corners[key] = list = [];
        list.Add((face, weight));
    }

    internal static (int, int, int) Key(Vector3 p) =>
        ((int)MathF.Round(p.X / Grain), (int)MathF.Round(p.Y / Grain), (int)MathF.Round(p.Z / Grain));

    static float Angle(Vector3 a, Vector3 b) => MathF.Acos(Math.Clamp(Vector3.Dot(Direction(a), Direction(b)), -1, 1));

    static Vector3 Direction(Vector3 v)
    {
        var length = v.Length();
        return length > 1e-12f ? v / length : Vector3.UnitY;
    }
}
