using Dova.Engine;
using Dova.Engine.Interface;
using Panto.Tweening;
using Vell.Utils;

namespace Panto;

/// <summary>Fades the target and all in it.</summary>
public sealed class FadeCanvasGroupTransition : ComponentTransition
{
    /// <summary>Which way it fades.</summary>
    public FadeType fadeType;

    /// <summary>Real seconds.</summary>
    public float duration = 0.3f;

    /// <summary>How it gets under way and comes to rest.</summary>
    public Ease ease = Ease.InOutSine;

    /// <summary>From unseen to seen, or back.</summary>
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
    /// <summary>Where it starts.</summary>
    public Vector2 anchoredOrigin;

    /// <summary>Where it ends.</summary>
    public Vector2 anchoredDestiny;

    /// <summary>Real seconds.</summary>
    public float duration = 0.3f;

    /// <summary>How it gets under way and comes to rest.</summary>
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
    /// <summary>The scale at the start.</summary>
    public Vector3 origin;

    /// <summary>The scale at the end.</summary>
    public Vector3 destiny;

    /// <summary>Real seconds.</summary>
    public float duration;

    /// <summary>How it gets under way and comes to rest.</summary>
    public Ease ease;

    protected override void PrepareInternal(Transform target)
    {
        Tween.Kill(target);
        target.LocalScale = origin;
    }

    protected override Task AnimateInternal(Transform target) =>
        target.TweenLocalScale(destiny, duration).SetEase(ease).WaitForEnd();
}
