/*
 * Builds the stall from three lists of pieces, joined in Register: the stand with its posts and
 * lamps, the awning, and the fruit. Each yielded Model breaks off by itself, 19 in all. The lists
 * share Counter and Eaves, so a change to either height moves the parts that rest on it or hang
 * from it.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A fruit stall under a striped awning. Nitro sends its melons flying.</summary>
static class StallTemplate
{
    const float Width = TrackObjectRules.BarrierWidth, Depth = 1.3f, Counter = 0.95f, Eaves = 2.45f;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register("Track/Stall", () =>
        TrackProps.Breakable("Stall", new(Width, Eaves, Depth), "hit-soft", [.. Stand(), .. Awning(), .. Fruit()]).OnTrack());

    static IEnumerable<Model> Stand()
    {
        var teal = WorldColors.Containers[3].Coat(0.3f, glow: 0.12f);
        foreach (var side in (float[])[-1, 1])
        {
            var half = new Model().Box(new(side * Width / 4, Counter, 0), new(Width / 2, 0.1f, Depth + 0.1f), 0.03f, WorldColors.Wood.Coat(0.3f));
            // Four panels to a half, eight across the front, with every second one lighter. The
            // 0.1 taken off Width keeps them in from the ends of the counter.
            for (var i = 0; i < 4; i++)
                half.Box(new(side * (i + 0.5f) * (Width - 0.1f) / 8, Counter / 2, 0), new(Width / 8 - 0.03f, Counter, Depth - 0.1f), 0.02f,
                    teal.Lighter(i % 2 * 0.25f));
            yield return half;
            // The posts start at the counter and end under the sloping awning: at z = -0.65 the
            // top is 2.45 + 0.4 - 0.26 = 2.59, at z = 0.65 it is 3.11.
            foreach (var z in (float[])[-Depth / 2, Depth / 2])
                yield return new Model().Box(new(side * (Width / 2 - 0.06f), (Counter + Eaves + 0.4f + z * 0.4f) / 2, z),
                    new(0.09f, Eaves + 0.4f + z * 0.4f - Counter, 0.09f), 0, WorldColors.OffWhite);
        }
        foreach (var x in (float[])[-0.9f, 0, 0.9f])
            yield return new Model().Ball(new(x, Eaves - 0.22f, -0.5f), new(0.11f), 6, WorldColors.Yellow.Lamp(0.65f));
    }

    static IEnumerable<Model> Awning()
    {
        const int Stripes = 8;
        const float Stripe = (Width + 0.3f) / Stripes;
        // Two stripes share one Model, so the awning tears into four pieces.
        for (var pair = 0; pair < Stripes; pair += 2)
        {
            var cloth = new Model();
            for (var i = pair; i < pair + 2; i++)
            {
                var (x, paint) = ((i - (Stripes - 1) / 2f) * Stripe, (i % 2 == 0 ? Color.Rgb(0xF2452F) : WorldColors.OffWhite).Lamp(0.15f));
                // A tilt of -0.4 radians lowers the front edge to about z = -0.92 and height 2.48,
                // where the flattened balls below hang as a scalloped hem.
                using (cloth.At(Matrix4x4.CreateRotationX(-0.4f) * Matrix4x4.CreateTranslation(x, Eaves + 0.42f, 0)))
                    cloth.Box(Vector3.Zero, new(Stripe, 0.04f, 2), 0, paint);
                cloth.Ball(new(x, Eaves + 0.02f, -0.92f), new(Stripe / 2, 0.2f, 0.03f), 8, paint);
            }
            yield return cloth;
        }
    }

    static IEnumerable<Model> Fruit()
    {
        foreach (var (x, color) in ((float, Color)[])[(-1.15f, WorldColors.Orange), (1.15f, WorldColors.Yellow)])
        {
            var tray = new Model().Box(new(x, Counter + 0.14f, -0.1f), new(0.95f, 0.2f, 0.8f), 0.02f, Color.Rgb(0xE8B06A));
            // The whole-number divisions lay the fruit in rows of 3, 3 and 2, each 0.12 higher and
            // 0.2 further back. i / 6 is 1 just for the last two, which shifts them by half a
            // place to -0.5 and 0.5, over the gaps.
            for (var i = 0; i < 8; i++)
                tray.Ball(new(x + (i % 3 - 1 + i / 6 * 0.5f) * 0.28f, Counter + 0.3f + i / 3 * 0.12f, -0.32f + i / 3 * 0.2f), new(0.15f), 6,
                    color.Coat(0.4f, glow: 0.15f));
            yield return tray;
        }
        // Three melons below and a fourth on top, with heights measured from the counter.
        foreach (var place in (Vector3[])[new(-0.3f, 0.3f, -0.35f), new(0.3f, 0.3f, -0.35f), new(0, 0.3f, 0.2f), new(0, 0.7f, -0.15f)])
        {
            var melon = new Model();
            melon.Gores(12, Profile.HalfCircle(0.28f, 5), Color.Rgb(0x1E8A3C).Coat(0.6f, glow: 0.1f), Color.Rgb(0x8FD65A).Coat(0.6f, glow: 0.1f));
            // The angle comes from x, so the front two show their stripes at different slants,
            // -0.6 and 1.2 radians; turning before moving keeps each in its place.
            yield return melon.Placed(Matrix4x4.CreateRotationZ(place.X * 3 + 0.3f)).Moved(place + Vector3.UnitY * Counter);
        }
    }
}
