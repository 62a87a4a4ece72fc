namespace Dova.Engine.Rendering;

/// <summary>
/// Triangles that follow each other in a large mesh. Joined meshes hold one thing after the other, so a run lies close together and
/// can be skipped on its own. It is drawn while the eye is between near and far from its bounds, and within its reach.
/// </summary>
readonly record struct MeshRun(
    int First, int Count, Bounds Bounds, float Near = 0, float Far = float.PositiveInfinity, float Reach = float.PositiveInfinity)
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
            runs[i] = new MeshRun(first + i * Corners, own.Length, Around(vertices, own));
        }
        return runs;
    }

    public static Bounds Around(Vector3[] vertices, ReadOnlySpan<int> corners)
    {
        var bounds = Bounds.Empty;
        foreach (var corner in corners)
            bounds.Include(vertices[corner]);
        return bounds;
    }

    public static float Distance(Vector3 place, in Bounds box) => Vector3.Distance(place, Vector3.ClampNative(place, box.Min, box.Max));

    /// <param name="eye">In the mesh's space.</param>
    /// <param name="remoteness">Multiplies the distance between forms, but not the reach: in a small picture the world doesn't end sooner.</param>
    public bool IsMeantFor(Vector3 eye, float remoteness) => Distance(eye, Bounds) is var distance && distance < Reach
        && distance * remoteness is var apparent && apparent >= Near && apparent < Far;
}
