namespace Dova.Engine.Physics;

/// <summary>The hits of one query, with the nearest of each collider.</summary>
sealed class HitList
{
    readonly List<RaycastHit> hits = [];

    public void Add(in RaycastHit hit)
    {
        for (var i = 0; i < hits.Count; i++)
            if (hits[i].Collider == hit.Collider)
            {
                if (hit.Distance < hits[i].Distance)
                    hits[i] = hit;
                return;
            }
        hits.Add(hit);
    }

    /// <summary>Hands over the nearest, nearest first, and forgets the rest.</summary>
    public int TakeNearest(Span<RaycastHit> results)
    {
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        var count = Math.Min(hits.Count, results.Length);
        for (var i = 0; i < count; i++)
            results[i] = hits[i];
        hits.Clear();
        return count;
    }
}
