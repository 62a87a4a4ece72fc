using Dova.CarPhysics;
using Dova.Engine.Injection;

namespace Dova.Core.Cars;

/// <summary>Whether a car is riding or wrecked. Everything that reacts to a crash listens here.</summary>
public sealed class CarHealth
{
    [Inject] readonly BaseController controller = null!;
    [Inject] readonly CarTrackController trackController = null!;
    [Inject] readonly CarIdentityData identityData = null!;

    public event Action<DamageData>? Exploded;

    /// <summary>Listeners still see a wreck.</summary>
    public event Action? Recovered;

    public bool IsExploded { get; private set; }

    /// <summary>Nothing wrecks it.</summary>
    public bool IsInvincible { get; set; }

    public void Explode(object? damageSource)
    {
        if (IsExploded || IsInvincible)
            return;
        controller.IsActive = false;
        trackController.IsActive = false;
        IsExploded = true;
        Exploded?.Invoke(new DamageData(identityData, damageSource));
    }

    public void Recover()
    {
        Recovered?.Invoke();
        controller.IsActive = true;
        trackController.IsActive = true;
        IsExploded = false;
    }
}
