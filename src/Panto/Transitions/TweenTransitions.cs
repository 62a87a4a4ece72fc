using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;
using Panto.Tweening;
using Vell.Utils;

namespace Panto;

/// <summary>Fades the target and all in it.</summary>
public sealed class FadeCanvasGroupTransition : ComponentTransition
{
    public FadeType fadeType;
    public float duration = 0.3f;
    public Ease ease = Ease.InOutSine;

    public enum FadeType { In, Out }

    protected override void PrepareInternal(Transform target)
    {
        var canvasGroup = target.Owner.GetOrAddComponent<CanvasGroup>();
        Tween.Kill(canvasGroup);
        canvasGroup.Alpha = fadeType == FadeType.In ? 0 : 1;
    }

    protected override Task AnimateInternal(Transform target) => target.Owner.GetOrAddComponent<CanvasGroup>()
        .Fade(fadeType == FadeType.In ? 1 : 0, duration).SetEase(ease).WaitForEnd();
}

/// <summary>Slides the target within its parent.</summary>
public sealed class MoveRectTransition : ComponentTransition
{
    public Vector2 anchoredOrigin;
    public Vector2 anchoredDestiny;
    public float duration = 0.3f;
    public Ease ease = Ease.InOutSine;

    protected override void PrepareInternal(Transform target)
    {
        if (target.Rectangle is not { } rectangle)
            return;
        Tween.Kill(rectangle);
        rectangle.AnchoredPosition = anchoredOrigin;
    }

    protected override Task AnimateInternal(Transform target) =>
        target.Rectangle?.TweenAnchoredPosition(anchoredDestiny, duration).SetEase(ease).WaitForEnd() ?? Task.CompletedTask;
}

/// <summary>Grows or shrinks the target.</summary>
public sealed class ScaleTransition : ComponentTransition
{
    public Vector3 origin;
    public Vector3 destiny;
    public float duration;
    public Ease ease;

    protected override void PrepareInternal(Transform target)
    {
        Tween.Kill(target);
        target.LocalScale = origin;
    }

    protected override Task AnimateInternal(Transform target) =>
        target.TweenLocalScale(destiny, duration).SetEase(ease).WaitForEnd();
}
