using Dova.Configs;
using Dova.Engine;
using Dova.Core.Cars;
using Dova.Restrictions;

namespace Dova.Core.Levels;

/// <summary>A race as the game offers it. Its id is the name of its scene.</summary>
[NeedsItsFile]
public sealed class LevelConfig : ConfigAsset
{
    public const int AllObstacles = -1;

    public int Laps = 1;
    public VehicleType DefaultVehicle = VehicleType.Bike;

    /// <summary>Harder obstacles are left out; <see cref="AllObstacles"/> keeps every one.</summary>
    public int ObstacleDifficulty = 10;

    /// <summary>The level has its own number of rivals.</summary>
    public bool OverrideBotsCount;
    public int BotsCount = 5;
    public BotsPoolConfig? OverrideBotsPool;
    public LevelsSettingConfig? Setting;
    public IRestriction[] Restrictions = [];
}
