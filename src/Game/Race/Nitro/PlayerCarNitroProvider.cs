using Dova.Core.Cars;

namespace Dova.Core.Levels;

/// <summary>The player's nitro in the latest race, for those who outlive races.</summary>
public sealed class PlayerCarNitroProvider : IRaceInitSubSystem
{
    CarNitroSystem? carNitroSystem;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) =>
        carNitroSystem = Array.FindLast(carRaceDatas, car => car.CarIdentityData.IsPlayer)?.Nitro;

    public bool TryAddCharge(float charge)
    {
        carNitroSystem?.AddCharge(ChargeData.Of(charge));
        return carNitroSystem != null;
    }

    public bool CheckBoosting() => carNitroSystem is { IsBoosting.Value: true };

    public bool CheckFull() => carNitroSystem is { IsFullyCharged: true };

    public float GetNormalizedCharge() => carNitroSystem == null ? 0 : carNitroSystem.Charge / carNitroSystem.FullCharge;

    public bool TryStop()
    {
        carNitroSystem?.Stop(isPurge: true);
        return carNitroSystem != null;
    }
}
