using Dova.Engine;

namespace Dova.Art.Riders;

/// <summary>Where every bone points. Turns are kept in the rider's own space, not relative to the parent bone.</summary>
public sealed class Pose
{
    readonly Quaternion[] turns = [.. Enumerable.Repeat(Quaternion.Identity, Bones.Count)];

    public Vector3 PelvisPosition { get; set; } = Skeleton.PelvisHeight;

    public Quaternion this[Bone bone]
    {
        get => turns[(int)bone];
        set => turns[(int)bone] = Quaternion.Normalize(value);
    }

    public Vector3 Joint(Bone bone)
    {
        if (bone == Bone.Pelvis)
            return PelvisPosition;
        var parent = Skeleton.Parent(bone);
        return Joint(parent) + Vector3.Transform(Skeleton.Offset(bone), this[parent]);
    }

    public Matrix4x4 Frame(Bone bone) => Matrix4x4.CreateFromQuaternion(this[bone]) * Matrix4x4.CreateTranslation(Joint(bone));

    /// <summary>Turns a bone and, with mirrored angles, its twin on the left.</summary>
    public Pose Turned(Bone bone, float pitch, float yaw = 0, float roll = 0)
    {
        this[bone] = Rotations.Euler(pitch, yaw, roll);
        if (bone.IsPaired())
            this[bone + 1] = Rotations.Euler(pitch, -yaw, -roll);
        return this;
    }
}
