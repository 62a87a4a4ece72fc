using Dova.Core.Cars;

namespace Dova.Core.Levels;

/// <summary>Says that a car must come back onto the track, and that it has.</summary>
public sealed class CarRespawnTrigger(CarIdentityData carIdentityData)
{
    public event Action<CarIdentityData>? RespawnTriggered;
    public event Action<CarIdentityData>? Respawned;

    /// <summary>The car lies there until its time is up.</summary>
    public bool IsWaitingForRespawn { get; set; }

    public void TriggerRespawn()
    {
        IsWaitingForRespawn = false;
        RespawnTriggered?.Invoke(carIdentityData);
    }

    public void TriggerDelayedRespawn() => IsWaitingForRespawn = true;

    /// <summary>Told by whoever put the car back.</summary>
    public void OnRespawn() => Respawned?.Invoke(carIdentityData);
}
