/*
 * Sculpts the right half of a jacket around the modelled figure and cuts its cloth into panels,
 * one dye to each group. Create grows the field from Shape, splits it along lines seen from single
 * bones, then adds ElbowPad and Zip; BothSides has to come after all of these, since it mirrors
 * whatever is there.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class RaceJacket
{
    public static Model Create()
    {
        var cloth = Grow(Shape(), 0.0105f, 2600, 0.20f, TrunkBones);
        var fromSpine = SeenFrom(Bone.Spine);
        var fromChest = SeenFrom(Bone.Chest);
        var fromForearm = SeenFrom(Bone.ForearmR);
        var fromUpperArm = SeenFrom(Bone.UpperArmR);
        // Split returns the points with a positive value first, so an x below 0.19 from the spine
        // is body and the rest is sleeve.
        float Body(Vector3 p) => 0.19f - fromSpine(p).X;
        var (body, sleeve) = cloth.Split(Body);
        var (longSleeve, cuff) = sleeve.Split(p => fromForearm(p).Y + 0.165f);
        var (band, plainSleeve) = longSleeve.Stripe(p => fromUpperArm(p).Y, -0.145f, -0.110f);
        // The seam of the yoke climbs outwards: it lies at y 0.105 where x is 0, and at 0.15 where
        // x is 0.1.
        var (lower, yoke) = body.Split(p => 0.105f + MathF.Abs(fromChest(p).X) * 0.45f - fromChest(p).Y);
        var (middle, flank) = lower.Split(p => 0.115f - MathF.Abs(fromSpine(p).X) + MathF.Max(0, fromSpine(p).Y) * 0.12f);
        return Model.Of(
            Model.Of(middle, plainSleeve).Dyed(Dye.Main, Finish.Cloth),
            Model.Of(yoke, cuff, flank).Dyed(Dye.Trim, Finish.Cloth),
            band.Dyed(Dye.Accent, Finish.Cloth),
            ElbowPad(), Zip()).BothSides().WithBackPrint();
    }

    static Field Shape()
    {
        var torso = BodyShape.Top(0.009f, hem: 0.016f);
        var sleeve = Fields.Join(0.03f, BodyShape.UpperArm(0.009f), BodyShape.Forearm(0.012f)).CutAt(Bone.ForearmR, -0.218f, 0.010f)
            .Rippled(Bone.ForearmR, 0.0f, 0.08f, 0.040f, 0.004f, 0.5f);
        var collar = On(Bone.Chest, Fields.Ring(Vector3.Zero, 0.066f, 0.017f)
            .Placed(Matrix4x4.CreateRotationX(0.22f) * Matrix4x4.CreateTranslation(0, 0.232f, -0.004f)));
        var neck = Fields.Limb(Point(Bone.Chest, 0, 0.15f, -0.01f), Point(Bone.Chest, 0, 0.215f, -0.006f), 0.085f, 0.070f);
        return Fields.Join(0.045f, torso, BodyShape.Shoulders(0.010f), sleeve).With(neck, 0.03f).With(collar, 0.006f)
            .Rippled(Bone.Spine, 0.02f, 0.08f, 0.05f, 0.0035f, 0.35f);
    }

    static Model ElbowPad()
    {
        var outline = Fields.Silhouette(Outline.Curved(4,
            Outline.Mirrored(new(0, 0.040f), new(0.026f, 0.034f), new(0.036f, 0), new(0.024f, -0.060f), new(0, -0.072f))));
        // Fields are negative inside, so the maximum keeps what is within the outline and also
        // behind the bone, where z is negative.
        var window = On(Bone.ForearmR, p => MathF.Max(outline(new Vector3(0, p.Y, p.X)), p.Z));
        // The forearm alone bounds the space to sculpt in; CarriedBy then takes weights from all
        // trunk bones, so the pad bends with the sleeve.
        return Grow(Fields.Join(0.03f, BodyShape.UpperArm(0.018f), BodyShape.Forearm(0.021f)).Hollow(0.022f)
            .Within(window, 0.005f), 0.0070f, 300, 0.11f, Bone.ForearmR)
            .CarriedBy(TrunkBones).Dyed(Dye.Trim, Finish.Plastic);
    }

    static Model Zip() =>
        new Model().Tube(Curve.Through(4, new Vector3(0.001f, 0.195f, 0.080f), new(0.001f, 0.15f, 0.106f), new(0.001f, 0.08f, 0.117f)),
            0.0045f, 4)
            .Dyed(Dye.White, Finish.Plastic).FixedTo(Bone.Chest);
}
