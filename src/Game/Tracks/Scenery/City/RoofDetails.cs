using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class RoofDetails
{
    public static void Scatter(Scenery world, Vector2 halfSize, float height, RandomSource dice)
    {
        var spots = new Vector2[] { new(-0.5f, -0.5f), new(0.5f, -0.45f), new(-0.45f, 0.5f), new(0.5f, 0.5f) };
        foreach (var spot in spots)
        {
            if (dice.Chance(0.15f))
                continue;
            var place = spot * (halfSize - new Vector2(1.5f));
            using (world.At(new Vector3(place.X, height, place.Y)))
            {
                switch (dice.Range(0, 6))
                {
                    case 0: WaterTank(world.Detail); break;
                    case 1: StairHouse(world.Detail, dice); break;
                    case 2: Umbrellas(world.Detail, dice); break;
                    case 3: Antenna(world.Detail); break;
                    default: Ventilation(world.Detail, dice); break;
                }
            }
        }
    }

    static void WaterTank(Model mesh)
    {
        foreach (var (x, z) in ((float, float)[])[(-1f, -1f), (1f, -1f), (-1f, 1f), (1f, 1f)])
            mesh.Box(new(x, 0.9f, z), new(0.22f, 1.9f, 0.22f), 0, WorldColors.Steel);
        var barrel = Profile.Bevelled(0.1f, new(0f, 1.7f), new(1.65f, 1.7f), new(1.65f, 4.1f), new(1.8f, 4.1f), new(0f, 5.2f));
        mesh.Loft(Footprint.Round(12), barrel, Color.Rgb(0xC7744A));
    }

    static void StairHouse(Model mesh, RandomSource dice)
    {
        var paint = dice.Pick<Color>([WorldColors.OffWhite, Color.Rgb(0xFFD9A0), Color.Rgb(0x9FD8D0)]).Coat();
        mesh.Box(new(0, 1.4f, 0), new(3.6f, 2.8f, 3), 0.15f, paint);
        mesh.Box(new(0, 2.95f, 0), new(4.1f, 0.35f, 3.5f), 0.1f, WorldColors.DarkConcrete);
    }

    static void Umbrellas(Model mesh, RandomSource dice)
    {
        foreach (var x in (float[])[-1.3f, 1.3f])
        {
            mesh.Box(new(x, 1.2f, 0), new(0.1f, 2.4f, 0.1f), 0, WorldColors.OffWhite);
            var color = dice.Pick<Color>([WorldColors.Yellow, WorldColors.Magenta, WorldColors.Cyan, WorldColors.Orange]);
            using (mesh.At(x, 2.1f, 0))
                mesh.Loft(Footprint.Round(8), Profile.Bevelled(0.04f, new(0, 0), new(1.35f, -0.15f), new(1.3f, 0.05f), new(0, 0.75f)),
                    color);
        }
    }

    static void Antenna(Model mesh)
    {
        mesh.Box(new(0, 3.5f, 0), new(0.18f, 7, 0.18f), 0, WorldColors.OffWhite);
        mesh.Box(new(0, 5, 0), new(1.5f, 0.12f, 0.12f), 0, WorldColors.OffWhite);
        mesh.Ball(new(0, 7.1f, 0), new(0.24f), 6, Color.Rgb(0xFF2A2A).Lamp(0.7f));
    }

    static void Ventilation(Model mesh, RandomSource dice)
    {
        mesh.Box(new(0, 0.8f, 0), new(2.4f, 1.4f, 1.8f), 0.12f, WorldColors.Concrete);
        mesh.Cylinder(new(0, 1.5f, 0), 0.65f, 0.25f, 10, 0.05f, WorldColors.Steel);
        if (dice.Chance(0.5f))
            mesh.Box(new(2.3f, 0.6f, 0), new(1.4f, 1, 1.4f), 0.1f, WorldColors.Concrete);
    }
}
