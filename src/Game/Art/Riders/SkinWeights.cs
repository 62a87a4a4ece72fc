/*
 * Decides how strongly each bone pulls a point of a mesh. Flesh describes the body as capsules in
 * bone space, and Placed holds them on both sides in the modelled pose, so At expects points in
 * that same space. At measures the distance to each capsule and gives weight to the nearest and to
 * those hardly farther.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>Shares a point between the bones whose flesh is nearest. Every garment uses the same rule, so layers move together.</summary>
public static class SkinWeights
{
    /// <summary>Narrower under the arms: a sleeve that stayed with the chest would sink into the arm when that comes down.</summary>
    const float BlendDistance = 0.075f, ArmpitBlendDistance = 0.04f;

    static readonly Vector3 Armpit = Figure.Point(Bone.Chest, 0.20f, 0.04f, -0.02f);

    /// <summary>
    /// Radii are subtracted from the distance, so a thick part reaches farther than a thin one.
    /// Bone.Tail has no flesh and gets no weight here.
    /// </summary>
    static readonly (Bone Bone, Vector3 From, Vector3 To, float Radius)[] Flesh =
    [
        (Bone.Pelvis, new(-0.06f, 0.01f, -0.01f), new(0.06f, 0.01f, -0.01f), 0.095f),
        (Bone.Spine, new(-0.03f, 0.06f, 0), new(0.03f, 0.06f, 0), 0.105f),
        (Bone.Chest, new(-0.06f, 0.08f, 0), new(0.06f, 0.08f, 0), 0.105f),
        (Bone.Neck, new(0, 0.02f, 0), new(0, 0.05f, 0), 0.055f),
        (Bone.Head, new(0, 0.10f, 0), new(0, 0.16f, 0), 0.12f),
        (Bone.ShoulderR, new(0.03f, 0, 0), new(0.10f, 0, 0), 0.058f),
        (Bone.UpperArmR, new(0, -0.035f, 0), new(0, -0.24f, 0), 0.050f),
        (Bone.ForearmR, Vector3.Zero, new(0, -0.225f, 0), 0.046f),
        (Bone.HandR, new(0, -0.02f, 0), new(0, -0.085f, 0), 0.040f),
        (Bone.FingersR, new(-0.01f, -0.015f, 0), new(-0.05f, -0.03f, 0), 0.030f),
        (Bone.ThighR, new(0, -0.07f, 0), new(0, -0.345f, 0), 0.075f),
        (Bone.ShinR, Vector3.Zero, new(0, -0.355f, 0), 0.058f),
        (Bone.FootR, new(0, -0.04f, -0.03f), new(0, -0.06f, 0.12f), 0.045f)
    ];

    static readonly (Bone Bone, Vector3 From, Vector3 To, float Radius)[] Placed = [.. Flesh.SelectMany(BothSides)];

    /// <summary>
    /// Naming a right bone allows its left twin too. At least one of the allowed bones must have
    /// flesh, as the others are measured against the nearest.
    /// </summary>
    public static BoneWeight At(Vector3 point, Bone[] allowed)
    {
        Span<float> distances = stackalloc float[Bones.Count];
        // Bones that are skipped stay this far away and end with weight 0.
        distances.Fill(float.MaxValue);
        var nearest = float.MaxValue;
        foreach (var (bone, from, to, radius) in Placed)
        {
            if (!allowed.Contains(bone) && !allowed.Contains((Bone)Bones.Mirrored((int)bone)))
                continue;
            var axis = to - from;
            // Clamping keeps the closest point between the capsule's ends.
            var along = Math.Clamp(Vector3.Dot(point - from, axis) / axis.LengthSquared(), 0, 1);
            distances[(int)bone] = Vector3.Distance(point, from + axis * along) - radius;
            nearest = MathF.Min(nearest, distances[(int)bone]);
        }
        // With x made positive, one armpit serves both sides. The blend is 4 cm up to 5 cm from it
        // and widens to 7.5 cm at 14 cm.
        var fromArmpit = Vector3.Distance(point with { X = MathF.Abs(point.X) }, Armpit);
        var blend = float.Lerp(ArmpitBlendDistance, BlendDistance, Curve.SmoothStep(0.05f, 0.14f, fromArmpit));
        for (var i = 0; i < distances.Length; i++)
        {
            // The nearest bone gets 1. With a blend of 0.075, one that is 0.03 farther gets 0.6,
            // squared 0.36; squaring lets the influence fade out without a crease.
            var closeness = MathF.Max(0, 1 - (distances[i] - nearest) / blend);
            distances[i] = closeness * closeness;
        }
        return BoneWeights.Strongest(distances);
    }

    static IEnumerable<(Bone, Vector3, Vector3, float)> BothSides((Bone Bone, Vector3 From, Vector3 To, float Radius) part)
    {
        var start = Vector3.Transform(part.From, Figure.Modelled.Frame(part.Bone));
        var end = Vector3.Transform(part.To, Figure.Modelled.Frame(part.Bone));
        yield return (part.Bone, start, end, part.Radius);
        if (part.Bone.IsPaired())
            yield return (part.Bone + 1, start with { X = -start.X }, end with { X = -end.X }, part.Radius);
    }
}
