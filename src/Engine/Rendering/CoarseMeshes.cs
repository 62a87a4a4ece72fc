using System.Runtime.CompilerServices;

namespace Dova.Engine.Rendering;

/// <summary>Forms of meshes that lose with the distance what is smaller than a few pixels, for the quality levels that ask for it.</summary>
public static class CoarseMeshes
{
    /// <summary>Still scenery changes its form in cubes of this size.</summary>
    const float PieceSize = 24;

    /// <summary>Smaller meshes have too little to lose.</summary>
    const int LeastTriangles = 150;

    /// <summary>Things are looked at more closely than the scenery is.</summary>
    const float ThingGrain = 0.7f, ThingUvStep = 0.25f;

    /// <summary>From how far each form is shown, in metres.</summary>
    static readonly float[] SceneryDistances = [0, 20, 45, 100, 220, 480], ThingDistances = [4.5f, 10, 22, 50];

    static readonly ConditionalWeakTable<Mesh, Forms> OfThings = [];

    /// <summary>All forms of a large mesh that never moves, as one mesh of which each piece shows the form for its distance.</summary>
    /// <param name="coarseness">Each way, the size of what is lost as a share of the distance.</param>
    /// <param name="uvStep">As a multiple of that size, how far texture coordinates may be off.</param>
    /// <param name="reach">From farther away nothing is drawn.</param>
    public static Mesh OfScenery(Mesh mesh, Vector3 coarseness, float uvStep, float reach)
    {
        var form = CoarseForm.Of(mesh, Pieces(mesh));
        // By the full mesh, so that all forms of a piece agree on its distance.
        var bounds = Array.ConvertAll(form.Parts, corners => MeshRun.Around(mesh.Vertices, corners));
        var (forms, corners, runs) = (new List<CoarseForm>(), new List<int>(), new List<MeshRun>());
        var firstVertex = 0;
        for (var i = 0; i < SceneryDistances.Length && SceneryDistances[i] < reach; i++)
        {
            var (near, far) = (SceneryDistances[i], i + 1 < SceneryDistances.Length ? Math.Min(reach, SceneryDistances[i + 1]) : reach);
            var grain = coarseness * Math.Max(near, SceneryDistances[1] / 3);
            forms.Add(form = form.Coarser(grain, grain.X * uvStep));
            foreach (var (piece, part) in form.Parts.Index().Where(part => part.Item.Length > 0))
            {
                runs.Add(new MeshRun(corners.Count, part.Length, bounds[piece], near, far));
                corners.AddRange(part.Select(corner => corner + firstVertex));
            }
            firstVertex += form.Places.Length;
        }
        var joined = CoarseForm.Join([.. forms], [[.. corners]]);
        joined.Runs = [.. runs];
        return joined;
    }

    /// <summary>Makes the forms of a thing that is seen as a whole, and gives them.</summary>
    internal static Mesh[] Prepare(Mesh mesh, float coarseness)
    {
        if (mesh.Runs != null || mesh.TriangleCount < LeastTriangles)
            return [];
        if (OfThings.TryGetValue(mesh, out var known))
            return known.Meshes;
        var form = CoarseForm.Of(mesh, mesh.Submeshes);
        var meshes = new Mesh[ThingDistances.Length];
        for (var i = 0; i < meshes.Length; i++)
        {
            form = form.Coarser(new Vector3(coarseness * ThingGrain * ThingDistances[i]), ThingUvStep);
            meshes[i] = CoarseForm.Join([form], form.Parts);
            mesh.Disposed += meshes[i].Dispose;
        }
        OfThings.Add(mesh, new Forms(mesh.Version, meshes));
        return meshes;
    }

    /// <summary>The form of a thing for a distance. One that wasn't prepared, or has changed since, stays as it is.</summary>
    internal static Mesh At(Mesh mesh, float distance)
    {
        if (distance < ThingDistances[0] || !OfThings.TryGetValue(mesh, out var forms) || forms.Version != mesh.Version)
            return mesh;
        var form = ThingDistances.Length - 1;
        while (distance < ThingDistances[form])
            form--;
        return forms.Meshes[form];
    }

    static int[][] Pieces(Mesh mesh)
    {
        var pieces = new Dictionary<Vector3, List<int>>();
        var corners = mesh.Submeshes[0];
        for (var i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[corners[i]], mesh.Vertices[corners[i + 1]], mesh.Vertices[corners[i + 2]]);
            var cube = Vector3.Round((a + b + c) / (3 * PieceSize));
            if (!pieces.TryGetValue(cube, out var piece))
                pieces[cube] = piece = [];
            piece.AddRange(corners.AsSpan(i, 3));
        }
        return [.. pieces.Values.Select(piece => piece.ToArray())];
    }

    sealed record Forms(int Version, Mesh[] Meshes);
}
