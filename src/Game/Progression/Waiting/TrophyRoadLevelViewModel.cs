using Dova.Core.Levels;
using Vell;

namespace Dova.TrophyRoad;

public sealed class TrophyRoadLevelViewModel(LevelConfig level) : ViewModel
{
    public ObservableVariable<string> Name { get; } = new(level.Name);
}
