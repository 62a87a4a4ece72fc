/*
 * Registers the barrier under its path and builds its 17 pieces. Each Model that Pieces yields
 * breaks off as one body, so parts chained onto the same Model stay together.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A road block with a warning sign over it, made of the pieces into which it breaks.</summary>
static class BarrierTemplate
{
    public const string Path = "Track/Barrier";
    public const float Width = TrackObjectRules.BarrierWidth;
    const float Height = 1.15f;

    static readonly Vector2[] Sign = [new(-0.8f, -0.6f), new(0.8f, -0.6f), new(0, 0.8f)];

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() =>
        Templates.Register(Path, () => TrackProps.Breakable("Barrier", new(Width, Height, 0.5f), "hit-metal", [.. Pieces()]).OnTrack());

    static IEnumerable<Model> Pieces()
    {
        const int Stripes = 6;
        const float Stripe = Width / Stripes;
        // Subtracting 2.5 centres the six stripes on the road. The boards span heights 0.22 to
        // 0.62 and 0.74 to 1.14, just under Height, and adding the board to the stripe index makes
        // a chequered pattern.
        for (var i = 0; i < Stripes; i++)
            for (var board = 0; board < 2; board++)
                yield return new Model().Box(new((i - (Stripes - 1) / 2f) * Stripe, 0.42f + board * 0.52f, 0), new(Stripe, 0.4f, 0.12f), 0.02f,
                    (i + board) % 2 == 0 ? WorldColors.Magenta.Lamp(0.12f) : WorldColors.OffWhite.Coat(0.4f));
        foreach (var x in (float[])[-Width * 0.38f, Width * 0.38f])
        {
            yield return new Model().Box(new(x, 0.5f, 0.1f), new(0.12f, 1, 0.12f), 0.02f, WorldColors.Steel)
                .Box(new(x, 0.05f, 0.1f), new(0.24f, 0.1f, 0.9f), 0.03f, WorldColors.Steel);
            yield return new Model().Ball(new(x, Height + 0.12f, 0), new(0.14f), 8, WorldColors.Orange.Lamp(0.7f));
        }
        // The sign is drawn around its own origin and lifted last: its pole, from -1.9 to -0.5,
        // ends up between heights 0.3 and 1.7.
        yield return new Model().Plate(Sign, 0.08f, 0.02f, WorldColors.Yellow.Lamp(0.35f))
            .Rod(new(0, -1.9f, 0.06f), new(0, -0.5f, 0.06f), 0.05f, 6, paint: WorldColors.Steel)
            .Box(new(0, 0.06f, 0), new(0.18f, 0.54f, 0.2f), 0.02f, WorldColors.Navy)
            .Box(new(0, -0.38f, 0), new(0.18f, 0.18f, 0.2f), 0.02f, WorldColors.Navy)
            .Moved(0, 2.2f, 0.1f);
    }
}
