/*
 * Runs the end of a race: it counts the level as completed, hides the windows, shows the finish
 * camera and, after a delay, executes the command that loads the next level. The flow runs
 * unawaited, so OnRaceFinished returns at once, and Dispose cancels the wait.
 */
using Dova.Camera;
using Dova.Commands;
using Dova.Common;
using Dova.Core.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Panto;

namespace Dova.Core.Levels;

/// <summary>Leads the player from the finish line to the next level.</summary>
public sealed class RaceFinishSystem : IRaceFinishSubSystem, IDisposable
{
    /// <summary>Seconds after the finish line.</summary>
    const float NextLevelDelay = 3;

    [Inject] readonly LevelsDataManager levels = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly CameraModeDispatcher camerasDispatcher = null!;
    [Inject] readonly UIFrame uiFrame = null!;

    readonly CancellationTokenSource lifetimeCts = new();

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        // Raised before the wait, so that the level counts even when the delay is cut short.
        levels.CompletedCount.Value++;
        uiFrame.HideAllWindows().Forget(this);
        RunFinishFlowAsync(lifetimeCts.Token).Forget(this);
    }

    public void Dispose() => lifetimeCts.SafeCancelAndDispose();

    async Task RunFinishFlowAsync(CancellationToken token)
    {
        camerasDispatcher.Mode = VirtualCameraMode.FinishCamera;
        await Wait.Seconds(NextLevelDelay, token);
        commands.Create<LoadNextLevelCommand>().Execute();
    }
}
