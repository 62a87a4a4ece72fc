using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Core;

/// <summary>Settings of the whole game.</summary>
public sealed class GameConfig : Asset
{
    /// <summary>Its root carries the <see cref="CarScope"/>.</summary>
    public SceneObject CarTemplate = null!;
    public CarSpeedBoostConfig CarSpeedBoostConfig = null!;
    public RespawnConfig RespawnConfig = null!;
    public CarCollisionsConfig CarCollisionsConfig = null!;
}
