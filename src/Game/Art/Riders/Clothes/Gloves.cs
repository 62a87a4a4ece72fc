/*
 * Grows a right hand closed round a bar, gloved or bare, and mirrors it. Shape works in the hand
 * bone's space: palm, wrist, thumb and four fingers that Finger bends round BarCentre. The grown
 * surface is shared between the hand and finger bones, while the knuckle guard sits on the hand
 * bone alone.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

/// <summary>Hands modelled around a handlebar grip.</summary>
public static class Gloves
{
    /// <summary>Centre of the held bar as seen from the hand bone; the bar runs along z.</summary>
    public static readonly Vector3 BarCentre = new(-0.040f, -0.086f, 0);
    /// <summary>
    /// Distance from the bar's centre to the middle of a finger. The thickest finger joint has
    /// radius 0.0148, which leaves about 0.0197 for the bar.
    /// </summary>
    const float HoldRadius = 0.0345f;

    public static Model Create()
    {
        var hand = Grow(On(Bone.HandR, Shape()), 0.0065f, 1500, 0.17f, Bone.HandR, Bone.FingersR);
        var fromHand = SeenFrom(Bone.HandR);
        // Y grows towards the wrist, so the first part, above -0.012, is the cuff.
        var (cuff, palm) = hand.Split(p => fromHand(p).Y + 0.012f);
        return Model.Of(palm.Dyed(Dye.Glove, Finish.Plastic), cuff.Dyed(Dye.Accent, Finish.Plastic), Knuckles()).BothSides();
    }

    /// <summary>
    /// Shrunk by 0.003, so bare hands are slimmer than gloves of the same pose.
    /// </summary>
    public static Model BareHands() =>
        Grow(On(Bone.HandR, Shape().Inflated(-0.003f)), 0.0065f, 1100, 0.17f, Bone.HandR, Bone.FingersR).Dyed(Dye.Skin, Finish.Skin)
            .BothSides();

    static Field Shape()
    {
        var palm = Fields.Box(new(0.002f, -0.052f, 0), new(0.040f, 0.088f, 0.088f), 0.018f);
        var wrist = Fields.Limb(new(0, 0.022f, 0), new(0, -0.02f, 0), 0.040f, 0.034f)
            .Within(Fields.HalfSpace(new(0, 0.022f, 0), Vector3.UnitY), 0.006f);
        // Centres lie at Z -0.0342, -0.0114, 0.0114 and 0.0342. The gap of 0.0228 is less than two
        // radii, so neighbours touch and blend. The thinner finger, index 0, is the one furthest
        // from the thumb.
        var fingers = Enumerable.Range(0, 4).Select(i => Finger((i - 1.5f) * 0.0228f, i is 0 ? 0.0118f : 0.0128f)).ToArray();
        var thumb = Fields.Join(0.012f,
            Fields.Limb(new(-0.004f, -0.038f, 0.036f), new(-0.030f, -0.052f, 0.050f), 0.018f, 0.0155f),
            Fields.Limb(new(-0.030f, -0.052f, 0.050f), new(-0.066f, -0.066f, 0.044f), 0.0155f, 0.0125f));
        return Fields.Join(0.018f, palm, wrist).With(Fields.Join(0.004f, fingers), 0.012f).With(thumb, 0.014f);
    }

    static Field Finger(float z, float radius)
    {
        // Hides Figure's On inside this method: here it gives a point on the circle round the bar.
        // Angles run from 15 down to -178 degrees, beneath the bar and up its far side.
        Vector3 On(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return BarCentre + new Vector3(cos * HoldRadius, sin * HoldRadius, z);
        }
        return Fields.Join(0.006f,
            Fields.Limb(On(15), On(-48), radius + 0.002f, radius + 0.001f),
            Fields.Limb(On(-48), On(-112), radius + 0.001f, radius),
            Fields.Limb(On(-112), On(-178), radius, radius - 0.0015f));
    }

    /// <summary>
    /// Placed into model space by the hand's frame before OnBone, unlike parts written in bone
    /// space and handed to FixedTo.
    /// </summary>
    static Model Knuckles() =>
        new Model().Box(Vector3.Zero, new(0.016f, 0.030f, 0.080f), 0.007f)
            .Placed(Matrix4x4.CreateRotationZ(0.15f) * Matrix4x4.CreateTranslation(0.021f, -0.066f, 0) * Modelled.Frame(Bone.HandR))
            .Dyed(Dye.Accent, Finish.Plastic).OnBone((int)Bone.HandR);
}
