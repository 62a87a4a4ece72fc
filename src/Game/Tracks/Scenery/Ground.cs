using Dova.Core.Levels;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Flat land cut out of a grid along smooth borders: coast, beach, lawns and paving.</summary>
public sealed class Ground(TrackLine track, Roadsides sides, Hills hills, Theme theme)
{
    public const float WaterLevel = -2.4f;

    const float CoarseCell = 16, FineCell = CoarseCell / 2;

    /// <summary>Near the road small cells let baked light vary.</summary>
    const float FineReach = 34;

    /// <summary>Land reaches no further from the road.</summary>
    const float Reach = 290;

    /// <summary>Beaches slope into the water over this width.</summary>
    const float BeachSlope = 15;

    const float ShallowsReach = 70;

    /// <summary>Positive on land, in metres from the water's edge.</summary>
    public float Land(Vector2 place)
    {
        var (distance, away, side) = track.Nearest(place);
        return sides.ShoreAt(distance, side) - away;
    }

    /// <summary>Below the water where there is none.</summary>
    public float HillAt(Vector2 place) => hills.HeightAt(place);

    public void Build(Scenery world)
    {
        hills.Build(world.Land, theme);
        var (low, high) = track.Area;
        low -= new Vector2(Reach);
        high += new Vector2(Reach);
        for (var x = low.X; x < high.X; x += CoarseCell)
            for (var z = low.Y; z < high.Y; z += CoarseCell)
                AddCell(world, new(x, z), CoarseCell);
        AddWater(world.Water, (low + high) / 2);
    }

    void AddCell(Scenery world, Vector2 corner, float size)
    {
        var centre = corner + new Vector2(size / 2);
        var away = track.DistanceTo(centre);
        if (away > Reach)
            return;
        if (size == CoarseCell)
            AddShallows(world.Water, corner);
        if (Land(centre) < -size)
            return;
        if (size > FineCell && away < FineReach + size / 2)
        {
            for (var i = 0; i < 4; i++)
                AddCell(world, corner + new Vector2(i % 2, i / 2) * FineCell, FineCell);
            return;
        }
        Vector2[] square = [corner, corner + new Vector2(size, 0), corner + new Vector2(size), corner + new Vector2(0, size)];
        if (square.All(place => HillAt(place) > 1))
            return;

        var land = Clip(square, Land);
        AddQuay(world.Surface, land, square);
        var sand = Clip(land, Sand);
        var rest = Clip(land, place => -Sand(place));
        AddPolygon(world.Land, sand, theme.Sand.Coat(0.05f, style: RoadStyle.Sand));
        AddPolygon(world.Land, Clip(rest, Lawn), theme.Grass.Coat(0.05f, style: RoadStyle.Grass));
        AddPolygon(world.Land, Clip(rest, place => -Lawn(place)), theme.Paving.Coat(0.25f, style: RoadStyle.Paving));
    }

    /// <summary>Water that knows how far the shore is: it pales towards a beach, and foams on it.</summary>
    void AddShallows(Model model, Vector2 corner)
    {
        var centre = corner + new Vector2(CoarseCell / 2);
        if (theme.Town != Town.Resort || Land(centre) is > BeachSlope + CoarseCell or < -ShallowsReach - CoarseCell)
            return;
        int Corner(float x, float z)
        {
            var place = corner + new Vector2(x, z) * CoarseCell;
            return model.AddVertex(place.AtHeight(WaterLevel + 0.12f), Vector3.UnitY, uv: new Vector2(1 + Land(place) / ShallowsReach, 0));
        }
        model.Quad(Corner(0, 0), Corner(1, 0), Corner(1, 1), Corner(0, 1));
    }

    /// <summary>Positive on beaches.</summary>
    float Sand(Vector2 place)
    {
        var (distance, away, side) = track.Nearest(place);
        var share = sides.ShareOf(Roadside.Beach, distance, side) + sides.ShareOf(Roadside.Hills, distance, side)
            + sides.ShareOf(Roadside.Fair, distance, side) + (theme.Town == Town.Resort ? sides.ShareOf(Roadside.Water, distance, side) : 0);
        return (share - 0.25f) * 60;
    }

    /// <summary>Positive on lawns, clear of the road and of the promenade along the water.</summary>
    float Lawn(Vector2 place)
    {
        var (distance, away, side) = track.Nearest(place);
        var fromRoad = away - track.EdgeAt(distance) - 3.7f;
        var fromWater = sides.ShoreAt(distance, side) - away - 5;
        var gardens = theme.Town == Town.Resort ? sides.ShareOf(Roadside.Houses, distance, side) : 0;
        return MathF.Min(MathF.Min(fromRoad, fromWater), (sides.ShareOf(Roadside.Park, distance, side) + gardens - 0.5f) * 60);
    }

    static Vector2[] Clip(Vector2[] polygon, Func<Vector2, float> field)
    {
        var kept = new List<Vector2>();
        for (var i = 0; i < polygon.Length; i++)
        {
            var (a, b) = (polygon[i], polygon[(i + 1) % polygon.Length]);
            var (atA, atB) = (field(a), field(b));
            if (atA >= 0)
                kept.Add(a);
            if (atA >= 0 != atB >= 0)
                kept.Add(Vector2.Lerp(a, b, atA / (atA - atB)));
        }
        return [.. kept];
    }

    void AddPolygon(Model model, Vector2[] polygon, Paint paint)
    {
        var first = model.Vertices.Count;
        foreach (var place in polygon)
            model.AddVertex(new(place.X, HeightAt(place), place.Y), Vector3.UnitY, paint, place);
        for (var i = 1; i + 1 < polygon.Length; i++)
            model.Triangle(first, first + i, first + i + 1);
    }

    float HeightAt(Vector2 place)
    {
        if (Sand(place) < -0.5f)
            return 0;
        var depth = Curve.SmoothStep(BeachSlope, 0, Land(place));
        return depth * (WaterLevel - 0.5f);
    }

    /// <summary>A low wall where paving or lawn meets the water.</summary>
    /// <param name="square">Its corners are no part of the water's edge.</param>
    void AddQuay(Model model, Vector2[] land, Vector2[] square)
    {
        const float top = 0.35f, width = 0.9f;
        var paint = WorldColors.Concrete.Coat();
        for (var i = 0; i < land.Length; i++)
        {
            var (a, b) = (land[i], land[(i + 1) % land.Length]);
            if (square.Contains(a) || square.Contains(b) || Vector2.DistanceSquared(a, b) < 0.01f || Sand((a + b) / 2) > 0)
                continue;
            var (inlandA, inlandB) = (Inland(a), Inland(b));
            Quad(a, -inlandA, WaterLevel - 1, a, top, b, -inlandB);
            Quad(a + inlandA * width, inlandA, -0.1f, a + inlandA * width, top, b + inlandB * width, inlandB);
            var normal = Vector3.UnitY;
            model.Quad(model.AddVertex(a.AtHeight(top), normal, paint), model.AddVertex(b.AtHeight(top), normal, paint),
                model.AddVertex((b + inlandB * width).AtHeight(top), normal, paint), model.AddVertex((a + inlandA * width).AtHeight(top), normal, paint));
        }

        void Quad(Vector2 from, Vector2 facingFrom, float low, Vector2 above, float high, Vector2 to, Vector2 facingTo)
        {
            var (normalA, normalB) = (facingFrom.AtHeight(0), facingTo.AtHeight(0));
            model.Quad(model.AddVertex(from.AtHeight(low), normalA, paint), model.AddVertex(to.AtHeight(low), normalB, paint),
                model.AddVertex(to.AtHeight(high), normalB, paint), model.AddVertex(above.AtHeight(high), normalA, paint));
        }
    }

    /// <summary>Away from the water.</summary>
    Vector2 Inland(Vector2 place)
    {
        const float step = 1.5f;
        var slope = new Vector2(
            Land(place + new Vector2(step, 0)) - Land(place - new Vector2(step, 0)),
            Land(place + new Vector2(0, step)) - Land(place - new Vector2(0, step)));
        return slope.LengthSquared() > 1e-4f ? Vector2.Normalize(slope) : Vector2.UnitX;
    }

    static void AddWater(Model model, Vector2 centre)
    {
        const float reach = 4500;
        int Corner(float x, float z) => model.AddVertex(new Vector3(centre.X + x * reach, WaterLevel, centre.Y + z * reach), Vector3.UnitY);
        model.Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1));
    }
}
