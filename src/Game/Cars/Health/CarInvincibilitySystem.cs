using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;

namespace Dova.Core.Cars;

/// <summary>Spares a car that has just come back: for a while nothing wrecks it and it passes through others.</summary>
public sealed class CarInvincibilitySystem(RespawnConfig config) : IInitializable, ITickable, IDisposable
{
    [Inject] readonly CarHealth health = null!;
    [Inject] readonly CarViewModel viewModel = null!;
    [Inject] readonly CarRespawnTrigger respawnTrigger = null!;
    [Inject] readonly RigidBody rigidbody = null!;

    double sparedUntil = double.PositiveInfinity;

    public void Initialize()
    {
        respawnTrigger.Respawned += OnRespawned;
        health.Exploded += OnExploded;
    }

    public void Dispose()
    {
        respawnTrigger.Respawned -= OnRespawned;
        health.Exploded -= OnExploded;
    }

    public void Tick()
    {
        if (Time.Now < sparedUntil)
            return;
        sparedUntil = double.PositiveInfinity;
        Set(false, LayerMask.None);
    }

    /// <summary>Or whoever wrecked it would push it along in front of him.</summary>
    void OnExploded(DamageData damage) => rigidbody.ExcludeLayers |= LayerMask.OfLayer(GameLayers.Car);

    void OnRespawned(CarIdentityData car)
    {
        sparedUntil = Time.Now + config.InvincibilityTime;
        Set(true, config.InvincibilityExcludeCollisionLayers);
    }

    void Set(bool isInvincible, LayerMask passedThrough)
    {
        health.IsInvincible = isInvincible;
        viewModel.IsInvincible.Value = isInvincible;
        rigidbody.ExcludeLayers = passedThrough;
    }
}
