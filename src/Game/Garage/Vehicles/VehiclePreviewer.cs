/*
 * Swaps the vehicle on the turntable, with or without a slide. Preview cancels the request before
 * it and starts ChangeAsync, which first sends the old vehicle away, then loads the template,
 * places the new one under the pivot and slides it in from the opposite side. Cancelling doesn't
 * stop a slide or a load; it only keeps an overtaken request from putting its vehicle on show.
 */
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.Engine.Tweening;
using Dova.Vehicles;

namespace Dova.Garage;

/// <summary>Keeps one vehicle on the turntable. Its own x axis points to the left of the picture.</summary>
public sealed class VehiclePreviewer : Component
{
    public enum TweenType : byte { None, ToLeft, ToRight }

    public Transform rotationPivot = null!;

    /// <summary>Seconds and metres of a slide.</summary>
    public float tweenDuration, tweenOffset;

    public Ease ease = Ease.InOutQuad;

    readonly VehiclePreviewViewModel previewViewModel = new();
    VehiclePreview? currentPreview;
    CancellationTokenSource? loadingCts;

    public Transform RotationPivot => rotationPivot;

    public void Preview(VehicleSkinData? vehicleSkinData, TweenType tweenType)
    {
        loadingCts.SafeCancelAndDispose();
        loadingCts = new CancellationTokenSource();
        ChangeAsync(vehicleSkinData, tweenType, loadingCts.Token).Forget(this);
    }

    protected override void OnDisable()
    {
        loadingCts.SafeCancelAndDispose();
        loadingCts = null;
        // A load still under way finds its token cancelled and adds nothing afterwards.
        currentPreview?.Owner.Destroy();
        currentPreview = null;
    }

    async Task ChangeAsync(VehicleSkinData? skin, TweenType tweenType, CancellationToken cancellation)
    {
        await UnloadAsync(tweenType);
        // Cancellation is tested after the load, since a newer request may have come during either
        // wait. Without a skin the turntable stays empty.
        if (skin == null || await skin.Config.Preview.LoadAsync() is not { } template || cancellation.IsCancellationRequested)
            return;
        currentPreview = Templates.Instantiate(template, rotationPivot.Owner);
        rotationPivot.LocalPosition = template.Transform.LocalPosition;
        currentPreview.Transform.LocalPosition = Vector3.Zero;
        previewViewModel.PlayAnimations.Value = true;
        previewViewModel.IsLocked.Value = !skin.IsOwned.Value;
        currentPreview.ViewModel = previewViewModel;
        if (tweenType == TweenType.None)
            return;
        // Worked out in this object's axes, so that a turned pivot doesn't change the side it
        // comes from.
        currentPreview.Transform.Position = Transform.TransformPoint(-Exit(tweenType));
        currentPreview.Transform.TweenLocalPosition(Vector3.Zero, tweenDuration).SetEase(ease);
    }

    /// <summary>Runs to its end whatever is asked for meanwhile.</summary>
    async Task UnloadAsync(TweenType tweenType)
    {
        if (currentPreview is not { } leaving)
            return;
        // Let go before the wait, so that a request made during the slide doesn't take this one
        // for the current vehicle.
        currentPreview = null;
        // The view model is shared with the next vehicle, whose lock state mustn't show on this
        // one.
        leaving.ViewModel = null;
        if (tweenType != TweenType.None)
        {
            Tween.Kill(leaving.Transform);
            leaving.Owner.SetParent(Owner);
            var slide = leaving.Transform.TweenLocalPosition(Exit(tweenType), tweenDuration).SetEase(ease);
            await Wait.Until(() => !slide.IsPlaying);
        }
        leaving.Owner.Destroy();
    }

    /// <summary>
    /// With an offset of 3, ToLeft sends the old vehicle to x = 3 and starts the new one at x = -3.
    /// </summary>
    Vector3 Exit(TweenType tweenType) => new(tweenType == TweenType.ToLeft ? tweenOffset : -tweenOffset, 0, 0);
}
