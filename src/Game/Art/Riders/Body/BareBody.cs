using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

/// <summary>The body in vest, shorts and socks, in the parts that clothes hide. It stays a little inside <see cref="BodyShape"/>.</summary>
public static class BareBody
{
    const float Inside = -0.008f;

    /// <summary>Down the shin.</summary>
    const float SockTop = -0.25f;

    public static Model Trunk()
    {
        var belly = On(Bone.Spine, Fields.Ellipsoid(new(0, 0.03f, 0), new(0.120f, 0.125f, 0.094f)));
        var chest = On(Bone.Chest, Fields.Ellipsoid(new(0, 0.085f, -0.004f), new(0.138f, 0.134f, 0.100f)));
        var body = Fields.Join(0.05f, belly, chest, BodyShape.Shoulders(Inside), Arm(Inside));
        var armhole = Fields.Limb(Joint(Bone.UpperArmR), Joint(Bone.HandR), 0.088f, 0.088f)
            .With(Fields.Limb(Joint(Bone.UpperArmR), Joint(Bone.ForearmR), 0.082f, 0.088f), 0).With(BodyShape.Forearm(0.04f), 0);
        // It goes straight through, deeper in front.
        var neckline = On(Bone.Chest, Fields.Limb(new(0, 0.205f, 0.2f), new(0, 0.285f, -0.2f), 0.076f, 0.076f));
        // One after the other: a triangle with a corner in each opening would have no strap between them.
        var (covered, arm) = Grow(body, 0.0100f, 2400, 0.18f, TrunkBones).Split(p => armhole(p));
        var (vest, neck) = covered.Split(p => neckline(p));
        return Model.Of(vest.Dyed(Dye.Main, Finish.Cloth), arm.Add(neck).Dyed(Dye.Skin, Finish.Skin)).BothSides();
    }

    public static Model Legs()
    {
        var fromThigh = SeenFrom(Bone.ThighR);
        var (shorts, legs) = GrowLegs(Fields.Join(0.04f, BodyShape.Hips(Inside), Leg(Inside)), 1800).Split(p => fromThigh(p).Y + 0.17f);
        return Model.Of(shorts.Dyed(Dye.Trim, Finish.Cloth), InSocks(legs)).BothSides();
    }

    /// <summary>Always there, between a hem and a shoe.</summary>
    public static Model Ankles() =>
        Grow(Fields.Limb(Point(Bone.ShinR, 0, SockTop, -0.004f), Point(Bone.ShinR, 0, -0.365f, -0.004f), 0.039f, 0.038f),
            0.008f, 240, 0.10f, Bone.ShinR, Bone.FootR).Dyed(Dye.White, Finish.Cloth).BothSides();

    public static Model Feet() =>
        Grow(On(Bone.FootR, Sneakers.Upper(-0.009f)), 0.008f, 600, 0.22f, Bone.FootR).Dyed(Dye.White, Finish.Cloth).BothSides();

    public static Field Arm(float cloth) => Fields.Join(0.03f, BodyShape.UpperArm(cloth), BodyShape.Forearm(cloth));

    public static Field Leg(float cloth) =>
        Fields.Join(0.035f, BodyShape.Thigh(cloth), BodyShape.Shin(cloth)).CutAt(Bone.ShinR, -0.296f, 0.01f);

    /// <summary>Bare legs with a stripe at the top of the sock.</summary>
    public static Model InSocks(Model legs)
    {
        var fromShin = SeenFrom(Bone.ShinR);
        var (skin, sock) = legs.Split(p => fromShin(p).Y - SockTop);
        var (stripe, plain) = sock.Stripe(p => fromShin(p).Y, SockTop - 0.030f, SockTop - 0.014f);
        return Model.Of(skin.Dyed(Dye.Skin, Finish.Skin), stripe.Dyed(Dye.Accent, Finish.Cloth), plain.Dyed(Dye.White, Finish.Cloth));
    }
}
