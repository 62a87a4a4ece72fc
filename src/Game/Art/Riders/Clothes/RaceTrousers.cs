/*
 * Grows trousers for the right leg, cuts an accent stripe from their outer side and lays a knee
 * pad over them before BothSides mirrors it all. Trousers and pad share Leg, which gives the shin
 * 0.004 more room than the thigh.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class RaceTrousers
{
    public static Model Create()
    {
        var (stripe, legs) = SideStripe(GrowLegs(Shape(), 2000), 0.022f);
        return Model.Of(legs.Dyed(Dye.Main, Finish.Cloth), stripe.Dyed(Dye.Accent, Finish.Cloth), KneePad()).BothSides();
    }

    /// <summary>Cuts a stripe out of the outer side of a leg.</summary>
    public static (Model Stripe, Model Remainder) SideStripe(Model cloth, float halfWidth)
    {
        var fromThigh = SeenFrom(Bone.ThighR);
        var fromShin = SeenFrom(Bone.ShinR);
        var (thigh, shin) = cloth.Split(p => fromShin(p).Y);
        // The inner side is set apart first, because a band in z alone would run down both sides
        // of the leg. A half width of 0.022 makes the stripe 0.044 wide.
        var (hip, outerThigh) = thigh.Split(p => 0.03f - fromThigh(p).X);
        var (inside, outerShin) = shin.Split(p => 0.02f - fromShin(p).X);
        var (thighStripe, thighRest) = outerThigh.Stripe(p => fromThigh(p).Z, -halfWidth, halfWidth);
        var (shinStripe, shinRest) = outerShin.Stripe(p => fromShin(p).Z, -halfWidth, halfWidth);
        return (Model.Of(thighStripe, shinStripe), Model.Of(hip, inside, thighRest, shinRest));
    }

    static Field Leg(float cloth) => Fields.Join(0.035f, BodyShape.Thigh(cloth), BodyShape.Shin(cloth + 0.004f));

    static Field Shape() => Fields.Join(0.045f, BodyShape.Hips(0.008f),
        Leg(0.006f).CutAt(Bone.ShinR, -0.300f, 0.010f).Rippled(Bone.ShinR, 0.01f, 0.09f, 0.045f, 0.004f, 0.45f));

    static Model KneePad()
    {
        var outline = Fields.Silhouette(Outline.Curved(4,
            Outline.Mirrored(new(0, 0.052f), new(0.034f, 0.046f), new(0.050f, 0.005f), new(0.036f, -0.062f), new(0, -0.082f))));
        var window = On(Bone.ShinR, p => MathF.Max(outline(new Vector3(0, p.Y, p.X)), -p.Z));
        // An allowance of 0.021 against the 0.006 of the trousers keeps the pad outside the cloth.
        return Grow(Leg(0.021f).Hollow(0.026f).Within(window, 0.006f), 0.0070f, 560, 0.12f, Bone.ShinR)
            .CarriedBy(LegBones).Dyed(Dye.White, Finish.Plastic);
    }
}
