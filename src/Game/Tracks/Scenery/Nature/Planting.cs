/*
 * Adds plants to a scenery's meshes, each standing on a given foot. The seeded ones make their own
 * dice, so the same seed and arguments give the same plant, while Tuft draws from its caller's
 * dice and the others use no chance at all. Trees and bushes are first heaped up from plain balls,
 * then Fluff goes over those vertices again and replaces their normals, colours and patterns.
 * Palms, blossoms and grass are put together from single vertices, the rest from swept or lofted
 * outlines.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class Planting
{
    static readonly Color DeepLeaf = Color.Rgb(0x17784A), SunnyLeaf = Color.Rgb(0x8CC436);

    /// <summary>Its crown leans this far from its foot, and a little by chance.</summary>
    public static void Palm(Scenery world, Vector3 foot, float height, int seed, Vector3 lean = default)
    {
        var dice = new RandomSource(seed);
        lean += new Vector3(dice.Range(-1.2f, 1.2f), 0, dice.Range(-1.2f, 1.2f));
        // The middle point has 45% of the height but only 15% of the lean, so the trunk starts
        // nearly upright and bends further up.
        Vector3[] bend = [foot, foot + lean * 0.15f + new Vector3(0, height * 0.45f, 0), foot + lean + new Vector3(0, height, 0)];
        // The trunk tapers from a radius of 0.351 at the foot to 0.195 at the crown.
        world.Thin.LastingTube(Curve.Through(3, bend), t => 0.26f * (1.35f - 0.6f * t), 5, Color.Rgb(0xB88C64));
        var crown = bend[2];
        world.Detail.Ball(crown - Vector3.UnitY * 0.2f, new(0.55f, 0.45f, 0.55f), 6, Color.Rgb(0x7A5230));

        const int leaves = 11;
        // A part of one step between leaves, so that palms do not all point the same way.
        var turn = dice.Range(0f, 1f);
        for (var leaf = 0; leaf < leaves; leaf++)
        {
            // High and low leaves alternate. As their number is odd, the last and the first are
            // both high.
            var lift = leaf % 2 == 0 ? 0.85f : 0.35f;
            Frond(world.Thin, crown, MathF.Tau * (leaf + turn) / leaves, lift + dice.Range(-0.1f, 0.1f),
                dice.Range(0.9f, 1.1f) * (2 + height * 0.22f));
        }
    }

    /// <summary>A folded blade with a toothed edge that arches up and droops.</summary>
    static void Frond(Model mesh, Vector3 root, float angle, float lift, float length)
    {
        // Rows 0 to 6 each add exactly three vertices, edge, spine and edge, and ConnectRows
        // relies on that count and order.
        const int parts = 6;
        var outward = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle));
        var side = new Vector3(outward.Z, 0, -outward.X);
        var first = mesh.Vertices.Count;
        for (var i = 0; i <= parts; i++)
        {
            var t = i / (float)parts;
            // With a lift of 0.85 the spine peaks at t = 0.45, 0.19 of the length above the root,
            // and its tip ends 0.1 below it; with 0.35 the tip hangs 0.6 below.
            var spine = root + outward * (length * (t - 0.12f * t * t)) + Vector3.UnitY * (length * (lift * t - 0.95f * t * t));
            // Even rows are narrower than odd ones, which makes the teeth. The sine leaves some
            // width at the root and closes the tip; Min keeps its angle from passing half a turn,
            // where the width would turn negative.
            var width = 0.18f * length * MathF.Sin(MathF.PI * MathF.Min(t * 0.9f + 0.1f, 1)) * (i % 2 == 0 ? 0.7f : 1.1f);
            // The Loose amount grows with the square of t: zero at the root, which stays on the
            // crown, and largest at the tip.
            var paint = Color.Lerp(DeepLeaf, SunnyLeaf, t * 0.8f).Coat(0.3f).Loose(t * t * length * 0.13f);
            var droop = Vector3.UnitY * (-0.5f * width);
            mesh.AddVertex(spine - side * width + droop, Vector3.UnitY - side * 0.5f, paint);
            mesh.AddVertex(spine, Vector3.UnitY, paint.Lighter(0.12f));
            mesh.AddVertex(spine + side * width + droop, Vector3.UnitY + side * 0.5f, paint);
            if (i > 0)
                mesh.ConnectRows(first + (i - 1) * 3, first + i * 3, 3);
        }
    }

    public static void Tree(Scenery world, Vector3 foot, float size, int seed, Color foliage, int roundness = 8)
    {
        var dice = new RandomSource(seed);
        world.Surface.Tube([foot, foot + Vector3.UnitY * size * 0.3f, foot + Vector3.UnitY * size * 0.62f],
            t => size * 0.05f * (1.4f - 0.6f * t), 6, paint: Color.Rgb(0x8A5A44));
        var centre = foot + Vector3.UnitY * size * 0.72f;
        // Must be read before the balls are added: Fluff repaints everything from here to the end
        // of the mesh, which holds other plants too.
        var first = world.Thin.Vertices.Count;
        // Its underside is at 0.39 of the size and the trunk ends at 0.62, hidden inside. DeepLeaf
        // does not last, as Fluff sets the final colour.
        world.Thin.Ball(centre, new Vector3(0.40f, 0.33f, 0.40f) * size, roundness + 2, DeepLeaf);
        for (var i = 0; i < 4; i++)
        {
            var angle = MathF.Tau * (i + dice.Range(0, 0.4f)) / 4;
            var offset = new Vector3(MathF.Sin(angle), dice.Range(-0.25f, 0.5f), MathF.Cos(angle)) * size * 0.25f;
            world.Thin.Ball(centre + offset, new Vector3(dice.Range(0.22f, 0.29f) * size), roundness, DeepLeaf);
        }
        Fluff(world.Thin, first, centre, size * 0.6f, dice.Range(0, 0.35f), foliage);
    }

    public static void Bush(Scenery world, Vector3 foot, float size, Color bloom)
    {
        // A model of its own lets Fluff start at 0; the finished leaves are then added to the
        // shared mesh.
        var leaves = new Model().Ball(foot + Vector3.UnitY * size * 0.3f, new Vector3(0.7f, 0.5f, 0.7f) * size, 8, DeepLeaf);
        Fluff(leaves, 0, foot, size, 0.1f, SunnyLeaf);
        world.Thin.Add(leaves);
        for (var i = 0; i < 11; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, spread the flowers without lining
            // them up. Height falls from 0.95 to 0.53, so they stay on the upper part and the
            // roots below stay real.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var height = 0.95f - 0.042f * i;
            var outward = new Vector3(sin * MathF.Sqrt(1 - height * height), height, cos * MathF.Sqrt(1 - height * height));
            Blossom(world.Detail, foot + (outward * new Vector3(0.66f, 0.52f, 0.66f) + Vector3.UnitY * 0.3f) * size, outward, 0.058f * size, bloom);
        }
    }

    /// <summary>An open flower. From afar it is gone, not a splinter in the leaves.</summary>
    static void Blossom(Model mesh, Vector3 place, Vector3 outward, float radius, Color color)
    {
        const int petals = 6;
        // The cross product needs an outward that is not parallel to this fixed direction. A
        // bush's flowers point up by at least 0.53, the fixed direction by only about 0.19.
        var across = Vector3.Normalize(Vector3.Cross(outward, new Vector3(0.3f, 0.2f, 1)));
        var up = Vector3.Cross(outward, across);
        var middle = mesh.AddVertex(place + outward * radius * 0.25f, outward, color.Lamp(0.1f));
        for (var i = 0; i < petals; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / petals);
            var petal = across * cos + up * sin;
            mesh.AddVertex(place + petal * radius, outward + petal * 0.5f, color);
        }
        // The remainder joins the last petal to the first and closes the flower.
        for (var i = 0; i < petals; i++)
            mesh.Triangle(middle, middle + 1 + i, middle + 1 + (i + 1) % petals);
    }

    public static void Pine(Scenery world, Vector3 foot, float height)
    {
        using var _ = world.Thin.At(foot);
        // The trunk starts 1.5 below the foot, so that it still meets the ground on a slope.
        world.Thin.Loft(Footprint.Round(4), Profile.Smooth(new(0.35f, -1.5f), new(0.25f, height * 0.3f)), Color.Rgb(0x7A4E38));
        // Each cone starts below the tip of the one before: they span 0.18 to 0.62, 0.40 to 0.81
        // and 0.62 to 1 of the height, so no trunk shows between them.
        for (var tier = 0; tier < 3; tier++)
            world.Thin.Loft(Footprint.Round(7),
                Profile.Smooth(new(height * (0.27f - tier * 0.06f), height * (0.18f + tier * 0.22f)), new(0, height * (0.62f + tier * 0.19f))),
                Color.Lerp(Color.Rgb(0x0F6448), SunnyLeaf, 0.05f + tier * 0.14f).Coat(style: Coats.Leafy).Loose(0.1f + tier * 0.08f));
    }

    public static void Cactus(Scenery world, Vector3 foot, float height, float heading)
    {
        var green = Color.Rgb(0x2FA05A).Coat(0.3f);
        using var _ = world.At(foot, heading);
        world.Trim.Loft(Footprint.Round(7), Profile.Smooth(new(0.55f, -1), new(0.6f, height - 0.5f), new(0, height)), green);
        foreach (var side in (float[])[-1, 1])
        {
            // The arms fork at 0.32 and 0.52 of the height, so they are not level. The tip lies
            // above the bend before it only if the height is over about 2.1.
            var fork = height * (0.42f + side * 0.1f);
            var tip = new Vector3(side * 1.6f, fork + height * 0.33f, 0);
            world.Trim.Sweep(Frame.Along([new(0, fork, 0), new(side * 1.2f, fork + 0.1f, 0), new(side * 1.6f, fork + 0.7f, 0), tip]),
                Profile.Circle(0.38f, 5), green).Ball(tip, new(0.4f), 5, side < 0 ? green : WorldColors.Magenta);
        }
    }

    /// <summary>A bunch of long grass.</summary>
    public static void Tuft(Scenery world, Vector3 foot, Color color, RandomSource dice)
    {
        for (var blade = 0; blade < 6; blade++)
        {
            var lean = dice.OnUnitSphere() with { Y = dice.Range(1.4f, 2.4f) };
            // At right angles to the lean, so a blade is broader the further it leans.
            var half = new Vector3(lean.Z, 0, -lean.X) * 0.2f;
            world.Flutter.Triangle(world.Flutter.AddVertex(foot - half, Vector3.UnitY, color * 0.7f),
                world.Flutter.AddVertex(foot + half, Vector3.UnitY, color * 0.7f),
                world.Flutter.AddVertex(foot + lean, Vector3.UnitY, color.Coat().Loose(0.4f)));
        }
    }

    /// <summary>Shades a heap of balls as one soft crown: shared round normals, dark below, sunny on top.</summary>
    static void Fluff(Model mesh, int first, Vector3 centre, float radius, float warmth, Color foliage)
    {
        // By reference, so the changes go straight into the mesh; the vertices must already be
        // there.
        foreach (ref var vertex in mesh.Span[first..])
        {
            var outward = vertex.Position - centre;
            // 0.5 level with the centre, 1 from about 0.83 of the radius above it.
            var height = Math.Clamp(0.5f + 0.6f * outward.Y / radius, 0, 1);
            // The direction from the centre outweighs the ball's own normal by 2.5 to 1, which
            // hides where the balls meet.
            vertex.Normal = Vector3.Normalize(vertex.Normal + Vector3.Normalize(outward) * 2.5f);
            var color = Color.Lerp(Color.Lerp(foliage * new Color(0.55f, 0.6f, 0.8f), foliage, height), WorldColors.Orange, warmth * height);
            vertex.Color = new Vector3(color.R, color.G, color.B);
            vertex.Pattern = new Vector2(Coats.Leafy, height * MathF.Min(radius * 0.05f, 0.22f));
        }
    }
}
