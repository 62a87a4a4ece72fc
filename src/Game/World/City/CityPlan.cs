/*
 * Places houses along both edges of the track and scatters towers on a grid over the land behind.
 * AddStreetFront walks down the track, one plot after another, and tests each against road and
 * shore. AddTowers goes over the whole area around the track and leaves out plots that are too
 * near, too far, close to a sight or short of land. Both draw sizes from seeded dice in a fixed
 * order, so an added or moved draw changes the buildings after it.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Fills the roadsides with houses, and the land behind them with towers.</summary>
public sealed class CityPlan(TrackLine track, Roadsides sides, Ground ground, Theme theme, Vector2[] sights)
{
    const float Pavement = 8.5f;
    const float SightRoom = 55;
    const float TowerPlot = 38, TowersFrom = 62, TowersTo = 200;

    public void Build(Scenery world)
    {
        foreach (var side in (int[])[-1, 1])
            AddStreetFront(world, side);
        AddTowers(world);
    }

    void AddStreetFront(Scenery world, int side)
    {
        // Seeds 6 and 8 for the two sides, so that they don't mirror each other.
        var dice = new RandomSource(side + 7);
        for (var (distance, seed) = (4f, 1); distance < track.Length - 20; seed++)
        {
            var kind = sides.At(distance, side);
            var isTall = kind == Roadside.Towers;
            var (width, depth) = (dice.Range(17f, 27f), dice.Range(15f, 20f));
            var frame = track.FrameAt(distance + width / 2);
            // From the road's edge come the pavement and half the depth: with an edge at 6 and a
            // depth of 16, the centre lies 6 + 8.5 + 8 = 22.5 from the middle.
            var centre = frame.Point(side * (track.EdgeAt(distance) + Pavement + depth / 2), 0);
            if (kind is not (Roadside.Houses or Roadside.Towers) || !IsFree(centre, frame, new Vector2(depth, width) / 2))
            {
                // Moves on a little and tries again with newly drawn sizes, so a gap closes soon
                // after the obstacle ends.
                distance += 6;
                continue;
            }
            distance += width + dice.Range(3f, 6f);
            // A house faces the road with its local +X side; on the right of the track it must be
            // turned round for that.
            using (world.At(centre with { Y = 0 }, frame.Heading() + (side > 0 ? 180 : 0)))
            {
                var floors = isTall ? dice.Range(9, 22) : dice.Range(3, 9);
                StreetHouse.Add(world, theme.Houses[seed % theme.Houses.Length], width, depth, floors, seed);
                // The sign hangs on the road side near one corner. Its height grows with the
                // floors up to eight: 3 floors give 10.9, 8 or more give 19.4.
                using (world.At(new Vector3(depth / 2 + 1.4f, 5.8f + MathF.Min(floors, 8) * 1.7f, -width / 2 + 1.4f)))
                    Billboards.Blade(world, SignCatalogue.Blades[seed % SignCatalogue.Blades.Count], Math.Min(floors * 2.4f, 9));
            }
        }
    }

    /// <summary>Whether a building there leaves the road and the shore alone; bends may come back to it from the other side.</summary>
    bool IsFree(Vector3 centre, Frame frame, Vector2 halfSize)
    {
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            // Depth lies across the road and width along it, as in the half size passed in. Only
            // the four corners are tested.
            var corner = centre + frame.Right * (x * halfSize.X) + frame.Forward * (z * halfSize.Y);
            if (!IsClear(new Vector2(corner.X, corner.Z), 4))
                return false;
        }
        return true;
    }

    bool IsClear(Vector2 place, float margin)
    {
        var (distance, away, _) = track.Nearest(place);
        // Measured to the nearest part of the whole track, not the part the plot was laid out
        // from, which is how a returning bend is noticed.
        return away > track.EdgeAt(distance) + margin && ground.Land(place) > margin;
    }

    void AddTowers(Scenery world)
    {
        var dice = new RandomSource(21);
        var (low, high) = track.Area;
        for (var x = low.X - TowersTo; x < high.X + TowersTo; x += TowerPlot)
            for (var z = low.Y - TowersTo; z < high.Y + TowersTo; z += TowerPlot)
            {
                // Shifts of up to 5 on a grid of 38 keep the centres of neighbouring plots at
                // least 28 apart, more than the widest tower.
                var place = new Vector2(x + dice.Range(-5f, 5f), z + dice.Range(-5f, 5f));
                var seed = dice.Range(0, 10000);
                var width = dice.Range(17f, 25f);
                var (distance, away, side) = track.Nearest(place);
                var isTall = sides.At(distance, side) == Roadside.Towers;
                // In tall quarters the test below asks for 84. The extra 40 is enough for that
                // even at the lowest, 26 * 1.7 + 40 = 84.2; without it the draw must reach about
                // 49.4.
                var height = dice.Range(26f, 62f) * (isTall ? 1.7f : 1) + (dice.Chance(0.2) ? 40 : 0);
                // Plots are rejected only after all their draws, so one left out doesn't shift the
                // dice for those that follow.
                if (Array.Exists(sights, sight => Vector2.Distance(sight, place) < SightRoom))
                    continue;
                // Behind a high street front only the highest still show.
                if (away is < TowersFrom or > TowersTo || isTall && height < 84 || ground.Land(place) < 22)
                    continue;
                using (world.At(new Vector3(place.X, 0, place.Y), track.FrameAt(distance).Heading()))
                    Tower.Add(world, theme.Towers[seed % theme.Towers.Length], theme.LampGlow, width, height, seed);
            }
    }
}
