using Dova.CombatPower;
using Dova.Core.Levels;
using Dova.Engine;
using Vell;

namespace Dova.UI;

/// <summary>The table of results, filled at once: rivals who are still racing get the time that they could make at best.</summary>
public class FinishScreenLeaderboardViewModel(CombatPowerViewModelFactory combatPowerFactory) : ViewModel
{
    public ObservableCollection<FinishResultContainerViewModel> Results { get; } = [];

    public virtual void UpdateResults(CarRaceData[] raceData) => Fill(raceData, estimates: true);

    /// <summary>One more car has finished.</summary>
    public virtual void UpdateResult(CarRaceData carRaceData) { }

    protected void Fill(CarRaceData[] raceData, bool estimates)
    {
        if (Results.Count != raceData.Length)
        {
            Results.Clear();
            for (var place = 1; place <= raceData.Length; place++)
                Results.Add(new FinishResultContainerViewModel(place));
        }
        var time = 0f;
        foreach (var car in raceData.OrderBy(car => car.PlaceIndex))
        {
            // An estimate must not beat the place before it.
            time = car.IsActive && estimates ? Math.Max(Estimate(car), time + RaceSystem.LeastGap) : car.Time;
            var result = new FinishResult(car.CarIdentityData, car.PlaceIndex + 1, combatPowerFactory.Create(car.CombatPowerData.CombatPower), time);
            Results[car.PlaceIndex].ViewModel.Value = FinishResultItemViewModel.Of(result, isRacing: car.IsActive && !estimates);
        }
    }

    static float Estimate(CarRaceData car) => car.Time + car.DistanceToFinish / car.CarController.PhysicsConfig.MaxSpeed + Time.DeltaTime;
}
