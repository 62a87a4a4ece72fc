/*
 * Builds a castle wall with a gate over the road, seven towers and a bucket beside it. Add lays
 * out the wall and calls AddTower for each tower, which draws it from its foot up in coordinates
 * of its own. Positions are measured outward from edge, so a wider road pushes the towers apart.
 * Colours come from the theme, which needs at least one accent.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The work of a giant child, whose bucket still stands beside it. The road runs through its gate.</summary>
public static class SandCastle
{
    public static void Add(Scenery world, float edge, Theme theme)
    {
        var sand = Color.Lerp(theme.Sand, Color.White, 0.3f).Coat(0, glow: 0.06f);
        var mesh = world.Surface;
        mesh.Gateway(new(edge + 1, 14), new(edge * 2 + 70, 19, 8), sand);
        // Battlements start 2 in from the wall's left end and sink 0.3 into its top at 19.
        for (var x = -edge - 33; x < edge + 35; x += 4.4f)
            mesh.Box(new(x, 20, -3), new(2.4f, 2.6f, 2), 0.4f, sand);
        AddTower(world, new(0, 19, 2), 5.5f, 8, sand, theme.Accents[0]);
        foreach (var side in (int[])[-1, 1])
        {
            // The foot flares to 7.7, so it begins at edge + 1.3, just outside the gate's opening.
            // The remainder keeps the accent's index valid for themes with fewer than three.
            AddTower(world, new(side * (edge + 9), -4, -2), 7, 27, sand, theme.Accents[1 % theme.Accents.Length]);
            // The back towers differ: 31 high on the left and 37 on the right, from a foot at -4.
            AddTower(world, new(side * (edge + 23), -4, 8), 6, 34 + side * 3, sand, theme.Accents[2 % theme.Accents.Length]);
            AddTower(world, new(side * (edge + 36), -4, -2), 6.5f, 27, sand, theme.Accents[0]);
            using (mesh.At(side * (edge + 9), 15, -9.2f))
                mesh.Plate(Outline.Star(3, 1.3f), 1, 0.3f, (side < 0 ? WorldColors.Magenta : WorldColors.Cyan).Lamp(0.15f));
        }
        using (mesh.At(-edge - 14, -1, -26))
            mesh.Loft(Footprint.Round(16), Profile.Bevelled(0.2f, new(4.4f, 0), new(5.8f, 10), new(6.3f, 10), new(6.3f, 11), new(0, 10.5f)),
                Color.Rgb(0xF2352F).Coat(0.6f)).Tube([.. Shapes.Bow(6, 6, 10, 1).Select(point => point + Vector3.UnitY * 10)], 0.35f, 6,
                WorldColors.Yellow);
    }

    static void AddTower(Scenery world, Vector3 foot, float radius, float height, Paint sand, Color roof)
    {
        using var _ = world.At(foot);
        // The wall narrows up to height - 3, then flares out for the parapet. The height must stay
        // above 3 to keep these points in order; the lowest tower here has 8.
        world.Surface.Gores(16, Profile.Bevelled(0, new(radius * 1.1f, 0), new(radius * 0.85f, height - 3), new(radius * 1.08f, height - 2),
            new(radius * 1.08f, height), new(0, height)), sand, sand.Darker(0.07f));
        for (var i = 0; i < 8; i++)
            using (world.At(Vector3.Zero, i * 45))
                world.Surface.Box(new(0, height + 0.9f, radius * 0.92f), new(radius * 0.42f, 2, 1.3f), 0.3f, sand);
        world.Surface.Loft(Footprint.Round(12), Profile.Smooth(new(radius * 0.72f, height), new(0.1f, height + radius * 1.7f)),
            roof.Coat(0.4f))
            .Ball(new(0, height - 7, -radius * 0.86f), new(1, 1.9f, 0.6f), 8, sand.Darker(0.65f));
        // The tip of the roof: a radius of 7 and a height of 27 give 38.9. The pole starts 1 below
        // it, inside the cone, and ends 3 above, level with the flag's upper corner.
        var top = height + radius * 1.7f;
        world.Surface.Box(new(0, top + 1, 0), new(0.2f, 4, 0.2f), 0, WorldColors.OffWhite);
        world.Thin.Flag(new(0, top + 0.8f, 0), new(0, top + 3, 0), new(4.5f, 0, 0), roof, taper: 0.1f, folds: 5);
    }
}
