/*
 * Builds the player's car through the shared CarFactory, with the player's input, combat power and
 * an extra controller for tricks. Create then puts the car in its place, fills its view model with
 * a rig for each of the player's vehicles and returns the finished scope.
 */
using Dova.CarPhysics;
using Dova.CharacterMeta;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.PlayerProfile;
using Dova.Vehicles;
using Dova.VipOffer;
using Vell;

namespace Dova.Core.Levels;

/// <summary>Makes the player's car.</summary>
public sealed class PlayerCarFactory(CarFactory carFactory, InputController inputController, CombatPowerDataManager combatPowerManager,
    PlayerProfileViewModel profile, IVipStatus vip, CharacterDataManager characterDataManager, VehiclesDataManager vehiclesDataManager)
{
    public CarScope Create(Vector3 position, Quaternion rotation)
    {
        // Identity number 0 goes to the player's car.
        var identity = new CarIdentityData(0, isPlayer: true) { Name = profile.Name, Avatar = profile.Avatar, IsVip = vip.IsActive };
        var car = carFactory.Create(identity, inputController, new CarCombatPowerData(combatPowerManager.CurrentCombatPower),
            builder => builder.AddEntryPoint<PlayerDispatchTricksController>().AsSelf());
        car.Resolve<BaseController>().Poses(car);
        var track = car.Resolve<CarTrackController>();
        track.ResetPosition(position, rotation, Vector3.Zero);
        track.SkipDestabilizationCollisionsProcessing = true;
        // One rig for each entry in the vehicle data, not just for the one ridden now. A vehicle
        // without a skin gets a null config, and each rig has a character view model created for
        // it alone.
        foreach (var vehicle in vehiclesDataManager.Data.Values)
            car.Resolve<CarViewModel>().VehicleRigs.Add(new VehicleRigViewModel(vehicle.Skin.HasValue ? vehicle.Skin.Value.Config : null)
            {
                Character = characterDataManager.Body,
                CharacterViewModel = new ObservableVariable<CharacterViewModel>(characterDataManager.CreateViewModel()),
            });
        // Comes after the loop, so that the rigs are there when the view model is set up.
        carFactory.InitViewModel(car);
        return car;
    }
}
