/*
 * Drives the shared time scale through one pulse for each call of Play. ScaleTimeAsync runs the
 * steps in order, and FadeAsync moves the controller's scale a little each frame. The destroy
 * token ends a running pulse together with the component.
 */
using Dova.Engine;
using Dova.Engine.Tasks;

namespace Dova.Common.TimeScale;

/// <summary>A pulse of slow motion: fades in, holds and fades back to normal speed, all in real time.</summary>
public sealed class TimeScaleTweener : Component
{
    public float delay;
    public float timeScale = 0.2f;
    public float duration = 5;
    public float fadeInDuration = 0.5f;
    public float fadeOutDuration = 0.5f;

    TimeScaleController? timeScaleController;

    protected override void OnCreate() => timeScaleController = TimeScaleServiceLocator.Provide();

    public void Play() => ScaleTimeAsync(DestroyToken).Forget(this);

    async Task ScaleTimeAsync(CancellationToken cancellationToken)
    {
        await Wait.Seconds(delay, TimeKind.Unscaled, cancellationToken);
        await FadeAsync(timeScale, fadeInDuration, cancellationToken);
        // Unscaled, because the wait would stretch with the slowed game: 5 seconds at a scale of
        // 0.2 would last 25.
        await Wait.Seconds(duration, TimeKind.Unscaled, cancellationToken);
        await FadeAsync(1, fadeOutDuration, cancellationToken);
    }

    async Task FadeAsync(float targetTimeScale, float fadeTime, CancellationToken cancellationToken)
    {
        var controller = timeScaleController
            ?? throw new InvalidOperationException("Time can't be scaled by a component that was created before the game scope.");
        // Fades from whatever scale holds now, so it begins without a jump.
        var fromTimeScale = controller.TimeScale;
        var progress = 0f;
        while (true)
        {
            // A fade time of 0 goes straight to the target and avoids dividing by zero. Otherwise,
            // with 0.5 seconds and a frame of 0.1, progress is 0.2 after the first step, and a
            // fade from 1 to 0.2 stands at 0.84.
            progress = fadeTime > 0 ? progress + Time.UnscaledDeltaTime / fadeTime : 1;
            controller.TimeScale = Numbers.Lerp(fromTimeScale, targetTimeScale, progress);
            if (progress >= 1)
                return;
            await Wait.NextFrame(cancellationToken);
        }
    }
}
