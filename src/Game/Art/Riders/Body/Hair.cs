/*
 * Shapes the hair styles as fields in head coordinates, mostly for the right half only. A style
 * usually starts from Scalp, which Hairline trims, adds its own volumes and may get grooves from
 * Combed. Worn then sculpts, dyes, tints, fixes and mirrors the shape, so its result must not be
 * mirrored again. Parts with another colour or bone are built beside it and merged with Model.Of.
 */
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
        // The crown is trimmed before the fringe joins it, so the fringe can hang below the
        // hairline.
        var crown = Fields.Ellipsoid(new(0, 0.185f, -0.018f), new(0.137f, 0.128f, 0.146f)).Within(Hairline, 0.012f);
        var cap = Worn(Combed(crown.With(fringe, 0.018f), 0.0034f), 3000);
        var tail = Fields.Join(0.03f,
            Fields.Limb(new(0, 0.262f, -0.145f), new(0, 0.285f, -0.205f), 0.026f, 0.046f),
            Fields.Limb(new(0, 0.285f, -0.205f), new(0, 0.200f, -0.275f), 0.046f, 0.052f),
            Fields.Limb(new(0, 0.200f, -0.275f), new(0, 0.060f, -0.290f), 0.052f, 0.034f),
            Fields.Limb(new(0, 0.060f, -0.290f), new(0, -0.020f, -0.262f), 0.034f, 0.008f));
        // The tail is drawn in head coordinates and placed by the head's frame, but tied to the
        // Tail bone so that it can swing. The cosine is even in X, so the grooves meet at the
        // mirror plane. The box has to enclose the whole tail.
        var strands = Sculpt.Half(p =>
            tail(p) + 0.003f * MathF.Cos(p.X * 190), new(0, -0.06f, -0.38f), new(0.1f, 0.36f, -0.10f), 0.0075f, 900)
            .Dyed(Dye.Hair, Finish.Hair).Placed(Modelled.Frame(Bone.Head)).OnBone((int)Bone.Tail).BothSides();
        // Turning by -1.2 takes the Y axis to about (0, 0.36, -0.93), the direction of the tail's
        // first limb, so the band sits square around its root.
        var band = Sculpt.Half(Fields.Ring(Vector3.Zero, 0.026f, 0.011f)
            .Placed(Matrix4x4.CreateRotationX(-1.2f) * Matrix4x4.CreateTranslation(0, 0.267f, -0.158f)),
            new(0, 0.2f, -0.22f), new(0.06f, 0.33f, -0.10f), 0.006f, 200).Dyed(Dye.Accent, Finish.Plastic).FixedTo(Bone.Head).BothSides();
        return Model.Of(cap, strands, band);
    }

    public static Model Curls()
    {
        var curls = new List<Field>();
        for (var i = 0; i < 46; i++)
        {
            // Heights run from 1 at the crown to about -0.25, and the golden angle between
            // neighbours spreads the curls without visible rows.
            var height = 1 - i / 46f * 1.28f;
            var (sin, cos) = MathF.SinCos(i * 2.399963f);
            var ring = MathF.Sqrt(MathF.Max(0, 1 - height * height));
            var place = new Vector3(sin * ring * 0.137f, 0.172f + height * 0.140f, -0.020f + cos * ring * 0.142f);
            // Leaves out the left half, the face and the temples. Curls up to 0.03 across the
            // middle stay, so that the parting is covered after mirroring.
            if (place.X < -0.03f || (place.Z > 0.045f && place.Y < 0.215f) || (place.Z > -0.01f && place.Y < 0.15f))
                continue;
            curls.Add(Fields.Ball(place, 0.036f + 0.006f * MathF.Sin(i * 1.7f)));
        }
        // The scalp underneath closes the gaps between the balls.
        return Worn(Fields.Join(0.010f, [.. curls]).With(Scalp(0.012f), 0.02f), 2300);
    }

    /// <summary>Fits under every hat.</summary>
    public static Model Crop() => Worn(Scalp(0.006f), 800);

    /// <summary>Tied low, so that they hang out of a helmet.</summary>
    public static Model Pigtails()
    {
        // The tails are part of the worn shape and so move stiffly with the head, unlike the
        // ponytail. The band covers the step where the thin root meets the thicker tail.
        var tail = Fields.Join(0.02f,
            Fields.Limb(new(0.085f, 0.080f, -0.085f), new(0.112f, 0.030f, -0.125f), 0.020f, 0.020f),
            Fields.Limb(new(0.120f, 0.020f, -0.135f), new(0.150f, -0.005f, -0.190f), 0.030f, 0.036f),
            Fields.Limb(new(0.150f, -0.005f, -0.190f), new(0.170f, -0.020f, -0.270f), 0.036f, 0.008f));
        var band = new Model().Ball(new(0.114f, 0.027f, -0.128f), new(0.028f), 8).Dyed(Dye.Accent, Finish.Plastic);
        return Model.Of(Worn(Scalp(0.006f).With(tail, 0.01f), 1500), OnHead(band));
    }

    public static Model Buns()
    {
        var bun = Fields.Ball(new(0.105f, 0.300f, -0.040f), 0.064f);
        // Only the scalp is combed; the bun gets slanting waves of its own before the two are
        // blended.
        var curled = Combed(Scalp(0.012f), 0.003f).With(p => bun(p) + 0.003f * MathF.Sin((p.X + p.Y * 1.4f) * 170), 0.012f);
        return Worn(curled, 2600);
    }

    public static Model Bob()
    {
        var bell = Fields.Join(0.07f, Fields.Ellipsoid(new(0, 0.180f, -0.012f), new(0.146f, 0.136f, 0.158f)),
            Fields.Ellipsoid(new(0, 0.070f, -0.030f), new(0.156f, 0.075f, 0.135f)));
        // Corners at -0.1 lie beyond the middle, where FrontShape never looks, so their rounding
        // cannot notch the opening there. InFront keeps the cut from going through the back of the
        // hair.
        var face = Head.FrontShape(0.025f, new(-0.1f, -0.1f), new(0.100f, -0.1f), new(0.112f, 0.10f), new(0.104f, 0.196f),
            new(-0.1f, 0.204f))
            .Within(Head.InFront, 0.02f);
        return Worn(Combed(bell, 0.003f).Without(face, 0.012f).Within(Fields.HalfSpace(new(0, 0.018f, 0), -Vector3.UnitY), 0.015f), 2800);
    }

    public static Model Mohawk() => Worn(Scalp(0.004f).With(Crest(0.135f, 0.085f, 0.030f, -40, -12, 16, 44, 72, 100), 0.015f), 2000);

    public static Model Quiff()
    {
        var wave = Fields.Join(0.03f, Fields.Limb(new(0, 0.265f, -0.03f), new(0, 0.285f, 0.10f), 0.050f, 0.058f),
            Fields.Limb(new(0.045f, 0.262f, 0.03f), new(0.030f, 0.275f, 0.105f), 0.036f, 0.044f),
            Fields.Limb(new(0, 0.290f, 0.12f), new(0, 0.335f, 0.165f), 0.044f, 0.014f));
        return Worn(Combed(Scalp(0.010f).With(wave, 0.03f), 0.0035f), 2400);
    }

    /// <summary>Spikes along the parting, at degrees from the crown towards the neck.</summary>
    public static Field Crest(float from, float height, float radius, params float[] angles) => Fields.Join(0.01f, [.. angles.Select(angle =>
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        // Zero degrees points up, and negative angles lean towards the forehead. For the mohawk,
        // -40 gives the direction (0, 0.77, 0.64) and a tip 0.22 from the centre, at about y 0.33
        // and z 0.13.
        var (centre, outward) = (new Vector3(0, 0.163f, -0.008f), new Vector3(0, cos, -sin));
        return Fields.Limb(centre + outward * from, centre + outward * (from + height), radius, 0.006f);
    })]);

    /// <summary>
    /// Centre and radii repeat those of the cranium in Head, so thickness is the layer over the
    /// skull. Change both together, or skin may show through.
    /// </summary>
    static Field Scalp(float thickness) =>
        Fields.Ellipsoid(new(0, 0.163f, -0.008f), new Vector3(0.128f, 0.130f, 0.140f) + new Vector3(thickness)).Within(Hairline, 0.006f);

    static readonly Field Hairline = p =>
    {
        // Over the forehead the line stays at 0.212 up to 0.06 from the middle, then drops: at
        // 0.10 it is at 0.190. The result is negative above the line, where hair is kept.
        var front = 0.212f - MathF.Max(0, MathF.Abs(p.X) - 0.06f) * 0.55f;
        var side = Curve.Sample(p.Z, (-0.16f, 0.050f), (-0.05f, 0.060f), (0.02f, 0.105f), (0.05f, 0.130f), (0.085f, front), (0.16f, front));
        return (side - p.Y) * 0.8f;
    };

    /// <summary>Grooves that run from the forehead to the back of the head.</summary>
    static Field Combed(Field hair, float depth) => p =>
        hair(p) + depth * MathF.Cos(MathF.Atan2(p.X, p.Y - 0.09f) * 16) * Curve.SmoothStep(0.10f, 0.17f, p.Y);

    /// <summary>
    /// Tinting comes before fixing because its heights are measured in head coordinates.
    /// </summary>
    static Model Worn(Field shape, int triangles) =>
        Head.Sculpted(shape, 0.0060f, triangles).Dyed(Dye.Hair, Finish.Hair)
            .Tinted(p => new Vector3(0.72f + 0.42f * Curve.SmoothStep(0.08f, 0.30f, p.Y))).FixedTo(Bone.Head).BothSides();
}
