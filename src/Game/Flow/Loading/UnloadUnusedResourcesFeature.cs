using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.Prewarm;
using Dova.UI;
using Panto;

namespace Dova.Core.Levels;

/// <summary>Gives back the memory of the last level while nobody rides.</summary>
public sealed class UnloadUnusedResourcesFeature(UIFrame uiFrame, ShaderPrewarmSystem prewarm, GameCamera gameCamera) : ILevelPostLoadFeature
{
    /// <summary>What stands and moves on tracks: each level has its own choice.</summary>
    static readonly string[] LevelTemplates = ["Track/", "Traffic/", "Mover/"];

    bool hasLastLevel;

    public Task Remainder { get; private set; } = Task.CompletedTask;

    public async Task LoadAsync(Scene levelScene)
    {
        gameCamera.Brain.ForgetGone();
        await LetGoOfLastRace();
        Templates.ForgetUnwanted(LevelTemplates);
        await Wait.NextPicture();
        // The very first start does so when it has warmed up.
        if (prewarm.IsPrewarmCompleted)
            Remainder = GiveBackUnseenAsync(hasLastLevel);
        hasLastLevel = true;
    }

    /// <summary>
    /// Drawn behind the load screen, the track would at once take from the system again what has just been given back, for frames that nobody sees.
    /// </summary>
    async Task GiveBackUnseenAsync(bool hasEnded)
    {
        var wasFilming = gameCamera.Camera.Enabled;
        gameCamera.Camera.Enabled = false;
        try
        {
            await Memory.GiveBack(hasEnded);
        }
        finally
        {
            gameCamera.Camera.Enabled = wasFilming;
        }
        // The first two pictures take longer than others.
        await Wait.NextPicture();
        await Wait.NextPicture();
    }

    /// <summary>
    /// A hidden screen stays bound to what it showed, and the race's screen holds on to its level by that. It is bound to the new
    /// race here, which also saves the player that work as he sets off.
    /// </summary>
    async Task LetGoOfLastRace()
    {
        if (!uiFrame.TryFindRegisteredView<RaceScreen>(out var screen) || Scenes.FindComponent<LevelScope>() is not { } level)
            return;
        // Not through the frame: as the current window it would let the keys start the race. Without a transition no time passes.
        screen.SetViewModel(level.Resolve<RaceScreenViewModel>());
        await screen.Show(Transition.Null);
        await screen.Hide(Transition.Null);
    }
}
