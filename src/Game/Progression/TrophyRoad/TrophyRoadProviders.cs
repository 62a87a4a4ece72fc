using Dova.CombatPower;
using Dova.Core.Levels;
using Vell;

namespace Dova.TrophyRoad;

// For a game that goes by the road instead of by the count of levels. The game's scope takes neither in that role.

public sealed class TrophyRoadLevelProvider(TrophyRoadDataManager dataManager) : ILevelProvider
{
    public LevelConfig ResolveLevelConfig() => dataManager.CurrentStep.Value.Config.Level!;
}

/// <summary>The road asks for no more power as it goes on.</summary>
public sealed class TrophyRoadCombatPowerDriverValueProvider : ICombatPowerDriverValueProvider
{
    public IReadOnlyObservableVariable<int> Value => new ObservableVariable<int>(0);
}
