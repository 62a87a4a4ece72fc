/*
 * Holds the levels that the new levels screen announces. The command makes a fresh view model and
 * calls SetReward before it shows the window. Each level becomes an item with its number, plan,
 * icon and name.
 */
using Dova.Core.Levels;
using Dova.Engine.Canvas2D;
using Dova.Localization;
using Dova.UI.Commands;
using Vell;

namespace Dova.UI;

public sealed class NewLevelsScreenViewModel : AnnouncementViewModel<LevelConfig[]?>
{
    /// <summary>Of the first level.</summary>
    public ObservableVariable<Sprite?> Icon { get; } = new();

    public ObservableVariable<LocalizedString> SettingName { get; } = new();

    public ObservableVariable<int> LevelsCount { get; } = new();

    /// <summary>A pile: the last lies on top and has the number 1.</summary>
    public ObservableCollection<NewLevelItemViewModel> Levels { get; } = [];

    public override void SetReward(LevelConfig[]? content)
    {
        Levels.Clear();
        // Null and an empty array both end here with no items, as Levels[0] below needs at least
        // one.
        if (content is not { Length: > 0 })
            return;
        // Numbers run backwards: of three levels the first gets index 2 and Number 3, the last
        // index 0, Number 1 and IsTop.
        foreach (var (place, level) in content.Index())
            Levels.Add(new NewLevelItemViewModel(level, content.Length - 1 - place));
        (Icon.Value, SettingName.Value, LevelsCount.Value) = (Levels[0].Icon.Value, Levels[0].SettingName.Value, content.Length);
    }
}

public sealed class NewLevelItemViewModel(LevelConfig level, int index) : ViewModel
{
    public ObservableVariable<int> Number { get; } = new(index + 1);

    public LevelPlan? Plan { get; } = LevelFiles.LoadSound(level.Id);

    public ObservableVariable<bool> IsTop { get; } = new(index == 0);

    /// <summary>
    /// A level without a setting falls back to the race icon, and to the default name below.
    /// </summary>
    public ObservableVariable<Sprite?> Icon { get; } = new(level.Setting?.Icon ?? Sprite.Load("ui/icons/race"));

    public ObservableVariable<LocalizedString> SettingName { get; } = new(level.Setting?.Name ?? default);
}

public sealed class OpenNewLevelsScreenCommand : AnnouncementCommand<NewLevelsScreen, NewLevelsScreenViewModel, LevelConfig[]?>;
