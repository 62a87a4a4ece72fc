/*
 * Builds the four pieces of a dinosaur costume: top, legs with tail, feet and hood. Top and Bottom
 * reuse the fields of Hoodie and CargoTrousers and add their own parts. Pieces on the middle line
 * are kept as right halves, because mirroring at the end supplies the left. Solid parts such as
 * claws and tail are written in the space of the bone that FixedTo names, while the spikes on the
 * back are placed through Point and shared among the trunk bones.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

/// <summary>A plush dinosaur: spikes from the hood to the tip of the tail.</summary>
public static class DinoSuit
{
    public static Model Top()
    {
        var (cloth, ribs) = Hoodie.Knitted(Hoodie.Sweater().With(Hoodie.Collar(), 0.010f), 2600);
        // Picks out the pale belly without changing the surface. It spans Z 0 to 0.28 in the
        // spine's space, so the back stays green.
        var belly = On(Bone.Spine, Fields.Ellipsoid(new(0, 0.10f, 0.14f), new(0.098f, 0.17f, 0.14f)));
        var (green, pale) = cloth.Split(p => belly(p));
        var spikes = Model.Of(
            Spike(Point(Bone.Chest, 0, 0.155f, -0.095f), Point(Bone.Chest, 0, 0.195f, -0.195f), 0.044f),
            Spike(Point(Bone.Chest, 0, 0.050f, -0.115f), Point(Bone.Chest, 0, 0.060f, -0.225f), 0.050f),
            Spike(Point(Bone.Spine, 0, 0.060f, -0.115f), Point(Bone.Spine, 0, 0.050f, -0.215f), 0.046f)).CarriedBy(TrunkBones);
        return Model.Of(green.Dyed(Dye.Main, Finish.Cloth), pale.Dyed(Dye.Trim, Finish.Cloth), ribs.Dyed(Dye.Shade, Finish.Cloth), spikes)
            .BothSides();
    }

    /// <summary>The tail curls up, clear of a bike's.</summary>
    public static Model Bottom()
    {
        // Five points with 4 steps for each of the 4 gaps give the 16 by which the loop below
        // divides. Change either number and that divisor must follow.
        var spine = Curve.Through(4, new Vector3(0, 0, -0.07f), new(0, -0.01f, -0.20f), new(0, 0.02f, -0.34f), new(0, 0.10f, -0.46f),
            new(0, 0.21f, -0.52f));
        // Runs from about 0.087 at the root to 0.005 at the tip, so the tube never shrinks to
        // nothing.
        float Radius(float along) => 0.082f * (1.06f - along);
        // Dyed before the spikes are added, so they keep the Accent dye that Spike gave them.
        var tail = new Model().Tube(spine, Radius, 12).Keep(p => p.X).Dyed(Dye.Main, Finish.Cloth);
        foreach (var at in (int[])[4, 7, 10, 13])
        {
            // X crossed with the direction of the tail points to its upper side. The direction
            // comes from both neighbours, so an index needs a point before and after it.
            var (along, up) = (at / 16f, Vector3.Normalize(Vector3.Cross(Vector3.UnitX, spine[at + 1] - spine[at - 1])));
            // The foot sits at 0.7 of the tail's radius, sunk in so that no gap opens. At index 4
            // the tail is 0.066 thick in radius and the spike's tip lies 0.139 from its centre
            // line; at index 13 these are 0.020 and 0.065.
            tail.Add(Spike(spine[at] + up * (Radius(along) * 0.7f), spine[at] + up * (Radius(along) + 0.085f - 0.05f * along),
                0.044f - 0.025f * along));
        }
        return Model.Of(GrowLegs(CargoTrousers.Shape(), 2200).Dyed(Dye.Main, Finish.Cloth), tail.FixedTo(Bone.Pelvis)).BothSides();
    }

    public static Model Feet()
    {
        // The toe is blended on first and the sole cut flat afterwards, so the added bulk cannot
        // reach below SoleDepth.
        var paw = Sneakers.Upper(0.012f).With(Fields.Ellipsoid(new(0, -0.055f, 0.11f), new(0.080f, 0.056f, 0.105f)), 0.03f)
            .Within(Fields.HalfSpace(new(0, -Skeleton.SoleDepth, 0), -Vector3.UnitY), 0.012f);
        var claws = new Model();
        // The outer claws start further back than the middle one, at Z 0.167 against 0.185, and
        // spread to 1.3 times their X.
        foreach (var x in (float[])[-0.046f, 0, 0.046f])
            claws.Tube([new(x, -0.060f, 0.185f - MathF.Abs(x) * 0.4f), new(x * 1.3f, -0.085f, 0.265f - MathF.Abs(x) * 0.5f)], t =>
                0.026f * (1.1f - t), 7);
        return Model.Of(Grow(On(Bone.FootR, paw), 0.009f, 900, 0.26f, Bone.FootR).Dyed(Dye.Main, Finish.Cloth),
            claws.Dyed(Dye.White, Finish.Satin).FixedTo(Bone.FootR)).BothSides();
    }

    /// <summary>The face looks out of the beast's mouth.</summary>
    public static Model Hood()
    {
        // The outline starts at X -0.1, well past the middle, so the mirrored halves leave one
        // open mouth. The half-space keeps the cut off the back of the hood.
        var mouth = Head.FrontShape(0.05f, new(-0.1f, -0.1f), new(0.108f, -0.1f), new(0.124f, 0.09f), new(0.112f, 0.205f), new(-0.1f, 0.21f))
            .Within(Fields.HalfSpace(new(0, 0, 0.03f), -Vector3.UnitZ), 0.03f);
        var plush = Fields.Join(0.05f, Fields.Ellipsoid(new(0, 0.160f, -0.012f), new(0.160f, 0.160f, 0.174f)),
            Fields.Ellipsoid(new(0, 0.070f, -0.015f), new(0.145f, 0.085f, 0.135f)),
            Fields.Ellipsoid(new(0, 0.262f, 0.110f), new(0.112f, 0.058f, 0.135f)), Fields.Ball(new(0.070f, 0.315f, 0.045f), 0.036f));
        var white = new Model().Ball(new(0.076f, 0.336f, 0.068f), new(0.034f), 10);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(0.022f, 0.215f), (0.062f, 0.190f), (0.090f, 0.140f)])
            white.Tube([new(x, 0.238f, z), new(x, 0.190f, z + 0.004f)], t => 0.019f * (1.1f - t), 6);
        // The second ball marks the snout, whose surface at that X and Y lies near Z 0.220.
        var black = new Model().Ball(new(0.080f, 0.340f, 0.092f), new(0.016f), 8).Ball(new(0.036f, 0.290f, 0.216f), new(0.011f), 6);
        return OnHead(Head.Sculpted(plush.Without(mouth, 0.014f), 0.008f, 1900).Dyed(Dye.Main, Finish.Cloth),
            Head.Sculpted(Hair.Crest(0.160f, 0.080f, 0.040f, 8, 42, 76, 110), 0.007f, 500).Dyed(Dye.Accent, Finish.Cloth),
            white.Dyed(Dye.White, Finish.Satin), black.Dyed(Dye.Black, Finish.Lacquer));
    }

    /// <summary>The right half of one.</summary>
    static Model Spike(Vector3 foot, Vector3 tip, float radius) =>
        new Model().Tube([foot, Vector3.Lerp(foot, tip, 0.5f), tip], t => radius * (1.08f - t), 8).Keep(p => p.X)
            .Dyed(Dye.Accent, Finish.Cloth);
}
