/*
 * Models a hooded top by growing one cloth mesh around the body and then cutting it into colour
 * zones. Shape describes the cloth as a field in the space of the modelled figure; Create meshes
 * it, splits off cuffs, hem and hood lining, and adds the drawstring. CuffStart, HemStart and
 * HoodHollow serve both the shape and the cuts, so seams of colour stay on the folds they belong
 * to.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Hoodie
{
    const float CuffStart = -0.185f;
    const float HemStart = 0.030f;

    static readonly Field HoodHollow = On(Bone.Chest, Fields.Ellipsoid(new(0, 0.262f, -0.085f), new(0.092f, 0.075f, 0.056f)));

    public static Model Create()
    {
        var cloth = Grow(Shape(), 0.0105f, 3000, 0.20f, Bone.Pelvis, Bone.Spine, Bone.Chest, Bone.Neck, Bone.ShoulderR, Bone.UpperArmR,
            Bone.ForearmR);
        var fromForearm = SeenFrom(Bone.ForearmR);
        var fromPelvis = SeenFrom(Bone.Pelvis);
        var fromSpine = SeenFrom(Bone.Spine);
        // Sleeve and trunk overlap in height, so the cuff and hem cuts first ask how far out a
        // point lies.
        bool IsSleeve(Vector3 p) => fromSpine(p).X > 0.19f;
        // Split puts positive values into the first mesh. A sleeve point at -0.200 on the forearm
        // gives -0.015 and becomes cuff; the constant 1 keeps the trunk out of it.
        var (body, cuff) = cloth.Split(p => IsSleeve(p) ? fromForearm(p).Y - CuffStart : 1);
        var (upper, hem) = body.Split(p => IsSleeve(p) ? 1 : fromPelvis(p).Y - HemStart);
        // Cloth within 6 mm of the hollow counts as lining, since the mesh does not lie exactly on
        // the field.
        var (outside, lining) = upper.Split(p => HoodHollow(p) - 0.006f);
        return Model.Of(
            outside.Painted(Swatch.Top, Finish.Cloth),
            Model.Of(cuff, hem, lining).Painted(Swatch.TopTrim, Finish.Cloth),
            Drawstring()).BothSides().Printed(BackPrint.View, Sheet.Back, BackPrint.Centre, BackPrint.Size);
    }

    static Field Shape()
    {
        var torso = BodyShape.Torso(0.012f).GatheredBelow(Bone.Pelvis, HemStart, 0.012f).CutAt(Bone.Pelvis, -0.016f, 0.012f);
        var sleeve = Fields.Join(0.03f, BodyShape.UpperArm(0.015f), BodyShape.Forearm(0.018f))
            .GatheredBelow(Bone.ForearmR, CuffStart, 0.010f).CutAt(Bone.ForearmR, -0.222f, 0.010f)
            .Rippled(Bone.ForearmR, -0.01f, 0.10f, 0.045f, 0.0055f, 0.5f)
            .Rippled(Bone.ForearmR, -0.15f, 0.05f, 0.032f, 0.004f);
        return Fields.Join(0.05f, torso, BodyShape.Shoulders(0.012f), sleeve).With(Hood(), 0.010f).With(Pocket(), 0.014f)
            .Rippled(Bone.Spine, 0.03f, 0.09f, 0.055f, 0.005f, 0.35f);
    }

    static Field Hood()
    {
        var collar = Fields.Ring(Vector3.Zero, 0.080f, 0.026f)
            .Placed(Matrix4x4.CreateRotationX(0.30f) * Matrix4x4.CreateTranslation(0, 0.224f, 0.004f));
        var bowl = Fields.Ellipsoid(new(0, 0.200f, -0.098f), new(0.128f, 0.092f, 0.082f))
            .With(Fields.Ball(new(0, 0.125f, -0.150f), 0.030f), 0.07f);
        // The hollow is carved before the collar is added, so it cannot eat into the collar.
        return On(Bone.Chest, bowl).Without(HoodHollow, 0.022f).With(On(Bone.Chest, collar), 0.020f);
    }

    static Field Pocket() =>
        On(Bone.Spine, Fields.Box(Vector3.Zero, new(0.20f, 0.100f, 0.034f), 0.014f)
            .Placed(Matrix4x4.CreateRotationX(0.05f) * Matrix4x4.CreateTranslation(0, 0.034f, 0.113f)));

    static Model Drawstring() =>
        new Model().Tube(Curve.Through(4, new Vector3(0.034f, 0.190f, 0.098f), new(0.040f, 0.150f, 0.118f), new(0.042f, 0.095f, 0.124f)),
            t => t > 0.8f ? 0.0060f : 0.0042f, 5)
            .Painted(Swatch.White, Finish.Cloth).Placed(Modelled.Frame(Bone.Chest)).OnBone((int)Bone.Chest);
}
