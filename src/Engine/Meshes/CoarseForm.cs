using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>
/// A mesh with fewer triangles: all corners in one box of a grid meet in one place, and what has no area then is gone. It is crude,
/// but takes milliseconds and needs to know nothing of the mesh.
/// </summary>
/// <param name="Sources">For each vertex the one of the mesh that it looks like.</param>
/// <param name="Places">Where each vertex lies now.</param>
/// <param name="Parts">The corners of the triangles, in any groups.</param>
sealed record CoarseForm(Mesh Mesh, int[] Sources, Vector3[] Places, int[][] Parts)
{
    /// <summary>Corners whose normals and colours are the same in so many steps become one vertex.</summary>
    const float NormalSteps = 1.3f, ColourSteps = 7;

    /// <summary>The mesh as it is.</summary>
    public static CoarseForm Of(Mesh mesh, int[][] parts) => new(mesh, [.. Enumerable.Range(0, mesh.Vertices.Length)], mesh.Vertices, parts);

    /// <summary>One mesh with the vertices of all forms, one after the other.</summary>
    public static Mesh Join(CoarseForm[] forms, int[][] submeshes)
    {
        var source = forms[0].Mesh;
        int[] sources = [.. forms.SelectMany(form => form.Sources)];
        var mesh = new Mesh
        {
            Name = source.Name,
            Vertices = [.. forms.SelectMany(form => form.Places)],
            Normals = Gather(source.Normals),
            Uv = Gather(source.Uv),
            Uv2 = Gather(source.Uv2),
            Colors = Gather(source.Colors),
            Finishes = Gather(source.Finishes),
            Light = Gather(source.Light),
            BoneWeights = Gather(source.BoneWeights),
            BindPoses = source.BindPoses,
            Submeshes = submeshes,
        };
        mesh.Changed();
        return mesh;

        T[] Gather<T>(T[] channel) => channel.Length == 0 ? [] : Array.ConvertAll(sources, index => channel[index]);
    }

    /// <param name="grain">The size of the grid's boxes.</param>
    /// <param name="uvStep">Corners whose texture coordinates differ by less may become one vertex.</param>
    public CoarseForm Coarser(Vector3 grain, float uvStep)
    {
        var (boxOf, middles) = FindBoxes(grain);
        var (sources, places) = (new List<int>(), new List<Vector3>());
        var looks = new Dictionary<(int Box, int Look), int>();
        var triangles = new HashSet<(int, int, int)>();
        var renamed = new int[Sources.Length];
        Array.Fill(renamed, -1);
        var parts = Array.ConvertAll(Parts, Thin);
        return new CoarseForm(Mesh, [.. sources], [.. places], parts);

        int[] Thin(int[] corners)
        {
            var kept = new List<int>();
            for (var i = 0; i < corners.Length; i += 3)
            {
                var (a, b, c) = (boxOf[corners[i]], boxOf[corners[i + 1]], boxOf[corners[i + 2]]);
                if (a != b && b != c && c != a && triangles.Add(a < b && a < c ? (a, b, c) : b < c ? (b, c, a) : (c, a, b)))
                    kept.AddRange(Rename(corners[i]), Rename(corners[i + 1]), Rename(corners[i + 2]));
            }
            return [.. kept];
        }

        int Rename(int vertex)
        {
            if (renamed[vertex] >= 0)
                return renamed[vertex];
            ref var name = ref CollectionsMarshal.GetValueRefOrAddDefault(looks, (boxOf[vertex], LookOf(Sources[vertex], uvStep)), out var isKnown);
            if (!isKnown)
            {
                name = sources.Count;
                sources.Add(Sources[vertex]);
                places.Add(middles[boxOf[vertex]].AsVector3() / middles[boxOf[vertex]].W);
            }
            return renamed[vertex] = name;
        }
    }

    /// <summary>Gives each vertex's box, and for each box the sum of its places with their number. What moves apart stays apart.</summary>
    (int[] BoxOf, List<Vector4> Middles) FindBoxes(Vector3 grain)
    {
        var boxes = new Dictionary<(int, int, int, int), int>(Places.Length / 3);
        var (boxOf, middles) = (new int[Places.Length], new List<Vector4>());
        for (var i = 0; i < Places.Length; i++)
        {
            var at = Vector3.Round(Places[i] / grain);
            var bone = Mesh.BoneWeights.Length > 0 && Mesh.BoneWeights[Sources[i]] is { Weight0: 1 } rigid ? rigid.Bone0 : -1;
            ref var box = ref CollectionsMarshal.GetValueRefOrAddDefault(boxes, ((int)at.X, (int)at.Y, (int)at.Z, bone), out var isKnown);
            if (!isKnown)
            {
                box = middles.Count;
                middles.Add(default);
            }
            middles[boxOf[i] = box] += new Vector4(Places[i], 1);
        }
        return (boxOf, middles);
    }

    int LookOf(int vertex, float uvStep)
    {
        var normal = Mesh.Normals.Length > 0 ? Vector3.Round(Mesh.Normals[vertex] * NormalSteps) : default;
        var colour = Mesh.Colors.Length > 0 ? Vector3.Round(Mesh.Colors[vertex].ToVector().AsVector3() * ColourSteps) : default;
        var uv = Mesh.Uv.Length > 0 ? Vector2.Round(Mesh.Uv[vertex] / uvStep) : default;
        return HashCode.Combine(normal, colour, uv, Mesh.Uv2.Length > 0 ? Mesh.Uv2[vertex].X : 0);
    }
}
