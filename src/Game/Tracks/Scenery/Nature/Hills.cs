using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Weftline;

namespace Dova.World;

public enum Plant { Pine, Palm, Cactus, Bush, Rock }

/// <summary>How a theme's hills are shaped and what grows on them.</summary>
public sealed record HillLook
{
    /// <summary>About how far they rise over the road.</summary>
    public float Relief = 26;

    /// <summary>How often the cuts of the road are smoothed: a few times leave cliffs.</summary>
    public int Softness = 10;

    public Color Color = Color.Rgb(0x58A830);
    public Plant[] Plants = [Plant.Palm, Plant.Bush, Plant.Rock];
}

/// <summary>Rolling land wherever a level has hills beside its road, which cuts through them and is carried by them.</summary>
public sealed class Hills
{
    const float Cell = 7, Reach = 180;

    /// <summary>Where there are none the grid lies below the water.</summary>
    const float Base = -8, FullHeight = 200;

    /// <summary>Every corner of a cell that the road touches must be held down, or the cell would rise through it.</summary>
    const float Shoulder = 6.5f;

    const float BelowRoad = 0.55f;

    readonly Vector2 corner;
    readonly float[,] heights;

    Hills(Vector2 corner, float[,] heights) => (this.corner, this.heights) = (corner, heights);

    int Resolution => heights.GetLength(0);

    /// <summary>Makes scene objects for a moment: only one thread at a time may call it.</summary>
    public static Hills Fit(LevelPlan plan, Theme theme, TrackLine track)
    {
        if (!plan.Track.Any(stretch => stretch.Left == Roadside.Hills || stretch.Right == Roadside.Hills))
            return new Hills(default, new float[1, 1]);

        var (sides, (low, high)) = (new Roadsides(plan, track), track.Area);
        var cells = (int)((MathF.Max(high.X - low.X, high.Y - low.Y) + 2 * Reach) / Cell) + 1;
        var corner = low - new Vector2(Reach);
        var road = Templates.Build(() => LevelTrack.Create(plan, (_, _, _) => null!).Owner);
        AskForSupport(road.GetComponent<Racetrack>()!, plan, sides);
        KeepEndsOpen(road, track);
        var ground = Templates.Build(() => new SceneObject("Hills"));
        ground.Transform.Position = corner.AtHeight(Base);
        var terrain = ground.AddComponent<HeightMapTerrain>();
        (terrain.Size, terrain.Heights) = (new Vector3(cells * Cell, FullHeight, cells * Cell),
            Grow(corner, cells + 1, track, sides, theme.Hills));
        TerrainRoutines.ModifyTerrain(road, terrain, granularity: 1, 2 * (TrackCurves.TemplateHalfWidth + TrackLine.Border + Shoulder),
            BelowRoad, theme.Hills.Softness);
        var hills = new Hills(corner, terrain.Heights);
        road.DestroyNow();
        ground.DestroyNow();
        return hills;
    }

    /// <summary>On the very triangles that are drawn; below the water where there are no hills.</summary>
    public float HeightAt(Vector2 place)
    {
        var at = (place - corner) / Cell;
        var (column, row) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
        var (x, z) = (at.X - column, at.Y - row);
        var middle = x > z ? HeightOf(row, column + 1) : HeightOf(row + 1, column);
        return HeightOf(row, column) * (1 - MathF.Max(x, z)) + middle * MathF.Abs(x - z) + HeightOf(row + 1, column + 1) * MathF.Min(x, z);
    }

    public void Build(Model land, Theme theme)
    {
        var added = new Dictionary<(int, int), int>();
        for (var row = 0; row < Resolution - 1; row++)
            for (var column = 0; column < Resolution - 1; column++)
            {
                (int Row, int Column)[] square = [(row, column), (row, column + 1), (row + 1, column + 1), (row + 1, column)];
                if (square.Any(point => HeightOf(point.Row, point.Column) > Ground.WaterLevel))
                    land.Quad(VertexOf(square[0]), VertexOf(square[1]), VertexOf(square[2]), VertexOf(square[3]));
            }

        int VertexOf((int Row, int Column) point)
        {
            if (added.TryGetValue(point, out var index))
                return index;

            var (row, column) = point;
            var (place, height) = (corner + new Vector2(column, row) * Cell, HeightOf(row, column));
            var normal = new Vector3(HeightOf(row, column - 1) - HeightOf(row, column + 1), 2 * Cell,
                HeightOf(row - 1, column) - HeightOf(row + 1, column));
            var color = Color.Lerp(theme.Sand, theme.Hills.Color, Curve.SmoothStep(0, 2.5f, height));
            return added[point] = land.AddVertex(place.AtHeight(height), Vector3.Normalize(normal),
                color.Coat(0.02f, style: RoadStyle.Hillside));
        }
    }

    float HeightOf(int row, int column) =>
        row < 0 || column < 0 || row >= Resolution || column >= Resolution ? Base : Base + heights[row, column] * FullHeight;

    /// <summary>All road holds the ground down; a street between hills also draws it up.</summary>
    static void AskForSupport(Racetrack racetrack, LevelPlan plan, Roadsides sides)
    {
        var from = 0f;
        foreach (var curve in racetrack.Curves)
        {
            var middle = from + curve.Length / 2;
            curve.LowerTerrain = true;
            curve.RaiseTerrain = !curve.IsEmpty && plan.Walk().Last(part => part.From <= middle).Road == RoadKind.Street
                && (sides.At(middle, -1) == Roadside.Hills || sides.At(middle, 1) == Roadside.Hills);
            from += curve.Length;
        }
    }

    /// <summary>The road holds the ground down only as far as it runs, and cameras look back past its ends.</summary>
    static void KeepEndsOpen(SceneObject road, TrackLine track)
    {
        const float size = 44;
        var ends = new SceneObject("Ends", road).AddComponent<TerrainConstraints>();
        foreach (var frame in (Frame[])[track.FrameAt(0), track.FrameAt(track.Length)])
            new SceneObject("End", ends.Owner).AddComponent<TerrainMaskRect>(mask => (mask.Length, mask.Width) = (size, size))
                .Transform.SetPose(frame.Point(0, 0, -size / 2), Rotations.Euler(0, frame.Heading(), 0));
    }

    /// <summary>The land before there was a road.</summary>
    static float[,] Grow(Vector2 corner, int resolution, TrackLine track, Roadsides sides, HillLook look)
    {
        const int blur = 2;
        var (level, share, heights) = (new float[resolution, resolution], new float[resolution, resolution],
            new float[resolution, resolution]);
        for (var row = 0; row < resolution; row++)
            for (var column = 0; column < resolution; column++)
            {
                var (distance, away, side) = track.Nearest(corner + new Vector2(column, row) * Cell);
                if (away > Reach)
                    continue;
                share[row, column] = sides.ShareOf(Roadside.Hills, distance, side)
                    * Curve.SmoothStep(Reach - blur * Cell, Reach * 0.62f, away);
                level[row, column] = track.FrameAt(distance).Position.Y + look.Relief * (0.5f * Curve.SmoothStep(15, 110, away) - 0.12f);
            }

        // Where two parts of the road are equally near, their levels meet in a step.
        for (var row = blur; row < resolution - blur; row++)
            for (var column = blur; column < resolution - blur; column++)
            {
                var (sum, crests) = (0f, look.Relief * Crests(corner + new Vector2(column, row) * Cell));
                for (var z = row - blur; z <= row + blur; z++)
                    for (var x = column - blur; x <= column + blur; x++)
                        sum += share[z, x] * (MathF.Max(level[z, x] + crests, 0.5f) - Base);
                heights[row, column] = sum / MathF.Pow(2 * blur + 1, 2) / FullHeight;
            }
        return heights;
    }

    /// <summary>Winding ridges, 0 to about 1.</summary>
    static float Crests(Vector2 place)
    {
        var ridge = 1 - MathF.Abs(MathF.Sin(place.X * 0.021f + place.Y * 0.017f + 1.4f * MathF.Sin(place.Y * 0.016f - place.X * 0.011f)));
        var swell = 0.5f + 0.5f * MathF.Sin(place.X * 0.043f + 2 * MathF.Sin(place.Y * 0.029f));
        return ridge * (0.5f + 0.3f * swell) + 0.25f * swell + 0.04f * MathF.Sin(place.X * 0.19f) * MathF.Sin(place.Y * 0.16f);
    }
}
