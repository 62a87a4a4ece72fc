/*
 * Builds the right eye in head coordinates, from nested rings on the front of an ellipsoid and a
 * sculpted lid and lash line. Rings lifts matching points of two flat curves onto the ball with
 * OnBall and joins them with quads. Neighbouring bands share a radius and the same angles, so
 * their edges meet without gaps. Head fixes the result to its bone and mirrors it.
 */
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>The right eye. Pupil and iris are true circles laid on the ball, so they stay round in close-ups.</summary>
public static class Eye
{
    const int Segments = 28;
    static readonly Vector3 Centre = new(0.0495f, 0.117f, 0.0945f);
    static readonly Vector3 Radii = new(0.0335f, 0.0385f, 0.0305f);
    static readonly Vector2 Gaze = new(0.0470f, 0.1170f);
    /// <summary>
    /// Static fields are set in written order, so this must stay below Centre and Radii, or the
    /// ball would be built from zeros.
    /// </summary>
    static readonly Field Ball = Fields.Ellipsoid(Centre, Radii);

    public static Model Create()
    {
        var iris = Band(0.0105f, 0.0185f).Tinted(p => new Vector3(0.70f + 0.85f * Curve.SmoothStep(0.016f, -0.018f, p.Y - Gaze.Y)));
        // The turn takes +X to +Z, so the profile points out of the eye. The offset is about
        // 0.0117 long, which lays the glint across the pupil's edge at 0.0105.
        var glint = new Model().Lathe(10, 60, new(-0.002f, 0.0062f), new(0.0005f, 0.0052f), new(0.0016f, 0))
            .Placed(Matrix4x4.CreateRotationY(-MathF.PI / 2) * Matrix4x4.CreateTranslation(OnBall(Gaze + new Vector2(0.0075f, 0.0090f))));
        return Model.Of(
            Band(0, 0.0105f).Dyed(Dye.Black, Finish.Lacquer),
            iris.Dyed(Dye.Iris, Finish.Lacquer),
            Band(0.0185f, 0.0212f).Dyed(Dye.Iris, Finish.Lacquer).Tinted(_ => new Vector3(0.28f)),
            White().Dyed(Dye.White, Finish.Lacquer),
            glint.Dyed(Dye.White, new Finish(0.5f, 0, 0, 0.25f)),
            Lid());
    }

    /// <summary>Three flicks at the outer corner.</summary>
    public static Model Lashes()
    {
        var lashes = new Model();
        foreach (var (x, y, z) in (ReadOnlySpan<(float, float, float)>)[(0.080f, 0.134f, 0.107f), (0.073f, 0.139f, 0.114f),
            (0.064f, 0.142f, 0.121f)])
            lashes.Tube([new(x, y, z), new(x + 0.009f, y + 0.004f, z + 0.006f), new(x + 0.016f, y + 0.013f, z + 0.007f)], t =>
                0.0042f * (1.1f - t), 5);
        return lashes.Dyed(Dye.Black, Finish.Plastic);
    }

    static Model Band(float from, float to) => Rings(angle => Gaze + Direction(angle) * from, angle => Gaze + Direction(angle) * to);

    static Model White() => Rings(angle => Gaze + Direction(angle) * 0.0212f, angle =>
        new Vector2(Centre.X, Centre.Y) + Direction(angle) * new Vector2(Radii.X, Radii.Y) * 0.985f);

    static Model Rings(Func<float, Vector2> inner, Func<float, Vector2> outer)
    {
        var mesh = new Model();
        // The first pair of points is repeated at the end, 29 pairs for 28 quads, so no index has
        // to wrap round.
        for (var i = 0; i <= Segments; i++)
        {
            var angle = MathF.Tau * i / Segments;
            foreach (var point in (Vector3[])[OnBall(inner(angle)), OnBall(outer(angle))])
                mesh.AddVertex(point, Vector3.Normalize(Ball.Gradient(point, 0.001f)));
        }
        for (var i = 0; i < Segments; i++)
            mesh.Quad(i * 2, i * 2 + 1, i * 2 + 3, i * 2 + 2);
        return mesh;
    }

    static Model Lid()
    {
        // Negative above the lid's edge, which is what Within keeps. At 0.03 outwards from the
        // centre the edge lies at 0.1334, at 0.03 inwards at 0.1292, so the outer corner is
        // higher.
        Field edge = p => 0.1430f + (p.X - Centre.X) * 0.07f - (p.X - Centre.X) * (p.X - Centre.X) * 13 - p.Y;
        var lid = Head.FaceDetail(Ball.Inflated(0.0042f).Hollow(0.009f).Within(edge, 0.002f), 0.0030f, 200);
        // The lash stands 0.0022 further out than the lid and runs from 0.004 below the edge to
        // 0.002 above it, which covers the rim.
        var lash = Head.FaceDetail(Ball.Inflated(0.0064f).Hollow(0.009f)
            .Within(p => MathF.Abs(edge(p) - 0.001f) - 0.0030f, 0.0015f), 0.0024f, 220);
        return Model.Of(lid.Dyed(Dye.SkinShade, Finish.Skin), lash.Dyed(Dye.Black, Finish.Plastic));
    }

    static Vector3 OnBall(Vector2 point)
    {
        // Outside the ball's outline the root would be of a negative number; the clamp puts such
        // points at the depth of the centre.
        var across = (point - new Vector2(Centre.X, Centre.Y)) / new Vector2(Radii.X, Radii.Y);
        return new Vector3(point, Centre.Z + Radii.Z * MathF.Sqrt(MathF.Max(0, 1 - across.LengthSquared())));
    }

    static Vector2 Direction(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(cos, sin);
    }
}
