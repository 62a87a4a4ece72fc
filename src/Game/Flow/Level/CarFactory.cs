using Dova.CombatPower;
using Dova.Engine.Injection;
using Vell;

namespace Dova.Core.Cars;

/// <summary>Builds cars. The player's and the others' differ in their driver and in what their own factories add.</summary>
public sealed class CarFactory(Scope scope, GameConfig gameConfig)
{
    /// <param name="installation">Further registrations of this car.</param>
    public CarScope Create(CarIdentityData carIdentityData, BaseController controller, CarCombatPowerData combatPowerData,
        Action<ScopeBuilder>? installation = null)
    {
        var template = gameConfig.CarPrefab.GetComponent<CarScope>()
            ?? throw new InjectionException($"The car template {gameConfig.CarPrefab} has no {nameof(CarScope)}.");
        return ScopeComponent.Create(scope, template, builder =>
        {
            builder.AddInstance(carIdentityData);
            builder.AddInstance(controller);
            builder.AddInstance(combatPowerData);
            builder.AddEntryPoint<CarNitroSystem>().AsSelf();
            builder.AddEntryPoint<CarInvincibilitySystem>().With(gameConfig.RespawnConfig);
            builder.AddEntryPoint<SpeedModifySystem>().AsSelf().With(gameConfig.CarSpeedBoostConfig);
            builder.AddEntryPoint<CarSpeedModifySystem>().AsSelf().With(gameConfig.CarSpeedBoostConfig);
            builder.AddEntryPoint<CarCollisionsProcessor>().AsSelf().With(gameConfig.CarCollisionsConfig);
            installation?.Invoke(builder);
        });
    }

    /// <summary>Lets what is shown on the car see its view model.</summary>
    public void InitViewModel(CarScope carScope) =>
        carScope.GetComponent<ViewModelComponent>()!.ViewModel = carScope.Resolve<CarViewModel>();
}
