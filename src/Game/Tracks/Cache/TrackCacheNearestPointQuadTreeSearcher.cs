namespace Dova.Tracks;

/// <summary>Finds the sample of a track nearest to a point.</summary>
public interface ITrackCacheNearestPointSearcher : IDisposable
{
    void Build(TrackCacheData[] trackPositions);

    bool TryGetNearest(Vector3 worldPoint, out TrackCacheData nearestPoint);

    /// <summary>Prefers samples near the distance <paramref name="trackPoint"/>.Z.</summary>
    bool TryGetNearest(Vector3 worldPoint, Vector3 trackPoint, out TrackCacheData nearestPoint);
}

/// <summary>
/// Keeps the samples by squares of the ground. Tracks are flat next to their width, so one level of squares is the fastest tree.
/// </summary>
public sealed class TrackCacheNearestPointQuadTreeSearcher : ITrackCacheNearestPointSearcher
{
    const float CellSize = 16;

    /// <summary>Search radii; the first that holds a sample decides.</summary>
    static readonly float[] SearchLODs = [6, 15, 30, 50];

    TrackCacheData[] trackPositions = [];
    Entry[] entries = [];
    int[] cellStarts = [];
    Vector2 corner;
    int columns;
    int rows;
    float length;

    public void Build(TrackCacheData[] trackPositions)
    {
        this.trackPositions = trackPositions;
        length = trackPositions.Length * TrackCache.Step;
        var min = new Vector2(float.PositiveInfinity);
        var max = new Vector2(float.NegativeInfinity);
        foreach (ref readonly var sample in trackPositions.AsSpan())
        {
            min = Vector2.Min(min, Ground(sample.WorldPos));
            max = Vector2.Max(max, Ground(sample.WorldPos));
        }
        corner = min;
        columns = trackPositions.Length == 0 ? 0 : (int)((max.X - min.X) / CellSize) + 1;
        rows = trackPositions.Length == 0 ? 0 : (int)((max.Y - min.Y) / CellSize) + 1;

        var cells = new int[trackPositions.Length];
        cellStarts = new int[columns * rows + 1];
        entries = new Entry[trackPositions.Length];
        for (var i = 0; i < cells.Length; i++)
        {
            var place = (Ground(trackPositions[i].WorldPos) - corner) / CellSize;
            cells[i] = (int)place.Y * columns + (int)place.X;
            entries[i] = new Entry(trackPositions[i].WorldPos, trackPositions[i].Z, i);
            cellStarts[cells[i] + 1]++;
        }
        for (var cell = 1; cell < cellStarts.Length; cell++)
            cellStarts[cell] += cellStarts[cell - 1];
        Array.Sort(cells, entries);
    }

    public bool TryGetNearest(Vector3 worldPoint, out TrackCacheData nearestPoint) =>
        Find(worldPoint, 0, 0, 0, out nearestPoint);

    public bool TryGetNearest(Vector3 worldPoint, Vector3 trackPoint, out TrackCacheData nearestPoint) =>
        Find(worldPoint, trackPoint.Y, trackPoint.Z, 1, out nearestPoint);

    public void Dispose() { }

    bool Find(Vector3 worldPoint, float extraRadius, float knownZ, float knownZWeight, out TrackCacheData nearestPoint)
    {
        foreach (var radius in SearchLODs)
        {
            var nearest = FindWithin(worldPoint, extraRadius + radius, knownZ, knownZWeight);
            if (nearest < 0)
                continue;
            nearestPoint = trackPositions[nearest];
            return true;
        }
        nearestPoint = default;
        return false;
    }

    int FindWithin(Vector3 point, float radius, float knownZ, float knownZWeight)
    {
        if (radius < 0 || entries.Length == 0)
            return -1;
        var place = Ground(point) - corner;
        var left = CellAt(place.X - radius, columns);
        var right = CellAt(place.X + radius, columns);
        var bottom = CellAt(place.Y - radius, rows);
        var top = CellAt(place.Y + radius, rows);
        var nearest = -1;
        var best = float.PositiveInfinity;
        for (var row = bottom; row <= top; row++)
        {
            // The cells of a row lie side by side, so their samples do too.
            var start = cellStarts[row * columns + left];
            var end = cellStarts[row * columns + right + 1];
            foreach (ref readonly var entry in entries.AsSpan(start, end - start))
            {
                var distance = Vector3.DistanceSquared(point, entry.Position);
                var ahead = MathF.Abs(entry.Z - knownZ);
                // On a circuit the end lies before the start. Elsewhere the two are too far apart to meet here.
                ahead = Math.Min(ahead, Math.Abs(length - ahead));
                var score = distance + knownZWeight * ahead * ahead;
                if (distance > radius * radius || score >= best)
                    continue;
                best = score;
                nearest = entry.Index;
            }
        }
        return nearest;
    }

    /// <summary>A place outside the squares searches the outermost: their samples are tested by distance all the same.</summary>
    static int CellAt(float place, int count) => Math.Clamp((int)MathF.Floor(place / CellSize), 0, count - 1);

    static Vector2 Ground(Vector3 position) => new(position.X, position.Z);

    readonly record struct Entry(Vector3 Position, float Z, int Index);
}
