using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What stands on the sand. The water lies at +x.</summary>
public static class BeachThings
{
    public static void Parasol(Scenery world, Color shade, Color towel)
    {
        world.Detail.Box(new(0, 1.4f, 0), new(0.09f, 2.8f, 0.09f), 0, WorldColors.OffWhite);
        world.Thin.Gores(8, Profile.Smooth(new(2, 2.35f), new(1.2f, 2.95f), new(0, 3.25f)), shade.Cloth(), WorldColors.OffWhite.Cloth());
        world.Detail.Box(new(1.1f, 0.05f, 0), new(0.9f, 0.08f, 1.9f), 0, towel);
    }

    /// <summary>A lifeguard's hut on legs.</summary>
    public static void Lookout(Model mesh)
    {
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            mesh.Box(new(x * 1.3f, 1.7f, z * 1.3f), new(0.24f, 3.4f, 0.24f), 0, WorldColors.OffWhite);
        mesh.Box(new(0, 3.4f, 0), new(4, 0.25f, 4), 0, WorldColors.Wood);
        mesh.Box(new(0, 4.7f, 0), new(2.8f, 2.4f, 2.8f), 0.1f, Color.Rgb(0xF2452F).Coat(0.3f));
        mesh.Box(new(0, 5.1f, 0), new(2.86f, 0.8f, 2), 0, WorldColors.Navy.Coat(0.7f));
        mesh.Box(new(0, 5.1f, 0), new(2, 0.8f, 2.86f), 0, WorldColors.Navy.Coat(0.7f));
        mesh.HipRoof(new(2.1f, 2.1f), 5.9f, 1.1f, WorldColors.Yellow);
    }

    public static void Hut(Model mesh, Color color)
    {
        const int stripes = 5;
        for (var i = 0; i < stripes; i++)
            mesh.Box(new(0, 0.3f + i * 0.6f, 0), new(2.8f, 0.6f, 2.8f), 0, i % 2 == 0 ? color : WorldColors.OffWhite);
        mesh.Box(new(0, 1.1f, 0), new(2.9f, 2.2f, 1), 0, color.Coat().Darker(0.4f));
        mesh.HipRoof(new(1.8f, 1.8f), stripes * 0.6f, 1.4f, color.Coat().Darker(0.12f));
    }

    /// <summary>A thatched house over the water.</summary>
    public static void StiltHut(Model mesh, Color color)
    {
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            mesh.Box(new(x * 3.4f, 1.2f, z * 3.4f), new(0.4f, 4.6f, 0.4f), 0, WorldColors.Wood);
        mesh.Box(new(0, 3.5f, 0), new(8.4f, 0.35f, 8.4f), 0, Color.Rgb(0xD8A068));
        mesh.Box(new(0, 5.1f, 0), new(5.4f, 3, 5.4f), 0, color.Coat(glow: 0.1f));
        mesh.Box(new(0, 4.8f, 0), new(5.5f, 2.2f, 1.4f), 0, WorldColors.Navy).Box(new(0, 5.3f, 0), new(2.4f, 1.1f, 5.5f), 0, WorldColors.Navy);
        mesh.Gores(12, Profile.Smooth(new(0, 6.4f), new(5.6f, 6.1f), new(2.4f, 8.4f), new(0, 11.4f)), Color.Rgb(0xE8BE68), Color.Rgb(0xD4A450));
    }

    /// <summary>A row of them, stuck into the sand and facing the riders.</summary>
    public static void Surfboards(Model mesh, Color[] colors, RandomSource dice)
    {
        for (var i = -1; i <= 1; i++)
            using (mesh.At(Matrix4x4.CreateRotationZ(-i * 0.16f) * Matrix4x4.CreateTranslation(i * 0.95f, 0, i * 0.3f)))
            {
                mesh.Ball(new(0, 1.6f, 0), new(0.48f, 2.1f, 0.09f), 8, dice.Pick(colors).Coat(0.5f));
                mesh.Box(new(0, 1.6f, 0), new(0.14f, 3.6f, 0.2f), 0, WorldColors.OffWhite);
            }
    }

    public static void Ball(Model mesh, float radius, Color color)
    {
        using (mesh.At(Matrix4x4.CreateRotationZ(0.7f) * Matrix4x4.CreateTranslation(0, radius, 0)))
            mesh.Gores(12, Profile.HalfCircle(radius, 6), color.Coat(0.6f), WorldColors.OffWhite.Coat(0.6f), width: 2);
    }
}
