/*
 * Builds three gateways across a road that runs along z through the origin. Each method starts
 * with a Gateway whose opening is one wider than edge on either side, then decorates the front, at
 * negative z, and the top. Widths grow with edge, whereas heights are fixed, so a part that rests
 * on another must be moved along with it. Parts that turn, wave or shine go through the scenery's
 * Moving, Thin, Sign and Glow.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Gates of stone that a city has built over its road, whose edge is so far from the origin.</summary>
public static class Monuments
{
    static readonly Paint Gold = Color.Rgb(0xFFB82E).Coat(0.8f, glow: 0.22f);

    public static void ClockTower(Scenery world, float edge)
    {
        var (brick, stone, copper) = (Color.Rgb(0xD8583C).Coat(), Color.Rgb(0xFFF0DA).Coat(), Color.Rgb(0x2FB89A).Coat(0.4f));
        var mesh = world.Surface;
        mesh.Gateway(new(edge + 1, 12), new(edge * 2 + 16, 15, 9), brick);
        // The trim follows the opening 0.4 outside its rim. Shapes.Bow gives a flat curve, so each
        // point is moved to the wall's front, half of the depth of 9.
        mesh.Tube([.. Shapes.Bow(edge + 1.4f, 12.4f, 12, 0.45f).Select(point => point with { Z = -4.5f })], 0.6f, 4, stone)
            .Box(new(0, 15.4f, 0), new(edge * 2 + 17, 1, 10), 0.2f, stone).Box(new(0, 23, 0), new(13, 15, 9), 0.2f, brick)
            .Box(new(0, 30.6f, 0), new(14.4f, 1, 10.4f), 0.2f, stone).Ball(new(0, 44.5f, 0), new(1), 8, Gold);
        mesh.HipRoof(new(6.6f, 6.6f), 31.2f, 13, copper);
        foreach (var side in (float[])[-1, 1])
        {
            mesh.Box(new(side * 6.3f, 23, -4.3f), new(1.2f, 15, 1.2f), 0.1f, stone);
            // The turret is 3.4 thick around edge + 5.5, so it stays 1.1 clear of the opening.
            using var _ = world.At(new Vector3(side * (edge + 5.5f), 0, -3));
            mesh.Cylinder(new(0, -1, 0), 3.4f, 22, 12, 0, stone).Loft(Footprint.Round(12), Profile.Smooth(new(4.2f, 21), new(0, 30)), copper);
            world.Thin.Flag(new(-1.2f, 17, -3.6f), new(1.2f, 17, -3.6f), new(0, -7, 0), WorldColors.RoyalBlue, taper: 0.6f, folds: 5);
        }

        // Holds to the end of the method: whatever is added below is measured from the middle of
        // the clock face, 0.2 in front of the tower.
        using var face = world.At(new Vector3(0, 23.4f, -4.7f));
        mesh.Plate(Outline.Polygon(5, 24), 0.3f, 0, Color.White.Lamp(0.25f)).Box(new(-1.2f, 0, -0.4f), new(3, 0.6f, 0.2f), 0, WorldColors.Navy);
        mesh.Hoop(Vector3.Zero, 5.1f, 0.45f, Gold);
        for (var hour = 0; hour < 12; hour++)
            using (mesh.At(Matrix4x4.CreateRotationZ(hour * MathF.Tau / 12)))
                mesh.Box(new(0, 4.1f, -0.2f), new(0.35f, 0.9f, 0.1f), 0, WorldColors.Navy);
        // The long hand is a model of its own, because it turns while the rest stands still. It
        // lies from z = -0.7 to -0.5, in front of the short hand and the marks, so it can sweep
        // past them.
        world.Moving.Turns(new Model().Box(new(0, 1.7f, -0.6f), new(0.45f, 4.4f, 0.2f), 0, WorldColors.Navy), phase: 0);
    }

    /// <summary>Floodlit, under a star.</summary>
    public static void TriumphalArch(Scenery world, float edge)
    {
        var stone = Color.Rgb(0xF2C890).Coat(0.2f, glow: 0.16f);
        var mesh = world.Surface;
        mesh.Gateway(new(edge + 1, 22), new(edge * 2 + 22, 35, 11), stone.Darker(0.2f));
        mesh.Tube([.. Shapes.Bow(edge + 1.4f, 22.4f, 12, 0.45f).Select(point => point with { Z = -5.6f })], 0.4f, 4, Gold.Color.Lamp(0.7f));
        foreach (var height in (float[])[26, 35])
            mesh.Box(new(0, height, 0), new(edge * 2 + 25, 1.6f, 15), 0.3f, stone.Lighter(0.2f));
        // Plinths end at height 4, where the columns start, and the columns end at 25.5, inside
        // the lower cornice. The inner plinths begin at edge + 2.8, clear of the opening.
        foreach (var x in (float[])[-edge - 9, -edge - 4.5f, edge + 4.5f, edge + 9])
            mesh.Cylinder(new(x, 4, -6.4f), 1.2f, 21.5f, 10, 0, stone.Lighter(0.35f))
                .Box(new(x, 1.5f, -6.4f), new(3.4f, 5, 3.4f), 0.2f, stone);
        // Fits between the cornices, which leave 7.4 free, and stands 0.1 in front of the wall.
        world.Sign.Panel(SignCatalogue.Cup, new(0, 30.5f, -5.6f), 29, 5.4f, 0.4f);
        using (mesh.At(0, 42, 0))
            mesh.Plate(Outline.Star(7, 3), 1.5f, 0.4f, Gold.Color.Lamp(0.5f));
        world.Glow.LightHalo(new(0, 42, -2), 20, Gold.Color, 0.25f);
    }

    /// <summary>What all the racing is about, as high as a tower.</summary>
    public static void Trophy(Scenery world, float edge)
    {
        var mesh = world.Surface;
        // Floodlit: by night it would be a black hole as wide as the road.
        var wall = WorldColors.RoyalBlue.Coat(0.5f, glow: 0.12f);
        mesh.Gateway(new(edge + 1, 12), new(edge * 2 + 14, 16, 16), wall);
        foreach (var side in (float[])[-1, 1])
        {
            // These panels decorate the front. The strips and tiles below line the passage: they
            // stand out of the wall at edge + 1 but stay outside edge itself, the strips by 0.1.
            mesh.Box(new(side * (edge + 4.2f), 7.5f, -8), new(3.4f, 13, 0.5f), 0, wall.Lighter(0.25f));
            // What riders have beside them on their way through.
            foreach (var height in (float[])[1.9f, 6.3f])
                mesh.Box(new(side * (edge + 0.6f), height, 0), new(1, 0.35f, 15.6f), 0, Gold.Color.Lamp(0.6f));
            for (var panel = -2; panel <= 2; panel++)
                mesh.Box(new(side * (edge + 0.8f), 4.1f, panel * 3.1f), new(0.9f, 3.2f, 2.3f), 0, wall.Lighter(0.2f));
        }
        mesh.LastingTube([.. Shapes.Bow(edge + 1.4f, 12.4f, 12, 0.45f).Select(point => point with { Z = -8.1f })], _ => 0.4f, 4,
                Gold.Color.Lamp(0.7f))
            .Box(new(0, 16, 0), new(edge * 2 + 15, 0.7f, 17), 0, Gold.Color.Lamp(0.5f));
        // From here on, height 0 is the top of the gate, so the cup, its handles, the star and the
        // lights rise together if this height changes.
        using var _ = world.At(new Vector3(0, 16, 0));
        // Pairs of radius and height from the foot up: a narrow stem of 1.7 at height 9, then a
        // bowl that widens to the lip of 12.2 at 32.
        mesh.Gores(24, Profile.Smooth(new(7.5f, 0), new(7, 2), new(2.4f, 4), new(1.7f, 9), new(3.2f, 10.5f), new(2.4f, 12), new(8, 16),
            new(10.6f, 23),
            new(11, 31), new(12.2f, 32), new(10, 32.2f)), Gold, Gold.Darker(0.14f));
        foreach (var side in (float[])[-1, 1])
        {
            mesh.Tube(Curve.Through(4, new Vector3(side * 10.5f, 28, 0), new(side * 17, 29.5f, 0), new(side * 17, 22, 0),
                new(side * 7.5f, 16, 0)), 1.1f, 8, Gold);
            world.Glow.LightBeam(new(side * (edge + 4), 0, 4), new(side * 75, 150, 4), 14, Gold.Color, 0.22f);
        }
        // At this height the bowl's radius is about 10.7, so the star sits right on its front.
        using (mesh.At(0, 24.5f, -11))
            mesh.Plate(Outline.Star(4.4f, 1.9f), 1, 0.2f, Color.White.Lamp(0.55f));
        world.Glow.LightHalo(new(0, 24, 13), 38, Gold.Color, 0.2f);
    }
}
