using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.CharacterMeta;

/// <summary>Hands the rider to the simulation in a crash, and takes him back. While he is seated it knows nothing of him.</summary>
public sealed class RagdollController : Component
{
    public SceneEvent OnActivate = new();
    public bool autoInitialize = true;

    /// <summary>The share of the car's velocity, with the offset, that he leaves with.</summary>
    public float forceFactor = 0.3f;

    /// <summary>Along the car's right, up and forward.</summary>
    public Vector3 velocityOffset;

    List<RigidBody> rigidbodies = [];
    List<Collider> colliders = [];
    SceneObject? ragdollParent;
    (Transform Part, Vector3 Position, Quaternion Rotation)[] initialPoses = [];

    public bool IsActive { get; private set; }

    /// <summary>The trunk first.</summary>
    public IReadOnlyList<RigidBody> Bodies => rigidbodies;

    /// <summary>Takes his present seat and pose as those to come back to.</summary>
    public void Initialize()
    {
        rigidbodies = Owner.GetComponentsInChildren<RigidBody>(includeInactive: true);
        colliders = Owner.GetComponentsInChildren<Collider>(includeInactive: true);
        ragdollParent = Owner.Parent;
        initialPoses = [.. rigidbodies.Select(body => body.Transform).Prepend(Transform)
            .Select(part => (part, part.LocalPosition, part.LocalRotation))];
        SetPhysics(false);
    }

    public void ActivateRagdoll() => ActivateRagdoll(default, default, default, default);

    public void ActivateRagdoll(Vector3 velocity, Vector3 right, Vector3 up, Vector3 forward)
    {
        Owner.SetParent(null);
        SetPhysics(true);
        Throw(forceFactor * (velocity + right * velocityOffset.X + up * velocityOffset.Y + forward * velocityOffset.Z));
    }

    /// <summary>Sends him tumbling from where he is, also when he already lies about.</summary>
    public void Throw(Vector3 velocity)
    {
        OnActivate.Invoke();
        foreach (var body in rigidbodies)
            body.Velocity = velocity;
    }

    public void RecoverRagdoll()
    {
        SetPhysics(false);
        Owner.SetParent(ragdollParent, keepWorldPose: false);
        foreach (var (part, position, rotation) in initialPoses)
            part.SetLocalPose(position, rotation);
    }

    protected override void OnCreate()
    {
        if (autoInitialize)
            Initialize();
    }

    void SetPhysics(bool isOn)
    {
        IsActive = isOn;
        // A collider must never be without its own body, or it would join the car's. Joints come last, when the masses are known.
        if (isOn)
            Each(rigidbodies, "Rigidbody", static (body, _) => body.Enabled = true);
        Each(colliders, "Collider", static (collider, isOn) => collider.Enabled = isOn);
        Each(rigidbodies, "Rigidbody", static (body, isOn) => (body.IsKinematic, body.Enabled) = (!isOn, isOn));
    }

    void Each<T>(List<T> parts, string kind, Action<T, bool> change) where T : Component
    {
        foreach (var part in parts)
            if (part.IsAlive())
                change(part, IsActive);
            else
                Log.Error($"{kind} is null!", this);
    }
}
