/*
 * Builds the liner, the whale's tail and the volcano around the origin of the frame that the
 * caller has set on the scenery, so Sights.Build decides where they stand. What stays still goes
 * mainly into world.Surface, while the whale gets a model of its own for world.Moving to float.
 * Frames set by At nest, and each holds until its using ends.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What rises out of the water at the origin.</summary>
public static class SeaSights
{
    /// <summary>Points along z, dressed overall.</summary>
    public static void Liner(Scenery world, Theme theme)
    {
        var (white, lit) = (WorldColors.OffWhite.Coat(0.4f, glow: 0.14f), Color.Rgb(0xFFC878).Lamp(0.42f));
        // Scale comes first in the product, so the ship shrinks about its own origin and the water
        // level itself is not scaled.
        using var _ = world.At(Matrix4x4.CreateScale(0.8f) * Matrix4x4.CreateTranslation(0, Ground.WaterLevel, 0));
        var mesh = world.Surface.Add(Boats.Hull(14, 95, 17, Color.Rgb(0x1B2A66).Coat(0.5f), white),
            Boats.Hull(13, 95, 3, Color.Rgb(0xE2402E)));
        // Each deck is 4 higher, 2 narrower and 12 shorter than the one below, from 24 by 122 down
        // to 18 by 86. The lit band is 0.2 larger both ways, or the white walls would hide it.
        for (var deck = 0; deck < 4; deck++)
            mesh.Box(new(0, 19 + deck * 4, -12), new(24 - deck * 2, 4, 122 - deck * 12), 0.5f, white)
                .Box(new(0, 19.2f + deck * 4, -12), new(24.2f - deck * 2, 1.2f, 122.2f - deck * 12), 0, lit);
        for (var z = -74f; z < 36; z += 4.5f)
            mesh.Box(new(0, 10.5f, z), new(27.2f, 1.2f, 1.2f), 0, lit);
        var dice = new RandomSource(3);
        foreach (var z in (float[])[-40, -12, 16])
        {
            mesh.Cylinder(new(0, 33, z), 5, 14, 14, 0, Color.Rgb(0xF2452F).Lamp(0.16f))
                .Cylinder(new(0, 47, z), 5.1f, 3.4f, 14, 0, WorldColors.Navy);
            using (world.At(new Vector3(0, 51, z), 90))
                Smoke.Add(world, 2.8f, WorldColors.OffWhite, dice);
        }
        mesh.Tube([new(0, 17, 62), new(0, 52, 60)], 0.6f, 5, white);
        // The line ends on the mast's top at (0, 52, 60), so the two must move together.
        StreetFurniture.Pennants(world.Thin, new(0, 18, 94), new(0, 52, 60), theme.Accents);
    }

    /// <summary>Its tail beats beside the piers.</summary>
    public static void Whale(Scenery world)
    {
        var skin = Color.Rgb(0x3A62A8).Coat(0.7f, glow: 0.1f);
        var whale = new Model().Tube(Curve.Through(3, new Vector3(-3, -6, 0), new(-2, 4, 0), new(1, 12, 0), new(2, 17, 0)),
            t => 4.6f - 3.4f * t, 10, paint: skin);
        foreach (var side in (float[])[-1, 1])
            using (whale.At(Matrix4x4.CreateRotationZ(side * 0.45f) * Matrix4x4.CreateTranslation(2 + side * 4.6f, 18.6f, 0)))
                whale.Ball(Vector3.Zero, new(6.4f, 2.5f, 0.8f), 10, skin);
        using (world.At(Vector3.UnitY * Ground.WaterLevel))
        {
            world.Moving.Floats(whale, phase: 0, roll: 14);
            world.Surface.Loft(Footprint.Round(14, 5.5f), Profile.Circle(1.1f, 6), WorldColors.OffWhite.Lamp(0.2f));
        }
    }

    public static void Volcano(Scenery world, Theme theme)
    {
        const float height = 170;
        var (mesh, dice) = (world.Surface, new RandomSource(6));
        Terrain.Hill(mesh, 190, 70, 1, theme.Skyline[0], theme.Summits, dice);
        Vector2[] flank = [new(135, 10), new(88, 62), new(52, 118), new(28, height)];
        var rock = Color.Rgb(0x6A4658).Coat(0);
        // The last point lies inside the rim and 8 below it, which turns the slope down into a
        // crater.
        mesh.Gores(22, Profile.Smooth([.. flank, new(18, height - 8)]), rock, rock.Darker(0.14f));
        var lava = Color.Rgb(0xFF5A14).Lamp(0.55f);
        mesh.Loft(Footprint.Round(22, 27), Profile.Circle(3, 5).Select(point => point with { Position = point.Position + new Vector2(0,
            height) }).ToArray(), lava);
        // Nine streams turn by 40 degrees each, once round the cone. Dropping at least the first
        // flank point keeps them off the foot, and as the points run upwards, the tube's radius is
        // 4 at the rim and thins to 1 below.
        for (var stream = 0; stream < 9; stream++)
            using (world.At(Vector3.Zero, stream * 40))
                mesh.Tube(Curve.Through(3, [.. flank[dice.Range(1, 3)..].Select(point => new Vector3(dice.Range(-7f, 7f), point.Y, point.X))]),
                    t => 1 + 3 * t, 4, paint: lava);
        using (world.At(Vector3.UnitY * (height + 8)))
            Smoke.Add(world, 15, WorldColors.OffWhite, dice);
    }
}
