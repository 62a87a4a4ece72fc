/*
 * Builds two kinds of footwear, tall boots and high-top sneakers, in the same way. A shaft on the
 * shin is blended with the sneaker's upper and grown as one skin over shin and foot, so it bends
 * at the ankle. Splits then cut that skin into regions to be dyed, and soles and fittings are
 * added before mirroring.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Boots
{
    public static Model Create()
    {
        var shaft = Fields.Limb(Point(Bone.ShinR, 0, -0.20f, -0.004f), Point(Bone.ShinR, 0, -0.36f, -0.004f), 0.090f, 0.066f)
            .Within(On(Bone.ShinR, Fields.HalfSpace(new(0, -0.205f, 0), Vector3.UnitY)), 0.012f);
        var foot = On(Bone.FootR, Sneakers.Upper(0.004f));
        var leather = Grow(shaft.With(foot, 0.03f), 0.0085f, 1300, 0.23f, Bone.ShinR, Bone.FootR);
        var fromFoot = SeenFrom(Bone.FootR);
        // Both terms must be negative for the toe, so the cap also ends at height 0.02 and cannot
        // climb the shaft.
        var (upper, toe) = leather.Split(p => MathF.Max(0.115f - fromFoot(p).Z - fromFoot(p).Y * 0.6f, fromFoot(p).Y - 0.02f));
        return Model.Of(
            upper.Dyed(Dye.Main, Finish.Satin),
            toe.Dyed(Dye.Trim, Finish.Satin),
            Sneakers.Sole(), Buckles()).BothSides();
    }

    public static Model HighTops()
    {
        var collar = On(Bone.ShinR, Fields.Ring(new(0, -0.272f, -0.004f), 0.062f, 0.019f));
        var shaft = Fields.Limb(Point(Bone.ShinR, 0, -0.29f, -0.004f), Point(Bone.ShinR, 0, -0.36f, -0.004f), 0.070f, 0.060f)
            .Within(On(Bone.ShinR, Fields.HalfSpace(new(0, -0.27f, 0), Vector3.UnitY)), 0.01f);
        var leather = Grow(shaft.With(On(Bone.FootR, Sneakers.Upper(0.003f)), 0.03f).With(collar, 0.006f), 0.008f, 1400, 0.23f, Bone.ShinR,
            Bone.FootR);
        var fromFoot = SeenFrom(Bone.FootR);
        // The padding comes off first, so the later cuts for toe and flash leave the collar whole.
        var (lower, padding) = leather.Split(p => collar(p) - 0.004f);
        var (upper, toe) = lower.Split(p => 0.120f - fromFoot(p).Z - fromFoot(p).Y * 0.6f);
        // The band slants down towards the toe: from -0.030 to -0.008 at z 0, and 0.022 lower at z
        // 0.04.
        var (flash, plain) = upper.Stripe(p => fromFoot(p).Y + fromFoot(p).Z * 0.55f, -0.030f, -0.008f);
        return Model.Of(plain.Dyed(Dye.Main, Finish.Plastic), Model.Of(padding, toe).Dyed(Dye.Trim, Finish.Plastic),
            flash.Dyed(Dye.Accent, Finish.Plastic), Sneakers.Sole(), Sneakers.Laces()).BothSides();
    }

    static Model Buckles()
    {
        var straps = new Model();
        foreach (var y in (float[])[-0.235f, -0.285f])
            straps.Add(new Model().Box(new(0.070f, y, 0.008f), new(0.030f, 0.026f, 0.095f), 0.008f)
                .Dyed(Dye.Dark, Finish.Plastic),
                new Model().Box(new(0.085f, y, 0.016f), new(0.014f, 0.030f, 0.034f), 0.005f).Dyed(Dye.Accent, Finish.Satin));
        return straps.FixedTo(Bone.ShinR);
    }
}
