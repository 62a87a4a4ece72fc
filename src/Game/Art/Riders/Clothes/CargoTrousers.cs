/*
 * Grows the right half of a pair of trousers as a field, meshes it, splits the mesh into parts
 * with a dye each, and mirrors the result with BothSides. Create and Joggers share the cut in
 * Shape and differ in trim. DinoSuit grows its legs from Shape too, so a change there also alters
 * the dinosaur.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class CargoTrousers
{
    /// <summary>
    /// Used by both the split in Create and the gather in Shape, so the Shade hem begins exactly
    /// where the cloth draws in.
    /// </summary>
    const float HemStart = -0.285f;

    public static Model Create()
    {
        var cloth = GrowLegs(Shape(), 2300);
        var fromShin = SeenFrom(Bone.ShinR);
        var (legs, hem) = cloth.Split(p => fromShin(p).Y - HemStart);
        return Model.Of(
            legs.Dyed(Dye.Main, Finish.Cloth),
            hem.Dyed(Dye.Shade, Finish.Cloth),
            Pocket()).BothSides();
    }

    /// <summary>The same cut without pockets, with a stripe down each side.</summary>
    public static Model Joggers()
    {
        var (stripe, legs) = RaceTrousers.SideStripe(GrowLegs(Shape(), 2300), 0.014f);
        return Model.Of(legs.Dyed(Dye.Main, Finish.Cloth), stripe.Dyed(Dye.White, Finish.Cloth)).BothSides();
    }

    public static Field Shape()
    {
        // The lower ripples span shin Y -0.315 to -0.155. They die out above the cut at -0.330,
        // which keeps the bottom edge straight.
        var leg = Fields.Join(0.035f, BodyShape.Thigh(0.014f), BodyShape.Shin(0.022f))
            .GatheredBelow(Bone.ShinR, HemStart, 0.013f).CutAt(Bone.ShinR, -0.330f, 0.012f)
            .Rippled(Bone.ShinR, -0.235f, 0.080f, 0.042f, 0.0075f, 0.12f)
            .Rippled(Bone.ShinR, 0.01f, 0.10f, 0.055f, 0.005f, 0.45f);
        return Fields.Join(0.045f, BodyShape.Hips(0.012f), leg);
    }

    static Model Pocket()
    {
        // The matrices apply from left to right: tilt about the pocket's own centre, shift within
        // the thigh's space, then move into the model's. Tilting last would swing the pocket round
        // another point.
        var placement = Matrix4x4.CreateRotationZ(-0.04f) * Matrix4x4.CreateTranslation(0.078f, -0.215f, 0) * Modelled.Frame(Bone.ThighR);
        var bag = new Model().Box(Vector3.Zero, new(0.036f, 0.115f, 0.112f), 0.015f).Dyed(Dye.Main, Finish.Cloth);
        var flap = new Model().Box(new(0.003f, 0.046f, 0), new(0.040f, 0.040f, 0.120f), 0.010f).Dyed(Dye.Shade, Finish.Cloth);
        return Model.Of(bag, flap).Placed(placement).CarriedBy(LegBones);
    }
}
