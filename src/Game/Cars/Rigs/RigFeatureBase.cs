using Dova.CarPhysics;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>A feature that knows its car and, until it says otherwise, does nothing.</summary>
public abstract class RigFeatureBase : IRigFeature
{
    protected CarController carController = null!;
    protected CarTrackController trackController = null!;
    protected Animator? animator;
    protected RigState rigState = null!;
    protected RigContext context = null!;

    /// <summary>What a lean answers to: nothing in the air or while the rider pushes off.</summary>
    protected float LeanSteering => carController.IsGrounded && !rigState.IsPushing ? carController.SteeringInput : 0;

    public virtual void Initialize(RigContext context)
    {
        this.context = context;
        carController = context.Car;
        trackController = context.Track;
        animator = context.Animator;
        rigState = context.State;
    }

    public virtual void LateUpdate() { }

    public virtual void OnEnable() { }

    public virtual void OnDisable() { }

    public virtual void OnDamage(DamageData damageData) { }

    public virtual void OnRecover() { }

    public virtual void ResetOnRespawn() { }
}
