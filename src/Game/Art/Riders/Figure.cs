using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>
/// The body that clothes are sculpted around. It is modelled in a half crouch with raised arms,
/// halfway between riding and standing, so no joint ever bends far from its modelled shape.
/// </summary>
public static class Figure
{
    public static readonly Pose Modelled = new Pose { PelvisPosition = new(0, 0.75f, 0) }
        .Turned(Bone.Pelvis, 15).Turned(Bone.Spine, 20).Turned(Bone.Chest, 25).Turned(Bone.Neck, 15).Turned(Bone.Head, 5)
            .Turned(Bone.Tail, 5)
        .Turned(Bone.ShoulderR, 22, 0, 6)
        .Turned(Bone.UpperArmR, -38, 0, 48).Turned(Bone.ForearmR, -72, -20, 25).Turned(Bone.HandR, -72, -20, 25)
            .Turned(Bone.FingersR, -72, -20, 25)
        .Turned(Bone.ThighR, -42, 10, 14).Turned(Bone.ShinR, 14, 8, 4).Turned(Bone.FootR, 0, 8, 0);

    /// <summary>What carries a top.</summary>
    public static readonly Bone[] TrunkBones =
        [Bone.Pelvis, Bone.Spine, Bone.Chest, Bone.Neck, Bone.ShoulderR, Bone.UpperArmR, Bone.ForearmR, Bone.ThighR];

    /// <summary>What carries trousers.</summary>
    public static readonly Bone[] LegBones = [Bone.Pelvis, Bone.Spine, Bone.ThighR, Bone.ShinR];

    public static Vector3 Point(Bone bone, float x, float y, float z) => Vector3.Transform(new Vector3(x, y, z), Modelled.Frame(bone));

    public static Vector3 Joint(Bone bone) => Modelled.Joint(bone);

    public static Field On(Bone bone, Field local) => local.Placed(Modelled.Frame(bone));

    /// <summary>A point of the modelled figure seen from a bone: y runs up the limb, z faces forward.</summary>
    public static Func<Vector3, Vector3> SeenFrom(Bone bone)
    {
        Matrix4x4.Invert(Modelled.Frame(bone), out var inverse);
        return p => Vector3.Transform(p, inverse);
    }

    public static Matrix4x4[] BindPoses()
    {
        var poses = new Matrix4x4[Bones.Count];
        for (var bone = 0; bone < poses.Length; bone++)
            Matrix4x4.Invert(Modelled.Frame((Bone)bone), out poses[bone]);
        return poses;
    }

    public static Model Grow(Field half, float cell, int triangles, float margin, params Bone[] bones)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (var bone in Enum.GetValues<Bone>().Where(b => !b.IsLeft() && (bones.Contains(b) || bones.Contains(Skeleton.Parent(b)))))
        {
            low = Vector3.Min(low, Joint(bone));
            high = Vector3.Max(high, Joint(bone));
        }
        return Sculpt.Half(half, low - new Vector3(margin), high + new Vector3(margin), cell, triangles)
            .Each((ref v) => v.Skin = SkinWeights.At(v.Position, bones));
    }

    /// <summary>Down to the ankles, which no foot bends.</summary>
    public static Model GrowLegs(Field half, int triangles) =>
        Grow(half, 0.0100f, triangles, 0.17f, [.. LegBones, Bone.FootR]).CarriedBy(LegBones);

    public static Model CarriedBy(this Model model, Bone[] bones) => model.Each((ref v) => v.Skin = SkinWeights.At(v.Position, bones));

    /// <summary>Puts parts that were made in a bone's own space onto that bone.</summary>
    public static Model FixedTo(this Model model, Bone bone) => model.Placed(Modelled.Frame(bone)).OnBone((int)bone);

    /// <summary>The right halves of what sits on the head, made in its space, as a whole.</summary>
    public static Model OnHead(params Model[] parts) => Model.Of(parts).FixedTo(Bone.Head).BothSides();

    public static Model BothSides(this Model half) =>
        Model.Of(half, half.Mirrored().Each((ref v) => v.Skin = v.Skin.Renamed(Bones.Mirrored)));
}
