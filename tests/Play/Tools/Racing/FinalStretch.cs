using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.Play.Racing;

/// <summary>The last metres before the line, where a race is won or lost by riding: nobody waits there, and nobody comes out of nowhere.</summary>
sealed class FinalStretch(CarRaceData[] cars, float finishLine)
{
    const float Length = 400;

    /// <summary>So far behind a pad, or the end of a nitro, a rider still has its speed.</summary>
    const float Afterglow = 150;

    /// <summary>Who comes here within half a second of the player rides in one bunch with him: there places change all the time.</summary>
    const float Bunch = 15;

    readonly Rider[] riders = Array.ConvertAll(cars, car => new Rider(car));

    /// <summary>The most that a rival before the player took off his own pace, as a share of it. Hills, pads and nitro don't count.</summary>
    public float PaceGivenUp { get; private set; }

    /// <summary>
    /// The places that the player wins or loses there by wheels alone: not where a wreck let somebody past, nor a pad or nitro that
    /// only one of the two had, nor within a bunch.
    /// </summary>
    public int PlacesMoved { get; private set; }

    public void Look()
    {
        var player = riders[0];
        foreach (var rider in riders)
        {
            rider.PadUntil = rider.Car.CarSpeedModifySystem.IsBoosting.Value ? rider.Along + Afterglow : rider.PadUntil;
            rider.NitroUntil = rider.Car.Nitro.IsBoosting.Value ? rider.Along + Afterglow : rider.NitroUntil;
            if (rider.Along < finishLine - Length)
                continue;
            rider.IsWrecked |= rider.Car.CarHealth.IsExploded;
            if (rider.Car.Controller is not AIController { UpdateBehaviour: true } driver || rider.Along <= player.Along)
            {
                // Who comes by again has another pace.
                rider.BestPace = 0;
                continue;
            }
            var pace = 1 + driver.CurrentBoost;
            rider.BestPace = Math.Max(rider.BestPace, pace);
            PaceGivenUp = Math.Max(PaceGivenUp, 1 - pace / rider.BestPace);
        }
        if (player.Along < finishLine - Length)
            return;
        foreach (var rival in riders.AsSpan(1))
        {
            var isAhead = rival.Along > player.Along;
            rival.LeadBefore ??= rival.Along - player.Along;
            if (isAhead != rival.IsAhead)
                rival.IsPassFair = isAhead ? IsFair(rival, player) : IsFair(player, rival);
            rival.IsAhead = isAhead;
        }
        PlacesMoved = Math.Max(Moved(isAhead: true), Moved(isAhead: false));
    }

    static bool IsFair(Rider passing, Rider passed) => !passed.IsWrecked
        && (!passing.IsOnPad || passed.IsOnPad) && (!passing.IsOnNitro || passed.IsOnNitro);

    int Moved(bool isAhead) =>
        riders.Count(rival => rival.IsPassFair && rival.IsAhead == isAhead && (isAhead ? -rival.LeadBefore : rival.LeadBefore) > Bunch);

    sealed class Rider(CarRaceData car)
    {
        public CarRaceData Car => car;
        public float Along => car.Along();
        public float BestPace, PadUntil, NitroUntil;
        public bool IsWrecked;

        /// <summary>Metres before the player when he came here.</summary>
        public float? LeadBefore;

        /// <summary>Before the player now.</summary>
        public bool IsAhead;

        /// <summary>The last time that one of the two passed the other.</summary>
        public bool IsPassFair;

        public bool IsOnPad => Along < PadUntil;
        public bool IsOnNitro => Along < NitroUntil;
    }
}
