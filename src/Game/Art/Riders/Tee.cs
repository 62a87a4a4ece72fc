/*
 * Builds an arm, shirt and waistcoat as fields around the body, has Grow turn each into a model,
 * and joins them. The layers rely on their offsets: over the torso the shirt uses 0.008 and the
 * waistcoat 0.024, so the waistcoat stays outside. Create works on the right side only, and adds
 * the other side before the back print.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

/// <summary>A wide T-shirt with a quilted waistcoat; the forearms stay bare.</summary>
public static class Tee
{
    public static Model Create()
    {
        Bone[] carriers = [Bone.Pelvis, Bone.Spine, Bone.Chest, Bone.Neck, Bone.ShoulderR, Bone.UpperArmR, Bone.ForearmR];
        // Skin starts at -0.125 along the upper arm and the sleeve ends at -0.165, so 0.04 of arm
        // runs up inside the sleeve and no gap shows.
        var arm = Grow(Fields.Join(0.03f, BodyShape.UpperArm(0), BodyShape.Forearm(0))
            .Within(On(Bone.UpperArmR, Fields.HalfSpace(new(0, -0.125f, 0), Vector3.UnitY)), 0.01f), 0.0095f, 700, 0.15f, carriers)
            .Painted(Swatch.Skin, Finish.Skin);
        var shirt = Grow(Shirt(), 0.0105f, 1700, 0.18f, carriers).Painted(Swatch.Top, Finish.Cloth);
        var vest = Grow(Waistcoat(), 0.0100f, 2200, 0.18f, carriers);
        // This is zero about 0.018 off the torso, so the walls of the cuts, which go deeper,
        // become lining.
        var (outside, lining) = vest.Split(p => BodyShape.Torso(0.022f)(p) + 0.004f);
        return Model.Of(arm, shirt, outside.Painted(Swatch.TopTrim, Finish.Cloth), lining.Painted(Swatch.Accent, Finish.Cloth))
            .BothSides().Printed(BackPrint.View, Sheet.Back, BackPrint.Centre, BackPrint.Size);
    }

    static Field Shirt()
    {
        var torso = BodyShape.Torso(0.008f).CutAt(Bone.Pelvis, -0.050f, 0.010f);
        var sleeve = BodyShape.UpperArm(0.019f).CutAt(Bone.UpperArmR, -0.165f, 0.008f)
            .Rippled(Bone.UpperArmR, -0.13f, 0.05f, 0.04f, 0.003f);
        var neck = On(Bone.Chest, Fields.Ring(new(0, 0.205f, -0.002f), 0.066f, 0.012f));
        return Fields.Join(0.045f, torso, BodyShape.Shoulders(0.012f), sleeve).With(neck, 0.015f);
    }

    static Field Waistcoat()
    {
        var fromSpine = SeenFrom(Bone.Spine);
        // The sine is zero every 0.058 of height, which makes the seams; between them the padding
        // swells by up to 0.0055.
        Field quilted = p => Fields.SmoothMinimum(BodyShape.Torso(0.024f)(p), BodyShape.Shoulders(0.022f)(p), 0.05f)
            - 0.0055f * MathF.Abs(MathF.Sin(fromSpine(p).Y * MathF.PI / 0.058f));
        var armhole = Fields.Limb(Point(Bone.UpperArmR, -0.01f, 0, 0), Point(Bone.UpperArmR, 0.02f, -0.20f, 0), 0.086f, 0.10f);
        // Half the opening is 0.034 wide up to y 0.05, then widens by a quarter of the height:
        // 0.084 at y 0.25.
        var front = On(Bone.Chest, p => MathF.Max(MathF.Abs(p.X) - 0.034f - MathF.Max(0, p.Y - 0.05f) * 0.25f, -p.Z));
        var neck = On(Bone.Chest, Fields.Limb(new(0, 0.16f, 0.01f), new(0, 0.30f, 0.03f), 0.070f, 0.10f));
        return quilted.CutAt(Bone.Pelvis, -0.030f, 0.014f).Without(armhole, 0.012f).Without(front, 0.012f).Without(neck, 0.014f);
    }
}
