/*
 * Builds two hair styles as models and a close-cropped scalp as a distance field, in the head's
 * own space. A style joins simple shapes into one field, which Worn turns into a painted, tinted
 * mesh on the head bone. Halves are sculpted and BothSides mirrors them last, so shapes need to be
 * right just for positive x.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Hair
{
    public static Model Ponytail()
    {
        var fringe = Fields.Join(0.016f,
            Fields.Limb(new(0.0f, 0.262f, 0.090f), new(0.060f, 0.225f, 0.112f), 0.028f, 0.022f),
            Fields.Limb(new(0.060f, 0.225f, 0.112f), new(0.112f, 0.160f, 0.070f), 0.022f, 0.015f),
            Fields.Limb(new(0.112f, 0.160f, 0.070f), new(0.124f, 0.085f, 0.052f), 0.015f, 0.006f));
        var crown = Fields.Ellipsoid(new(0, 0.185f, -0.018f), new(0.137f, 0.128f, 0.146f)).Within(Hairline, 0.012f);
        var cap = Worn(Combed(crown.With(fringe, 0.018f), 0.0034f), 3000);
        var tail = Fields.Join(0.03f,
            Fields.Limb(new(0, 0.262f, -0.145f), new(0, 0.285f, -0.205f), 0.026f, 0.046f),
            Fields.Limb(new(0, 0.285f, -0.205f), new(0, 0.200f, -0.275f), 0.046f, 0.052f),
            Fields.Limb(new(0, 0.200f, -0.275f), new(0, 0.060f, -0.290f), 0.052f, 0.034f),
            Fields.Limb(new(0, 0.060f, -0.290f), new(0, -0.020f, -0.262f), 0.034f, 0.008f));
        // The strands are placed by the head's frame but hang on Bone.Tail, whose joint in
        // Skeleton lies at the band, so they swing from there. The cosine waves the surface by 3
        // mm, once in about 33 mm across.
        var strands = Sculpt.Half(p =>
            tail(p) + 0.003f * MathF.Cos(p.X * 190), new(0, -0.06f, -0.38f), new(0.1f, 0.36f, -0.10f), 0.0075f, 900)
            .Painted(Swatch.Hair, Finish.Hair).Placed(Modelled.Frame(Bone.Head)).OnBone((int)Bone.Tail).BothSides();
        var band = Sculpt.Half(Fields.Ring(Vector3.Zero, 0.026f, 0.011f)
            .Placed(Matrix4x4.CreateRotationX(-1.2f) * Matrix4x4.CreateTranslation(0, 0.267f, -0.158f)),
            new(0, 0.2f, -0.22f), new(0.06f, 0.33f, -0.10f), 0.006f, 200).Painted(Swatch.Accent, Finish.Plastic)
                .Placed(Modelled.Frame(Bone.Head)).OnBone((int)Bone.Head).BothSides();
        return Model.Of(cap, strands, band);
    }

    public static Model Curls()
    {
        var curls = new List<Field>();
        // Steps of the golden angle down a ball spread the curls without rows. Height falls from 1
        // to about -0.25; at i = 23 it is 0.36 and ring 0.93.
        for (var i = 0; i < 46; i++)
        {
            var height = 1 - i / 46f * 1.28f;
            var (sin, cos) = MathF.SinCos(i * 2.399963f);
            var ring = MathF.Sqrt(MathF.Max(0, 1 - height * height));
            var place = new Vector3(sin * ring * 0.137f, 0.172f + height * 0.140f, -0.020f + cos * ring * 0.142f);
            // Mirroring supplies the left half, so a mere 3 cm past the middle is kept to close
            // the seam. The other tests clear the face and the lower sides.
            if (place.X < -0.03f || (place.Z > 0.045f && place.Y < 0.215f) || (place.Z > -0.01f && place.Y < 0.15f))
                continue;
            curls.Add(Fields.Ball(place, 0.036f + 0.006f * MathF.Sin(i * 1.7f)));
        }
        return Worn(Fields.Join(0.010f, [.. curls]).With(Scalp(0.012f), 0.02f), 2300);
    }

    /// <summary>Close-cropped hair that also shows below caps and beanies.</summary>
    public static Field Scalp(float thickness) =>
        Fields.Ellipsoid(new(0, 0.163f, -0.008f), new Vector3(0.128f, 0.130f, 0.140f) + new Vector3(thickness)).Within(Hairline, 0.006f);

    /// <summary>
    /// Negative above the line, which is the part Within keeps. The line is at 0.050 at the back
    /// and 0.212 at the forehead, where it sinks beyond 6 cm from the middle: to 0.190 at x = 0.10.
    /// </summary>
    static readonly Field Hairline = p =>
    {
        var front = 0.212f - MathF.Max(0, MathF.Abs(p.X) - 0.06f) * 0.55f;
        var side = Curve.Sample(p.Z, (-0.16f, 0.050f), (-0.05f, 0.060f), (0.02f, 0.105f), (0.05f, 0.130f), (0.085f, front), (0.16f, front));
        return (side - p.Y) * 0.8f;
    };

    /// <summary>Grooves that run from the forehead to the back of the head.</summary>
    static Field Combed(Field hair, float depth) => p =>
        hair(p) + depth * MathF.Cos(MathF.Atan2(p.X, p.Y - 0.09f) * 16) * Curve.SmoothStep(0.10f, 0.17f, p.Y);

    static Model Worn(Field shape, int triangles) =>
        Head.Sculpted(shape, 0.0060f, triangles).Painted(Swatch.Hair, Finish.Hair)
            .Tinted(p => new Vector3(0.72f + 0.42f * Curve.SmoothStep(0.08f, 0.30f, p.Y)))
            .Placed(Modelled.Frame(Bone.Head)).OnBone((int)Bone.Head).BothSides();
}
