/*
 * Builds a hoodie and a varsity jacket on one sweater cut. Sweater gives the field, the callers
 * blend a hood, collar or pocket into it, and Knitted grows the mesh and parts cuffs and hem from
 * the rest. The callers then dye the parts, mirror them and add the back print. DinoSuit uses
 * Sweater, Collar and Knitted as well, so changes to these reach its top.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Hoodie
{
    /// <summary>
    /// Used for the gather in Sweater and the split in Knitted. With the cut at -0.222 the cuff is
    /// 0.037 long.
    /// </summary>
    const float CuffStart = -0.185f;
    const float HemStart = 0.044f;

    /// <summary>
    /// Carves the hood in Hood and finds its lining in Create, so the colour follows the carved
    /// surface.
    /// </summary>
    static readonly Field HoodHollow = On(Bone.Chest, Fields.Ellipsoid(new(0, 0.262f, -0.085f), new(0.092f, 0.075f, 0.056f)));
    static readonly Func<Vector3, Vector3> FromSpine = SeenFrom(Bone.Spine);

    public static Model Create()
    {
        var (cloth, ribs) = Knitted(Sweater().With(Hood(), 0.010f).With(Pocket(), 0.014f), 3000);
        // The margin of 0.006 catches the inner surface, which lies close to the hollow's boundary
        // and not exactly on it.
        var (outside, lining) = cloth.Split(p => HoodHollow(p) - 0.006f);
        return Model.Of(outside.Dyed(Dye.Main, Finish.Cloth), Model.Of(ribs, lining).Dyed(Dye.Trim, Finish.Cloth), Drawstring())
            .BothSides().WithBackPrint();
    }

    /// <summary>The same cut without the hood: leather sleeves, a ribbed collar and press studs.</summary>
    public static Model Varsity()
    {
        var ring = Collar();
        var (cloth, ribs) = Knitted(Sweater().With(ring, 0.010f), 2700);
        // The collar goes first, so that the sleeve split cannot claim any of it.
        var (rest, collar) = cloth.Split(p => ring(p) - 0.004f);
        var (sleeves, body) = rest.Split(p => FromSpine(p).X - 0.165f);
        var studs = new Model();
        foreach (var (y, z) in (ReadOnlySpan<(float, float)>)[(0.150f, 0.108f), (0.085f, 0.122f), (0.015f, 0.124f)])
            studs.Ball(new(0, y, z), new(0.011f), 6);
        return Model.Of(body.Dyed(Dye.Main, Finish.Cloth), sleeves.Dyed(Dye.Trim, Finish.Satin),
            Model.Of(ribs, collar).Dyed(Dye.Shade, Finish.Cloth),
            studs.Keep(p => p.X).Dyed(Dye.Accent, Finish.Lacquer).FixedTo(Bone.Chest)).BothSides().WithBackPrint();
    }

    /// <summary>The right half of a sweater, apart from its cuff and hem.</summary>
    public static (Model Cloth, Model Ribs) Knitted(Field shape, int triangles)
    {
        var (fromForearm, fromPelvis) = (SeenFrom(Bone.ForearmR), SeenFrom(Bone.Pelvis));
        bool IsSleeve(Vector3 p) => FromSpine(p).X > 0.19f;
        // Measured along the forearm, parts of the trunk could also lie below the cuff line.
        // Returning 1, a positive value, keeps points off the sleeve in the body; the hem split
        // guards the sleeves in the same way.
        var (body, cuff) = Grow(shape, 0.0105f, triangles, 0.24f, TrunkBones).Split(p => IsSleeve(p) ? fromForearm(p).Y - CuffStart : 1);
        var (cloth, hem) = body.Split(p => IsSleeve(p) ? 1 : fromPelvis(p).Y - HemStart);
        // Left without a dye, so each caller chooses its own.
        return (cloth, Model.Of(cuff, hem));
    }

    public static Field Sweater()
    {
        var torso = BodyShape.Top(0.012f, hem: 0.012f);
        var sleeve = Fields.Join(0.03f, BodyShape.UpperArm(0.015f), BodyShape.Forearm(0.018f))
            .GatheredBelow(Bone.ForearmR, CuffStart, 0.010f).CutAt(Bone.ForearmR, -0.222f, 0.010f)
            .Rippled(Bone.ForearmR, -0.01f, 0.10f, 0.045f, 0.0055f, 0.5f)
            .Rippled(Bone.ForearmR, -0.15f, 0.05f, 0.032f, 0.004f);
        // Rippled after the join, so the folds run across the blends and not just over the torso.
        return Fields.Join(0.05f, torso, BodyShape.Shoulders(0.012f), sleeve)
            .Rippled(Bone.Spine, 0.03f, 0.09f, 0.055f, 0.005f, 0.35f);
    }

    /// <summary>
    /// The ring's radius grows with its thickness, so the neck hole stays at 0.054: 0.073 less
    /// 0.019 here, 0.080 less 0.026 for the hood.
    /// </summary>
    public static Field Collar(float thickness = 0.019f) => On(Bone.Chest, Fields.Ring(Vector3.Zero, 0.054f + thickness, thickness)
        .Placed(Matrix4x4.CreateRotationX(0.30f) * Matrix4x4.CreateTranslation(0, 0.224f, 0.004f)));

    static Field Hood()
    {
        var bowl = Fields.Ellipsoid(new(0, 0.200f, -0.098f), new(0.128f, 0.092f, 0.082f))
            .With(Fields.Ball(new(0, 0.125f, -0.150f), 0.030f), 0.07f);
        // The hollow is carved before the collar is blended in, so it takes nothing from the
        // collar.
        return On(Bone.Chest, bowl).Without(HoodHollow, 0.022f).With(Collar(0.026f), 0.020f);
    }

    static Field Pocket() =>
        On(Bone.Spine, Fields.Box(Vector3.Zero, new(0.20f, 0.100f, 0.034f), 0.014f)
            .Placed(Matrix4x4.CreateRotationX(0.05f) * Matrix4x4.CreateTranslation(0, 0.034f, 0.113f)));

    /// <summary>
    /// The last fifth is thicker, which gives the cord a tip. It lies clear of the middle line, so
    /// mirroring makes a pair.
    /// </summary>
    static Model Drawstring() =>
        new Model().Tube(Curve.Through(4, new Vector3(0.034f, 0.190f, 0.098f), new(0.040f, 0.150f, 0.118f), new(0.042f, 0.095f, 0.124f)),
            t => t > 0.8f ? 0.0060f : 0.0042f, 5)
            .Dyed(Dye.White, Finish.Cloth).FixedTo(Bone.Chest);
}
