/*
 * Makes a car invincible for a set time after each respawn. The respawn event starts SpareAsync,
 * which switches the protection on, waits and switches it off; Set keeps the health, the view
 * model and the rigid body in step. One cancellation source stands for the running spell.
 */
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.Engine.Tasks;

namespace Dova.Core.Cars;

/// <summary>Spares a car that has just come back: for a while nothing wrecks it and it passes through others.</summary>
public sealed class CarInvincibilitySystem(RespawnConfig config) : IInitializable, IDisposable
{
    [Inject] readonly CarHealth health = null!;
    [Inject] readonly CarViewModel viewModel = null!;
    [Inject] readonly CarRespawnTrigger respawnTrigger = null!;
    [Inject] readonly RigidBody rigidbody = null!;

    CancellationTokenSource? invincibilityCts;

    public void Initialize() => respawnTrigger.Respawned += OnRespawned;

    public void Dispose()
    {
        respawnTrigger.Respawned -= OnRespawned;
        invincibilityCts.SafeCancelAndDispose();
    }

    void OnRespawned(CarIdentityData car)
    {
        // Ends the earlier spell first, or its timer would cut the new one short: with 3 seconds
        // and a second respawn after 2, protection would stop 1 second later. Null before the
        // first respawn.
        invincibilityCts.SafeCancelAndDispose();
        invincibilityCts = new CancellationTokenSource();
        SpareAsync(invincibilityCts.Token).Forget(this);
    }

    async Task SpareAsync(CancellationToken cancellation)
    {
        // Runs before the first await, so the car is already protected when the event handler
        // returns.
        Set(true, config.InvincibilityExcludeCollisionLayers);
        await Wait.Seconds(config.InvincibilityTime, cancellation);
        Set(false, LayerMask.None);
    }

    void Set(bool isInvincible, LayerMask passedThrough)
    {
        health.IsInvincible = isInvincible;
        viewModel.IsInvincible.Value = isInvincible;
        rigidbody.ExcludeLayers = passedThrough;
    }
}
