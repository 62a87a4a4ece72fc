/*
 * Flies a batch of pooled icons from random points in its rectangle to a FlowTarget found by name
 * in the ElementRegistry. Play reads AnimationData, so that must be set first, and launches one
 * icon per count with staggered delays. Each icon runs two tweens, one for its scale and one for
 * its position; when the second completes, the icon returns to the pool and Land reports progress
 * and punches the target.
 */
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Tweening;
using EasyPooling;

namespace Dova.UI.ItemFlow;

/// <summary>Lets icons spring up in its rectangle and fly to the element of a name.</summary>
public sealed class ItemFlowAnimation : Component
{
    public SoundEvent? playSound;
    public FlowItem itemTemplate = null!;
    public string flowTargetElementId = "";
    public float appearDuration = 0.1f;
    public float flowDelay = 1;

    /// <summary>The icons start one after another within this time.</summary>
    public float startFlowDuration = 1;
    public float flowDuration = 2;
    public float flowOvershoot = 0.5f;
    public float targetTweenDuration = 0.1f;

    /// <summary>Icons that come faster than this don't restart the target's punch.</summary>
    public float targetTweenMinDuration = 0.03f;
    public bool keepTemplateIcon;
    public Vector3 targetScaleOnComplete = new(1.3f);
    public Ease targetScaleTweenEase = Ease.InBounce;

    readonly RandomSource random = new(1);
    Tween? punch;

    /// <summary>The share of the icons that has landed.</summary>
    public event Action<float>? AnimationProgressChanged;

    public FlowAnimationData AnimationData { get; set; }

    public void Play()
    {
        var count = AnimationData.Count;
        if (count < 1)
            return;
        playSound?.Play();
        if (!ElementRegistry.TryGetElement(flowTargetElementId, out var element) || element.GetComponent<FlowTarget>() is not { } target)
        {
            // Without a target nothing will land, so full progress is reported at once;
            // ItemFlowAnimationViewModel.PlayAsync would otherwise go on waiting.
            AnimationProgressChanged?.Invoke(1);
            return;
        }
        for (var i = 0; i < count; i++)
            Launch(target, i, count);
    }

    protected override void OnDestroy() => punch?.Kill(completes: true);

    void Launch(FlowTarget target, int index, int count)
    {
        var container = target.Owner.Parent!.Transform;
        var item = PoolingSystem.Pool(itemTemplate, container, worldPosStays: false)!;
        if (!keepTemplateIcon && AnimationData.Sprite is { } sprite)
            item.Initialize(sprite);
        var area = Transform.Rectangle!.Rect;
        var offset = new Vector2(random.Range(-0.5f, 0.5f) * area.Width, random.Range(-0.5f, 0.5f) * area.Height);
        // The start is converted into the container's space because the icon is a child of the
        // target's parent, where the flight ends at anchored position zero.
        var start = container.InverseTransformPoint(Transform.TransformPoint(new Vector3(area.Center + offset, 0)));
        var place = item.Transform.Rectangle!;
        place.AnchoredPosition3D = start;
        item.Transform.LocalScale = Vector3.Zero;

        // With 5 icons and a startFlowDuration of 1 the delay is 0.2, so the last icon starts 0.8
        // after the first, and the landings report 0.2, 0.4 and so on up to 1.
        var itemDelay = startFlowDuration / count;
        item.Transform.TweenLocalScale(Vector3.One, appearDuration).SetDelay(itemDelay * index).SetEase(Ease.OutBack).SetUnscaled();
        Tween.To(() => 0, part => place.AnchoredPosition3D = start * (1 - InBack(part)), 1, flowDuration)
            .SetTarget(item).SetDelay(flowDelay + itemDelay * index).SetEase(Ease.Linear).SetUnscaled()
            .OnComplete(() =>
            {
                item.OnFlowComplete();
                Land(target, (index + 1f) / count, itemDelay);
            });
    }

    /// <summary>
    /// Negative until part reaches flowOvershoot / (flowOvershoot + 1), a third for 0.5, so an icon
    /// first backs away from the target before it flies there.
    /// </summary>
    float InBack(float part) => part * part * ((flowOvershoot + 1) * part - flowOvershoot);

    void Land(FlowTarget target, float progress, float itemDelay)
    {
        AnimationProgressChanged?.Invoke(target.IsAlive() ? progress : 1);
        // Progress is reported before this check, so skipped landings still count; they only go
        // without punch, sound and itemFlowed. 50 icons within 1 second give a delay of 0.02,
        // below the default 0.03.
        if (!target.IsAlive() || punch is { IsPlaying: true } && itemDelay < targetTweenMinDuration)
            return;
        punch?.Kill(completes: true);
        target.Transform.LocalScale = targetScaleOnComplete;
        punch = target.Transform.TweenLocalScale(Vector3.One, targetTweenDuration).SetEase(targetScaleTweenEase).SetUnscaled();
        target.OnItemFlow();
    }
}
