/*
 * Holds the rest position of each joint as an offset from its parent, and creates the scene
 * objects that carry them. RightSide lists the middle and the right; BuildLinks mirrors it into a
 * table indexed by bone, which Parent and Offset read. Pose walks the same links to find joints,
 * and Limbs uses the lengths to bend arms and legs.
 */
using Dova.Engine;

namespace Dova.Art.Riders;

/// <summary>Joint positions of the rider standing upright with hanging arms: x right, y up, z forward.</summary>
public static class Skeleton
{
    public static readonly Vector3 PelvisHeight = new(0, 0.845f, 0);

    public const float ThighLength = 0.345f;
    public const float ShinLength = 0.355f;
    public const float UpperArmLength = 0.240f;
    public const float ForearmLength = 0.225f;
    /// <summary>
    /// From the foot joint down to the sole. The joint stands at 0.845 - 0.045 - 0.345 - 0.355 =
    /// 0.100, so the sole ends 2 mm above zero.
    /// </summary>
    public const float SoleDepth = 0.098f;

    /// <summary>
    /// The pelvis is its own parent, so code that climbs the chain must stop there itself.
    /// </summary>
    static readonly (Bone Bone, Bone Parent, Vector3 Offset)[] RightSide =
    [
        (Bone.Pelvis, Bone.Pelvis, Vector3.Zero),
        (Bone.Spine, Bone.Pelvis, new(0, 0.085f, 0)),
        (Bone.Chest, Bone.Spine, new(0, 0.125f, 0)),
        (Bone.Neck, Bone.Chest, new(0, 0.195f, -0.012f)),
        (Bone.Head, Bone.Neck, new(0, 0.062f, 0.012f)),
        (Bone.Tail, Bone.Head, new(0, 0.267f, -0.158f)),
        (Bone.ShoulderR, Bone.Chest, new(0.045f, 0.150f, 0)),
        (Bone.UpperArmR, Bone.ShoulderR, new(0.122f, 0, 0)),
        (Bone.ForearmR, Bone.UpperArmR, new(0, -UpperArmLength, 0)),
        (Bone.HandR, Bone.ForearmR, new(0, -ForearmLength, 0)),
        (Bone.FingersR, Bone.HandR, new(0, -0.092f, 0)),
        (Bone.ThighR, Bone.Pelvis, new(0.088f, -0.045f, 0)),
        (Bone.ShinR, Bone.ThighR, new(0, -ThighLength, 0)),
        (Bone.FootR, Bone.ShinR, new(0, -ShinLength, 0))
    ];

    /// <summary>
    /// Needs RightSide filled, so it must stay below it.
    /// </summary>
    static readonly (Bone Parent, Vector3 Offset)[] Links = BuildLinks();

    public static Bone Parent(Bone bone) => Links[(int)bone].Parent;

    public static Vector3 Offset(Bone bone) => Links[(int)bone].Offset;

    static (Bone, Vector3)[] BuildLinks()
    {
        var links = new (Bone, Vector3)[Bones.Count];
        foreach (var (bone, parent, offset) in RightSide)
        {
            links[(int)bone] = (parent, offset);
            // A left bone is numbered right after its twin: UpperArmL hangs on ShoulderL at x =
            // -0.122.
            if (bone.IsPaired())
                links[(int)bone + 1] = (parent.OnSide(true), offset with { X = -offset.X });
        }
        return links;
    }

    /// <summary>Creates the bones under an object, nested, named as in <see cref="Bone"/>.</summary>
    public static Transform[] CreateBones(SceneObject owner)
    {
        var bones = new Transform[Bones.Count];
        foreach (var bone in Enum.GetValues<Bone>())
        {
            // A parent must come before its children in Bone, or its entry is still null here.
            bones[(int)bone] = new SceneObject(bone.ToString(), bone == Bone.Pelvis ? owner : bones[(int)Parent(bone)].Owner).Transform;
            bones[(int)bone].LocalPosition = bone == Bone.Pelvis ? PelvisHeight : Offset(bone);
        }
        return bones;
    }
}
