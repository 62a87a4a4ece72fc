/*
 * Keeps the running impulses with their start times and adds their current values to the view.
 * Values come from the clock, not from summed frames, so an extra run of the stage advances
 * nothing.
 */
using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Widens the view for a moment. Impulses that overlap add up.</summary>
public sealed class VirtualCameraFovImpulses : CameraExtension
{
    readonly List<(AnimationCurve Curve, double Start)> playing = new(8);

    /// <param name="impulse">Degrees over seconds.</param>
    public void Play(AnimationCurve impulse)
    {
        // Ended impulses are only cleared out here, backwards so that removal skips none; OnStage
        // just passes over them.
        for (var i = playing.Count - 1; i >= 0; i--)
            if (Time.Now - playing[i].Start >= playing[i].Curve.Duration)
                playing.RemoveAt(i);
        playing.Add((impulse, Time.Now));
    }

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != CameraStage.Finalize)
            return;
        foreach (var (curve, start) in playing)
            if (Time.Now - start < curve.Duration)
                state.Lens.FieldOfView += curve.Evaluate((float)(Time.Now - start));
    }
}
