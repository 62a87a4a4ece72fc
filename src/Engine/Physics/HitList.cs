namespace Dova.Engine.Physics;

/// <summary>The hits of one query, with the nearest of each collider.</summary>
sealed class HitList
{
    readonly List<RaycastHit> hits = [];

    /// <summary>
    /// Nearer first. Two triangles are equally near at their common edge: which of them counts mustn't hang on who was found first.
    /// </summary>
    public static int Compare(RaycastHit a, RaycastHit b) => a.Distance != b.Distance
        ? a.Distance.CompareTo(b.Distance)
        : (a.Normal.X, a.Normal.Y, a.Normal.Z, a.Collider!.Id).CompareTo((b.Normal.X, b.Normal.Y, b.Normal.Z, b.Collider!.Id));

    public void Add(in RaycastHit hit)
    {
        for (var i = 0; i < hits.Count; i++)
            if (hits[i].Collider == hit.Collider)
            {
                if (Compare(hit, hits[i]) < 0)
                    hits[i] = hit;
                return;
            }
        hits.Add(hit);
    }

    /// <summary>Hands over the nearest, nearest first, and forgets the rest.</summary>
    public int TakeNearest(Span<RaycastHit> results)
    {
        hits.Sort(Compare);
        var count = Math.Min(hits.Count, results.Length);
        for (var i = 0; i < count; i++)
            results[i] = hits[i];
        hits.Clear();
        return count;
    }
}
