using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The roadsides that give one track its face.</summary>
public sealed partial class Verges
{
    void AddHillside(Scenery world, float distance, int side, RandomSource dice)
    {
        for (var i = 0; i < 3; i++)
            if (OnHill(distance + dice.Range(0, Spacing), side, dice.Range(1f, 6f)) is { } foot)
                Planting.Tuft(world, foot, theme.Foliage, dice);
        for (var row = 0; row < 5 && theme.Hills.Plants.Length > 0; row++)
        {
            if (OnHill(distance + dice.Range(0, Spacing), side, 6 + row * row * 4 + dice.Range(0f, 6 + row * 5)) is not { } foot)
                continue;
            switch (dice.Pick(theme.Hills.Plants))
            {
                case Plant.Pine:
                    Planting.Pine(world, foot, dice.Range(9f, 14f) + row);
                    break;
                case Plant.Palm when row < 3:
                    Planting.Palm(world, foot, dice.Range(8f, 12f), dice.Range(0, 999));
                    break;
                case Plant.Cactus when row < 4:
                    Planting.Cactus(world, foot, dice.Range(5f, 8.5f), HeadingAt(distance, side) + dice.Range(-30f, 30f));
                    break;
                case Plant.Bush when row < 2:
                    Planting.Bush(world, foot, dice.Range(2.4f, 3.6f), dice.Pick(Blooms));
                    break;
                case Plant.Rock when row < 3:
                    Terrain.Rock(world.Trim, foot, new Vector3(2.4f, dice.Range(1.4f, 2f), 3) * (1 + row * 0.4f), theme, dice);
                    break;
            }
        }
    }

    /// <summary>Nothing grows on a cliff's face, nor so far under a road that it would reach through it.</summary>
    Vector3? OnHill(float distance, int side, float fromRoad)
    {
        var wanted = track.EdgeAt(distance) + fromRoad;
        var place = Beside(distance, side * wanted);
        var height = ground.HillAt(place);
        var slope = new Vector2(ground.HillAt(place + Vector2.UnitX), ground.HillAt(place + Vector2.UnitY)) - new Vector2(height);
        return height > -0.5f && slope.Length() < 0.9f && track.DistanceTo(place) > MathF.Min(wanted - 1, 24)
            && claims.IsFree(distance, side, Stature.Low)
            ? place.AtHeight(MathF.Max(height, 0) - 0.15f) : null;
    }

    /// <summary>Two sidings with trains on them, and silos behind.</summary>
    void AddYard(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        for (var row = 0; row < 2; row++)
            if (PlaceOf(distance, side, 6 + row * 6.5f, margin: 6, isTall: true) is { } siding)
                using (world.At(siding, HeadingAt(distance, side)))
                {
                    FreightThings.Rails(world, Spacing);
                    var inTrain = (i + row * 4 + side + 1) % 9;
                    if (inTrain == 0)
                        FreightThings.Engine(world.Surface);
                    else if (inTrain < 7)
                        FreightThings.Wagon(world, dice.Pick(WorldColors.Containers), isTank: (i / 9 + row) % 2 == 0);
                }
        if (i % 4 == 1 && PlaceOf(distance, side, dice.Range(28f, 44f), margin: 14) is { } foot)
            using (world.At(foot, HeadingAt(distance, side)))
                FreightThings.Silos(world.Surface, dice.Range(16f, 30f), dice.Pick(theme.Accents));
    }

    void AddFair(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        AddStall(world, distance, side, dice);
        if (i % 2 == 0 && PlaceOf(distance + 7, side, dice.Range(17f, 22f), margin: 18, isTall: true) is { } foot)
            using (world.At(foot))
                FairThings.Tent(world, dice.Range(6f, 10f), dice.Pick(theme.Accents));
        else if (PlaceOf(distance + 7, side, 4, isTall: true) is { } bed)
            AddPalm(world, bed, distance + 7, side, dice.Range(9f, 12f), lean: 1);
    }

    void AddMarket(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        AddStall(world, distance, side, dice);
        if (i % 2 == 0)
            AddStall(world, distance + Spacing / 2, side, dice);
        else if (PlaceOf(distance + Spacing / 2, side, 5, isTall: true) is { } foot)
            Planting.Tree(world, foot, dice.Range(6.5f, 8f), i, theme.Foliage, roundness: 6);
    }

    void AddStall(Scenery world, float distance, int side, RandomSource dice)
    {
        if (PlaceOf(distance, side, 4.2f) is { } foot)
            using (world.At(foot, HeadingAt(distance, side)))
                FairThings.Stall(world, theme.Accents, dice);
    }

    /// <summary>Trees full of little lamps.</summary>
    void AddAvenue(Scenery world, float distance, int side, int i, RandomSource dice)
    {
        if (PlaceOf(distance, side, 4.8f, isTall: true) is not { } foot)
            return;

        const float size = 8;
        Planting.Tree(world, foot, size, i, theme.Foliage, roundness: 6);
        world.Lamps.Add(foot + new Vector3(0, 1, 0), theme.Accents[0], 1.5f);
        for (var lamp = 0; lamp < 14; lamp++)
            world.Detail.Ball(foot + (Vector3.UnitY * 0.72f + dice.OnUnitSphere() * new Vector3(0.5f, 0.36f, 0.5f)) * size, new(0.2f), 4,
                theme.Accents[0].Lamp(0.75f));
    }
}
