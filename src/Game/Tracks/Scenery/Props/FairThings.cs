using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What stands at a market or a fair. The road lies at -x.</summary>
public static class FairThings
{
    /// <summary>Heaps of wares under a striped awning, and who sells them.</summary>
    public static void Stall(Scenery world, Color[] colors, RandomSource dice)
    {
        const int stripes = 6;
        const float length = 5.4f, stripe = length / stripes, eaves = 3.7f;
        var color = dice.Pick(colors);
        world.Trim.Box(new(-0.8f, 0.85f, 0), new(1.5f, 1.7f, length - 0.4f), 0, WorldColors.Wood);
        for (var i = 0; i < stripes; i++)
        {
            var (z, cloth) = ((i - stripes / 2) * stripe, i % 2 == 0 ? color : WorldColors.OffWhite);
            foreach (var x in (float[])[-2, 2])
                world.Thin.Quad(new(x, eaves, z), new(x, eaves, z + stripe), new(0, eaves + 1.3f, z + stripe), new(0, eaves + 1.3f, z),
                    Vector3.Normalize(new(x, 3, 0)), cloth.Cloth());
            world.Flutter.Flag(new(-2, eaves, z), new(-2, eaves, z + stripe), new(0, -0.6f, 0), cloth, taper: 0.4f, folds: 1);
        }
        foreach (var z in (float[])[-length / 2, length / 2])
        {
            world.Detail.Box(new(-1.8f, eaves / 2, z), new(0.14f, eaves, 0.14f), 0, WorldColors.OffWhite);
            world.Thin.Quad(new(-2, eaves, z), new(0, eaves - 0.3f, z), new(2, eaves, z), new(0, eaves + 1.3f, z), Vector3.UnitZ,
                color.Cloth());
        }
        for (var heap = -1; heap <= 1; heap++)
            world.Detail.Ball(new(-0.9f, 1.75f, heap * 1.6f), new(0.65f, 0.5f, 0.75f), 5, dice.Pick(colors).Lamp(0.14f));
        if (dice.Chance(0.4))
            using (world.At(new Vector3(0.5f, 1, 0), 180))
                new Spectator(dice).Add(world.Crowd, Vector3.Zero, isNear: false);
    }

    public static void Tent(Scenery world, float radius, Color color)
    {
        var (top, even, odd) = (radius * 1.7f, color.Lamp(0.16f), WorldColors.OffWhite.Lamp(0.16f));
        world.Surface.Gores(16, Profile.Smooth(new(radius * 0.9f, -1), new(radius * 0.9f, radius * 0.7f)), odd, even);
        world.Surface.Gores(16, Profile.Smooth(new(radius, radius * 0.66f), new(radius * 0.4f, radius * 1.1f), new(0.1f, top)), even, odd);
        world.Trim.Loft(Footprint.Round(16, radius), Profile.Smooth(new(0.05f, radius * 0.6f), new(0.05f, radius * 0.66f)),
            WorldColors.Yellow.Lamp(0.55f))
            .Box(new(0, top + 1, 0), new(0.14f, 3, 0.14f), 0, WorldColors.OffWhite);
        world.Thin.Flag(new(0, top + 1.2f, 0), new(0, top + 2.5f, 0), new(2.6f, 0, 1), WorldColors.Yellow, taper: 0.1f);
    }
}
