namespace Weftline;

/// <summary>Drops the end faces of a template where copies follow each other without a gap: nobody ever sees them.</summary>
public sealed class RacetrackMeshInternalFaceRemover(
    Vector3[] vertices, Matrix4x4 transform, bool removeStartFaces, bool removeEndFaces, float startZCutoff, float endZCutoff)
{
    /// <summary>The corners of the triangles that stay; the same array when all do.</summary>
    public int[] Apply(int[] triangles)
    {
        var kept = new int[triangles.Length];
        var count = 0;
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            float a = Z(triangles[i]), b = Z(triangles[i + 1]), c = Z(triangles[i + 2]);
            if (removeStartFaces && a <= startZCutoff && b <= startZCutoff && c <= startZCutoff
                || removeEndFaces && a >= endZCutoff && b >= endZCutoff && c >= endZCutoff)
                continue;
            triangles.AsSpan(i, 3).CopyTo(kept.AsSpan(count));
            count += 3;
        }
        return count == triangles.Length ? triangles : kept[..count];
    }

    float Z(int vertex) => Vector3.Transform(vertices[vertex], transform).Z;
}
