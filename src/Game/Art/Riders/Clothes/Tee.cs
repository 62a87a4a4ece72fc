/*
 * Makes two tops from the same Shirt field: a plain one with cuffs and a chest band, and one under
 * a quilted waistcoat. Each grows its cloth as a right half, dyes the panels, adds the bare Arm
 * and only then mirrors the whole.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

/// <summary>A wide T-shirt. It brings its own bare arms, since those of the body are hidden with the rest of the trunk.</summary>
public static class Tee
{
    public static Model Plain()
    {
        var (fromSpine, fromUpperArm) = (SeenFrom(Bone.Spine), SeenFrom(Bone.UpperArmR));
        var (sleeve, body) = Grow(Shirt(), 0.0105f, 2200, 0.18f, TrunkBones).Split(p => fromSpine(p).X - 0.19f);
        var (upper, cuff) = sleeve.Split(p => fromUpperArm(p).Y + 0.135f);
        var (band, rest) = body.Stripe(p => fromSpine(p).Y, -0.030f, -0.008f);
        return Model.Of(Arm(), Model.Of(upper, rest).Dyed(Dye.Main, Finish.Cloth), cuff.Dyed(Dye.Trim, Finish.Cloth),
            band.Dyed(Dye.Accent, Finish.Cloth))
            .BothSides().WithBackPrint();
    }

    public static Model WithWaistcoat()
    {
        var shirt = Grow(Shirt(), 0.0105f, 1700, 0.18f, TrunkBones).Dyed(Dye.Main, Finish.Cloth);
        // The waistcoat is a solid with openings cut into it. Surfaces lying deeper than 0.004
        // inside the 0.022 torso, such as the walls of those cuts, become lining.
        var (outside, lining) = Grow(Waistcoat(), 0.0100f, 2200, 0.18f, TrunkBones).Split(p => BodyShape.Torso(0.022f)(p) + 0.004f);
        return Model.Of(Arm(), shirt, outside.Dyed(Dye.Trim, Finish.Cloth), lining.Dyed(Dye.Accent, Finish.Cloth)).BothSides()
            .WithBackPrint();
    }

    /// <summary>
    /// The skin starts at -0.125 on the upper arm but the sleeve ends at -0.165, so 0.04 of overlap
    /// hides the cut end.
    /// </summary>
    static Model Arm() =>
        Grow(BareBody.Arm(0).Within(On(Bone.UpperArmR, Fields.HalfSpace(new(0, -0.125f, 0), Vector3.UnitY)), 0.01f), 0.0095f, 700, 0.15f,
            TrunkBones)
            .Dyed(Dye.Skin, Finish.Skin);

    static Field Shirt()
    {
        var torso = BodyShape.Top(0.008f, hem: 0.008f);
        var sleeve = BodyShape.UpperArm(0.019f).CutAt(Bone.UpperArmR, -0.165f, 0.008f)
            .Rippled(Bone.UpperArmR, -0.13f, 0.05f, 0.04f, 0.003f);
        var neck = On(Bone.Chest, Fields.Ring(new(0, 0.205f, -0.002f), 0.066f, 0.012f));
        return Fields.Join(0.045f, torso, BodyShape.Shoulders(0.012f), sleeve).With(neck, 0.015f);
    }

    static Field Waistcoat()
    {
        var fromSpine = SeenFrom(Bone.Spine);
        // Subtracting from a field pushes its surface out. The rolls are 0.058 high, with seams at
        // y 0, 0.058 and so on, and bulge by 0.0055 halfway between.
        Field quilted = p => Fields.SmoothMinimum(BodyShape.Torso(0.024f)(p), BodyShape.Shoulders(0.022f)(p), 0.05f)
            - 0.0055f * MathF.Abs(MathF.Sin(fromSpine(p).Y * MathF.PI / 0.058f));
        var armhole = Fields.Limb(Point(Bone.UpperArmR, -0.01f, 0, 0), Point(Bone.UpperArmR, 0.02f, -0.20f, 0), 0.102f, 0.10f);
        // The gap at the front is 0.034 to each side up to y 0.05, then widens: at y 0.15 it is
        // 0.059.
        var front = On(Bone.Chest, p => MathF.Max(MathF.Abs(p.X) - 0.034f - MathF.Max(0, p.Y - 0.05f) * 0.25f, -p.Z));
        var neck = On(Bone.Chest, Fields.Limb(new(0, 0.16f, 0.01f), new(0, 0.30f, 0.03f), 0.070f, 0.10f));
        return quilted.CutAt(Bone.Pelvis, 0.040f, 0.014f).Without(armhole, 0.012f).Without(front, 0.012f).Without(neck, 0.014f);
    }
}
