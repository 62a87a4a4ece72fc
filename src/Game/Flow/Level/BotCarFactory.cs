using Dova.CarPhysics;
using Dova.CharacterMeta;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine;
using Dova.PlayerProfile;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.Core.Levels;

/// <summary>Makes the cars of rivals.</summary>
public sealed class BotCarFactory(CarFactory carFactory, AIControllerFactory aiFactory, RivalAvatars avatars, RivalPaints paints)
{
    /// <param name="botSpawnConfig">What he may wear and ride.</param>
    public CarScope Create(int carIndex, string name, BotSpawnConfig? botSpawnConfig, Vector3 position, Quaternion rotation)
    {
        var identity = new CarIdentityData(carIndex, isPlayer: false);
        var driver = aiFactory.Create();
        var car = carFactory.Create(identity, driver, new CarCombatPowerData(new ObservableVariable<int>(0)),
            builder => builder.AddEntryPoint<BotDispatchTricksController>().AsSelf());
        identity.Name.Value = name;
        driver.Poses(car);
        car.Resolve<CarTrackController>().ResetPosition(position, rotation, Vector3.Zero);
        if (botSpawnConfig == null)
            Log.Warning($"[BotCarFactory] The pool of rivals is empty: {name} rides unseen.");
        var rider = botSpawnConfig == null ? null : Equip(name, car.Resolve<CarViewModel>(), botSpawnConfig.Customizations);
        identity.Avatar.Value = avatars.Take(rider?.Body.Value).Sprite;
        carFactory.InitViewModel(car);
        return car;
    }

    CharacterViewModel Equip(string name, CarViewModel car, CustomizationsPool pool)
    {
        var (rider, pack) = BotOutfits.Draw(pool);
        var body = (rider.Body.Value as CharacterBodyItemConfig)?.resourceReference;
        foreach (var (skin, suiting) in BotVehicles.Draw(pool.Vehicles, pack?.Vehicle))
            car.VehicleRigs.Add(new VehicleRigViewModel(skin, paints.Take(name, suiting))
            {
                Character = new ObservableVariable<ResourceReference<SceneObject>?>(body),
                CharacterViewModel = new ObservableVariable<CharacterViewModel>(rider.Share()),
            });
        return rider;
    }
}
