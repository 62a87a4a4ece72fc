/*
 * Registers what the game's scope offers for vehicles, steering, nitro and tricks. The content
 * fields hold the configs, and three methods sort the registrations by subject, each adding to the
 * builder it is given. A config goes either to a single service through With or into the scope as
 * an instance that others can have injected.
 */
using Dova.Camera;
using Dova.CarPhysics;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;
using Dova.Inputs;
using Dova.Vehicles;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    /// <summary>
    /// These assets must be loaded before the methods below run, since those hand the field values
    /// straight to the builder.
    /// </summary>
    [FromContent("configs/garage/VehiclesSkinsConfig")] public VehiclesSkinsConfig vehiclesSkinsConfig = null!;
    [FromContent("configs/garage/VehiclesConfig")] public VehiclesConfig vehiclesConfig = null!;
    [FromContent("configs/cars/CarTrackPhysicsConfig")] public CarTrackPhysicsConfig carTrackPhysicsConfig = null!;
    /// <summary>
    /// Key steering and the inputs provider get this same asset, so an action that one of them
    /// enables or disables is switched for the other as well.
    /// </summary>
    [FromContent("input/game")] public InputActions carInputActions = null!;
    [FromContent("configs/cars/InputsControllerConfig")] public InputsControllerConfig inputsControllerConfig = null!;
    [FromContent("configs/cars/CustomizationConfig")] public CustomizationConfig customizationConfig = null!;
    [FromContent("configs/cars/CharacterConfig")] public CharacterConfig characterConfig = null!;
    [FromContent("configs/cars/NitroConfig")] public NitroConfig nitroConfig = null!;
    [FromContent("configs/cars/TricksConfig")] public TricksConfig tricksConfig = null!;
    [FromContent("configs/cars/PlayerTricksConfig")] public PlayerTricksConfig playerTricksConfig = null!;
    [FromContent("configs/cars/BotTricksConfig")] public BotTricksConfig botTricksConfig = null!;

    void AddCars(ScopeBuilder builder)
    {
        builder.AddInstance(carTrackPhysicsConfig);
        builder.AddComponentInScene<GameCamera>();
        // Registered under its interfaces and its own class, so it can be asked for either way;
        // the restriction processors below are reachable only through their interfaces.
        builder.Add<VehiclesDataManager>().AsInterfaces().AsSelf().With(vehiclesConfig);
        builder.Add<VehiclesSkinsDataManager>().AsInterfaces().AsSelf().With(vehiclesSkinsConfig);
        builder.Add<CharacterDataManager>().AsInterfaces().AsSelf().With(characterConfig);
        builder.Add<WardrobeCustomizationDataManager>().AsInterfaces().AsSelf().With(customizationConfig);
        builder.Add<VehicleCombatPowerRestrictionProcessor>().AsInterfaces();
        builder.Add<IsVehicleSkinOwnedRestrictionProcessor>().AsInterfaces();
    }

    void AddSteering(ScopeBuilder builder)
    {
        builder.AddInstance(inputsControllerConfig);
        builder.AddEntryPoint<KeySteering>().With(carInputActions);
        // Its axes are refreshed only in Tick, so it has to be an entry point and not a plain
        // registration.
        builder.AddEntryPoint<CarInputsProvider>().AsSelf().With(carInputActions);
        builder.AddEntryPoint<SwipeInputProvider>().AsSelf();
        builder.AddInstance(joystick);
        builder.Add<RaceInputsController>().AsInterfaces().AsSelf();
    }

    void AddNitroAndTricks(ScopeBuilder builder)
    {
        builder.Add<NitroDataManager>().AsInterfaces().AsSelf().With(nitroConfig);
        builder.Add<TricksDataManager>().AsInterfaces().AsSelf().With(tricksConfig);
        builder.Add<IsNitroAvailableRestrictionProcessor>().AsInterfaces();
        builder.Add<UseAutoTricksRestrictionProcessor>().AsInterfaces();
        builder.Add<AreTricksAvailableRestrictionProcessor>().AsInterfaces();
        // The player's and the bots' trick settings go in as instances of their own types, while
        // the general tricks config is handed to its manager alone.
        builder.AddInstance(playerTricksConfig);
        builder.AddInstance(botTricksConfig);
    }
}
