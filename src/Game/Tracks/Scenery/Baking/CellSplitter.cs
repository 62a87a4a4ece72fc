using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Cuts merged scenery into stretches along the track, so that those far away are skipped.</summary>
static class CellSplitter
{
    public static IEnumerable<SceneryCell> Split(SceneryKind kind, Model model, Color[] light, DistanceGrid fromTrack) =>
        Enumerable.Range(0, model.TriangleCount).Select(triangle => triangle * 3)
            .GroupBy(first => kind.Reach > 0 ? (int)(fromTrack.At(model.Vertices[model.Indices[first]].Position).Along / kind.CellSize) : 0)
            .Select(triangles => Extract(kind, model, light, [.. triangles]));

    static SceneryCell Extract(SceneryKind kind, Model model, Color[] light, List<int> triangles)
    {
        var renumbered = new Dictionary<int, int>();
        var originals = new List<int>();
        var corners = new int[triangles.Count * 3];
        for (var i = 0; i < corners.Length; i++)
        {
            var original = model.Indices[triangles[i / 3] + i % 3];
            if (!renumbered.TryGetValue(original, out var index))
            {
                renumbered[original] = index = originals.Count;
                originals.Add(original);
            }
            corners[i] = index;
        }

        var bounds = Bounds.Empty;
        foreach (var original in originals)
            bounds.Include(model.Vertices[original].Position);
        var centre = bounds.Center;
        var mesh = new Mesh
        {
            Name = kind.Name,
            Vertices = new Vector3[originals.Count],
            Normals = new Vector3[originals.Count],
            Uv = new Vector2[originals.Count],
            Uv2 = new Vector2[originals.Count],
            Colors = new Color[originals.Count],
            Finishes = new Vector4[originals.Count],
            Light = new Color[originals.Count],
            Submeshes = [corners],
        };
        for (var i = 0; i < originals.Count; i++)
        {
            ref var vertex = ref model.Span[originals[i]];
            mesh.Vertices[i] = vertex.Position - centre;
            mesh.Normals[i] = vertex.Normal;
            mesh.Uv[i] = vertex.Uv;
            mesh.Uv2[i] = vertex.Pattern;
            mesh.Colors[i] = new Color(vertex.Color.X, vertex.Color.Y, vertex.Color.Z, vertex.Openness);
            mesh.Finishes[i] = new Vector4(vertex.Finish.Roughness, vertex.Finish.Metal, vertex.Finish.Softness, vertex.Finish.Glow);
            mesh.Light[i] = light[originals[i]];
        }
        mesh.Changed();
        return new SceneryCell(kind, centre, mesh);
    }
}
