namespace Dova.World;

/// <summary>How far places lie from the track, to the nearest few metres but at once.</summary>
sealed class DistanceGrid
{
    const float Cell = 20, Reach = 400;

    readonly Vector2 corner;
    readonly int columns, rows;
    readonly float[] distances;

    public DistanceGrid(TrackLine track)
    {
        var (low, high) = track.Area;
        corner = low - new Vector2(Reach);
        columns = (int)((high.X - low.X + 2 * Reach) / Cell) + 1;
        rows = (int)((high.Y - low.Y + 2 * Reach) / Cell) + 1;
        distances = new float[columns * rows];
        Parallel.For(0, distances.Length, i =>
            distances[i] = track.DistanceTo(corner + new Vector2(i % columns + 0.5f, i / columns + 0.5f) * Cell));
    }

    /// <summary>Beyond the grid everything is equally far.</summary>
    public float At(Vector3 place)
    {
        var x = (int)MathF.Floor((place.X - corner.X) / Cell);
        var z = (int)MathF.Floor((place.Z - corner.Y) / Cell);
        return x < 0 || z < 0 || x >= columns || z >= rows ? Reach : distances[z * columns + x];
    }
}
