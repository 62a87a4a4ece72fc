using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Houses as high as the road, which runs over their roofs; towers stand between them, and beside the gaps.</summary>
public sealed class Rooftops(TrackLine track, Roadsides sides, Theme theme)
{
    const float Block = 27, Street = 3;

    /// <summary>Under the keel of a bridge.</summary>
    const float BelowRoad = 3.2f;

    public void Build(Scenery world)
    {
        var dice = new RandomSource(12);
        for (var (distance, seed) = (0f, 0); distance < track.Length; distance += Block + Street)
            foreach (var side in (int[])[-1, 1])
            {
                var (frame, edge) = (track.FrameAt(distance), track.EdgeAt(distance));
                var level = track.Frames(distance - Block * 0.7f, distance + Block * 0.7f, 3)
                    .Min(part => MathF.Min(part.Point(-edge, 0).Y, part.Point(edge, 0).Y));
                if (sides.At(distance, side) != Roadside.Roofs || level < 8)
                    continue;
                using var _ = world.At(frame.Position with { Y = 0 }, frame.Heading());
                var isOpen = track.IsInGap(distance, Block / 2);
                if (!isOpen && side > 0)
                    AddHouse(world, edge * 2 + 2, level - BelowRoad, ++seed, dice: null);
                var isTower = dice.Chance(isOpen ? 0.6 : 0.2);
                var aside = side * (edge + Block / 2 + (isOpen || isTower ? 12 : 3));
                if (track.DistanceTo(frame.Point(aside, 0).Flat()) < MathF.Abs(aside) - 3)
                    continue;
                using (world.At(new Vector3(aside, 0, 0)))
                    if (isTower)
                        Tower.Add(world, theme, Block - 4, level + dice.Range(15f, 55f), ++seed);
                    else
                        AddHouse(world, Block, MathF.Max(5, level - dice.Range(0f, isOpen ? 22 : 2.5f)), ++seed, dice);
            }
    }

    /// <summary>Without dice its roof stays bare.</summary>
    void AddHouse(Scenery world, float width, float height, int seed, RandomSource? dice)
    {
        var (wall, trim) = theme.Houses[seed % theme.Houses.Length];
        var footprint = Footprint.Rectangle(width, Block, 0.4f);
        world.Walls(footprint, 0, height, (int)(height / 3.4f), wall.Coat(seed: seed % 251), (FacadeStyle)(seed % 4), panelWidth: 30,
            floorsPerRow: 8);
        world.Surface.Roof(footprint, height, 0.4f, trim.Lamp(0.36f), theme.Paving, bevelled: false);
        if (dice == null)
            return;

        RoofDetails.Scatter(world, new Vector2(width, Block) / 2, height + 0.3f, dice);
        if (dice.Chance(0.3))
            using (world.At(Vector3.UnitY * height))
                Billboards.Board(world, SignCatalogue.Billboard(theme.Town, seed), 14, 5);
    }
}
