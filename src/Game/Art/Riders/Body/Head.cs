/*
 * Models the head with neck, face and features, and offers the sculpting helpers that hair and
 * eyes use. The skull is one blended field of the right half. Create grows the skin from it in
 * figure coordinates, weighted to neck and head, while the features are sculpted in head
 * coordinates and then fixed to the head bone. Both are mirrored together at the end, so the
 * pieces passed in must be right halves.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Head
{
    /// <summary>
    /// Must stay above Skull: Shape reads it while the static fields are being set, and would find
    /// null if it came later.
    /// </summary>
    static readonly Field Cranium = Fields.Ellipsoid(new(0, 0.163f, -0.008f), new(0.128f, 0.130f, 0.140f));

    /// <summary>Seen from the head bone, like everything worn on the head.</summary>
    public static readonly Field Skull = Shape();

    static readonly Field Neck = Fields.Limb(Point(Bone.Neck, 0, -0.03f, 0), Point(Bone.Head, 0, 0.03f, -0.005f), 0.050f, 0.052f);
    public static readonly Field InFront = Fields.HalfSpace(Vector3.Zero, -Vector3.UnitZ);

    public static Model Male() => Create(Brow(thinner: 0));

    public static Model Female() => Create(Brow(thinner: 0.0022f), Eye.Lashes());

    static Model Create(params Model[] own)
    {
        var skin = Grow(On(Bone.Head, Skull).With(Neck, 0.02f), 0.0070f, 2000, 0.30f, Bone.Neck, Bone.Head)
            .Dyed(Dye.Skin, Finish.Skin).Tinted(Blush);
        var features = Model.Of([Eye.Create(), Mouth(), .. own]).FixedTo(Bone.Head);
        return Model.Of(skin, features).BothSides();
    }

    /// <summary>All that is needed below a closed helmet.</summary>
    public static Model NeckOnly() =>
        Grow(Neck.Inflated(-0.006f), 0.008f, 260, 0.12f, Bone.Neck, Bone.Head).Dyed(Dye.Black, Finish.Cloth).BothSides();

    /// <summary>
    /// The box bounds what can be worn on the head: from the middle to 0.26 sideways and up to
    /// 0.42. Larger shapes would be cut off.
    /// </summary>
    public static Model Sculpted(Field half, float cell, int triangles) =>
        Sculpt.Half(half, new(0, -0.06f, -0.34f), new(0.26f, 0.42f, 0.30f), cell, triangles);

    /// <summary>
    /// A small box around the right half of the face, so that fine cells stay affordable.
    /// </summary>
    public static Model FaceDetail(Field half, float cell, int triangles) =>
        Sculpt.Half(half, new(0, 0.005f, 0.06f), new(0.11f, 0.215f, 0.17f), cell, triangles);

    public static Field FrontShape(float rounding, params Vector2[] corners) => FrontShape(Outline.Rounded(rounding, 4, corners));

    public static Field FrontShape(Vector2[] outline)
    {
        var flat = Fields.Silhouette(outline);
        // The silhouette is read in Y and Z, so the distance from the middle is passed as Z. Depth
        // is ignored: the shape runs through the whole head until a caller limits it, usually with
        // InFront.
        return p => flat(new Vector3(0, p.Y, MathF.Abs(p.X)));
    }

    static Field Shape()
    {
        var jaw = Fields.Ellipsoid(new(0, 0.074f, 0.030f), new(0.098f, 0.080f, 0.092f));
        var chin = Fields.Ball(new(0, 0.022f, 0.072f), 0.040f);
        var cheek = Fields.Ball(new(0.054f, 0.070f, 0.068f), 0.046f);
        var nose = Fields.Limb(new(0, 0.118f, 0.124f), new(0, 0.090f, 0.138f), 0.009f, 0.0175f);
        var socket = Fields.Ellipsoid(new(0.052f, 0.120f, 0.138f), new(0.034f, 0.034f, 0.020f));
        var ear = Fields.Ellipsoid(new(0.130f, 0.112f, -0.010f), new(0.016f, 0.038f, 0.027f))
            .Without(Fields.Ellipsoid(new(0.150f, 0.114f, 0.000f), new(0.016f, 0.022f, 0.015f)), 0.010f);
        // The order matters: the socket is carved before the nose and ear are added, so its wide
        // blend cannot eat into them.
        return Fields.Join(0.06f, Cranium, jaw, chin).With(cheek, 0.05f).Without(socket, 0.030f).With(nose, 0.020f).With(ear, 0.012f);
    }

    static Model Brow(float thinner)
    {
        var shape = FrontShape(Outline.Curved(5, new(0.019f, 0.169f), new(0.022f, 0.182f), new(0.056f, 0.1945f), new(0.090f, 0.180f),
            new(0.093f, 0.174f), new(0.058f, 0.1815f)));
        // A shell over the skull, cut to the brow's outline. A thinner of 0.0022 moves the outline
        // in on both sides, making the brow about 0.0044 narrower.
        return FaceDetail(Skull.Inflated(0.0065f).Hollow(0.012f).Within(shape.Inflated(-thinner), 0.003f).Within(InFront, 0.001f),
            0.0032f, 260)
            .Dyed(Dye.Hair, Finish.Hair).Tinted(_ => new Vector3(0.7f));
    }

    static Model Mouth()
    {
        var opening = FrontShape(Outline.Curved(4,
            Outline.Mirrored(new(0, 0.0465f), new(0.024f, 0.0495f), new(0.0430f, 0.0595f), new(0.0425f, 0.0530f), new(0.030f, 0.0355f),
            new(0, 0.0265f))));
        // Cuts a thin patch that follows the skull. Teeth and tongue use 0.0022 against 0.0010 for
        // the opening, so they lie in front of it and are not hidden.
        Field Patch(Field shape, float height) => Skull.Inflated(height).Hollow(0.008f).Within(shape, 0.0008f).Within(InFront, 0.001f);
        var teeth = opening.Inflated(-0.0022f).Within(p => 0.0405f + p.X * p.X * 6 - p.Y, 0.001f);
        var tongue = opening.Inflated(-0.0025f).Within(Fields.Ellipsoid(new(0, 0.024f, 0.12f), new(0.022f, 0.012f, 0.1f)), 0.001f);
        return Model.Of(
            FaceDetail(Patch(opening, 0.0010f), 0.0026f, 260).Dyed(Dye.Mouth, Finish.Satin),
            FaceDetail(Patch(teeth, 0.0022f), 0.0024f, 220).Dyed(Dye.White, Finish.Satin),
            FaceDetail(Patch(tongue, 0.0022f), 0.0024f, 100).Dyed(Dye.Lips, Finish.Satin)).ShadedLike(Skull);
    }

    static readonly Func<Vector3, Vector3> FromHead = SeenFrom(Bone.Head);

    static Vector3 Blush(Vector3 point)
    {
        var local = FromHead(point);
        float Near(float x, float y, float z, float radius) => 1 - Curve.SmoothStep(0, radius, Vector3.Distance(local, new(x, y, z)));
        // The three spots are cheek, nose and ear, on the right side only as mirroring follows. At
        // the cheek's centre 1.3 is capped to 1, giving a tint of about (1.085, 0.677, 0.643).
        var warmth = Near(0.070f, 0.072f, 0.100f, 0.060f) * 1.3f + Near(0, 0.088f, 0.152f, 0.036f) * 0.7f
            + Near(0.14f, 0.11f, 0, 0.05f) * 0.8f;
        return Vector3.Lerp(Vector3.One, new(1.10f, 0.62f, 0.58f), MathF.Min(warmth, 1) * 0.85f);
    }
}
