/*
 * Builds the right boot from a shaft on the shin and a shoe upper on the foot, grown as one skin
 * over both bones so that it bends at the ankle. Sole and buckles are added before the whole is
 * mirrored.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Boots
{
    public static Model Create()
    {
        var shaft = Fields.Limb(Point(Bone.ShinR, 0, -0.20f, -0.004f), Point(Bone.ShinR, 0, -0.36f, -0.004f), 0.070f, 0.058f)
            .Within(On(Bone.ShinR, Fields.HalfSpace(new(0, -0.205f, 0), Vector3.UnitY)), 0.012f);
        var foot = On(Bone.FootR, Sneakers.Upper(0.004f));
        var leather = Grow(shaft.With(foot, 0.03f), 0.0085f, 1300, 0.23f, Bone.ShinR, Bone.FootR);
        var fromFoot = SeenFrom(Bone.FootR);
        // Positive values go to the upper, the rest to the toe. The cap starts at z 0.115 where y
        // is 0, and at 0.085 where y is 0.05.
        var (upper, toe) = leather.Split(p => 0.115f - fromFoot(p).Z - fromFoot(p).Y * 0.6f);
        return Model.Of(
            upper.Painted(Swatch.Shoes, Finish.Satin),
            toe.Painted(Swatch.TopTrim, Finish.Satin),
            Sneakers.Sole(), Buckles()).BothSides();
    }

    static Model Buckles()
    {
        var straps = new Model();
        foreach (var y in (float[])[-0.235f, -0.285f])
            straps.Add(new Model().Box(new(0.056f, y, 0.008f), new(0.030f, 0.026f, 0.095f), 0.008f)
                .Painted(Swatch.DarkPlastic, Finish.Plastic),
                new Model().Box(new(0.071f, y, 0.016f), new(0.014f, 0.030f, 0.034f), 0.005f).Painted(Swatch.Accent, Finish.Satin));
        return straps.Placed(Modelled.Frame(Bone.ShinR)).OnBone((int)Bone.ShinR);
    }
}
