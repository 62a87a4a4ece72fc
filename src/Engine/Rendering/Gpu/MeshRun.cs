namespace Dova.Engine.Rendering;

/// <summary>
/// Triangles that follow each other in a large mesh. Joined meshes hold one thing after the other, so a run lies close together and
/// can be skipped on its own.
/// </summary>
readonly record struct MeshRun(int First, int Count, Bounds Bounds)
{
    const int Corners = 3 * 128;

    /// <summary>Below this, skipping saves less than it costs.</summary>
    const int LeastRuns = 4;

    /// <summary>The runs of a submesh whose corners begin at a place of the index buffer; none for a small one.</summary>
    public static MeshRun[] Of(Vector3[] vertices, int[] corners, int first)
    {
        if (corners.Length < Corners * LeastRuns)
            return [];
        var runs = new MeshRun[(corners.Length + Corners - 1) / Corners];
        for (var i = 0; i < runs.Length; i++)
        {
            var own = corners.AsSpan(i * Corners, Math.Min(Corners, corners.Length - i * Corners));
            var bounds = Bounds.Empty;
            foreach (var corner in own)
                bounds.Include(vertices[corner]);
            runs[i] = new MeshRun(first + i * Corners, own.Length, bounds);
        }
        return runs;
    }
}
