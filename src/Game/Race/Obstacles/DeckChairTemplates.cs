/*
 * Builds a breakable beach camp and a lone chair that bursts at a touch, both from Chair. A chair
 * comes as three pieces, the cloth and two frame halves. Camp adds the parasol's shade, its pole,
 * a box with a lid and a ball, which makes ten pieces.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A whole family's place under a parasol, which stops a rider, and a lone deck chair, which doesn't.</summary>
static class DeckChairTemplates
{
    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Templates.Register("Track/DeckChairs", () =>
            TrackProps.Breakable("Deck chairs", new(TrackObjectRules.BarrierWidth, 1.3f, 1.2f), "hit-soft", [.. Camp()]).OnTrack());
        Templates.Register("Track/DeckChair", () => TrackProps.Flimsy("Deck chair", new(0.9f, 1.2f, 1.3f), Chair(WorldColors.Cyan)));
    }

    static IEnumerable<Model> Camp()
    {
        // The turn has the sign of x, about 0.2 radians each way, so the chairs face a little
        // towards each other.
        foreach (var (x, color) in ((float, Color)[])[(-1.15f, WorldColors.RoyalBlue), (1.15f, WorldColors.Orange)])
            foreach (var piece in Chair(color))
                yield return piece.Placed(Matrix4x4.CreateRotationY(x * 0.18f)).Moved(x, 0, 0);
        var shade = new Model();
        shade.Gores(12, Profile.Smooth(new(1.75f, 2.45f), new(1.1f, 2.95f), new(0, 3.2f)), WorldColors.Magenta.Lamp(0.16f), WorldColors.OffWhite.Lamp(0.1f));
        // The underside runs back from the middle to the same rim, 0.1 lower at the axis, which
        // gives the shade its thickness.
        shade.Gores(12, Profile.Smooth(new(0, 3.1f), new(1.1f, 2.88f), new(1.75f, 2.45f)), WorldColors.Magenta.Lamp(0.2f), WorldColors.OffWhite.Lamp(0.16f));
        yield return shade.Ball(new(0, 3.26f, 0), new(0.1f), 6, WorldColors.Yellow).Placed(Matrix4x4.CreateRotationX(-0.14f)).Moved(0, 0, 0.4f);
        // The pole follows the tilt of the shade: turning a point 3.1 up by -0.14 radians shifts
        // it by -0.43 in z, and from 0.4 that ends near -0.04.
        yield return new Model().Rod(new(0, 0, 0.4f), new(0, 3.1f, -0.04f), 0.045f, 6, paint: WorldColors.OffWhite);
        yield return new Model().Box(new(0, 0.27f, -0.1f), new(0.85f, 0.54f, 0.55f), 0.06f, WorldColors.Cyan.Coat(0.5f))
            .Box(new(0, 0.58f, -0.1f), new(0.9f, 0.12f, 0.6f), 0.04f, WorldColors.OffWhite.Coat(0.5f));
        var ball = new Model();
        BeachThings.Ball(ball, 0.3f, WorldColors.Yellow);
        // The lid's top is at 0.58 + 0.06 = 0.64, which is where the ball is put.
        yield return ball.Moved(0.05f, 0.64f, -0.1f);
    }

    /// <summary>It faces the riders: the striped cloth, and the two halves of its frame.</summary>
    static Model[] Chair(Color color)
    {
        const int Stripes = 5;
        const float Width = 0.84f;
        // Side view of the cloth, as z and height, from the low front edge to the top of the back.
        Vector2[] sag = [new(-0.62f, 0.48f), new(-0.3f, 0.34f), new(0.02f, 0.36f), new(0.3f, 0.72f), new(0.58f, 1.32f)];
        var cloth = new Model();
        for (var stripe = 0; stripe < Stripes; stripe++)
            for (var i = 1; i < sag.Length; i++)
            {
                // Each stretch between two points becomes a flat box, tilted to its slope and 0.01
                // longer so that the joints don't gape. The 2 is the middle of five stripes and
                // has to change with Stripes.
                var (middle, way) = ((sag[i] + sag[i - 1]) / 2, sag[i] - sag[i - 1]);
                using (cloth.At(Matrix4x4.CreateRotationX(-MathF.Atan2(way.Y, way.X))
                    * Matrix4x4.CreateTranslation((stripe - 2) * Width / Stripes, middle.Y, middle.X)))
                    cloth.Box(Vector3.Zero, new(Width / Stripes, 0.02f, way.Length() + 0.01f), 0, (stripe % 2 == 0 ? color : WorldColors.OffWhite).Lamp(0.12f));
            }
        var wood = Color.Rgb(0xE8C08A).Coat(0.3f);
        const float X = Width / 2 + 0.04f;
        // The crossbars start at x = 0, so they meet their mirror image in the middle; they run
        // along the two ends of the cloth.
        var half = new Model().Tube([new(X, 0, -0.55f), new(X, 1.36f, 0.6f)], 0.04f, 4, wood).Tube([new(X, 0.5f, -0.66f), new(X, 0, 0.7f)], 0.04f, 4, wood)
            .Tube([new(X, 0.95f, 0.26f), new(X, 0.04f, 0.6f)], 0.035f, 4, wood).Tube([new(0, 1.34f, 0.59f), new(X, 1.34f, 0.59f)], 0.04f, 4, wood)
            .Tube([new(0, 0.48f, -0.63f), new(X, 0.48f, -0.63f)], 0.04f, 4, wood);
        return [cloth, half, half.Mirrored()];
    }
}
