/*
 * Fills the open roadsides with palms, benches, parasols, trees, containers and cranes, and the
 * water beyond with boats. Build walks both sides of the track in slots of 15 metres, asks what
 * kind of roadside lies there and calls the matching method. Those methods get their spots from
 * PlaceOf, which answers null where nothing may stand, and take their turn from HeadingAt or from
 * the dice. AddBoats runs once at the end and makes its own checks, since boats need water where
 * the rest needs land.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The open sides of the road: promenades, beaches, parks and docks, and what swims before them.</summary>
public sealed class Waterfront(TrackLine track, Roadsides sides, Ground ground, List<(float From, float To, int Side)> taken)
{
    const float Spacing = 15;

    static readonly Color[] Blooms = [Palette.Magenta, Palette.Yellow, Palette.OffWhite];
    static readonly Color[] Cloths = [Palette.Magenta, Palette.Cyan, Palette.Yellow, Palette.Orange, Palette.OffWhite];
    static readonly Color[] Containers =
        [Color.Rgb(0xE2552E), Color.Rgb(0x2F78C4), Color.Rgb(0xF0B429), Color.Rgb(0x2FA08A), Color.Rgb(0xB5427A), Color.Rgb(0xDCE2F2)];

    public void Build(Scenery world)
    {
        // The slots start 6 metres in and stop 10 before the end, so a track of 16 metres or less
        // gets nothing beside it. Other kinds of roadside are left empty.
        foreach (var side in (int[])[-1, 1])
            for (var (distance, i) = (6f, 0); distance < track.Length - 10; distance += Spacing, i++)
            {
                // Each slot has its own source, so what one slot draws does not shift the next.
                // Within a slot, a refused place also skips the draws for its size and colour, and
                // later pieces then get other values.
                var dice = new RandomSource(i * 2 + side);
                switch (sides.At(distance, side))
                {
                    case Roadside.Promenade:
                        AddPromenade(world, distance, side, i, dice);
                        break;
                    case Roadside.Beach:
                        AddBeach(world, distance, side, i, dice);
                        break;
                    case Roadside.Park:
                        AddPark(world, distance, side, i, dice);
                        break;
                    case Roadside.Docks:
                        AddDocks(world, distance, side, i, dice);
                        break;
                }
            }
        AddBoats(world);
    }

    void AddPromenade(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (PlaceOf(distance, side, 3.4f) is { } foot)
            Planting.Palm(world, foot, dice.Range(6.5f, 9f), i);
        if (PlaceOf(distance + 4, side, 6.2f) is { } bed)
            Planting.Bush(world.Thin, bed, dice.Range(1.1f, 1.7f), dice.Pick(Blooms));
        // The bench faces its local -x, so the half turn on the positive side makes it look away
        // from the road on both sides. The kiosk below takes the opposite turn, so its window
        // faces the road.
        if (PlaceOf(distance + 4, side, 10) is { } seat)
            using (world.At(seat, HeadingAt(distance) + (side > 0 ? 180 : 0)))
                StreetFurniture.Bench(world.Detail);
        // Slots 2, 7, 12 and so on, which puts the stalls 75 metres apart.
        if (i % 5 == 2 && PlaceOf(distance + 9, side, 10) is { } stall)
            using (world.At(stall, HeadingAt(distance) + (side > 0 ? 0 : 180)))
                StreetFurniture.Kiosk(world.Detail, dice.Pick(Cloths));
    }

    void AddBeach(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (PlaceOf(distance, side, 5) is { } foot)
            Planting.Palm(world, foot, dice.Range(6f, 9.5f), i);
        // The two rows lie about 11 and 18 metres from the road's edge, each shifted by up to 2.
        // The position is drawn only after the chance succeeds.
        for (var row = 0; row < 2; row++)
            if (dice.Chance(0.75) && PlaceOf(distance + dice.Range(2f, 12f), side, 11 + row * 7 + dice.Range(-2f, 2f),
                margin: 9) is { } spot)
                using (world.At(spot, dice.Range(0f, 360f)))
                    AddParasol(world, dice.Pick(Cloths), dice.Pick(Cloths));
        if (i % 6 == 3 && PlaceOf(distance, side, 16, margin: 9) is { } hut)
            using (world.At(hut, HeadingAt(distance) + (side > 0 ? 0 : 180)))
                AddLookout(world.Surface);
    }

    static void AddParasol(Scenery world, Color shade, Color towel)
    {
        world.Detail.Box(new(0, 1.15f, 0), new(0.08f, 2.3f, 0.08f), 0, Palette.OffWhite);
        using (world.Thin.At(0, 1.95f, 0))
            world.Thin.Loft(Footprint.Round(8), Profile.Bevelled(0.04f, new(0, 0), new(1.5f, -0.15f), new(1.45f, 0.05f), new(0, 0.75f)),
                shade.Cloth());
        world.Detail.Box(new(1.1f, 0.05f, 0), new(0.9f, 0.08f, 1.9f), 0, towel);
    }

    /// <summary>A lifeguard's hut on legs, looking to the water at +x.</summary>
    static void AddLookout(Model mesh)
    {
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            mesh.Box(new(x, 1.2f, z), new(0.2f, 2.4f, 0.2f), 0, Palette.OffWhite);
        mesh.Box(new(0, 2.4f, 0), new(3, 0.2f, 3), 0.05f, Palette.Wood);
        // Set back by 0.3, the hut ends at x = 0.7 and leaves 0.8 of the deck open towards the
        // water.
        mesh.Box(new(-0.3f, 3.5f, 0), new(2, 2, 2.2f), 0.1f, Palette.Orange.Coat(0.3f));
        mesh.Box(new(-0.2f, 4.7f, 0), new(2.8f, 0.3f, 2.9f), 0.1f, Palette.OffWhite);
    }

    void AddPark(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        for (var row = 0; row < 5; row++)
        {
            // Rows are 13 apart and shift by up to 4 either way: the first lies 3 to 11 from the
            // road's edge, the last 55 to 63.
            var fromRoad = 7 + row * 13 + dice.Range(-4f, 4f);
            if (PlaceOf(distance + dice.Range(0, Spacing), side, fromRoad, margin: 8) is not { } foot)
                continue;
            // Of the places found, 62% get a tree, half of the remaining 38% a bush, and about 19%
            // stay empty. As row stays below 7, i * 7 + row gives each tree along one side a
            // different number.
            if (dice.Chance(0.62))
                Planting.Tree(world, foot, dice.Range(5.5f, 10f), i * 7 + row, row < 2 ? 9 : 6);
            else if (dice.Chance(0.5))
                Planting.Bush(world.Thin, foot, dice.Range(1.4f, 2.2f), dice.Pick(Blooms));
        }
    }

    void AddDocks(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        // The height of a stack is drawn once, as the inner loop starts, and the loop then counts
        // down to the ground; each container draws its own colour. Containers are 12 long in slots
        // of 15, which leaves about 3 between stacks on a straight.
        for (var row = 0; row < 2; row++)
            if (dice.Chance(0.8) && PlaceOf(distance + 7, side, 8 + row * 9, margin: 10) is { } stack)
                using (world.At(stack, HeadingAt(distance)))
                    for (var level = dice.Range(1, 5) - 1; level >= 0; level--)
                        AddContainer(world, level, dice.Pick(Containers));
        if (i % 7 == 3 && PlaceOf(distance, side, 32, margin: 9) is { } foot)
            using (world.At(foot, HeadingAt(distance) + (side > 0 ? 0 : 180)))
                HarbourCrane.Add(world, dice.Pick(Containers));
    }

    static void AddContainer(Scenery world, int level, Color color)
    {
        const float height = 2.7f, length = 12, width = 2.5f;
        // Level 0 is centred at 1.35 and level 2 at 6.75. The box is 0.08 lower than its level,
        // which leaves a thin gap between containers.
        world.Surface.Box(new(0, (level + 0.5f) * height, 0), new(width, height - 0.08f, length), 0.08f, color.Coat(0.3f));
        // The ribs stick out 0.05 from the long sides. They go into Trim, which has a limited
        // reach, while the box in Surface is drawn at any distance.
        foreach (var x in (float[])[-width / 2, width / 2])
            for (var rib = -2; rib <= 2; rib += 2)
                world.Trim.Box(new(x, (level + 0.5f) * height, rib * 2.3f), new(0.1f, height - 0.5f, 1.6f), 0, color.Coat(0.3f).Darker(0.12f));
    }

    void AddBoats(Scenery world)
    {
        var dice = new RandomSource(33);
        var (low, high) = track.Area;
        for (var z = low.Y; z < high.Y; z += 85)
            foreach (var side in (int[])[-1, 1])
            {
                // Place, colour and turn are all drawn before the check below, so a boat that is
                // left out does not change the ones after it. Area holds x and z, hence low.Y for
                // the lowest z.
                var place = new Vector2((side < 0 ? low.X : high.X) + side * dice.Range(10f, 200f), z + dice.Range(-20f, 20f));
                var color = dice.Pick(Cloths);
                var turn = dice.Range(0f, 360f);
                if (ground.Land(place) > -14 || track.DistanceTo(place) < 34)
                    continue;
                using (world.At(new Vector3(place.X, Ground.WaterLevel, place.Y), turn))
                    BaySights.Sailboat(world, color);
            }
    }

    /// <summary>A place on dry land beside the road, unless another bend or the water is in the way.</summary>
    Vector3? PlaceOf(float distance, int side, float fromRoad, float margin = 1.5f)
    {
        // Stretches already taken on this side are widened by 3 metres at each end.
        if (taken.Exists(t => t.Side == side && distance > t.From - 3 && distance < t.To + 3))
            return null;
        // Measured from the middle of the road. If the track comes nearer to the place than that,
        // less 2.5 of tolerance, another bend is in the way: with wanted = 18, a stretch 12 metres
        // off fails, as 12 is not above 15.5. The result is put at y = 0, whatever the height of
        // the road there.
        var wanted = track.EdgeAt(distance) + fromRoad;
        var place = track.FrameAt(distance).Point(side * wanted, 0);
        var flat = new Vector2(place.X, place.Z);
        return track.DistanceTo(flat) > wanted - 2.5f && ground.Land(flat) > margin ? place with { Y = 0 } : null;
    }

    /// <summary>
    /// Degrees about the upright axis, with the slope ignored: forward along +z gives 0 and along
    /// +x gives 90.
    /// </summary>
    float HeadingAt(float distance)
    {
        var forward = track.FrameAt(distance).Forward;
        return float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
    }
}
