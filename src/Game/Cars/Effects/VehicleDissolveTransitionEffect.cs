/*
 * Runs one timed dissolve between two vehicle rigs at a time. A play first ends the one before it,
 * then starts the dissolve and the burst, waits out the duration and cleans up through Complete,
 * which can also be called early.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;

namespace Dova.VFX;

/// <summary>Shows a change of vehicles as one dissolving into the other, in a burst of light.</summary>
public sealed class VehicleDissolveTransitionEffect : Component, IVehicleRigTransitionEffect
{
    public float transitionDuration;
    public Ease transitionEase;
    public DissolveTransitionEffect dissolveEffect = null!;
    public ParticleSystem? burst;

    CancellationTokenSource? cts;
    bool isForcedStop;

    public Task PlayTransitionAsync(VehicleRig from, VehicleRig to) => PlayTransitionAsync(from, to, transitionDuration);

    public async Task PlayTransitionAsync(VehicleRig from, VehicleRig to, float duration)
    {
        if (isForcedStop)
            return;
        Complete();
        cts = new CancellationTokenSource();
        dissolveEffect.Initialize(from.Owner, to.Owner, CameraComponent.Main);
        dissolveEffect.PlayForward(duration, transitionEase);
        burst?.Play();
        await Wait.Seconds(duration, cts.Token);
        Complete();
    }

    public void Complete()
    {
        // Ends the wait of a play still under way before its materials are put back.
        cts?.Cancel();
        cts = null;
        dissolveEffect.Stop();
        dissolveEffect.RestoreOriginalMaterials();
    }

    public void ForceStop()
    {
        // Nothing clears this flag, so each later play returns at once without a dissolve.
        isForcedStop = true;
        Complete();
    }
}
