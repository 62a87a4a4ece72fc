/*
 * Grows jeans and shorts as right halves, splits the meshes by position so that parts can be dyed
 * apart, then mirrors them. Split hands back the part where its function is positive first; Stripe
 * hands back the band first.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Denim
{
    public static Model Jeans()
    {
        // Trimmed to shin Y -0.305 up to -0.262. The split at -0.260 lies just above, so the whole
        // turn-up gets the Trim dye.
        var turnUp = BodyShape.Shin(0.018f).CutAt(Bone.ShinR, -0.305f, 0.006f)
            .Within(On(Bone.ShinR, Fields.HalfSpace(new(0, -0.262f, 0), Vector3.UnitY)), 0.006f);
        var leg = BareBody.Leg(0.007f).CutAt(Bone.ShinR, -0.30f, 0.008f).Rippled(Bone.ShinR, 0.01f, 0.10f, 0.048f, 0.0045f, 0.45f);
        var (fromShin, fromPelvis) = (SeenFrom(Bone.ShinR), SeenFrom(Bone.Pelvis));
        var (legs, hem) =
            GrowLegs(Fields.Join(0.045f, BodyShape.Hips(0.008f), leg).With(turnUp, 0.002f), 2100).Split(p => fromShin(p).Y + 0.260f);
        var outline = Fields.Silhouette(
            [new(0.030f, -0.020f), new(0.104f, -0.020f), new(0.100f, -0.072f), new(0.066f, -0.090f), new(0.034f, -0.072f)]);
        // The silhouette reads Z and Y, so pelvis X is passed as Z to lay the outline across the
        // seat. The maximum is negative where both values are: at X 0.07, Y -0.05, a point at Z
        // -0.10 is pocket and one at Z 0.10 is plain.
        var (plain, pocket) = legs.Split(p => MathF.Max(outline(new Vector3(0, fromPelvis(p).Y, fromPelvis(p).X)), fromPelvis(p).Z + 0.04f));
        var knee = Point(Bone.ShinR, 0, 0.05f, 0.07f);
        // Brightness falls from 1.7 at the knee to 1.0 at a distance of 0.14. The result is not
        // kept, so this relies on the calls changing plain itself.
        plain.Dyed(Dye.Main, Finish.Cloth).Tinted(p => new Vector3(1.7f - 0.7f * Curve.SmoothStep(0, 0.14f, Vector3.Distance(p, knee))));
        return Model.Of(plain, pocket.Dyed(Dye.Shade, Finish.Cloth), hem.Dyed(Dye.Trim, Finish.Cloth)).BothSides();
    }

    /// <summary>They bring their own bare legs, since those of the body are hidden with the hips.</summary>
    public static Model Shorts()
    {
        var fromThigh = SeenFrom(Bone.ThighR);
        var wide = Fields.Limb(Joint(Bone.ThighR), Joint(Bone.ShinR), 0.092f, 0.088f).CutAt(Bone.ThighR, -0.265f, 0.008f)
            .Rippled(Bone.ThighR, -0.16f, 0.09f, 0.06f, 0.004f, 0.5f);
        var (band, plain) = GrowLegs(Fields.Join(0.045f, BodyShape.Hips(0.010f), wide), 1500).Stripe(p => fromThigh(p).Y, -0.235f, -0.185f);
        // The bare legs start at thigh Y -0.22, inside shorts that end at -0.265, so the overlap
        // hides their upper edge.
        var legs = GrowLegs(BareBody.Leg(0).Within(On(Bone.ThighR, Fields.HalfSpace(new(0, -0.22f, 0), Vector3.UnitY)), 0.01f), 900);
        return Model.Of(plain.Dyed(Dye.Main, Finish.Cloth), band.Dyed(Dye.Trim, Finish.Cloth), BareBody.InSocks(legs)).BothSides();
    }
}
