using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.Play.Racing;

/// <summary>The last metres before the line, where a race is won or lost by riding: nobody waits there, and nobody comes out of nowhere.</summary>
sealed class FinalStretch(CarRaceData[] cars, float finishLine)
{
    const float Length = 400;

    readonly Rider[] riders = Array.ConvertAll(cars, car => new Rider(car));

    /// <summary>The most that a rival before the player took off his own pace, as a share of it. Hills, pads and nitro don't count.</summary>
    public float PaceGivenUp { get; private set; }

    public void Look()
    {
        foreach (var rider in riders)
        {
            if (rider.Along < finishLine - Length)
                continue;
            rider.Ahead ??= Array.FindAll(riders, other => other.Along > rider.Along);
            rider.IsHelped |= rider.Car.Nitro.IsBoosting.Value || rider.Car.CarHealth.IsExploded
                || Array.Exists(rider.Ahead, other => other.Car.CarHealth.IsExploded);
            if (rider.Car.Controller is not AIController { UpdateBehaviour: true } driver || rider.Along <= riders[0].Along)
                continue;
            var pace = 1 + driver.CurrentBoost;
            rider.BestPace = Math.Max(rider.BestPace, pace);
            PaceGivenUp = Math.Max(PaceGivenUp, 1 - pace / rider.BestPace);
        }
    }

    /// <summary>
    /// The places that the player wins or loses there by wheels alone: without nitro, and without a wreck of his own or before him.
    /// Rivals who ride side by side may change theirs at every pad.
    /// </summary>
    public int PlacesMoved(int finishPlace) => riders[0] is { Ahead: { } ahead, IsHelped: false } ? Math.Abs(ahead.Length + 1 - finishPlace) : 0;

    sealed class Rider(CarRaceData car)
    {
        public CarRaceData Car => car;
        public float Along => car.Along();
        public bool IsHelped;
        public float BestPace;

        /// <summary>Those who were before him when he came here.</summary>
        public Rider[]? Ahead;
    }
}
