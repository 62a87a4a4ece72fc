/*
 * Adds walls, stage parts and small props to a Model as painted shapes. Room bakes light for each
 * corner, so large surfaces are split here into cells, pieces or rings, and their fineness limits
 * how well light can vary. Props are modelled around their own foot and placed by model.At, whose
 * using scope must last until their last shape is added. Plinth works on a Room instead, because
 * its neon also adds lamps, which must be there before Bake.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using static Dova.Art.Rooms.RoomPaints;

namespace Dova.Art.Rooms;

/// <summary>Things that stand in both rooms. Each stands on the place given and faces against z, towards the camera.</summary>
public static class Furniture
{
    /// <summary>A floor or a wall, finely divided so that baked light can vary across it. It faces along <c>up x across</c>.</summary>
    public static void Panel(this Model model, Vector3 corner, Vector3 across, Vector3 up, Paint paint, float cell = 0.12f)
    {
        // Rounding up keeps cells no larger than asked: 13 across at 0.08 gives 163 columns, and
        // so 164 corners in a row. Neither side may have length 0, as these counts are divisors
        // below.
        var (columns, rows) = ((int)MathF.Ceiling(across.Length() / cell), (int)MathF.Ceiling(up.Length() / cell));
        var normal = Vector3.Normalize(Vector3.Cross(up, across));
        var first = model.Vertices.Count;
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
                model.AddVertex(corner + across * column / columns + up * row / rows, normal, paint);
        for (var row = 0; row < rows; row++)
            model.ConnectRows(first + row * (columns + 1), first + (row + 1) * (columns + 1), columns + 1);
    }

    /// <summary>Floor, ceiling and three walls. The back wall is left to the room.</summary>
    public static void Shell(this Model model, Bounds room, Paint floor, Paint wall)
    {
        var (min, max, size) = (room.Min, room.Max, room.Max - room.Min);
        var (x, y, z) = (Vector3.UnitX * size.X, Vector3.UnitY * size.Y, Vector3.UnitZ * size.Z);
        // The order of the two sides turns each panel inwards. Here up is z and across is x, whose
        // cross product is +y, so the floor faces up; the ceiling swaps them and faces down.
        model.Panel(min, x, z, floor, 0.14f);
        model.Panel(min + y, z, x, wall.Darker(0.4f) with { Pattern = default }, 0.6f);
        model.Panel(min, z, y, wall, 0.3f);
        model.Panel(max with { Y = min.Y }, -z, y, wall, 0.3f);
        model.Panel(min + x, -x, y, wall, 0.6f);
    }

    /// <summary>A long box in pieces, each with light of its own.</summary>
    public static void Beam(this Model model, Vector3 from, Vector3 to, Vector3 section, Paint paint)
    {
        var count = (int)MathF.Ceiling(Vector3.Distance(from, to) / 0.35f);
        // Each piece adds its share of the length to section, so section should be 0 along the
        // beam, and the beam must follow an axis. A slat 2.2 long becomes 7 pieces of about 0.31.
        for (var i = 0; i < count; i++)
            model.Box(Vector3.Lerp(from, to, (i + 0.5f) / count), section + Vector3.Abs(to - from) / count, 0, paint);
    }

    /// <summary>
    /// Gives steps + 1 points, the last back on the first, so that a tube closes and a caller can
    /// read point i + 1 for each step. Sides of different length give an ellipse.
    /// </summary>
    public static Vector3[] Ring(Vector3 centre, Vector3 one, Vector3 other, int steps = 48) =>
        [.. Enumerable.Range(0, steps + 1)
            .Select(i => centre + one * MathF.Cos(MathF.Tau * i / steps) + other * MathF.Sin(MathF.Tau * i / steps))];

    public static void Trophy(this Model model, Vector3 foot, float height, Paint metal)
    {
        // Scaling comes before moving, so foot itself isn't scaled. The cup is modelled 1 high,
        // which makes height its full height.
        using var place = model.At(Matrix4x4.CreateScale(height) * Matrix4x4.CreateTranslation(foot));
        model.Box(new(0, 0.09f, 0), new(0.4f, 0.18f, 0.4f), 0.02f, Enamel(Navy));
        model.Loft(Footprint.Round(16), Profile.Smooth(new(0.16f, 0.18f), new(0.05f, 0.27f), new(0.05f, 0.42f), new(0.2f, 0.54f),
            new(0.27f, 0.75f), new(0.29f, 1)), metal);
        foreach (var side in (float[])[-1, 1])
            model.Tube(Ring(new(side * 0.3f, 0.76f, 0), Vector3.UnitX * 0.13f, Vector3.UnitY * 0.16f, 12), 0.025f, 6, metal);
    }

    public static void Helmet(this Model model, Vector3 foot, Color color, float yaw)
    {
        using var place = model.At(Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(foot));
        model.Ball(new(0, 0.15f, 0), new(0.16f, 0.17f, 0.18f), 18, Enamel(color));
        model.Ball(new(0, 0.16f, 0), new(0.045f, 0.172f, 0.18f), 14, Enamel(White));
        model.Ball(new(0, 0.16f, -0.07f), new(0.135f, 0.075f, 0.13f), 14, new Paint(Navy, Finish.Lacquer));
    }

    /// <summary>A string of little flags that sags between two points.</summary>
    public static void Bunting(this Model model, Vector3 from, Vector3 to, float sag)
    {
        // Rounds down to whole flags: a string 5 long gets 20, each 0.25 wide. The ends must be at
        // least 0.24 apart, because At divides by count.
        var count = (int)(Vector3.Distance(from, to) / 0.24f);
        // A parabola: the factor of sag is 0 at both ends, 1 in the middle and 0.75 a quarter of
        // the way along.
        Vector3 At(float i) => Vector3.Lerp(from, to, i / count) - Vector3.UnitY * sag * 4 * (i / count) * (1 - i / count);
        model.Tube([.. Enumerable.Range(0, count + 1).Select(i => At(i))], 0.006f, 4, White);
        for (var i = 0; i < count; i++)
        {
            Paint paint = Bright[i % Bright.Length];
            model.Triangle(model.AddVertex(At(i + 0.1f), -Vector3.UnitZ, paint), model.AddVertex(At(i + 0.9f), -Vector3.UnitZ, paint),
                model.AddVertex(At(i + 0.5f) - Vector3.UnitY * 0.24f, -Vector3.UnitZ, paint));
        }
    }

    /// <summary>Whoever looks into drawers should find something.</summary>
    public static void Duck(this Model model, Vector3 foot, float size)
    {
        using var place = model.At(Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(foot));
        model.Ball(new(0, 0.3f, 0), new(0.5f, 0.32f, 0.38f), 14, Enamel(Yellow));
        model.Ball(new(0.45f, 0.48f, 0), new(0.15f, 0.14f, 0.1f), 8, Enamel(Yellow));
        model.Ball(new(-0.24f, 0.76f, 0), new(0.27f), 14, Enamel(Yellow));
        model.Ball(new(-0.52f, 0.7f, -0.05f), new(0.16f, 0.06f, 0.14f), 8, Enamel(Orange));
        model.Ball(new(-0.33f, 0.84f, -0.22f), new(0.045f), 8, Enamel(Navy));
    }

    /// <summary>The round stage: a plinth that stands still with its ring of light.</summary>
    public static void Plinth(this Room room, float radius, float height, Color glow)
    {
        room.Solid.Loft(Footprint.Round(64),
            Profile.Bevelled(0.015f, new(radius + 0.12f, -height), new(radius + 0.12f, -height * 0.55f), new(radius + 0.03f, -0.02f),
                new(radius - 0.1f, -0.02f)), DarkSteel);
        // The tube's radius is 0.016, so it reaches in to radius + 0.119 and just touches the
        // plinth's side at radius + 0.12.
        var outer = radius + 0.135f;
        room.Neon(glow, 0.22f, 0.016f, Ring(new(0, -height * 0.5f, 0), Vector3.UnitX * outer, Vector3.UnitZ * outer, 64));
    }

    /// <summary>The plate on the plinth, with marks that show it turning. Its top is at 0.</summary>
    public static Model TurningPlate(float radius, Color color, Color marks)
    {
        var plate = new Model();
        // Twelve steps from rim to centre give the flat top corners in between, where baked light
        // can vary.
        Vector2[] top = [.. Enumerable.Range(0, 13).Select(i => new Vector2(radius * (1 - i / 12f), 0))];
        plate.Loft(Footprint.Round(64), Profile.Bevelled(0, [new(radius, -0.03f), .. top]), new Paint(color, new Finish(0.36f)));
        plate.Tube(Ring(default, Vector3.UnitX * radius, Vector3.UnitZ * radius, 64), 0.012f, 6, Steel);
        plate.Tube(Ring(new(0, -0.004f, 0), Vector3.UnitX * radius * 0.8f, Vector3.UnitZ * radius * 0.8f, 64), 0.008f, 6, Enamel(marks));
        // Each mark is laid flat, turned and moved out to 0.9 of the radius, and only then carried
        // round the centre, 15 degrees further each time. With the last turn before the move, they
        // would all land in one place.
        for (var i = 0; i < 24; i++)
            using (plate.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateRotationY(MathF.PI / 2)
                * Matrix4x4.CreateTranslation(0, 0, radius * 0.9f) * Matrix4x4.CreateRotationY(MathF.Tau * i / 24)))
                plate.Plate(Outline.Chevron(radius * 0.1f, radius * 0.08f, radius * 0.035f), 0.004f, 0.001f, Enamel(marks));
        return plate;
    }
}
