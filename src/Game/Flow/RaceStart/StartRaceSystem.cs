/*
 * Waits for the player to drive off and then opens the race. Initialize begins StartRaceAsync
 * without awaiting it; the loop there looks once a frame, until the level allows a start and the
 * acceleration axis is not zero. Dispose cancels the token of that wait, so leaving the level
 * early starts no race.
 */
using Dova.Camera;
using Dova.Common;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Inputs;
using Dova.UI;
using Panto;

namespace Dova.Core.Levels;

/// <summary>Starts the race when the player first accelerates.</summary>
public sealed class StartRaceSystem(CarInputsProvider carInputsProvider) : IInitializable, IDisposable
{
    [Inject] readonly LevelEntryPoint level = null!;
    [Inject] readonly RaceSystem raceSystem = null!;
    [Inject] readonly CameraModeDispatcher camerasDispatcher = null!;
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly RaceScreenViewModel raceScreenViewModel = null!;

    CancellationTokenSource? lifeTimeCts = new();

    public void Initialize() => StartRaceAsync(lifeTimeCts!.Token).Forget(this);

    public async Task StartRaceAsync(CancellationToken cancellationToken)
    {
        // With the first-person setting the track camera is on from the beginning, and setting it
        // again after the wait changes nothing.
        camerasDispatcher.Mode = gameConfig.UseFirstPersonCameraMode ? VirtualCameraMode.TrackCamera : VirtualCameraMode.StartCamera;
        while (!level.MayRaceStart || carInputsProvider.AccelerationAxis == 0)
            await Wait.NextFrame(cancellationToken);
        uiFrame.ShowWindow<RaceScreen>().WithViewModel(raceScreenViewModel).Execute();
        raceSystem.StartRace();
        camerasDispatcher.Mode = VirtualCameraMode.TrackCamera;
    }

    public void Dispose()
    {
        lifeTimeCts.SafeCancelAndDispose();
        lifeTimeCts = null;
    }
}
