using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Common;

namespace Dova.CharacterMeta;

/// <summary>Where a rider sits on a vehicle: it hands his body the targets that the vehicle has for it.</summary>
public sealed class CharacterRigSocket : Component
{
    public Inertia? inertia;
    public Transform? bodyTarget, chestAim, headAim;
    public float bodyWeight = 1;
    public float spineStiffness = 0.5f, pullBodyVertical = 1;
    public float spineTwistWeight = 0.5f;
    public float headRotationWeight = 1;
    public LimbTargets leftArm = new(), rightArm = new(), leftLeg = new(), rightLeg = new();

    /// <summary>The name of a bone for each body of <see cref="inertia"/>.</summary>
    public List<string> inertiaBodies = [];

    /// <summary>One who belongs to the same template, and sits here from the start.</summary>
    public SceneObject? startingRider;

    /// <summary>His also while he is thrown off.</summary>
    public SceneObject? Character { get; private set; }

    public FullBodyIK? Biped { get; private set; }

    public event Action? Bound;

    /// <summary>Destroys the rider before.</summary>
    public void BindCharacter(SceneObject? newCharacter)
    {
        if (Character.OrNull() is { } previous)
        {
            previous.SetActive(false);
            previous.SetParent(null);
            previous.Destroy();
        }
        (Character, Biped) = (newCharacter, newCharacter?.GetComponent<FullBodyIK>());
        if (newCharacter == null)
            return;
        newCharacter.SetParent(Owner, keepWorldPose: false);
        newCharacter.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        if (Biped == null)
            return;
        HandOver(Biped);
        Bound?.Invoke();
    }

    protected override void OnEnable()
    {
        if (Character == null && startingRider.IsAlive())
            BindCharacter(startingRider);
    }

    /// <summary>One who lies in the road is no child of the vehicle.</summary>
    protected override void OnDestroy() => Character?.Destroy();

    void HandOver(FullBodyIK biped)
    {
        (biped.Body.Target, biped.Body.PositionWeight, biped.Body.RotationWeight) = (bodyTarget, bodyWeight, bodyWeight);
        (biped.ChestAim, biped.HeadAim) = (chestAim, headAim);
        (biped.SpineStiffness, biped.PullBodyVertical) = (spineStiffness, pullBodyVertical);
        (biped.SpineTwistWeight, biped.HeadRotationWeight) = (spineTwistWeight, headRotationWeight);
        leftArm.ApplyTo(biped.LeftArm);
        rightArm.ApplyTo(biped.RightArm);
        leftLeg.ApplyTo(biped.LeftLeg);
        rightLeg.ApplyTo(biped.RightLeg);
        if (inertia == null)
            return;
        inertia.IK = biped;
        foreach (var (body, name) in inertia.Bodies.Zip(inertiaBodies))
            body.Bone = biped.Transform.FindRecursively(name) ?? body.Bone;
    }
}

/// <summary>What a vehicle wants of one arm or leg; <see cref="IKLimb"/> says what each value does.</summary>
public sealed class LimbTargets
{
    public Transform? target, rootTarget, goal;
    public float weight = 1, rotationWeight = 1, rootWeight, goalWeight = 1;
    public float pull = 1, pushParent, push, reach;

    public void ApplyTo(IKLimb limb)
    {
        (limb.Effector.Target, limb.Effector.PositionWeight, limb.Effector.RotationWeight) = (target, weight, rotationWeight);
        (limb.RootEffector.Target, limb.RootEffector.PositionWeight) = (rootTarget, rootWeight);
        (limb.BendGoal, limb.BendWeight) = (goal, goalWeight);
        (limb.Pull, limb.PushParent, limb.Push, limb.Reach) = (pull, pushParent, push, reach);
    }
}
