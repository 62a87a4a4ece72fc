/*
 * Builds the garage's furniture from boxes, rods, tubes and lofts, mostly as extension methods
 * that add to the caller's model. Where model.At is used, coordinates count from the given foot or
 * middle until its result is disposed, with -z facing the room. ToolChest leaves its top drawer
 * out; Drawer returns that as a model of its own, and DrawerFront draws the same front for both.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using static Dova.Art.Rooms.RoomPaints;

namespace Dova.Art.Rooms;

/// <summary>What stands about in the garage.</summary>
static class WorkshopThings
{
    static readonly Paint ChestRed = Enamel(Color.Rgb(0xF0384E));

    public static void ToolChest(this Model model, Vector3 foot)
    {
        using var place = model.At(foot);
        model.Box(new(0, 0.55f, 0), new(1.1f, 0.86f, 0.55f), 0.02f, ChestRed.Darker(0.35f));
        model.Box(new(0, 1, 0), new(1.16f, 0.05f, 0.6f), 0.015f, DarkSteel);
        // Fronts 0.18 high stand 0.2 apart, at 0.26, 0.46 and 0.66. The place at 0.86 stays empty
        // for Drawer, which the caller must put there.
        for (var i = 0; i < 3; i++)
            DrawerFront(model, new(0, 0.26f + i * 0.2f, -0.29f));
        foreach (var x in (float[])[-0.44f, 0.44f])
            model.Rod(new(x - 0.03f, 0.06f, -0.2f), new(x + 0.03f, 0.06f, -0.2f), 0.06f, paint: Rubber);
        model.Box(new(-0.25f, 1.11f, 0), new(0.42f, 0.17f, 0.2f), 0.02f, Enamel(Yellow));
        model.Tube([new(-0.35f, 1.19f, 0), new(-0.33f, 1.25f, 0), new(-0.17f, 1.25f, 0), new(-0.15f, 1.19f, 0)], 0.012f, 6, DarkSteel);
    }

    /// <summary>Around the middle of its front.</summary>
    public static Model Drawer()
    {
        var drawer = new Model();
        DrawerFront(drawer, default);
        // The tray reaches from 0.01 to 0.49 behind the front. With the drawer shut it lies inside
        // the chest's solid box, and it shows once the drawer moves towards -z.
        drawer.Box(new(0, -0.04f, 0.25f), new(0.96f, 0.08f, 0.48f), 0.01f, DarkSteel);
        for (var i = 0; i < 3; i++)
            drawer.Duck(new(-0.28f + i * 0.28f, -0.03f, 0.2f), 0.15f);
        return drawer;
    }

    /// <summary>A pegboard with spanners, screwdrivers and a sprocket, around its middle.</summary>
    public static void ToolWall(this Model model, Vector3 middle)
    {
        using var place = model.At(middle);
        model.Box(default, new(1.56f, 0.96f, 0.03f), 0.01f, DarkSteel);
        model.Panel(new(-0.75f, -0.45f, -0.02f), new(1.5f, 0, 0), new(0, 0.9f, 0), Pegboard(Color.Rgb(0x3C8CB8)), 0.04f);
        for (var i = 0; i < 6; i++)
        {
            // Spanners shorten from 0.36 to 0.185. Taking half the length off 0.32 keeps their
            // tops level, and the rings sit 0.02 beyond both ends: at 0.34 and -0.06 for the
            // first.
            var (x, length) = (-0.62f + i * 0.13f, 0.36f - i * 0.035f);
            model.Box(new(x, 0.32f - length / 2, -0.04f), new(0.03f, length, 0.012f), 0.004f, Enamel(White));
            foreach (var y in (float[])[0.34f, 0.3f - length])
                model.Tube(Furniture.Ring(new(x, y, -0.04f), Vector3.UnitX * 0.028f, Vector3.UnitY * 0.028f, 10), 0.011f, 5, Enamel(White));
            // The remainder keeps to the first four of Bright, since the fifth is white, the
            // spanners' colour.
            model.Rod(new(x, -0.26f, -0.05f), new(x, -0.14f, -0.05f), 0.022f, 8, paint: Enamel(Bright[i % 4]));
            model.Rod(new(x, -0.4f, -0.05f), new(x, -0.26f, -0.05f), 0.007f, 6, paint: Steel);
        }
        // This place counts from the board's middle and ends with the block, so the hammer below
        // is measured from the board again.
        using (model.At(0.45f, 0.16f, -0.045f))
        {
            model.Plate(Outline.Star(0.22f, 0.185f, 18), 0.015f, 0.003f, Gold);
            model.Plate(Outline.Polygon(0.1f, 16), 0.03f, 0.003f, DarkSteel);
        }
        model.Rod(new(0.22f, -0.28f, -0.05f), new(0.6f, -0.28f, -0.05f), 0.018f, paint: Wood);
        model.Box(new(0.62f, -0.28f, -0.05f), new(0.07f, 0.16f, 0.06f), 0.01f, DarkSteel);
    }

    public static void Bench(this Model model, Vector3 foot)
    {
        using var place = model.At(foot);
        // The top is centred on 0.92 and ends at 0.955, which sets the heights of the trophy and
        // the helmet.
        model.Beam(new(-1, 0.92f, 0), new(1, 0.92f, 0), new(0, 0.07f, 0.7f), Wood);
        foreach (var x in (float[])[-0.92f, 0.92f])
            model.Box(new(x, 0.45f, 0), new(0.08f, 0.9f, 0.6f), 0.01f, DarkSteel);
        model.Trophy(new(-0.6f, 0.96f, 0), 0.4f, Gold);
        model.Helmet(new(0.4f, 0.95f, 0), Pink, -0.5f);
    }

    /// <summary>Tins and spray cans, on a board against the wall.</summary>
    public static void Shelf(this Model model, Vector3 middle, float width, int seed)
    {
        using var place = model.At(middle);
        // The seed sets both the random sequence and the first colour, so it is read here before
        // seed++ walks it through Bright. It must not be negative, or the index into Bright would
        // be too.
        var random = new RandomSource(seed);
        model.Beam(new(-width / 2, -0.02f, -0.15f), new(width / 2, -0.02f, -0.15f), new(0, 0.045f, 0.3f), Wood);
        // A width of 1.7 gives seven items, from x = -0.72 to 0.69, and so each colour of Bright
        // once.
        for (var x = -width / 2 + 0.13f; x < width / 2 - 0.1f; x += 0.235f)
        {
            var isSpray = random.Chance(0.45);
            var (radius, height) = isSpray ? (0.05f, 0.26f) : (0.095f, random.Range(0.17f, 0.26f));
            var paint = Enamel(Bright[seed++ % Bright.Length]);
            model.Cylinder(new(x, 0, -0.17f), radius, height, 14, 0.01f, paint);
            model.Cylinder(new(x, height * 0.3f, -0.17f), radius + 0.003f, height * 0.35f, 14, 0, Enamel(isSpray ? Navy : White));
            model.Cylinder(new(x, height, -0.17f), radius * (isSpray ? 0.6f : 1.03f), isSpray ? 0.06f : 0.015f, 14, 0.005f, Steel);
        }
    }

    public static void Tyres(this Model model, Vector3 foot, int count)
    {
        // Tyres are 0.2 thick but 0.195 apart, so they sink slightly into one another. The sine
        // shifts them by up to 0.035, and the lowest by nothing.
        for (var i = 0; i < count; i++)
            using (model.At(foot + new Vector3(MathF.Sin(i * 2.4f) * 0.035f, 0.1f + i * 0.195f, 0)))
            {
                model.Loft(Footprint.Round(24, 0.25f), Profile.Circle(0.1f, 10), Rubber);
                model.Tube(Furniture.Ring(new(0, 0.045f, 0), Vector3.UnitX * 0.337f, Vector3.UnitZ * 0.337f, 24), 0.008f, 4, Bright[i % 4]);
            }
    }

    public static void Drum(this Model model, Vector3 foot, Color color)
    {
        // Sections are 0.28 high and 0.29 apart; the hoops, from 0.27 to 0.3 of each section,
        // cover the gaps.
        for (var i = 0; i < 3; i++)
        {
            model.Cylinder(foot + Vector3.UnitY * i * 0.29f, 0.29f, 0.28f, 20, 0.01f, Enamel(i == 1 ? White : color));
            model.Cylinder(foot + Vector3.UnitY * (i * 0.29f + 0.27f), 0.305f, 0.03f, 20, 0.01f, Enamel(color));
        }
    }

    public static void Cone(this Model model, Vector3 foot)
    {
        using var place = model.At(foot);
        model.Box(new(0, 0.015f, 0), new(0.3f, 0.03f, 0.3f), 0.01f, Enamel(Orange));
        // Each piece starts where the last one ends: the first narrows from 0.115 to 0.084 at a
        // height of 0.17, and the second begins with just those. Separate pieces allow for the
        // white band.
        for (var i = 0; i < 3; i++)
            model.Loft(Footprint.Round(16), Profile.Bevelled(0, new(0.115f - i * 0.031f, 0.03f + i * 0.14f),
                new(0.084f - i * 0.031f, 0.17f + i * 0.14f), new(0, 0.17f + i * 0.14f)), Enamel(i == 1 ? White : Orange));
    }

    static void DrawerFront(Model model, Vector3 middle)
    {
        model.Box(middle, new(1.02f, 0.18f, 0.03f), 0.012f, ChestRed);
        model.Box(middle + new Vector3(0, 0.04f, -0.025f), new(0.8f, 0.028f, 0.03f), 0.01f, Enamel(White));
    }
}
