using Dova.CarPhysics;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.UI;
using Vell;

namespace Dova.Core.Levels;

/// <summary>Makes the cars of rivals.</summary>
public sealed class BotCarFactory(CarFactory carFactory, AIControllerFactory aiFactory)
{
    /// <param name="botSpawnConfig">What he may wear and ride; with none he looks like anybody.</param>
    public CarScope Create(int carIndex, string name, BotSpawnConfig? botSpawnConfig, Vector3 position, Quaternion rotation)
    {
        var identity = new CarIdentityData(carIndex, isPlayer: false);
        var driver = aiFactory.Create();
        var car = carFactory.Create(identity, driver, new CarCombatPowerData(new ObservableVariable<int>(0)),
            builder => builder.AddEntryPoint<BotDispatchTricksController>().AsSelf());
        (identity.Name.Value, identity.Avatar.Value) = (name, RiderFaces.Of(carIndex));
        driver.Poses(car);
        car.Resolve<CarTrackController>().ResetPosition(position, rotation, Vector3.Zero);
        if (botSpawnConfig == null)
            Log.Warning($"[BotCarFactory] The pool of rivals is empty: {name} gets a bike like any other.");
        carFactory.InitViewModel(car);
        if (WorldRenderer.Current != null)
            PlaceIndicator.AddTo(car);
        return car;
    }
}
