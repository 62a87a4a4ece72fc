/*
 * Models of boats, a buoy and a giant swimming toy, each built new on every call and left for the
 * caller to place and move. The ships start from Hull, which gives a closed body with its bow
 * towards +z, and put boxes, tubes and sails on top. Water level is y = 0, so what reaches below
 * it is meant to be under water. Sizes on deck are matched to the hull height passed in the same
 * method and must change with it.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What floats. Each lies on the water at the origin and points along z.</summary>
public static class Boats
{
    static readonly Paint Cabin = Color.Rgb(0xFFD08A).Coat(0.7f, glow: 0.3f), White = WorldColors.OffWhite.Coat(0.5f);

    public static Model Sailboat(Color color)
    {
        // Plates are drawn in x and y, so a quarter turn about y lays the sails along the hull. It
        // sends +x to -z: the mainsail's corner at x 3.4 ends up 3.4 astern, and the foresail's at
        // x -3.2 ends up 3.2 ahead.
        var mesh = Hull(1.4f, 4, 1.1f, White).Box(new(0, 5.5f, 0.4f), new(0.16f, 10, 0.16f), 0, WorldColors.Wood);
        using (mesh.At(Matrix4x4.CreateRotationY(MathF.PI / 2)))
            return mesh.Plate([new(0, 1.9f), new(0, 10.2f), new(3.4f, 1.9f)], 0.12f, 0, WorldColors.OffWhite.Lamp(0.16f))
                .Plate([new(-0.7f, 1.8f), new(-0.7f, 8.6f), new(-3.2f, 1.8f)], 0.12f, 0, color.Lamp(0.2f));
    }

    public static Model Buoy(Color color) => new Model().Cylinder(new(0, -0.3f, 0), 1.1f, 1, 8, 0, color.Coat(0.4f))
        .Loft(Footprint.Round(6), Profile.Smooth(new(0.7f, 0.7f), new(0.2f, 3.6f)), WorldColors.OffWhite)
        .Ball(new(0, 3.9f, 0), new(0.45f), 6, color.Lamp(0.6f));

    /// <summary>
    /// The boxes are stacked by centre and full size: the cabin spans y 2 to 3.4, from the deck up
    /// to the underside of the roof, which is wider and so overhangs it.
    /// </summary>
    public static Model Yacht(Color color) => Hull(2.6f, 9, 2, White, color.Lamp(0.4f))
        .Box(new(0, 2.7f, -1.5f), new(3.4f, 1.4f, 8), 0, Cabin)
        .Box(new(0, 3.6f, -1.8f), new(4, 0.4f, 9.6f), 0, White)
        .Box(new(0, 4.3f, -2.5f), new(2.6f, 1.1f, 3.6f), 0.3f, White);

    /// <summary>
    /// The glowing box is 0.1 wider than the wheelhouse and set 0.2 further ahead. It shows as a
    /// band at the sides and in front (z 3.3 against 3.2) and stays hidden inside at the back.
    /// </summary>
    public static Model Tug(Color color) => Hull(3, 8, 2.2f, color.Coat(0.4f), WorldColors.OffWhite)
        .Box(new(0, 3.8f, 1), new(3.6f, 3.4f, 4.4f), 0.25f, White)
        .Box(new(0, 4.6f, 1.2f), new(3.7f, 0.8f, 4.2f), 0, Cabin)
        .Cylinder(new(0, 2, -2.6f), 0.9f, 4.6f, 8, 0, WorldColors.Navy)
        .Cylinder(new(0, 5.2f, -2.6f), 0.95f, 0.8f, 8, 0, WorldColors.Yellow)
        .Box(new(0, 7, 1), new(0.15f, 3.4f, 0.15f), 0, White);

    /// <summary>Three masts under square sails.</summary>
    public static Model TallShip(Color color)
    {
        var mesh = Hull(4, 17, 4, Color.Rgb(0x5A3426).Coat(0.3f), color).Tube([new(0, 4, 15), new(0, 7, 25)], 0.25f, 4, WorldColors.Wood);
        foreach (var (z, height) in ((float, float)[])[(9, 23), (0, 28), (-9, 21)])
        {
            mesh.Tube([new(0, 4, z), new(0, height + 3, z)], 0.3f, 4, WorldColors.Wood)
                .Box(new(0, height + 1.5f, z - 1), new(0.1f, 1, 2), 0, color);
            // Three sails share the mast's height less 6. At height 28 each share is 7.33, so the
            // feet are at 4.7, 12.03 and 19.37, and each sail is 0.5 shorter than its share to
            // leave a gap. Half widths go 7.6, 6.1, 4.6.
            for (var sail = 0; sail < 3; sail++)
                AddSail(mesh, new(0, 4.7f + (height - 6) * sail / 3, z), 7.6f - sail * 1.5f, (height - 6) / 3 - 0.5f);
        }
        return mesh;
    }

    /// <summary>Full of wind between two yards: so hollow that it is seen from the side too.</summary>
    static void AddSail(Model mesh, Vector3 foot, float halfWidth, float height)
    {
        var cloth = Color.Rgb(0xFFF2DC).Lamp(0.17f);
        // Up, across and ahead, as shares of its size: the middle column is the belly.
        Vector3[][] rows = [.. from row in ((float Up, float Width, float Belly)[])[(0, 1, 0.35f), (0.4f, 0.95f, 0.6f), (1, 0.86f, 0.3f)]
                            select (Vector3[])[.. from side in (float[])[-1, 0, 1]
                                select foot + new Vector3(side * row.Width * halfWidth, row.Up * height, side == 0 ? row.Belly * halfWidth : 0)]];
        for (var row = 0; row < 2; row++)
            for (var column = 0; column < 2; column++)
            {
                var (a, b, c, d) = (rows[row][column], rows[row][column + 1], rows[row + 1][column + 1], rows[row + 1][column]);
                // The four corners needn't lie in one plane, so the normal comes from the two
                // diagonals. It is then turned to face ahead; the second quad takes its opposite
                // and a darker cloth for the side seen from behind.
                var normal = Vector3.Normalize(Vector3.Cross(c - a, d - b));
                normal *= MathF.Sign(normal.Z);
                mesh.Quad(a, b, c, d, normal, cloth).Quad(a, b, c, d, -normal, cloth.Darker(0.12f));
            }
    }

    /// <summary>A swimming toy for giants.</summary>
    public static Model Flamingo()
    {
        var pink = Color.Rgb(0xFF6FA8).Coat(0.7f, glow: 0.16f);
        // One navy ball, slightly wider than the head, passes right through it and shows as an eye
        // on either side.
        return new Model().Loft(Footprint.Round(12, 3), Profile.Circle(1.4f, 8), pink)
            .Sweep(Frame.Along(Curve.Through(3, new Vector3(0, 0.5f, 3), new(0, 3, 3.8f), new(0, 6, 2.6f), new(0, 8, 3.4f))),
            Profile.Circle(0.7f, 7), pink)
            .Ball(new(0, 8.1f, 3.9f), new(1, 1, 1.3f), 8, pink).Ball(new(0, 1.7f, -3.8f), new(1, 1.5f, 1), 6, pink)
            .Ball(new(0, 8.4f, 4.2f), new(1.02f, 0.22f, 0.22f), 6, WorldColors.Navy)
            .Tube([new(0, 8, 4.8f), new(0, 7.6f, 5.8f), new(0, 6.6f, 6.1f)], t => 0.6f - 0.5f * t, 7, paint: WorldColors.Navy.Coat(0.6f));
    }

    public static Model Hull(float halfWidth, float halfLength, float height, Paint paint, Paint? rim = null)
    {
        // Starts at the bow, a tip only 0.2 wide, and goes round by the stern. The sides stand at
        // 0.8 of the half width and the stern at 0.85 of the half length: a yacht of 9 reaches
        // from z 9 to -7.65.
        var outline = Footprint.Rounded([new(0.1f, halfLength), new(-0.1f, halfLength), new(-halfWidth * 0.8f, halfLength * 0.4f),
            new(-halfWidth * 0.8f, -halfLength * 0.85f), new(halfWidth * 0.8f, -halfLength * 0.85f), new(halfWidth * 0.8f, halfLength * 0.4f)],
            halfWidth * 0.2f);
        // The foot is drawn in and lies 0.8 under water, deeper than the 0.2 that Motions.Floats
        // lifts a boat, so its underside stays hidden.
        var hull = new Model().Loft(outline, Profile.Bevelled(0, new(-halfWidth * 0.2f, -0.8f), new(0.3f, height), new(0, height)), paint,
            capped: true);
        // The band covers the top fifth and stands out 0.35 to 0.4, beyond the hull's own 0.3, or
        // the two surfaces would cut into each other.
        if (rim is { } band)
            hull.Loft(outline, Profile.Smooth(new(0.35f, height * 0.8f), new(0.4f, height)), band);
        return hull;
    }
}
