using Dova.Core.Levels;

namespace Dova.TrophyRoad;

/// <summary>Picks levels by the player's step. The game goes by its sequence instead.</summary>
public sealed class TrophyRoadLevelProvider(TrophyRoadDataManager dataManager) : ILevelProvider
{
    public LevelConfig ResolveLevelConfig() => dataManager.CurrentStep.Value.Config.Level!;
}
