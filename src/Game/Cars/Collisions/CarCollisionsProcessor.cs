using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;

namespace Dova.Core.Cars;

/// <summary>Decides what a touch does to a car, and which touches don't count.</summary>
public sealed class CarCollisionsProcessor(CarCollisionsConfig config) : IInitializable, IPostFixedTickable, IDisposable, IContactModifier
{
    /// <summary>Standing things that face along the road more than this are seams and steps, not walls.</summary>
    const float RoadCollisionFilterDotThresh = 0.3f;

    [Inject] readonly CollisionsHandler collisions = null!;
    [Inject] readonly CarTrackController trackController = null!;
    [Inject] readonly CarHealth health = null!;
    [Inject] readonly CarController carController = null!;
    [Inject] readonly RigidBody body = null!;
    [Inject] readonly Transform transform = null!;
    [Inject] readonly CarIdentityData identity = null!;

    // What the simulation may read while it runs.
    Vector3 carForward;
    Vector3 trackForward;
    bool isGrounded;
    bool isRetired;

    /// <summary>The player's car wrecked another one.</summary>
    public event Action? PlayerOtherCarCollided;

    /// <summary>The car breaks through what can be broken.</summary>
    public bool DestroyObstacles { get; set; }

    /// <summary>The body that the car drives through, or 0.</summary>
    public int CurrentPenetrationBodyId { get; set; }

    /// <summary>The deck of the ramp that the car is beside, which lets its body by; none elsewhere.</summary>
    public Collider? PassedRamp { get; set; }

    public CarController CarController => carController;

    public void Initialize()
    {
        collisions.CollisionEntered += OnCollisionEntered;
        collisions.CollisionMessageReceived += OnHitReported;
        body.ContactModifier = this;
    }

    public void Dispose()
    {
        collisions.CollisionEntered -= OnCollisionEntered;
        collisions.CollisionMessageReceived -= OnHitReported;
        body.ContactModifier = null;
    }

    /// <summary>The car's race is over: it wrecks nobody any more.</summary>
    public void Retire() => isRetired = true;

    public void PostFixedTick()
    {
        carForward = transform.Forward;
        trackForward = trackController.TrackForward;
        isGrounded = carController.IsGrounded;
    }

    void IContactModifier.Modify(ref ModifiableContact contact)
    {
        if (contact.OtherBody is { } other)
        {
            // Nitro looks out for one thing ahead, but a car may break two at once.
            if (other.Id == CurrentPenetrationBodyId || DestroyObstacles && other.GetComponent<IDestructibleDeathObstacle>() != null)
                contact.RemoveImpulse();
        }
        else if (contact.Other == PassedRamp || isGrounded && IsSeam(contact.Normal))
        {
            contact.IgnoreAll();
        }
    }

    bool IsSeam(Vector3 normal) => MathF.Abs(Vector3.Dot(trackForward, normal)) > RoadCollisionFilterDotThresh
        && MathF.Abs(Vector3.Dot(carForward, normal)) > RoadCollisionFilterDotThresh;

    void OnCollisionEntered(in Contact contact) =>
        contact.OtherObject.GetComponent<CollisionsHandler>()?.OnCollisionMessage(this, contact);

    void OnHitReported(object? sender, in Contact contact)
    {
        switch (sender)
        {
            case IDestructibleDeathObstacle obstacle when DestroyObstacles:
                obstacle.Destruct(body.Position, body.Velocity);
                break;
            case IDeathObstacle:
                health.Explode(sender);
                break;
            case SoftObstacle obstacle:
                obstacle.HandleCarCollision(contact);
                break;
            case CarCollisionsProcessor other when identity.IsPlayer && !isRetired:
                Ram(other, contact);
                break;
        }
    }

    /// <summary>The player wrecks a rival. No rival ever wrecks the player.</summary>
    /// <param name="contact">As the other car feels it.</param>
    void Ram(CarCollisionsProcessor other, in Contact contact)
    {
        if (!DestroyObstacles)
        {
            var speed = OwnApproach(contact);
            if (speed > config.DestabilizeCollisionSpeedThresh)
            {
                other.trackController.Destabilize(config.DestabilizationTimer);
                other.body.AddForce(contact[0].Normal * (speed * config.DestabilizationForceMult), ForceMode.VelocityChange);
            }
            if (speed <= config.DestructionCollisionSpeedThresh)
                return;
        }
        PlayerOtherCarCollided?.Invoke();
        other.health.Explode(this);
    }

    /// <summary>
    /// How fast this car came at the other one, which is all that it answers for: whoever rides into its back or its side does that himself.
    /// </summary>
    float OwnApproach(in Contact contact)
    {
        // From before the impact: afterwards both are equally fast.
        var (own, others) = (contact.Velocity + contact.RelativeVelocity, contact.Velocity);
        // Along the road the faster one closes the gap; across it each has his own part. In a bend the road ahead already leads elsewhere.
        var along = Vector3.TransformNormal(Vector3.UnitZ, trackController.CurrentTrackPoint.WorldFromSegment);
        var shared = along * Math.Min(Vector3.Dot(own, along), Vector3.Dot(others, along));
        return Math.Clamp(Vector3.Dot(own - shared, contact[0].Normal), 0, contact.ClosingSpeed);
    }
}
