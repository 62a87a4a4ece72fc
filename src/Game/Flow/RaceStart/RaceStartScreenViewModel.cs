using Dova.Core.Levels;
using Dova.Engine.Injection;
using Vell;

namespace Dova.UI;

/// <summary>What the player sees before each race.</summary>
public sealed class RaceStartScreenViewModel : ViewModel, IInitializable
{
    [Inject] readonly LevelsDataManager levels = null!;

    public IReadOnlyObservableVariable<int> LevelNumber { get; private set; } = new ObservableVariable<int>(1);

    /// <summary>Where the level plays.</summary>
    public ObservableVariable<string> SettingName { get; } = new("");

    public void Initialize() => LevelNumber = levels.CurrentLevelNumber;
}
