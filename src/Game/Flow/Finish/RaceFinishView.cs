using Dova.Camera;
using Dova.Common.TimeScale;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Localization;

namespace Dova.Core.Levels;

/// <summary>Plays the scene behind the finish line: the camera turns to the rider, and his place is announced.</summary>
public sealed class RaceFinishView : Component
{
    public const string PlayParameter = "Play", PlaceParameter = "PlayerPlace";

    /// <summary>Its clips end with <see cref="OnCutsceneFinishAnimationEvent"/>.</summary>
    public Animator animator = null!;
    public LocalizedText placeText = null!;
    public float cutsceneDelay = 0.1f;
    public bool enableSloMoOnFinish;
    public float slowMoTimeScale = 0.2f;
    public float slowMoFadeInTime = 0.5f;
    public float slowMoDuration = 1;
    public SceneEvent OnFinish = new();

    [Inject] readonly CameraModeDispatcher camerasDispatcher = null!;
    [Inject] readonly TimeScaleController timeScaleController = null!;
    [Inject] readonly CameraRig cameraRig = null!;

    bool isCutsceneFinished;
    int playerPlace = 1;

    public void InitializeOnFinish(CarRaceData[] raceFinishData)
    {
        playerPlace = (Array.Find(raceFinishData, car => car.CarIdentityData.IsPlayer)?.PlaceIndex ?? 0) + 1;
        placeText.StringReference = new LocalizedString("finish.place", playerPlace);
    }

    public void OnFinishCrossed() => OnFinish.Invoke();

    public void OnCutsceneFinishAnimationEvent() => isCutsceneFinished = true;

    public async Task PlayFinishCutscene(CancellationToken token)
    {
        isCutsceneFinished = false;
        if (cutsceneDelay > 0)
            await Wait.Seconds(cutsceneDelay, TimeKind.Unscaled, token);
        if (enableSloMoOnFinish)
            await PlaySlowMotion(token);
        animator.SetInt(PlaceParameter, playerPlace);
        animator.SetBool(PlayParameter, true);
        // Not awaited: a crash behind the line takes the camera elsewhere, and it would never arrive.
        TurnCameraAsync().Forget(this);
        await Wait.Until(() => isCutsceneFinished, token);
    }

    async Task TurnCameraAsync()
    {
        cameraRig.ChooseFinishSide();
        await camerasDispatcher.ChangeModeAsync(VirtualCameraMode.FinishCamera);
        cameraRig.ForceDisableSpeedEffects();
    }

    async Task PlaySlowMotion(CancellationToken token)
    {
        try
        {
            for (var time = 0f; time < slowMoFadeInTime; time += Time.UnscaledDeltaTime)
            {
                timeScaleController.TimeScale = Numbers.Lerp(1, slowMoTimeScale, time / slowMoFadeInTime);
                await Wait.NextFrame(token);
            }
            timeScaleController.TimeScale = slowMoTimeScale;
            await Wait.Seconds(slowMoDuration, TimeKind.Unscaled, token);
        }
        finally
        {
            timeScaleController.TimeScale = 1;
        }
    }
}
