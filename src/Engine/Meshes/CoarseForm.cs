using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>
/// A mesh with fewer triangles: corners that are close to each other meet in one place, and what has no area then is gone. It is crude,
/// but takes milliseconds and needs to know nothing of the mesh.
/// </summary>
/// <param name="Sources">For each vertex the one of the mesh that it looks like.</param>
/// <param name="Places">Where each vertex lies now.</param>
/// <param name="Parts">The corners of the triangles, in any groups.</param>
sealed record CoarseForm(Mesh Mesh, int[] Sources, Vector3[] Places, int[][] Parts)
{
    /// <summary>Corners whose normals and colours are the same in so many steps become one vertex.</summary>
    const float NormalSteps = 1.3f, ColourSteps = 7;

    /// <summary>Corners meet that are nearer to each other than this share of a grain.</summary>
    const float Closeness = 0.75f;

    /// <summary>The mesh as it is.</summary>
    public static CoarseForm Of(Mesh mesh, int[][] parts) => new(mesh, [.. Enumerable.Range(0, mesh.Vertices.Length)], mesh.Vertices, parts);

    /// <summary>A mesh with a submesh for each of these parts, of any forms of the source.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Mesh Join(Mesh source, IEnumerable<(CoarseForm Form, int[] Corners)> parts)
    {
        var (sources, places, submeshes) = (new List<int>(), new List<Vector3>(), new List<int[]>());
        var (named, namesAndOne) = (default(int[]), Array.Empty<int>());
        foreach (var (form, corners) in parts)
        {
            if (named != form.Sources)
                (named, namesAndOne) = (form.Sources, new int[form.Sources.Length]);
            var submesh = GC.AllocateUninitializedArray<int>(corners.Length);
            for (var i = 0; i < corners.Length; i++)
            {
                if (namesAndOne[corners[i]] == 0)
                {
                    sources.Add(form.Sources[corners[i]]);
                    places.Add(form.Places[corners[i]]);
                    namesAndOne[corners[i]] = sources.Count;
                }
                submesh[i] = namesAndOne[corners[i]] - 1;
            }
            submeshes.Add(submesh);
        }
        var mesh = new Mesh { Name = source.Name, BindPoses = source.BindPoses, Submeshes = [.. submeshes] };
        Gather(source, mesh, sources);
        mesh.Vertices = [.. places];
        mesh.Changed();
        return mesh;
    }

    /// <summary>Gives a mesh these vertices of another, or of its own.</summary>
    public static void Gather(Mesh source, Mesh mesh, List<int> sources)
    {
        (mesh.Vertices, mesh.Normals) = (Gather(source.Vertices, sources), Gather(source.Normals, sources));
        (mesh.Uv, mesh.Uv2) = (Gather(source.Uv, sources), Gather(source.Uv2, sources));
        (mesh.Colors, mesh.Finishes) = (Gather(source.Colors, sources), Gather(source.Finishes, sources));
        (mesh.Light, mesh.BoneWeights) = (Gather(source.Light, sources), Gather(source.BoneWeights, sources));
    }

    /// <param name="grain">About the size of what is lost.</param>
    /// <param name="uvStep">Corners whose texture coordinates differ by less may become one vertex.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public CoarseForm Coarser(Vector3 grain, float uvStep)
    {
        var (groupOf, sums) = FindGroups(grain);
        var (sources, kept) = (new List<int>(Sources.Length), new List<int>());
        using KeyTable looks = new(Sources.Length), triangles = new(Parts.Sum(part => part.Length / 3));
        var namesAndOne = new int[Sources.Length];
        var parts = new int[Parts.Length][];
        for (var part = 0; part < parts.Length; part++)
        {
            kept.Clear();
            for (var i = 0; i < Parts[part].Length; i += 3)
            {
                var corners = Parts[part].AsSpan(i, 3);
                if (!IsNewTriangle(groupOf[corners[0]], groupOf[corners[1]], groupOf[corners[2]], triangles))
                    continue;
                foreach (var vertex in corners)
                {
                    if (namesAndOne[vertex] == 0)
                        namesAndOne[vertex] = looks.Number(LookOf(Sources[vertex], groupOf[vertex], uvStep), out _) + 1;
                    if (looks.Count > sources.Count)
                        sources.Add(vertex);
                    kept.Add(namesAndOne[vertex] - 1);
                }
            }
            parts[part] = [.. kept];
        }
        var places = GC.AllocateUninitializedArray<Vector3>(sources.Count);
        for (var i = 0; i < places.Length; i++)
            places[i] = sums[groupOf[sources[i]]].AsVector3() / sums[groupOf[sources[i]]].W;
        return new CoarseForm(Mesh, Gather(Sources, sources), places, parts);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static T[] Gather<T>(T[] channel, List<int> sources)
    {
        var gathered = GC.AllocateUninitializedArray<T>(channel.Length == 0 ? 0 : sources.Count);
        var from = CollectionsMarshal.AsSpan(sources);
        for (var i = 0; i < gathered.Length; i++)
            gathered[i] = channel[from[i]];
        return gathered;
    }

    /// <summary>False for one without area, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static bool IsNewTriangle(int a, int b, int c, KeyTable triangles)
    {
        if (a == b || b == c || c == a)
            return false;
        while (a > b || a > c)
            (a, b, c) = (b, c, a);
        triangles.Number(KeyTable.Mix(KeyTable.Mix(KeyTable.Mix(1, a), b), c), out var isNew);
        return isNew;
    }

    /// <summary>
    /// Gives the group of each vertex, and for each group the sum of its places with their number. A vertex joins the nearest group that was
    /// begun close to it, so both ends of a thin strip fare alike. What moves apart stays apart.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    (int[] GroupOf, Vector4[] Sums) FindGroups(Vector3 grain)
    {
        using var boxes = new KeyTable(Places.Length);
        var (groupOf, founders) = (GC.AllocateUninitializedArray<int>(Places.Length), new List<Founder>());
        // For each box, twice as wide as founders see, its last one.
        var lastOf = new List<int>();
        for (var i = 0; i < Places.Length; i++)
        {
            var bone = Mesh.BoneWeights.Length > 0 && Mesh.BoneWeights[Sources[i]] is { Weight0: 1 } rigid ? rigid.Bone0 : -1;
            var (start, place) = (KeyTable.Mix(1, bone), Places[i] / (grain * Closeness));
            var box = Vector3.Round(place / 2);
            var side = Vector3.CopySign(Vector3.One, place / 2 - box);
            var (nearest, least) = (-1, 1f);
            for (var corner = 0; corner < 8; corner++)
            {
                var neighbour = box + side * new Vector3(corner & 1, corner >> 1 & 1, corner >> 2);
                if (boxes.Find(KeyTable.Mix(start, neighbour)) is not (>= 0 and var known))
                    continue;
                for (var founder = lastOf[known]; founder >= 0; founder = founders[founder].Before)
                    if (Vector3.DistanceSquared(founders[founder].Place, place) is var distance && distance < least)
                        (nearest, least) = (founder, distance);
            }
            if (nearest < 0)
            {
                var own = boxes.Number(KeyTable.Mix(start, box), out var isNew);
                if (isNew)
                    lastOf.Add(-1);
                nearest = founders.Count;
                founders.Add(new Founder(place, lastOf[own]));
                lastOf[own] = nearest;
            }
            groupOf[i] = nearest;
        }
        var sums = new Vector4[founders.Count];
        for (var i = 0; i < Places.Length; i++)
            sums[groupOf[i]] += new Vector4(Places[i], 1);
        return (groupOf, sums);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    ulong LookOf(int vertex, int group, float uvStep)
    {
        var normal = Mesh.Normals.Length > 0 ? Mesh.Normals[vertex] * NormalSteps : default;
        var colour = Mesh.Colors.Length > 0 ? Mesh.Colors[vertex].ToVector().AsVector3() * ColourSteps : default;
        var pattern = new Vector3(Mesh.Uv.Length > 0 ? Mesh.Uv[vertex] / uvStep : default, Mesh.Uv2.Length > 0 ? Mesh.Uv2[vertex].X * 100 : 0);
        return KeyTable.Mix(KeyTable.Mix(KeyTable.Mix(KeyTable.Mix(1, group), normal), colour), pattern);
    }

    /// <summary>The first vertex of a group, and the founder before it in the same box.</summary>
    readonly record struct Founder(Vector3 Place, int Before);
}
