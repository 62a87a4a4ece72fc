/*
 * Sculpts the front of the bike from one field, Shield, which is negative inside. Create meshes
 * the shield and lays the mask and lamps over it with Inlay, which cuts them from a grown copy of
 * the same field, so they follow its curves. FrontShape gives the outlines as seen from the front,
 * and the screen and dashboard are added as parts of their own.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

/// <summary>The face of the bike: a painted shield with a dark mask and two slanted lamps let into it.</summary>
public static class HeadUnit
{
    static readonly Vector3 Low = new(0, 0.66f, 0.30f);
    static readonly Vector3 High = new(0.24f, 1.16f, 0.68f);

    static readonly Field Shield = Fields.Silhouette(Outline.Rounded(0.018f, 4,
            new(0.375f, 1.045f), new(0.415f, 1.075f), new(0.535f, 0.945f), new(0.600f, 0.870f), new(0.590f, 0.830f), new(0.515f, 0.735f),
                new(0.46f, 0.75f), new(0.40f, 0.90f)))
        .Within(p => (MathF.Abs(p.X) - HalfWidth(p.Y) + (p.Z - 0.46f) * 0.55f) * 0.85f, 0.014f);

    public static Model Create()
    {
        // The print's x is negated because a viewer in front of the bike sees +x on the left.
        var shell = Sculpt.Symmetric(Shield, Low, High, 0.0062f, 640).Painted(Swatch.Primary, Finish.Lacquer)
            .Printed(p => new(-p.X, p.Y, p.Z - 0.40f), Sheet.NumberPlate, new(0, 0.985f), new(0.125f, 0.105f));
        return Model.Of(shell, Inlay(Mask, 0.0036f, 300).Painted(Swatch.Black, Finish.Glass),
            Inlay(Eye, 0.0064f, 180).Painted(Swatch.HeadLamp, Finish.Lamp), Screen(), Dashboard());
    }

    /// <summary>
    /// Half width by height, at z = 0.46. The shield field narrows it by 0.55 per metre forward: at
    /// y = 0.89 it is 0.180 there and 0.125 at z = 0.56.
    /// </summary>
    static float HalfWidth(float y) =>
        Curve.Sample(y, (0.72f, 0.050f), (0.80f, 0.115f), (0.89f, 0.180f), (0.96f, 0.135f), (1.08f, 0.088f));

    /// <summary>
    /// Corners at -0.01 lie past the centre line, so the mask runs unbroken across the middle.
    /// </summary>
    static readonly Field Mask = FrontShape(new(-0.01f, 0.782f), new(0.060f, 0.792f), new(0.140f, 0.872f), new(0.175f, 0.930f),
        new(0.06f, 0.892f), new(-0.01f, 0.884f));

    /// <summary>
    /// The corners begin at 0.032 from the centre, which leaves two separate lamps. Create grows
    /// them by 6.4 mm against the mask's 3.6, so they stand in front of it.
    /// </summary>
    static readonly Field Eye = FrontShape(new(0.032f, 0.842f), new(0.145f, 0.897f), new(0.128f, 0.866f), new(0.046f, 0.816f));

    static Field FrontShape(params Vector2[] corners)
    {
        // The silhouette reads its points as (z, y), so the distance from the centre is passed in
        // as z. The result ignores depth and is the same on both sides.
        var flat = Fields.Silhouette(Outline.Rounded(0.008f, 2, corners));
        return p => flat(new Vector3(0, p.Y, MathF.Abs(p.X)));
    }

    /// <summary>
    /// A front shape runs through the full depth, so the half space keeps only z above 0.49;
    /// otherwise the back of the shield would get an inlay as well.
    /// </summary>
    static Model Inlay(Field shape, float height, int triangles) =>
        Sculpt.Symmetric(Shield.Inflated(height).Hollow(0.012f).Within(shape, 0.002f)
            .Within(Fields.HalfSpace(new(0, 0.9f, 0.49f), -Vector3.UnitZ), 0.002f), Low, High, 0.004f, triangles);

    static Model Screen()
    {
        // The sheet leans back with height and bends back with x squared: at y = 1.08 it is at z =
        // 0.425 in the middle and about 0.399 at x = 0.09. ShadedLike below repeats the formula
        // without the thickness, so change both together.
        Field curve = p => MathF.Abs(p.Z - 0.425f + (p.Y - 1.08f) * 0.62f + p.X * p.X * 3.2f) * 0.8f - 0.0045f;
        var outline = FrontShape(new(-0.02f, 1.03f), new(0.085f, 1.04f), new(0.090f, 1.08f), new(0.050f, 1.150f), new(-0.02f, 1.158f));
        return Sculpt.Symmetric(curve.Within(outline, 0.003f), Low, High with { Y = 1.26f }, 0.0052f, 220)
            .ShadedLike(p => p.Z - 0.425f + (p.Y - 1.08f) * 0.62f + p.X * p.X * 3.2f).Painted(Swatch.SmokedGlass, Finish.Glass);
    }

    public static Model Dashboard()
    {
        // The display reaches z = -0.012 and the casing only -0.010, so it stands 2 mm out of that
        // face. Both are placed by the same matrix.
        var placement = Matrix4x4.CreateRotationX(-0.75f) * Matrix4x4.CreateTranslation(0, 1.075f, 0.365f);
        return Model.Of(
            new Model().Box(Vector3.Zero, new(0.13f, 0.085f, 0.02f), 0.006f).Painted(Swatch.DarkPlastic, Finish.Plastic),
            new Model().Box(new(0, 0, -0.007f), new(0.108f, 0.062f, 0.01f), 0.002f).Painted(Swatch.Display, new Finish(0.3f, 0, 0, 0.35f)))
                .Placed(placement);
    }
}
