/*
 * Lays a coaster track across the road as one smooth curve, then hangs the rest on its points: two
 * rails, a lit tie at each point, and posts with braces where the road leaves room. The whole is
 * drawn inside one scale, so the numbers here are larger than the result. The train does not
 * follow the curve; it is moved along one straight vector.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Humps and a loop on white trestles, across the road.</summary>
public static class RollerCoaster
{
    public static void Add(Scenery world, float edge)
    {
        var (red, white) = (Color.Rgb(0x12C8E0).Coat(0.5f, glow: 0.22f), WorldColors.OffWhite.Lamp(0.14f));
        using var _ = world.At(Matrix4x4.CreateScale(0.85f, 0.72f, 0.85f));
        var course = Curve.Through(5, new Vector3(-95, 2, 10), new(-74, 24, 4), new(-52, 44, 0), new(-34, 30, 0), new(-14, 14, 0),
            new(6, 15, 0),
            new(15, 27, 1), new(3, 38, 3), new(-9, 27, 5), new(1, 15, 6), new(22, 14, 6), new(42, 30, 6), new(60, 16, 6), new(76, 21, 10),
            new(95, 2, 18));
        foreach (var z in (float[])[-1.3f, 1.3f])
            world.Surface.Sweep(Frame.Along([.. course.Select(point => point + Vector3.UnitZ * z)]), Profile.Circle(0.6f, 5), red);
        for (var i = 0; i < course.Length; i++)
        {
            var (top, next) = (course[i], course[Math.Min(i + 1, course.Length - 1)]);
            world.Surface.Box(top, new(0.5f, 0.5f, 4.4f), 0, WorldColors.Yellow.Lamp(0.6f));
            // Near the road there are ties but no posts, so nothing stands in the riders' way.
            if (MathF.Abs(top.X) < edge + 8)
                continue;
            // Reaches from 4 below the ground up to the tie, whatever the height.
            world.Surface.Box(top with { Y = top.Y / 2 - 2 }, new(0.5f, top.Y + 4, 0.5f), 0, white);
            // Braces climb in steps of 6 while they stay below both posts: tops of 24 and 30 get
            // three. There are none where the next post is missing over the road, or at the last
            // point, whose next is itself.
            for (var y = 0f; y + 6 < MathF.Min(top.Y, next.Y) && MathF.Abs(next.X) >= edge + 8 && next != top; y += 6)
                world.Surface.Sweep(Frame.Along([top with { Y = y }, next with { Y = y + 6 }, top with { Y = y + 6 }]),
                    Profile.Circle(0.2f, 3), white);
        }

        var train = new Model();
        // The cars stand on the low stretch from x = -14 to 6, which is nearly level and so suits
        // a straight path.
        for (var car = 0; car < 3; car++)
            train.Box(new(-14 + car * 3.6f, 15.4f, 0), new(3.2f, 1.8f, 2.4f), 0.4f, WorldColors.Yellow.Lamp(0.25f))
                .Ball(new(-14 + car * 3.6f, 16.8f, -0.5f), new(0.6f), 6, Color.Rgb(0xF2C09A).Lamp(0.2f));
        world.Moving.Travels(train, Motion.Bob, 0, new(11, 0.4f, 0));
    }
}
