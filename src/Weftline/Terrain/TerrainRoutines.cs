namespace Weftline;

/// <summary>Fits a terrain to the racetracks and masks on it, and smooths the change into the ground around them.</summary>
public static class TerrainRoutines
{
    const float ShortestAxis = 0.00001f;

    static readonly float[,] smoothingWeights = { { 1, 2, 1 }, { 2, 0, 2 }, { 1, 2, 1 } };

    /// <summary>Fits it for good: nothing is kept for an undo.</summary>
    public static void ModifyTerrain(SceneObject? rootObject, HeightMapTerrain terrain, float granularity, float width, float depth,
        int smooth)
    {
        GetTerrainModifications(rootObject, terrain, granularity, width, depth, smooth, out _, out var fitted);
        terrain.Heights = fitted;
    }

    /// <summary>The grid as it is and as it would be. Without a root, everything in the loaded scenes counts.</summary>
    public static void GetTerrainModifications(SceneObject? rootObject, HeightMapTerrain terrain, float granularity, float racetrackWidth,
        float elevation, int smooth, out float[,] heights, out float[,] updatedHeights)
    {
        if (!(granularity > 0))
            throw new ArgumentOutOfRangeException(nameof(granularity), granularity, "The step between samples must be greater than 0.");

        var resolution = terrain.Resolution;
        var (lower, upper) = (new float[resolution, resolution], Grid(resolution, (_, _) => 1));
        foreach (var racetrack in Find<Racetrack>(rootObject))
            ApplyRacetrackConstraints(racetrack, terrain, granularity, racetrackWidth, elevation, lower, upper);
        foreach (var constraints in Find<TerrainConstraints>(rootObject))
            ApplyTerrainConstraints(constraints, terrain, granularity, elevation, lower, upper);
        // Lowering wins: ground above a road is worse than air below it.
        var floor = Grid(resolution, (row, column) => MathF.Min(lower[row, column], upper[row, column]));

        var now = heights = (float[,])terrain.Heights.Clone();
        var adjustment = Grid(resolution, (row, column) => Math.Clamp(now[row, column], floor[row, column], upper[row, column]) - now[row,
            column]);
        for (var pass = 0; pass < smooth; pass++)
            adjustment = SmoothHeightAdjustments(now, adjustment, floor, upper, resolution);
        updatedHeights = Grid(resolution, (row, column) => Math.Clamp(now[row, column] + adjustment[row, column], 0, 1));
    }

    /// <summary>Bounds the cells under the road, as far as its curves ask for it.</summary>
    public static void ApplyRacetrackConstraints(Racetrack racetrack, HeightMapTerrain terrain, float granularity, float racetrackWidth,
        float elevation, float[,] lower, float[,] upper)
    {
        var toHeightmap = GetHeightmapFromObjectTransform(terrain, racetrack.Owner, elevation);
        foreach (var segment in racetrack.Segments)
        {
            var (raises, lowers) = (segment.Curve?.RaiseTerrain ?? true, segment.Curve?.LowerTerrain ?? true);
            for (var row = 0; (raises || lowers) && row * granularity < racetrack.SegmentLength; row++)
            {
                var z = row * granularity;
                var (widening, matrix) = (segment.GetWidening(z), segment.GetSegmentToTrack(z) * toHeightmap);
                var (left, right) = (-racetrackWidth / 2 - widening.Left, racetrackWidth / 2 + widening.Right);
                for (var column = 0; left + column * granularity < right; column++)
                    Constrain(Vector3.Transform(new Vector3(left + column * granularity, 0, z), matrix), raises, lowers, lower, upper);
            }
        }
    }

    /// <summary>Bounds the cells under all its masks.</summary>
    public static void ApplyTerrainConstraints(TerrainConstraints constraints, HeightMapTerrain terrain, float granularity, float elevation,
        float[,] lower, float[,] upper)
    {
        foreach (var mask in Find<TerrainMaskRect>(constraints.Owner))
            ApplyTerrainMask(mask, terrain, granularity, elevation, constraints.RaiseTerrain, constraints.LowerTerrain, lower, upper);
    }

    /// <summary>Bounds the cells under one mask.</summary>
    public static void ApplyTerrainMask(ITerrainMask mask, HeightMapTerrain terrain, float granularity, float elevation, bool raises,
        bool lowers,
        float[,] lower, float[,] upper)
    {
        var toHeightmap = GetHeightmapFromObjectTransform(terrain, mask.Owner, elevation);
        foreach (var point in mask.GetPoints(granularity))
            Constrain(Vector3.Transform(point, toHeightmap), raises, lowers, lower, upper);
    }

    /// <summary>Gives each cell the mean change of its neighbours, within its bounds.</summary>
    public static float[,] SmoothHeightAdjustments(float[,] heights, float[,] adjustment, float[,] lower, float[,] upper, int resolution) =>
        Grid(resolution, (row, column) =>
        {
            var (sum, weights) = (0f, 0f);
            for (var z = Math.Max(row - 1, 0); z <= Math.Min(row + 1, resolution - 1); z++)
                for (var x = Math.Max(column - 1, 0); x <= Math.Min(column + 1, resolution - 1); x++)
                {
                    var weight = smoothingWeights[z - row + 1, x - column + 1];
                    (sum, weights) = (sum + adjustment[z, x] * weight, weights + weight);
                }
            var mean = weights > 0 ? sum / weights : 0;
            return Math.Clamp(heights[row, column] + mean, lower[row, column], upper[row, column]) - heights[row, column];
        });

    /// <summary>From an object's space to (share of the columns, height, share of the rows), lowered along the object's own up.</summary>
    public static Matrix4x4 GetHeightmapFromObjectTransform(HeightMapTerrain terrain, SceneObject owner, float elevation)
    {
        var toWorld = owner.Transform.LocalToWorld;
        var up = Vector3.TransformNormal(Vector3.UnitY, toWorld);
        up = up.Length() > ShortestAxis ? Vector3.Normalize(up) : Vector3.Zero;
        return toWorld * Matrix4x4.CreateTranslation(-elevation * up) * terrain.Transform.WorldToLocal
            * Matrix4x4.CreateScale(Vector3.One / terrain.Size);
    }

    static void Constrain(Vector3 point, bool raises, bool lowers, float[,] lower, float[,] upper)
    {
        var last = lower.GetLength(0) - 1;
        var (row, column) = ((int)MathF.Round(point.Z * last), (int)MathF.Round(point.X * last));
        if (row < 0 || row > last || column < 0 || column > last)
            return;

        if (lowers)
            upper[row, column] = MathF.Min(upper[row, column], point.Y);
        if (raises)
            lower[row, column] = MathF.Max(lower[row, column], point.Y);
    }

    /// <summary>The root itself may be switched off: tracks are fitted before they come alive.</summary>
    static IEnumerable<T> Find<T>(SceneObject? root) where T : Component => root == null ? Scenes.FindComponents<T>()
        : root.Components.OfType<T>().Concat(root.Children.Where(child => child.ActiveSelf).SelectMany(Find<T>));

    static float[,] Grid(int resolution, Func<int, int, float> valueAt)
    {
        var grid = new float[resolution, resolution];
        for (var row = 0; row < resolution; row++)
            for (var column = 0; column < resolution; column++)
                grid[row, column] = valueAt(row, column);
        return grid;
    }
}
