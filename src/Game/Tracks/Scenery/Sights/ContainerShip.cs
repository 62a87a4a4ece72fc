/*
 * Builds a moored freighter in its own coordinates, with the bow towards negative z, and adds it
 * to the scenery's surface. Two lofts over one footprint make the hull, then come the container
 * stacks, the bridge, the funnel and a mast, which stand on Deck. The fixed seed repeats the same
 * cargo at each build.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Lies at anchor with its bow towards the riders.</summary>
public static class ContainerShip
{
    const float Deck = 8;

    public static void Add(Scenery world)
    {
        var mesh = world.Surface;
        var dice = new RandomSource(4);
        var hull = Footprint.Rounded([new(7, 50), new(-7, 50), new(-8, -32), new(-0.2f, -56), new(0.2f, -56), new(8, -32)], 2, 2);
        // The lower hull ends at offset -1 and height 0.4, just where the next loft begins, so the
        // two colours meet without a gap.
        mesh.Loft(hull, Profile.Smooth(new(-1.6f, Ground.WaterLevel - 1), new(-1, 0.4f)), Color.Rgb(0xD8402F).Coat(0.3f));
        mesh.Loft(hull, Profile.Bevelled(0, new(-1, 0.4f), new(0.6f, Deck), new(0, Deck)), Color.Rgb(0x24509E).Coat(0.4f), capped: true);
        mesh.Ledge(hull, Deck - 0.4f, 0.8f, 0.9f, WorldColors.OffWhite, bevelled: false);
        for (var bay = 0; bay < 5; bay++)
            for (var row = -2.5f; row < 3; row++)
                for (var level = dice.Range(1, 5); level > 0; level--)
                    mesh.Box(new(row * 2.7f, Deck + (level - 0.5f) * 2.7f, bay * 13 - 26), new(2.5f, 2.6f, 12), 0,
                        dice.Pick(WorldColors.Containers).Coat(0.3f));
        mesh.Box(new(0, Deck + 8, 41), new(15, 16, 9), 0.4f, WorldColors.OffWhite);
        mesh.Box(new(0, Deck + 17, 41), new(21, 3, 7), 0.4f, WorldColors.OffWhite);
        mesh.Box(new(0, Deck + 17.2f, 41), new(20, 1.2f, 7.2f), 0, Color.Rgb(0xFFD08A).Lamp(0.4f));
        mesh.Cylinder(new(0, Deck + 16, 47), 2.4f, 8, 10, 0.2f, WorldColors.Orange.Coat(0.4f));
        mesh.Tube([new(0, Deck, -46), new(0, Deck + 13, -46)], 0.35f, 5, WorldColors.OffWhite);
    }
}
