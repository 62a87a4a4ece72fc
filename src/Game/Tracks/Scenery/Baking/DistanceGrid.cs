namespace Dova.World;

/// <summary>How far along the track and away from it places lie, to the nearest few metres but at once.</summary>
sealed class DistanceGrid
{
    const float Cell = 20, Reach = 400;

    readonly Vector2 corner;
    readonly int columns, rows;
    readonly (float Along, float Away)[] distances;

    public DistanceGrid(TrackLine track)
    {
        var (low, high) = track.Area;
        corner = low - new Vector2(Reach);
        columns = (int)((high.X - low.X + 2 * Reach) / Cell) + 1;
        rows = (int)((high.Y - low.Y + 2 * Reach) / Cell) + 1;
        distances = new (float, float)[columns * rows];
        Parallel.For(0, distances.Length, i =>
        {
            var (along, away, _) = track.Nearest(corner + new Vector2(i % columns + 0.5f, i / columns + 0.5f) * Cell);
            distances[i] = (along, away);
        });
    }

    /// <summary>Beyond the grid its edge counts.</summary>
    public (float Along, float Away) At(Vector3 place)
    {
        var x = (int)MathF.Floor((place.X - corner.X) / Cell);
        var z = (int)MathF.Floor((place.Z - corner.Y) / Cell);
        return distances[Math.Clamp(z, 0, rows - 1) * columns + Math.Clamp(x, 0, columns - 1)];
    }
}
