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

    public void Initialize() => respawnTrigger.Respawned += OnRespawned;

    public void Dispose() => respawnTrigger.Respawned -= OnRespawned;

    public void Tick()
    {
        if (Time.Now < sparedUntil)
            return;
        sparedUntil = double.PositiveInfinity;
        Set(false, LayerMask.None);
    }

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
