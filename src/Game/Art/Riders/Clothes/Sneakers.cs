/*
 * Builds the right shoe from an upper, a sole and laces, all shaped in the space of the foot bone,
 * and mirrors it at the end. Upper returns a bare field that still has to be put on the foot,
 * while Sole and Laces return models already placed and dyed.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Sneakers
{
    const float SoleTop = -0.062f;

    public static Model Create()
    {
        var upper = Grow(On(Bone.FootR, Upper(0)), 0.0078f, 1000, 0.22f, Bone.FootR);
        var fromFoot = SeenFrom(Bone.FootR);
        var (shaft, rest) = upper.Split(p => fromFoot(p).Y - 0.012f);
        var (toe, body) = rest.Split(p => fromFoot(p).Z - 0.125f + fromFoot(p).Y * 0.5f);
        return Model.Of(
            shaft.Dyed(Dye.Trim, Finish.Cloth),
            toe.Dyed(Dye.Trim, Finish.Plastic),
            body.Dyed(Dye.Main, Finish.Plastic),
            Sole(), Laces()).BothSides();
    }

    /// <summary>
    /// The order matters: the ankle opening is cut before inflating and so moves with the leather,
    /// while the underside is cut afterwards and stays at -0.085 for any thickness. That is 0.023
    /// below SoleTop, so upper and sole overlap.
    /// </summary>
    public static Field Upper(float leather) => Fields.Join(0.035f,
        Fields.Ellipsoid(new(0.002f, -0.052f, 0.105f), new(0.054f, 0.043f, 0.088f)),
        Fields.Ellipsoid(new(0, -0.045f, -0.012f), new(0.050f, 0.060f, 0.072f)),
        Fields.Limb(new(0, -0.03f, 0.004f), new(0, 0.020f, -0.004f), 0.052f, 0.050f))
        .Within(Fields.HalfSpace(new(0, 0.030f, 0), new Vector3(0, 1, -0.15f)), 0.010f)
        .Inflated(leather)
        .Within(Fields.HalfSpace(new(0, -0.085f, 0), -Vector3.UnitY), 0.004f);

    public static Model Sole() => Grow(On(Bone.FootR, SoleShape()), 0.0078f, 600, 0.22f, Bone.FootR).Dyed(Dye.Sole, Finish.Rubber);

    static Field SoleShape()
    {
        Field plan = p =>
        {
            var width = Curve.Sample(p.Z, (-0.09f, 0.050f), (-0.02f, 0.050f), (0.05f, 0.050f), (0.12f, 0.063f), (0.20f, 0.050f));
            // A rectangle with corners rounded by 0.05: the sole runs from z -0.089 to 0.201, and
            // its edge lies where x equals the width.
            var ends = new Vector2(MathF.Max(MathF.Abs(p.Z - 0.056f) - 0.095f, 0), MathF.Max(MathF.Abs(p.X) - width + 0.05f, 0))
                .Length() - 0.05f;
            return ends;
        };
        Field layers = p =>
        {
            var top = SoleTop + 0.016f * Curve.SmoothStep(0.12f, 0.20f, p.Z) + 0.010f * Curve.SmoothStep(-0.02f, -0.08f, p.Z);
            var bottom = -Skeleton.SoleDepth + 0.020f * Curve.SmoothStep(0.13f, 0.22f, p.Z);
            return MathF.Max(p.Y - top, bottom - p.Y);
        };
        return plan.Within(layers, 0.009f);
    }

    public static Model Laces()
    {
        var laces = new Model();
        for (var row = 0; row < 3; row++)
        {
            // The rows step down and forward along the foot: y is -0.002, -0.015 and -0.028.
            var y = -0.002f - row * 0.013f;
            var z = 0.058f + row * 0.021f;
            laces.Add(new Model().Tube(Curve.Through(3, new Vector3(-0.026f, y - 0.008f, z), new(0, y + 0.002f, z + 0.003f),
                new(0.026f, y - 0.008f, z)), 0.0058f, 5));
        }
        return laces.Dyed(Dye.White, Finish.Cloth).FixedTo(Bone.FootR);
    }
}
