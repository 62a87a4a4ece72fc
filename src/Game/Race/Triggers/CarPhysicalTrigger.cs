/*
 * Turns collider contacts into events about cars. Both enter and exit pass through Accepts, which
 * finds the car's identity through the collider's body and applies the active, once and
 * player-only settings. Accepted contacts raise the code events first, then the scene event.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Levels;

public interface ICarPhysicalTrigger
{
    event Action<CarIdentityData>? TriggerEntered;
    event Action<CarIdentityData>? TriggerExited;
}

/// <summary>Tells which car enters and leaves the trigger colliders of its object.</summary>
public sealed class CarPhysicalTrigger : Component, ICarPhysicalTrigger, ITriggerListener
{
    public SceneEvent OnTriggerEntered = new();
    public SceneEvent OnTriggerExited = new();
    public bool checkPlayerCarOnly;

    /// <summary>Spent after the first car that counts.</summary>
    public bool once;

    /// <summary>
    /// Set by an accepted exit as well as an entry, and never reset. With once, the exit of the
    /// very car that entered is therefore refused.
    /// </summary>
    bool isTriggered;
    bool isActive = true;

    public event Action<CarIdentityData>? TriggerEntered;
    public event Action<CarIdentityData>? TriggerExited;

    /// <summary>With the place of the car's body.</summary>
    public event Action<CarIdentityData, Transform>? TriggerWithPositionEntered;

    public void SetActive(bool isActive) => this.isActive = isActive;

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (!Accepts(other, out var car))
            return;
        TriggerEntered?.Invoke(car);
        // The body can't be null here, as Accepts found the car through it.
        TriggerWithPositionEntered?.Invoke(car, other.Body!.Transform);
        OnTriggerEntered.Invoke();
        isTriggered = true;
    }

    void ITriggerListener.OnTriggerExit(Collider other)
    {
        if (!Accepts(other, out var car))
            return;
        TriggerExited?.Invoke(car);
        OnTriggerExited.Invoke();
        isTriggered = true;
    }

    bool Accepts(Collider other, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out CarIdentityData? car)
    {
        car = isActive && !(once && isTriggered) ? other.Body?.GetComponent<CarIdentityComponent>()?.Data : null;
        // A car refused here doesn't use up once.
        return car != null && (car.IsPlayer || !checkPlayerCarOnly);
    }
}
