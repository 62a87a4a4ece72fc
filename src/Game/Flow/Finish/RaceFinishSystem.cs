using Dova.Camera;
using Dova.Commands;
using Dova.Common;
using Dova.Core.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.UI;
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
    [Inject] readonly CameraRig cameraRig = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly FinishScreenViewModel finishScreenViewModel = null!;

    readonly CancellationTokenSource lifetimeCts = new();

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        levels.CompletedCount.Value++;
        uiFrame.HideAllWindows().Forget(this);
        RunFinishFlowAsync(carRaceDatas, lifetimeCts.Token).Forget(this);
    }

    public void Dispose() => lifetimeCts.SafeCancelAndDispose();

    async Task FilmFinishAsync()
    {
        await camerasDispatcher.ChangeModeAsync(VirtualCameraMode.FinishCamera);
        cameraRig.ForceDisableSpeedEffects();
    }

    async Task RunFinishFlowAsync(CarRaceData[] carRaceDatas, CancellationToken token)
    {
        FilmFinishAsync().Forget(this);
        finishScreenViewModel.UpdateResults(carRaceDatas);
        uiFrame.ShowWindow<FinishScreen>().WithViewModel(finishScreenViewModel).Execute();
        await Wait.Seconds(NextLevelDelay, token);
        commands.Create<TryShowLevelEndInterstitialCommand>().Execute();
        commands.Create<LoadNextLevelCommand>().Execute();
    }
}
