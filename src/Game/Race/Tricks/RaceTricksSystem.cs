using Dova.Core.Cars;
using Dova.Engine.Injection;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Tells which car has come onto a trick ramp.</summary>
public sealed class RaceTricksSystem(Racetrack racetrack) : IInitializable
{
    public event Action<CarIdentityData>? TrickTriggered;

    public void Initialize()
    {
        foreach (var trigger in racetrack.Owner.GetComponentsInChildren<TrickTrigger>(includeInactive: true))
            trigger.Initialize(this);
    }

    public void OnTrickTriggered(CarIdentityData carIdentityData) => TrickTriggered?.Invoke(carIdentityData);
}
