using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Fills the roadsides with houses, and the land behind them with towers or hills.</summary>
public sealed class CityPlan(TrackLine track, Roadsides sides, Ground ground, Theme theme, Vector2[] sights)
{
    const float Pavement = 8.5f;
    const float SightRoom = 55;
    const float TowerPlot = 38, TowersFrom = 62, TowersTo = 200;

    public void Build(Scenery world)
    {
        foreach (var side in (int[])[-1, 1])
            AddStreetFront(world, side);
        world.SeenFromAfar(() => AddHinterland(world));
    }

    void AddStreetFront(Scenery world, int side)
    {
        var dice = new RandomSource(side + 7);
        for (var (distance, seed) = (4f, side < 0 ? 1 : 52); distance < track.Length - 20; seed++)
        {
            var kind = sides.At(distance, side);
            var isTall = kind.IsHighRise();
            var scale = theme.Town == Town.Resort ? 0.7f : 1;
            var (width, depth) = (dice.Range(17f, 27f) * scale, dice.Range(15f, 20f) * scale);
            var frame = track.FrameAt(distance + width / 2);
            var centre = frame.Point(side * (track.EdgeAt(distance) + Pavement + depth / 2), 0);
            if (!kind.IsBuiltUp() || !IsFree(centre, frame, new Vector2(depth, width) / 2))
            {
                distance += 6;
                continue;
            }
            distance += width + dice.Range(3f, 6f);
            using (world.At(centre with { Y = 0 }, frame.Heading() + (side > 0 ? 180 : 0)))
            {
                var floors = theme.Town == Town.Resort ? dice.Range(1, 4) : isTall ? dice.Range(6, 20)
                    : kind == Roadside.Market ? dice.Range(2, 4) : dice.Range(3, 9);
                StreetHouse.Add(world, theme, width, depth, floors, seed, hasTiles: theme.Town == Town.Resort || kind == Roadside.Market);
                AddSigns(world, side, new Vector2(depth, width) / 2, floors, seed, frame.Position.Y);
            }
        }
    }

    /// <summary>They hang where riders see them: at the near corner, above a road that may be a bridge.</summary>
    void AddSigns(Scenery world, int side, Vector2 half, int floors, int seed, float roadHeight)
    {
        var (height, near) = (Math.Clamp(floors * 2.4f, 4.5f, 9), side * (half.Y - 1.4f));
        var top = StreetHouse.HeightOf(floors);
        var middle = MathF.Min(roadHeight + 6 + height, top - height / 2);
        if (theme.Town != Town.Resort || seed % 2 == 0)
            using (world.At(new Vector3(half.X + 1.4f, middle, near)))
                Billboards.Blade(world, SignCatalogue.Blade(theme.Town, seed * 3 / 2), height);
        if (theme.Town != Town.Nightlife || top < roadHeight + 24)
            return;
        using (world.At(new Vector3(half.X + 3.4f, roadHeight + 13 + seed % 3 * 2, -near * 0.2f), side > 0 ? 180 + 52 : -52))
            if (seed % 2 == 0)
                Billboards.Screen(world, SignCatalogue.Billboard(theme.Town, seed / 2), 12, theme.Accents[seed % theme.Accents.Length]);
            else
                PixelBoards.Wall(world, 9, seed / 2, theme.Accents[seed % theme.Accents.Length]);
    }

    /// <summary>Whether a building there leaves the road and the shore alone; bends may come back to it from the other side.</summary>
    bool IsFree(Vector3 centre, Frame frame, Vector2 halfSize)
    {
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            var corner = centre + frame.Right * (x * halfSize.X) + frame.Forward * (z * halfSize.Y);
            if (!IsClear(corner.Flat(), 4) || ground.HillAt(corner.Flat()) > 1)
                return false;
        }
        return true;
    }

    bool IsClear(Vector2 place, float margin)
    {
        var (distance, away, _) = track.Nearest(place);
        return away > track.EdgeAt(distance) + margin && ground.Land(place) > margin;
    }

    void AddHinterland(Scenery world)
    {
        if (theme.Town == Town.Resort)
            AddHills(world);
        else
            AddTowers(world);
    }

    void AddHills(Scenery world)
    {
        var dice = new RandomSource(17);
        foreach (var side in (int[])[-1, 1])
            for (var distance = 0f; distance < track.Length; distance += dice.Range(50f, 80f))
            {
                var radius = dice.Range(70f, 120f);
                var place = track.FrameAt(distance).Point(side * (radius * 1.3f + 45), 0).Flat();
                if (sides.At(distance, side) is not (Roadside.Houses or Roadside.Park) || track.DistanceTo(place) < radius * 1.3f + 25)
                    continue;
                using (world.At(place.AtHeight(0)))
                    Terrain.Hill(world.Surface, radius, radius * dice.Range(0.4f, 0.75f), 1, theme.Skyline[0], theme.Summits, dice);
            }
    }

    void AddTowers(Scenery world)
    {
        var dice = new RandomSource(21);
        var (low, high) = track.Area;
        for (var x = low.X - TowersTo; x < high.X + TowersTo; x += TowerPlot)
            for (var z = low.Y - TowersTo; z < high.Y + TowersTo; z += TowerPlot)
            {
                var place = new Vector2(x + dice.Range(-5f, 5f), z + dice.Range(-5f, 5f));
                var seed = dice.Range(0, 10000);
                var width = dice.Range(17f, 25f);
                var (distance, away, side) = track.Nearest(place);
                var isTall = sides.At(distance, side).IsHighRise();
                var height = dice.Range(26f, 62f) * (isTall ? 1.7f : 1) + (dice.Chance(0.2) ? 40 : 0);
                if (Array.Exists(sights, sight => Vector2.Distance(sight, place) < SightRoom))
                    continue;
                // Behind a high street front only the highest still show.
                if (away is < TowersFrom or > TowersTo || isTall && height < 84 || ground.Land(place) < 22
                    || sides.At(distance, side) is Roadside.Yard or Roadside.Market)
                    continue;
                using (world.At(place.AtHeight(0), track.FrameAt(distance).Heading()))
                    Tower.Add(world, theme, width, height, seed);
            }
    }
}
