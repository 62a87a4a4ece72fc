using Dova.CarPhysics;
using Dova.CombatPower;
using Dova.Core.Cars;

namespace Dova.Core.Levels;

/// <summary>Makes the player's car.</summary>
public sealed class PlayerCarFactory(CarFactory carFactory, InputController inputController, CombatPowerDataManager combatPowerManager)
{
    public CarScope Create(Vector3 position, Quaternion rotation)
    {
        var identity = new CarIdentityData(0, isPlayer: true);
        (identity.Name.Value, identity.Avatar.Value) = ("YOU", RiderFaces.Of(0));
        var car = carFactory.Create(identity, inputController, new CarCombatPowerData(combatPowerManager.CurrentCombatPower));
        car.Resolve<BaseController>().Poses(car);
        var track = car.Resolve<CarTrackController>();
        track.ResetPosition(position, rotation, Vector3.Zero);
        track.SkipDestabilizationCollisionsProcessing = true;
        carFactory.InitViewModel(car);
        return car;
    }
}
