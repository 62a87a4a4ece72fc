using Dova.Engine;
using Dova.UI;
using Panto;

namespace Dova.Core.Levels;

/// <summary>Gives back the memory of the last level while nobody rides.</summary>
public sealed class UnloadUnusedResourcesFeature(UIFrame uiFrame) : ILevelPostLoadFeature
{
    public Task LoadAsync(Scene levelScene)
    {
        LetGoOfLastRace();
        Memory.GiveBack();
        return Task.CompletedTask;
    }

    /// <summary>
    /// A hidden screen stays bound to what it showed, and the race's screen holds on to its level by that. It is bound to the new
    /// race here, which also saves the player that work as he sets off.
    /// </summary>
    void LetGoOfLastRace()
    {
        if (!uiFrame.TryFindRegisteredView<RaceScreen>(out var screen) || Scenes.FindComponent<LevelScope>() is not { } level)
            return;
        // Not through the frame: as the current window it would let the keys start the race. Without a transition no time passes.
        screen.SetViewModel(level.Resolve<RaceScreenViewModel>());
        screen.Show(Transition.Null).GetAwaiter().GetResult();
        screen.Hide(Transition.Null).GetAwaiter().GetResult();
    }
}
