using Dova.Core.Cars;
using Dova.Engine.Injection;
using Dova.UI;

namespace Dova.Core.Levels;

/// <summary>Shows their places over the rivals who are just ahead of the player.</summary>
public sealed class RaceCarWidgetsSystem(float cullDistance) : IRaceInitSubSystem, ITickable
{
    [Inject] readonly WidgetConfigProvider widgetConfigProvider = null!;

    readonly List<(CarRaceData Car, PlaceIndicatorViewModel Indicator)> bots = [];
    RaceSystem raceSystem = null!;
    CarRaceData player = null!;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        this.raceSystem = raceSystem;
        player = carRaceDatas.Player()!;
        foreach (var car in carRaceDatas.Where(car => car != player))
        {
            var indicator = new PlaceIndicatorViewModel { Name = car.CarIdentityData.Name };
            indicator.IsNamePlace.Value = widgetConfigProvider.IsNewCarPlaceIndicator;
            car.CarViewModel.RaceWidget.Value = indicator;
            bots.Add((car, indicator));
        }
    }

    public void Tick()
    {
        foreach (var (car, indicator) in bots)
        {
            indicator.IsActive.Value = car.ShownPlaceIndex < player.ShownPlaceIndex && raceSystem.IsRaceActive && car.IsActive
                && Vector3.DistanceSquared(car.Car.Transform.Position, player.Car.Transform.Position) < cullDistance * cullDistance;
            if (!indicator.IsActive.Value)
                continue;
            indicator.Place.Value = car.ShownPlaceIndex + 1;
            indicator.IsLeader.Value = car.ShownPlaceIndex == 0;
        }
    }
}
