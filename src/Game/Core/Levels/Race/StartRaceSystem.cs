/*
 * Holds the race back until the player touches the accelerator. Initialize starts an unawaited
 * loop that looks at the input once a frame, then starts the race and turns to the track camera;
 * Dispose cancels the loop.
 */
using Dova.Camera;
using Dova.Common;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Inputs;

namespace Dova.Core.Levels;

/// <summary>Starts the race when the player first accelerates.</summary>
public sealed class StartRaceSystem(CarInputsProvider carInputsProvider) : IInitializable, IDisposable
{
    [Inject] readonly RaceSystem raceSystem = null!;
    [Inject] readonly CameraModeDispatcher camerasDispatcher = null!;
    [Inject] readonly GameConfig gameConfig = null!;

    CancellationTokenSource? lifeTimeCts = new();

    public void Initialize() => StartRaceAsync(lifeTimeCts!.Token).Forget(this);

    public async Task StartRaceAsync(CancellationToken cancellationToken)
    {
        // In first-person mode the track camera is on from the beginning, so the change after the
        // start alters nothing.
        camerasDispatcher.Mode = gameConfig.UseFirstPersonCameraMode ? VirtualCameraMode.TrackCamera : VirtualCameraMode.StartCamera;
        // Any value but zero ends the wait, a negative one too.
        while (carInputsProvider.AccelerationAxis == 0)
            await Wait.NextFrame(cancellationToken);
        raceSystem.StartRace();
        camerasDispatcher.Mode = VirtualCameraMode.TrackCamera;
    }

    public void Dispose()
    {
        lifeTimeCts.SafeCancelAndDispose();
        lifeTimeCts = null;
    }
}
