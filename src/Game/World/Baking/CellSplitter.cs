/*
 * Sorts the triangles of one merged model into squares on the ground and makes a mesh of each
 * square. Split picks a large square for triangles far from the track and the kind's own size for
 * the rest, then Extract copies the vertices that a square uses. Openness is read from the model's
 * vertices, so the light must be baked before the cells are taken.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Cuts merged scenery into squares, so that whole squares outside the view are skipped.</summary>
static class CellSplitter
{
    const float FarCellSize = 1200;

    /// <summary>What lies further from the track is only ever seen from afar.</summary>
    const float FarFrom = 330;

    public static IEnumerable<SceneryCell> Split(SceneryKind kind, Model model, Color[] light, DistanceGrid fromTrack)
    {
        // The size is part of the key, so that near and far squares with equal numbers stay apart.
        // A far triangle at X -100, Z 1300 goes to (1200, -1, 1).
        var cells = new Dictionary<(float, int, int), List<int>>();
        for (var i = 0; i < model.Indices.Count; i += 3)
        {
            // The first corner decides for the whole triangle, which may therefore stick out of
            // its square but is never cut or doubled.
            var place = model.Vertices[model.Indices[i]].Position;
            var cellSize = fromTrack.At(place) > FarFrom ? FarCellSize : kind.CellSize;
            var cell = (cellSize, Square(place.X, cellSize), Square(place.Z, cellSize));
            if (!cells.TryGetValue(cell, out var triangles))
                cells[cell] = triangles = [];
            triangles.Add(i);
        }
        // Far cells are known by their size alone, so a kind's own CellSize must differ from
        // FarCellSize.
        foreach (var ((size, _, _), triangles) in cells)
            yield return Extract(kind, model, light, triangles, isFar: size == FarCellSize);
    }

    static SceneryCell Extract(SceneryKind kind, Model model, Color[] light, List<int> triangles, bool isFar)
    {
        // Maps the model's vertex numbers to the mesh's, in order of first use, so corners that
        // shared a vertex still share it within the cell.
        var renumbered = new Dictionary<int, int>();
        var originals = new List<int>();
        var corners = new int[triangles.Count * 3];
        for (var i = 0; i < corners.Length; i++)
        {
            // Each entry of triangles is the place of a first index: corner 4 is the second corner
            // of the second triangle, triangles[1] + 1.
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
            // Positions are relative to the centre of the real bounds, not of the square, so the
            // cell must be drawn at Centre.
            mesh.Vertices[i] = vertex.Position - centre;
            mesh.Normals[i] = vertex.Normal;
            mesh.Uv[i] = vertex.Uv;
            mesh.Uv2[i] = vertex.Pattern;
            mesh.Colors[i] = new Color(vertex.Color.X, vertex.Color.Y, vertex.Color.Z, vertex.Openness);
            mesh.Finishes[i] = new Vector4(vertex.Finish.Roughness, vertex.Finish.Metal, vertex.Finish.Softness, vertex.Finish.Glow);
            mesh.Light[i] = light[originals[i]];
        }
        mesh.Changed();
        return new SceneryCell(kind, centre, isFar, mesh);
    }

    /// <summary>
    /// Floor, not a plain cast: -0.5 must give -1, or the squares on both sides of zero would fall
    /// into one.
    /// </summary>
    static int Square(float at, float size) => (int)MathF.Floor(at / size);
}
