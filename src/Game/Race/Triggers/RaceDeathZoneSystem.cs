/*
 * Hands itself to the track's death zones at Initialize, so that they have KillPlayer to call,
 * which explodes the health of the player's car.
 */
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Lets death zones wreck the player's car.</summary>
public sealed class RaceDeathZoneSystem(IReadOnlyList<CarScope> cars, Racetrack racetrack) : IInitializable
{
    /// <summary>
    /// Looked up once, at construction; First throws if no car is the player's.
    /// </summary>
    readonly CarHealth carHealth = cars.First(car => car.Resolve<CarIdentityData>().IsPlayer).Resolve<CarHealth>();

    public void Initialize()
    {
        // Inactive zones are included, so one that is switched on later already has the system.
        foreach (var trigger in racetrack.Owner.GetComponentsInChildren<DeathZoneTrigger>(includeInactive: true))
            trigger.Initialize(this);
    }

    public void KillPlayer(object damageSource) => carHealth.Explode(damageSource);
}
