namespace Dova.Engine.Rendering;

/// <summary>
/// Parts a mesh by the pattern of its paint, the first number of <see cref="Mesh.Uv2"/>. A shader that is compiled for one pattern leaves
/// out all others, while one for all of them has to work through each for every pixel on some drivers.
/// </summary>
public static class PatternParts
{
    /// <summary>Gives the pattern of each submesh, of which there was one until now.</summary>
    public static int[] Split(Mesh mesh)
    {
        var corners = mesh.Submeshes[0];
        var runs = mesh.Runs ?? [new MeshRun(0, corners.Length, default)];
        var parts = new SortedDictionary<int, (List<int> Corners, List<MeshRun> Runs)>();
        foreach (var run in runs)
        {
            for (var i = run.First; i < run.First + run.Count; i += 3)
            {
                var pattern = (int)mesh.Uv2[corners[i]].X;
                if (!parts.TryGetValue(pattern, out var part))
                    parts[pattern] = part = ([], []);
                if (part.Runs.Count == 0 || part.Runs[^1].Bounds != run.Bounds || part.Runs[^1].Near != run.Near)
                    part.Runs.Add(run with { First = part.Corners.Count, Count = 0 });
                part.Corners.AddRange(corners.AsSpan(i, 3));
                part.Runs[^1] = part.Runs[^1] with { Count = part.Corners.Count - part.Runs[^1].First };
            }
        }
        var first = 0;
        var all = new List<MeshRun>();
        foreach (var part in parts.Values)
        {
            foreach (var run in part.Runs)
                all.Add(run with { First = run.First + first });
            first += part.Corners.Count;
        }
        mesh.Submeshes = [.. parts.Values.Select(part => part.Corners.ToArray())];
        if (mesh.Runs != null)
            mesh.Runs = [.. all];
        return [.. parts.Keys];
    }
}
