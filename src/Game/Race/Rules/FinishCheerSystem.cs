using Dova.CharacterMeta;
using Dova.Core.Levels;
using Dova.Engine.Animation;
using Dova.VFX;

namespace Dova.Core.Cars;

/// <summary>Whoever crosses the finish line shows what he thinks of his place. Confetti falls on a player among the first three.</summary>
public sealed class FinishCheerSystem(IReadOnlyList<CarScope> cars) : ICarFinishTrackSubsystem
{
    static readonly Vector3 ConfettiPlace = new(0, 2, 4);

    public void OnCarFinish(CarRaceData carRaceData)
    {
        var car = cars[carRaceData.CarIdentityData.Index];
        var cheer = carRaceData.PlaceIndex switch { 0 => Cheer.BothArms, 1 => Cheer.FistPump, 2 => Cheer.Wave, _ => Cheer.Shrug };
        car.Resolve<VehicleRigController>().ActiveVehicleRig?.GetComponent<Animator>()?.SetInt(RiderAnimators.CheerParameter, (int)cheer);
        if (carRaceData.CarIdentityData.IsPlayer && cheer != Cheer.Shrug)
            ParticleKit.ConfettiRain(car.Owner).Aim(ConfettiPlace, Vector3.UnitZ).Play();
    }
}
