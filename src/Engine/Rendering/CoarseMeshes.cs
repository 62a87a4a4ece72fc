using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dova.Engine.Rendering;

/// <summary>Forms of meshes that lose with the distance what is smaller than a few pixels, for the quality levels that ask for it.</summary>
public static class CoarseMeshes
{
    /// <summary>Still scenery changes its form in cubes of this size, its large triangles in larger ones.</summary>
    const float PieceSize = 24, LargePieceSize = 120;

    /// <summary>How far the camera may be from its way.</summary>
    const float WayWidth = 30;

    /// <summary>A form that has more than this share of the last one's triangles isn't worth its memory.</summary>
    const float WorthKeeping = 0.9f;

    /// <summary>Smaller meshes have too little to lose.</summary>
    const int LeastTriangles = 150;

    /// <summary>Things are looked at more closely than the scenery is.</summary>
    const float ThingGrain = 0.7f, ThingUvStep = 0.25f;

    /// <summary>A thing loses nothing that is larger than this share of it: without its boards or rotors nobody would know it.</summary>
    const float LargestLoss = 0.022f;

    /// <summary>The picture for which the distances are meant: its lines, and its angle of view in degrees.</summary>
    const float UsualLines = 648, UsualView = 60;

    /// <summary>From how far each form is shown, in metres.</summary>
    static readonly float[] SceneryDistances = [0, 20, 45, 100, 220, 480, 1000, 2100], ThingDistances = [4.5f, 10, 22, 50];

    static readonly ConditionalWeakTable<Mesh, Forms> OfThings = [];

    /// <summary>All forms of a large mesh that never moves, as one mesh of which each piece shows the form for its distance.</summary>
    /// <param name="coarseness">Each way, the size of what is lost as a share of the distance.</param>
    /// <param name="uvStep">As a multiple of that size, how far texture coordinates may be off.</param>
    /// <param name="reach">From farther away nothing is drawn.</param>
    /// <param name="way">The places in the mesh's space near which the camera stays: what is far from all needs no fine form.</param>
    public static Mesh OfScenery(Mesh mesh, Vector3 coarseness, float uvStep, float reach, Vector3[] way)
    {
        var form = CoarseForm.Of(mesh, Pieces(mesh));
        // By the full mesh, so that all forms of a piece agree on its distance.
        var bounds = Array.ConvertAll(form.Parts, corners => MeshRun.Around(mesh.Vertices, corners));
        var nearest = Array.ConvertAll(bounds, box => Distance(way, box) - WayWidth);
        var lastRun = Array.ConvertAll(bounds, _ => -1);
        var (runs, taken, firstCorner) = (new List<MeshRun>(), new List<(CoarseForm, int[])>(), 0);
        for (var i = 0; i < SceneryDistances.Length && SceneryDistances[i] < reach; i++)
        {
            var near = SceneryDistances[i];
            var far = i + 1 < SceneryDistances.Length && SceneryDistances[i + 1] < reach ? SceneryDistances[i + 1] : float.PositiveInfinity;
            var grain = coarseness * Math.Max(near, SceneryDistances[1] / 3);
            form = form.Coarser(grain, grain.X * uvStep);
            foreach (var (piece, part) in form.Parts.Index().Where(part => part.Item.Length > 0 && nearest[part.Index] < Math.Min(far, reach)))
                if (lastRun[piece] is >= 0 and var last && part.Length > runs[last].Count * WorthKeeping)
                {
                    runs[last] = runs[last] with { Far = far };
                }
                else
                {
                    runs.Add(new MeshRun(firstCorner, part.Length, bounds[piece], lastRun[piece] < 0 ? 0 : near, far, reach));
                    taken.Add((form, part));
                    (lastRun[piece], firstCorner) = (runs.Count - 1, firstCorner + part.Length);
                }
        }
        var joined = CoarseForm.Join(mesh, taken);
        (joined.Submeshes, joined.Runs) = ([[.. joined.Submeshes.SelectMany(part => part)]], [.. runs]);
        ShareVertices(joined);
        return joined;
    }

    /// <summary>
    /// Makes the forms of a thing that is seen as a whole, and gives them. Riders and vehicles, which alone have bones, bring simpler forms
    /// of their own that took far longer to make.
    /// </summary>
    internal static Mesh[] Prepare(Mesh mesh, float coarseness)
    {
        if (OfThings.TryGetValue(mesh, out var known))
            return known.Meshes;
        if (mesh.StaysWhole || mesh.BindPoses.Length > 0)
            return [];
        mesh.Recall();
        if (mesh.Runs != null || mesh.TriangleCount < LeastTriangles)
            return [];
        var form = CoarseForm.Of(mesh, mesh.Submeshes);
        var (meshes, grain, largest) = (new List<Mesh>(), 0f, mesh.Bounds.Size.Length() * LargestLoss);
        while (meshes.Count < ThingDistances.Length && grain < largest)
        {
            grain = Math.Min(coarseness * ThingGrain * ThingDistances[meshes.Count], largest);
            form = form.Coarser(new Vector3(grain), ThingUvStep);
            var coarse = CoarseForm.Join(mesh, form.Parts.Select(part => (form, part)));
            coarse.IsOnlyDrawn = true;
            mesh.Disposed += coarse.Dispose;
            meshes.Add(coarse);
        }
        var forms = new Forms(mesh.Version, [.. meshes]);
        OfThings.Add(mesh, forms);
        return forms.Meshes;
    }

    /// <summary>
    /// How much farther away things look in a picture of so many lines than in the usual one. Wide lenses don't count: speed widens ours, and
    /// things would change their forms and back.
    /// </summary>
    internal static float Remoteness(CameraComponent camera, int lines) =>
        Math.Min(1, MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2) / MathF.Tan(float.DegreesToRadians(UsualView) / 2)) * UsualLines / lines;

    /// <summary>The form of a thing for a distance. One that wasn't prepared, or has changed since, stays as it is.</summary>
    internal static Mesh At(Mesh mesh, float distance)
    {
        if (distance < ThingDistances[0] || !OfThings.TryGetValue(mesh, out var forms) || forms.Version != mesh.Version)
            return mesh;
        var form = forms.Meshes.Length - 1;
        while (distance < ThingDistances[form])
            form--;
        return forms.Meshes[form];
    }

    /// <summary>Vertices that graphics memory would hold twice become one: the forms of a piece have many in common.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void ShareVertices(Mesh mesh)
    {
        var packed = GC.AllocateUninitializedArray<PackedVertex>(mesh.Vertices.Length);
        PackedVertex.Pack(mesh, packed);
        using var looks = new KeyTable(packed.Length);
        var (numbers, sources) = (GC.AllocateUninitializedArray<int>(packed.Length), new List<int>(packed.Length));
        for (var i = 0; i < packed.Length; i++)
        {
            var key = 1ul;
            foreach (var bits in MemoryMarshal.Cast<PackedVertex, int>(packed.AsSpan(i, 1)))
                key = KeyTable.Mix(key, bits);
            if (mesh.Uv2.Length > 0)
                foreach (var bits in MemoryMarshal.Cast<Vector2, int>(mesh.Uv2.AsSpan(i, 1)))
                    key = KeyTable.Mix(key, bits);
            numbers[i] = looks.Number(key, out var isNew);
            if (isNew)
                sources.Add(i);
        }
        foreach (var corners in mesh.Submeshes)
            for (var i = 0; i < corners.Length; i++)
                corners[i] = numbers[corners[i]];
        CoarseForm.Gather(mesh, mesh, sources);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int[][] Pieces(Mesh mesh)
    {
        var corners = mesh.Submeshes[0];
        using var cubes = new KeyTable(corners.Length / 3);
        var pieces = new List<List<int>>();
        for (var i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[corners[i]], mesh.Vertices[corners[i + 1]], mesh.Vertices[corners[i + 2]]);
            var size = Vector3.Cross(b - a, c - a).Length() > PieceSize * PieceSize / 4 ? LargePieceSize : PieceSize;
            var isSlender = mesh.BoneWeights.Length > 0 && mesh.BoneWeights[corners[i]].Bone0 > 0;
            var piece = cubes.Number(KeyTable.Mix((ulong)size, (isSlender ? MiddleOfLongestEdge(a, b, c) : (a + b + c) / 3) / size), out var isNew);
            if (isNew)
                pieces.Add([]);
            pieces[piece].AddRange(corners.AsSpan(i, 3));
        }
        return [.. pieces.Select(piece => piece.ToArray())];
    }

    /// <summary>Both halves of a beam's face have it in common: in two pieces, of different forms, there would be gaps between them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector3 MiddleOfLongestEdge(Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, bc, ca) = (Vector3.DistanceSquared(a, b), Vector3.DistanceSquared(b, c), Vector3.DistanceSquared(c, a));
        return (ab >= bc && ab >= ca ? a + b : bc >= ca ? b + c : c + a) / 2;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Distance(Vector3[] way, in Bounds box)
    {
        var least = float.PositiveInfinity;
        foreach (var place in way)
            least = Math.Min(least, MeshRun.Distance(place, box));
        return least;
    }

    sealed record Forms(int Version, Mesh[] Meshes);
}
