using Dova.Core.Cars;
using Dova.Engine.Injection;
using Weftline;

namespace Dova.Core.Levels;

public interface ISpeedBoosterTrigger
{
    void InitializeBoosterSystem(RacetrackBoosterSystem boosterSystem);
}

/// <summary>Lets things on the track change the speed of cars.</summary>
public sealed class RacetrackBoosterSystem(IReadOnlyList<CarScope> cars, Racetrack racetrack) : IInitializable
{
    readonly CarSpeedModifySystem[] carsBoosts = [.. cars.Select(car => car.Resolve<CarSpeedModifySystem>())];

    public event Action<CarIdentityData>? CarBoosted;

    public void Initialize()
    {
        foreach (var trigger in racetrack.Owner.GetComponentsInChildren<ISpeedBoosterTrigger>(includeInactive: true))
            trigger.InitializeBoosterSystem(this);
    }

    /// <param name="tag">Names the change, so that it can be stopped.</param>
    public void Start(CarIdentityData carIdentityData, SpeedModifierConfig? config, string tag)
    {
        carsBoosts[carIdentityData.Index].Start(config, tag);
        CarBoosted?.Invoke(carIdentityData);
    }

    /// <summary>Whether the car would take a boost now and has none under the tag.</summary>
    public bool CanStart(CarIdentityData carIdentityData, string tag) =>
        carsBoosts[carIdentityData.Index] is { Enabled.Value: true, IsBoostReady: true } boosts && !boosts.IsBoostedBy(tag);

    public void Stop(CarIdentityData carIdentityData, string tag) => carsBoosts[carIdentityData.Index].Stop(tag);
}
