using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>How far each place of the figure moves to become a woman or a man.</summary>
public static class BodyShaping
{
    /// <summary>How much wider (x) and deeper (z) the flesh around a bone is.</summary>
    static readonly (Bone Bone, Vector2 Female, Vector2 Male)[] Girths =
    [
        (Bone.Pelvis, new(0.07f, 0.04f), new(-0.01f, 0)),
        (Bone.Spine, new(-0.17f, -0.12f), new(0.04f, 0.04f)),
        (Bone.Chest, new(-0.12f, -0.06f), new(0.11f, 0.08f)),
        (Bone.ShoulderR, new(-0.06f, -0.14f), new(0.05f, 0.14f)),
        (Bone.UpperArmR, new(-0.17f, -0.17f), new(0.14f, 0.14f)),
        (Bone.ForearmR, new(-0.12f, -0.12f), new(0.08f, 0.08f)),
        (Bone.ThighR, new(0.02f, 0.02f), new(0.02f, 0.02f)),
        (Bone.ShinR, new(-0.08f, -0.08f), new(0.03f, 0.03f)),
    ];

    static readonly Bone[] AllBones = Enum.GetValues<Bone>();

    /// <param name="snugness">Below 1 the surface follows only so much of what is slimmer than the figure, as loose cloth does.</param>
    public static Vector3 At(Vector3 point, BodyBuild build, float snugness)
    {
        var right = point with { X = MathF.Abs(point.X) };
        var skin = SkinWeights.At(right, AllBones);
        var way = Around(skin.Bone0) * skin.Weight0 + Around(skin.Bone1) * skin.Weight1
            + Around(skin.Bone2) * skin.Weight2 + Around(skin.Bone3) * skin.Weight3;
        if (build == BodyBuild.Female)
        {
            var bust = 1 - Curve.SmoothStep(0, 0.085f, Vector3.Distance(right, Figure.Point(Bone.Chest, 0.055f, 0.075f, 0.095f)));
            way += Vector3.Transform(Vector3.UnitZ, Figure.Modelled[Bone.Chest]) * (0.026f * bust);
        }
        // Gloves and shoes have one size, and the two halves must meet.
        var fromEnds = MathF.Min(Vector3.Distance(right, Figure.Joint(Bone.HandR)), Vector3.Distance(right, Figure.Joint(Bone.FootR)));
        way *= Curve.SmoothStep(0.08f, 0.2f, fromEnds);
        return way with { X = way.X * Math.Clamp(point.X / 0.03f, -1, 1) };

        Vector3 Around(int index)
        {
            var bone = (Bone)index;
            var (_, female, male) = Array.Find(Girths, entry => entry.Bone == bone);
            var girth = build == BodyBuild.Female ? female : male;
            girth = Vector2.Max(girth, girth * snugness);
            var local = Figure.SeenFrom(bone)(right);
            return Vector3.Transform(new Vector3(local.X * girth.X, 0, local.Z * girth.Y), Figure.Modelled[bone]);
        }
    }
}
