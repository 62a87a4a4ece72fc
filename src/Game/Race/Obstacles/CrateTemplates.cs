/*
 * Builds two crate props from one design of a side. Sides and Closed each draw one upright face
 * around the origin, with negative z pointing out of the crate, and Around turns it into four
 * walls and a lid. In the wall each crate is merged into one piece, so the stack breaks into six
 * crates and a lamp, while the lone crate breaks into its five sides.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A wall of freight crates that only nitro gets through, and a lone crate that anybody does.</summary>
static class CrateTemplates
{
    const float Edge = 1.1f, Half = Edge / 2, Batten = 0.15f;

    static readonly Color Pine = Color.Rgb(0xE8B06A);

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Templates.Register("Track/Crates", () =>
            TrackProps.Breakable("Crates", new(TrackObjectRules.BarrierWidth, 2 * Edge, Edge), "hit-soft", [.. Wall()]).OnTrack());
        Templates.Register("Track/Crate", () => TrackProps.Flimsy("Crate", new(Edge * 0.8f), [.. Sides(Pine, 0.8f)], Closed(Pine, 0.8f)));
    }

    static IEnumerable<Model> Wall()
    {
        // One colour for each crate, 3 + 2 + 1 = 6; another level needs more entries, since i runs
        // on across the levels.
        Color[] colors = [Pine, WorldColors.Containers[0], Pine, WorldColors.Containers[2], WorldColors.Containers[1], WorldColors.Magenta];
        var i = 0;
        // Each level is centred by itself: the lowest has offsets -1, 0 and 1, the next -0.5 and
        // 0.5. The remainder gives each crate a different small turn, from -3 to 3 steps of 0.045
        // radians, made before the move so that it turns in its place.
        for (var level = 0; level < 3; level++)
            for (var n = 0; n < 3 - level; n++, i++)
                yield return Model.Of([.. Sides(colors[i], 1)]).Placed(Matrix4x4.CreateRotationY((i * 5 % 7 - 3) * 0.045f))
                    .Moved((n - (2 - level) / 2f) * (Edge + 0.05f), level * Edge, 0);
        yield return new Model().Cylinder(new(0, 3 * Edge, 0), 0.2f, 0.1f, 10, paint: WorldColors.Navy)
            .Ball(new(0, 3 * Edge + 0.22f, 0), new(0.17f, 0.22f, 0.17f), 8, WorldColors.Orange.Lamp(0.7f));
    }

    /// <summary>Four walls and the lid: planks in a frame, with a brace across.</summary>
    static IEnumerable<Model> Sides(Color color, float scale)
    {
        var plank = color.Coat(0.2f, glow: 0.12f);
        var frame = plank.Darker(0.28f);
        var side = new Model();
        for (var i = -1; i <= 1; i++)
            side.Box(new(0, i * Edge * 0.3f, 0.06f), new(Edge - 0.1f, Edge * 0.29f, 0.04f), 0, plank.Lighter(i == 0 ? 0.12f : 0));
        // Uprights are 0.08 deep and crosspieces 0.075, which keeps their faces from lying in the
        // same plane where they overlap at the corners.
        foreach (var at in (float[])[Batten / 2 - Half, Half - Batten / 2])
            side.Box(new(at, 0, 0.04f), new(Batten, Edge, 0.08f), 0, frame).Box(new(0, at, 0.04f), new(Edge, Batten, 0.075f), 0, frame);
        using (side.At(Matrix4x4.CreateRotationZ(MathF.PI / 4)))
            side.Box(new(0, 0, 0.04f), new(Edge * 1.2f, Batten, 0.06f), 0, frame);
        return Around(side, scale);
    }

    /// <summary>The same without what nobody sees before it breaks: so few triangles that it keeps its frame at any distance.</summary>
    static Model Closed(Color color, float scale)
    {
        const float Relief = 0.05f;
        var plank = color.Coat(0.2f, glow: 0.12f);
        var frame = plank.Darker(0.28f);
        var side = new Model();
        for (var i = -1; i <= 1; i++)
            Board(new(-Half, (i - 0.5f) * Edge / 3), new(Half, (i + 0.5f) * Edge / 3), Relief, plank.Lighter(i == 0 ? 0.12f : 0));
        side.Quad(new(0.1f - Half, -Half, -0.01f), new(Half, Half - 0.1f, -0.01f), new(Half - 0.1f, Half, -0.01f), new(-Half, 0.1f - Half, -0.01f),
            -Vector3.UnitZ, frame);
        // The uprights stand 0.01 in front of the crosspieces for the same reason. The extra quad
        // closes the step from the frame back to the planks, facing the middle of the side.
        foreach (var at in (float[])[-Half, Half - Batten])
        {
            Board(new(-Half, at), new(Half, at + Batten), 0, frame);
            Board(new(at, -Half), new(at + Batten, Half), -0.01f, frame);
            var inner = at < 0 ? at + Batten : at;
            side.Quad(new(inner, -Half, 0), new(inner, Half, 0), new(inner, Half, Relief), new(inner, -Half, Relief),
                at < 0 ? Vector3.UnitX : -Vector3.UnitX, frame);
        }
        return Model.Of([.. Around(side, scale)]);

        void Board(Vector2 from, Vector2 to, float depth, Paint paint) => side.Quad(new(from, depth), new(to.X, from.Y, depth), new(to, depth),
            new(from.X, to.Y, depth), -Vector3.UnitZ, paint);
    }

    /// <summary>
    /// Run the result through only once: the side is moved in place when enumeration begins, and
    /// the last step uses up the side itself.
    /// </summary>
    static IEnumerable<Model> Around(Model side, float scale)
    {
        side.Moved(0, 0, -Half);
        // Lifting comes before scaling, so the crate stands on the ground at any scale.
        var place = Matrix4x4.CreateTranslation(0, Half, 0) * Matrix4x4.CreateScale(scale);
        // Placing changes the model, so each wall needs a copy or the turns would add up.
        for (var i = 0; i < 4; i++)
            yield return side.Copy().Placed(Matrix4x4.CreateRotationY(i * MathF.PI / 2) * place);
        // A quarter turn about X brings the outer face from -Z to the top; there is no floor.
        yield return side.Placed(Matrix4x4.CreateRotationX(MathF.PI / 2) * place);
    }
}
