namespace Dova.Engine.Animation;

/// <summary>
/// Poses a two-legged body by targets, after the late updates. Its bones are unturned when it stands upright, facing forward with
/// hanging limbs; the pelvis is a child of this object. Limbs never stretch: what is out of reach draws the trunk after it.
/// </summary>
public sealed class FullBodyIK : Component
{
    const int Rounds = 4;

    static readonly List<FullBodyIK> Live = [];

    /// <summary>The bones of the trunk, each a child of the one before.</summary>
    public Transform Pelvis = null!, Spine = null!, Chest = null!, Neck = null!, Head = null!;

    /// <summary>Arms hang on the chest, legs on the pelvis.</summary>
    public IKLimb LeftArm = new(), RightArm = new(), LeftLeg = new(), RightLeg = new();

    /// <summary>For the pelvis.</summary>
    public IKEffector Body = new();

    /// <summary>How chest and head are turned before hands and inertia draw on them; like the bone below when missing.</summary>
    public Transform? ChestAim, HeadAim;

    /// <summary>At 0 the back bends as far as the hands need; at 1 they move the whole trunk.</summary>
    public float SpineStiffness = 0.5f;

    /// <summary>How much of the hands' pull up or down reaches the pelvis.</summary>
    public float PullBodyVertical = 1;

    /// <summary>The share of the chest's turn that begins in the lower back.</summary>
    public float SpineTwistWeight = 0.5f;

    /// <summary>At 1 the head keeps its aim however the back is bent.</summary>
    public float HeadRotationWeight = 1;

    Vector3 restPosition, spineOffset, chestOffset, neckOffset;
    bool isMeasured;

    static FullBodyIK()
    {
        Attach();
        App.Resetting += () =>
        {
            Live.Clear();
            Attach();
        };

        static void Attach() => FrameLoop.Add(FramePhase.InverseKinematics, SolveAll);
    }

    /// <summary>In the world: how far the pelvis and the top of the back lag behind. <see cref="Inertia"/> writes them.</summary>
    internal Vector3 PelvisLag, ChestLag;

    /// <summary>Poses the body now.</summary>
    public void Solve()
    {
        Measure();
        var space = new IKSpace(Transform);
        var pelvis = new BonePose(restPosition, Quaternion.Identity);
        if (Body.Target is { } target)
            pelvis = new(Vector3.Lerp(restPosition, space.PositionOf(target), Body.PositionWeight),
                Quaternion.Slerp(Quaternion.Identity, space.RotationOf(target), Body.RotationWeight));
        pelvis.Position += space.Direction(PelvisLag);
        var aim = ChestAim == null ? pelvis.Rotation : space.RotationOf(ChestAim);
        var chest = ChestOn(pelvis, aim);
        chest = Bent(pelvis, chest, space.Direction(ChestLag));

        LeftArm.Aim(space, chest);
        RightArm.Aim(space, chest);
        LeftLeg.Aim(space, pelvis);
        RightLeg.Aim(space, pelvis);
        Shift(ref pelvis, ref chest, (LeftArm.RootStrain(space, chest) + RightArm.RootStrain(space, chest)
            + LeftLeg.RootStrain(space, pelvis) + RightLeg.RootStrain(space, pelvis)) / 2);
        for (var round = 0; round < Rounds && Ease(ref pelvis, ref chest); round++) { }

        var head = HeadAim == null ? aim : space.RotationOf(HeadAim);
        head = Quaternion.Slerp(chest.Rotation * Quaternion.Conjugate(aim) * head, head, HeadRotationWeight);
        var spine = Quaternion.Slerp(pelvis.Rotation, chest.Rotation, SpineTwistWeight);
        var neck = Quaternion.Slerp(chest.Rotation, head, 0.55f);
        Pelvis.SetLocalPose(pelvis.Position, pelvis.Rotation);
        Spine.LocalRotation = Quaternion.Conjugate(pelvis.Rotation) * spine;
        Chest.LocalRotation = Quaternion.Conjugate(spine) * chest.Rotation;
        Neck.LocalRotation = Quaternion.Conjugate(chest.Rotation) * neck;
        Head.LocalRotation = Quaternion.Conjugate(neck) * head;
        LeftArm.Solve(chest);
        RightArm.Solve(chest);
        LeftLeg.Solve(pelvis);
        RightLeg.Solve(pelvis);
    }

    protected internal override void OnEnable() => Live.Add(this);

    protected internal override void OnDisable() => Live.Remove(this);

    static void SolveAll()
    {
        foreach (var body in Live)
            if (body.IsAlive())
                body.Solve();
    }

    void Measure()
    {
        if (isMeasured)
            return;
        isMeasured = true;
        (restPosition, spineOffset) = (Pelvis.LocalPosition, Spine.LocalPosition);
        (chestOffset, neckOffset) = (Chest.LocalPosition, Neck.LocalPosition);
        foreach (var limb in (ReadOnlySpan<IKLimb>)[LeftArm, RightArm, LeftLeg, RightLeg])
            limb.Measure();
    }

    /// <summary>Gives way to the limbs, the hands last. False when none was strained.</summary>
    bool Ease(ref BonePose pelvis, ref BonePose chest)
    {
        var before = chest.Position;
        Shift(ref pelvis, ref chest, LeftLeg.Strain(pelvis));
        Shift(ref pelvis, ref chest, RightLeg.Strain(pelvis));
        chest = Bent(pelvis, chest, (LeftArm.Strain(chest) + RightArm.Strain(chest)) / 2 * (1 - SpineStiffness));
        var share = new Vector3(1, PullBodyVertical, 1);
        Shift(ref pelvis, ref chest, LeftArm.Strain(chest) * share);
        Shift(ref pelvis, ref chest, RightArm.Strain(chest) * share);
        return chest.Position != before;
    }

    static void Shift(ref BonePose pelvis, ref BonePose chest, Vector3 way)
    {
        pelvis.Position += way;
        chest.Position += way;
    }

    BonePose ChestOn(in BonePose pelvis, Quaternion turn) => new(
        pelvis.Place(spineOffset) + Vector3.Transform(chestOffset, Quaternion.Slerp(pelvis.Rotation, turn, SpineTwistWeight)), turn);

    /// <summary>The chest when the back is bent so that its top goes about this way.</summary>
    BonePose Bent(in BonePose pelvis, in BonePose chest, Vector3 way)
    {
        if (way == default)
            return chest;
        var back = chest.Place(neckOffset) - pelvis.Place(spineOffset);
        return ChestOn(pelvis, Rotations.FromTo(back, back + Vectors.ClampLength(way, back.Length() / 2)) * chest.Rotation);
    }
}
