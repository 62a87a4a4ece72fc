using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What stands beside the road and is no house: on pavements, promenades, beaches, parks and docks.</summary>
public sealed partial class Verges(TrackLine track, Roadsides sides, Ground ground, Theme theme, Claims claims)
{
    const float Spacing = 15;

    /// <summary>From here to the water the sand slopes.</summary>
    const float Dry = 12;

    static readonly Color[] Blooms = [WorldColors.Magenta, WorldColors.Yellow, Color.Rgb(0xFF5A3C), Color.Rgb(0xE055E0)];

    public void Build(Scenery world)
    {
        foreach (var side in (int[])[-1, 1])
            for (var (distance, i) = (6f, 0); distance < track.Length - 10; distance += Spacing, i++)
            {
                var dice = new RandomSource(i * 2 + side);
                switch (sides.At(distance, side))
                {
                    case Roadside.Houses:
                        AddPavement(world, distance, side, i, dice);
                        break;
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
                    case Roadside.Hills:
                        AddHillside(world, distance, side, dice);
                        break;
                    case Roadside.Yard:
                        AddYard(world, distance, side, i, dice);
                        break;
                    case Roadside.Fair:
                        AddFair(world, distance, side, i, dice);
                        break;
                    case Roadside.Market:
                        AddMarket(world, distance, side, i, dice);
                        break;
                    case Roadside.Avenue:
                        AddAvenue(world, distance, side, i, dice);
                        break;
                }
            }
    }

    /// <summary>Trees and flowers between the road and the houses.</summary>
    void AddPavement(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (PlaceOf(distance, side, 3.6f, isTall: true) is not { } foot)
            return;
        if (theme.Town == Town.Resort)
            AddPalm(world, foot, distance, side, dice.Range(7.5f, 11f), lean: dice.Range(0f, 3f));
        else if (i % 2 == 0)
            Planting.Tree(world, foot, dice.Range(5f, 6.5f), i, theme.Foliage);
        if (theme.Town == Town.Resort && PlaceOf(distance + 7, side, 4.4f) is { } bed)
            Planting.Bush(world, bed, dice.Range(2.6f, 3.4f), dice.Pick(Blooms));
    }

    void AddPromenade(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (PlaceOf(distance, side, 3.4f, isTall: true) is { } foot)
            AddPalm(world, foot, distance, side, dice.Range(7f, 10f), lean: 1);
        if (PlaceOf(distance + 6, side, 4.6f) is { } bed)
            Planting.Bush(world, bed, dice.Range(1.8f, 2.5f), dice.Pick(Blooms));
        if (PlaceOf(distance + 4, side, 10) is not { } seat)
            return;
        using var _ = world.At(seat, HeadingAt(distance, side));
        if (i % 4 == 2)
            StreetFurniture.Kiosk(world.Trim, dice.Pick(theme.Accents));
        else if (i % 4 == 0)
            StreetFurniture.Bench(world.Detail);
        else
            BeachThings.Parasol(world, dice.Pick(theme.Accents), WorldColors.OffWhite);
    }

    void AddBeach(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (i % 3 != 2 && PlaceOf(distance, side, 3.4f, margin: Dry, isTall: true) is { } foot)
            AddPalm(world, foot, distance, side, dice.Range(8.5f, 12f), lean: dice.Range(-1f, 4f));
        if (PlaceOf(distance + dice.Range(2f, 12f), side, dice.Range(12f, 17f), margin: Dry) is { } spot)
            using (world.At(spot, dice.Range(0f, 360f)))
                BeachThings.Parasol(world, dice.Pick(theme.Accents), dice.Pick(theme.Accents));
        if (PlaceOf(distance + 7, side, 6.5f, margin: Dry) is not { } place)
            return;
        using var _ = world.At(place, HeadingAt(distance, side));
        switch (i % 7)
        {
            case 0 or 1:
                for (var hut = -1; hut <= 1; hut++)
                    using (world.Trim.At(1, 0, hut * 4.4f))
                        BeachThings.Hut(world.Trim, theme.Accents[(i * 3 + hut + 1) % theme.Accents.Length]);
                break;
            case 2 or 5:
                BeachThings.Surfboards(world.Trim, theme.Accents, dice);
                break;
            case 3:
                BeachThings.Lookout(world.Trim);
                break;
            case 4:
                BeachThings.Ball(world.Trim, 2.2f, dice.Pick(theme.Accents));
                break;
            default:
                StreetFurniture.Kiosk(world.Trim, dice.Pick(theme.Accents));
                break;
        }
    }

    void AddPark(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (PlaceOf(distance, side, 5) is { } bed)
            Planting.Bush(world, bed, dice.Range(2f, 3f), dice.Pick(Blooms));
        for (var row = 0; row < 4; row++)
        {
            var fromRoad = 8 + row * 14 + dice.Range(-3f, 4f);
            if (PlaceOf(distance + dice.Range(0, Spacing), side, fromRoad, margin: 8, isTall: row < 1) is not { } foot || dice.Chance(0.25))
                continue;
            if (theme.Town != Town.Resort || row > 1)
                Planting.Tree(world, foot, dice.Range(6.5f, 11f) + row, i * 7 + row, theme.Foliage, row < 2 ? 9 : 6);
            else if (dice.Chance(0.75))
                Planting.Palm(world, foot, dice.Range(7f, 13f), i * 7 + row);
            else
                Terrain.Rock(world.Trim, foot, new Vector3(3, dice.Range(2.5f, 5f), 3.4f), theme, dice);
        }
    }

    /// <summary>It leans over the road. In a leaning bend it gives way: taller on the outside, and bent back on the inside.</summary>
    void AddPalm(Scenery world, Vector3 foot, float distance, int side, float height, float lean)
    {
        var edge = track.FrameAt(distance, side * track.EdgeAt(distance));
        // No palm reaches up to a viaduct.
        if (edge.Position.Y > 9)
            (edge, lean) = (edge with { Position = foot }, -3);
        lean += MathF.Min(edge.Right.Y * side, 0) * height * 1.5f;
        Planting.Palm(world, foot, height + edge.Position.Y, (int)distance, edge.Right with { Y = 0 } * (-side * lean));
    }

    void AddDocks(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        for (var row = 0; row < 2; row++)
            if (dice.Chance(0.8) && PlaceOf(distance + 7, side, 8 + row * 9, margin: 10, isTall: true) is { } stack)
                using (world.At(stack, HeadingAt(distance, side)))
                    for (var level = dice.Range(1, 5) - 1; level >= 0; level--)
                        AddContainer(world, level, dice.Pick(WorldColors.Containers));
        if (i % 7 == 3 && PlaceOf(distance, side, 32, margin: 9) is { } foot)
            using (world.At(foot, HeadingAt(distance, side)))
                HarbourCrane.Add(world, dice.Pick(WorldColors.Containers));
    }

    static void AddContainer(Scenery world, int level, Color color)
    {
        const float height = 2.7f, length = 12, width = 2.5f;
        world.Surface.Box(new(0, (level + 0.5f) * height, 0), new(width, height - 0.08f, length), 0, color.Coat(0.3f));
        var (low, high) = (level * height + 0.3f, (level + 1) * height - 0.3f);
        foreach (var x in (float[])[-width / 2, width / 2])
            for (var z = -5f; z <= 5; z += 1.25f)
                world.Detail.Quad(new(x * 1.02f, low, z - 0.25f), new(x * 1.02f, low, z + 0.25f), new(x * 1.02f, high, z + 0.25f),
                    new(x * 1.02f, high, z - 0.25f), Vector3.UnitX * MathF.Sign(x), color.Coat(0.3f).Darker(0.22f));
    }

    /// <summary>A place on dry land beside the road, unless another bend or the water is in the way.</summary>
    Vector3? PlaceOf(float distance, int side, float fromRoad, float margin = 1.5f, bool isTall = false)
    {
        if (!claims.IsFree(distance, side, isTall ? Stature.Tall : Stature.Low))
            return null;
        var wanted = track.EdgeAt(distance) + fromRoad;
        var place = Beside(distance, side * wanted).AtHeight(0);
        return track.RoomAt(place.Flat()) > fromRoad - 2.5f && ground.Land(place.Flat()) > margin && ground.HillAt(place.Flat()) < 0.5f
            ? place : null;
    }

    /// <summary>Measured on the ground, however the road leans.</summary>
    Vector2 Beside(float distance, float sideways)
    {
        var frame = track.FrameAt(distance);
        return frame.Position.Flat() + Vector2.Normalize(frame.Right.Flat()) * sideways;
    }

    /// <summary>Turns a thing so that its +x points away from the road.</summary>
    float HeadingAt(float distance, int side) => track.FrameAt(distance).Heading() + (side > 0 ? 0 : 180);
}
