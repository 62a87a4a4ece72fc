using Dova.Audio;
using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>Lets a car be heard: tells its voice how it rides. Without a voice the car is silent.</summary>
public sealed class CarEffects : Component
{
    /// <summary>Sliding to the side as fast as this is heard in full.</summary>
    const float LoudestSlide = 8;

    /// <summary>Slower touches make no sound.</summary>
    const float SoftestHit = 1.5f;

    [Inject] readonly CarController car = null!;
    [Inject] readonly CollisionsHandler collisions = null!;
    [Inject] readonly CarIdentityData identity = null!;
    [Inject] readonly CarHealth health = null!;

    [Inject] readonly CarRespawnTrigger respawn = null!;

    CarVoice? voice;
    ParticleSystem? explosion;

    /// <summary>Gives the car its engine and all else that it sounds like.</summary>
    public void AddVoice() => voice = Owner.AddComponent<CarVoice>(added =>
        (added.Config, added.IsPlayer, added.RivalEngine) =
            (Assets.Require<CarVoiceConfig>("audio/CarVoiceConfig"), identity.IsPlayer, identity.Index));

    /// <summary>Gives the car the fire of its end.</summary>
    public void AddFire() => explosion = ParticleKit.Explosion(Owner);

    public void HearBoost() => voice?.Boost();

    protected override void OnEnable()
    {
        car.Landed += OnLanded;
        collisions.CollisionEntered += OnCollisionEntered;
        health.Exploded += OnExploded;
        respawn.Respawned += OnRespawned;
    }

    protected override void OnDisable()
    {
        car.Landed -= OnLanded;
        collisions.CollisionEntered -= OnCollisionEntered;
        health.Exploded -= OnExploded;
        respawn.Respawned -= OnRespawned;
    }

    protected override void OnUpdate()
    {
        if (voice == null)
            return;
        voice.Speed = car.Speed;
        voice.Throttle = car.AccelerationInput;
        voice.IsAirborne = !car.IsGrounded;
        voice.IsWrecked = health.IsExploded;
        voice.Slip = Numbers.Clamp01(MathF.Abs(car.Wheels[^1].LocalPhysicsVelocity.X) / LoudestSlide);
    }

    void OnExploded(DamageData damage)
    {
        explosion?.Play();
        voice?.Explode();
    }

    void OnRespawned(CarIdentityData identity) => voice?.Respawn();

    void OnLanded(float speed) => voice?.Land(speed);

    void OnCollisionEntered(in Contact contact)
    {
        if (contact.ClosingSpeed > SoftestHit)
            voice?.Collide(contact.ClosingSpeed);
    }
}
