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

    /// <summary>
    /// The places that the player wins or loses there by wheels alone: nobody counts who rode over a pad or on nitro, and passed or was
    /// passed by that, or who was passed in his wreck. Rivals who ride side by side may change theirs at every pad.
    /// </summary>
    public int PlacesMoved { get; private set; }

    public void Look()
    {
        foreach (var rider in riders)
        {
            if (rider.Along < finishLine - Length)
                continue;
            rider.Ahead ??= AheadOf(rider);
            rider.IsBoosted |= rider.Car.Nitro.IsBoosting.Value || rider.Car.CarSpeedModifySystem.IsBoosting.Value;
            rider.IsWrecked |= rider.Car.CarHealth.IsExploded;
            if (rider.Car.Controller is not AIController { UpdateBehaviour: true } driver || rider.Along <= riders[0].Along)
                continue;
            var pace = 1 + driver.CurrentBoost;
            rider.BestPace = Math.Max(rider.BestPace, pace);
            PaceGivenUp = Math.Max(PaceGivenUp, 1 - pace / rider.BestPace);
        }
        if (riders[0] is { Ahead: { } before } player)
        {
            var now = AheadOf(player);
            PlacesMoved = Math.Max(Passed(player, before.Except(now)), now.Except(before).Sum(rival => Passed(rival, [player])));
        }
    }

    static int Passed(Rider rider, IEnumerable<Rider> others) => rider.IsBoosted ? 0 : others.Count(other => !other.IsWrecked);

    Rider[] AheadOf(Rider rider) => Array.FindAll(riders, other => other.Along > rider.Along);

    sealed class Rider(CarRaceData car)
    {
        public CarRaceData Car => car;
        public float Along => car.Along();
        public bool IsBoosted, IsWrecked;
        public float BestPace;

        /// <summary>Those who were before him when he came here.</summary>
        public Rider[]? Ahead;
    }
}
