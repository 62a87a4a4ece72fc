using Dova.Engine.Injection;

namespace Dova.Core.Cars;

/// <summary>Makes drivers for rivals, each with eyes of his own.</summary>
public sealed class AIControllerFactory(Scope levelScope, NitroDataManager nitroDataManager)
{
    public AIController Create()
    {
        var driver = levelScope.CreateChild("AIController", builder =>
        {
            builder.Add<SpherescastObstaclesSensor>().As<IObstaclesSensor>();
            builder.Add<PlayerSensor>();
            builder.AddEntryPoint<AIController>().AsSelf();
        }).Resolve<AIController>();
        driver.CanUseNitro = nitroDataManager.IsAvailable.Value;
        return driver;
    }
}
