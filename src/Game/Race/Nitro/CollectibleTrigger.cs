using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Tasks;

namespace Dova.Core.Levels;

/// <summary>Something to pick up. Rivals take nothing away from the player; after his touch it is gone for a while.</summary>
public sealed class CollectibleTrigger : Component, ICarPhysicalTrigger, ITriggerListener
{
    public SceneEvent OnPlayerTriggerEntered = new();
    public SceneEvent OnBotTriggerEntered = new();

    /// <summary>It is back.</summary>
    public SceneEvent OnCooldown = new();
    public float cooldown;

    bool isCooldownActive;

    public event Action<CarIdentityData>? TriggerEntered;

    event Action<CarIdentityData>? ICarPhysicalTrigger.TriggerExited
    {
        add { }
        remove { }
    }

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (isCooldownActive || other.Body?.GetComponent<CarIdentityComponent>()?.Data is not { } car)
            return;
        if (car.IsPlayer)
        {
            OnPlayerTriggerEntered.Invoke();
            CoolDownAsync().Forget(this);
        }
        else
        {
            OnBotTriggerEntered.Invoke();
        }
        TriggerEntered?.Invoke(car);
    }

    async Task CoolDownAsync()
    {
        if (cooldown <= 0)
            return;
        isCooldownActive = true;
        await Wait.Seconds(cooldown, DestroyToken);
        isCooldownActive = false;
        OnCooldown.Invoke();
    }
}
