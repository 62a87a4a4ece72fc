using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;

namespace Panto.Tweening;

// Each starts a tween of a common property. The animated object is its id.

public static class CanvasGroupExtensions
{
    public static Tweener<float> Fade(this CanvasGroup canvasGroup, float finalValue, float duration) =>
        Tween.To(() => canvasGroup.Alpha, value => canvasGroup.Alpha = value, finalValue, duration).SetId(canvasGroup);
}

public static class RectTransformExtensions
{
    public static Tweener<Vector2> TweenAnchoredPosition(this RectTransform rectTransform, Vector2 finalValue, float duration) =>
        Tween.To(() => rectTransform.AnchoredPosition, value => rectTransform.AnchoredPosition = value, finalValue, duration)
            .SetId(rectTransform);
}

public static class TransformExtensions
{
    public static Tweener<Vector3> TweenLocalPosition(this Transform transform, Vector3 finalValue, float duration) =>
        Tween.To(() => transform.LocalPosition, value => transform.LocalPosition = value, finalValue, duration).SetId(transform);

    public static Tweener<Vector3> TweenLocalScale(this Transform transform, Vector3 finalValue, float duration) =>
        Tween.To(() => transform.LocalScale, value => transform.LocalScale = value, finalValue, duration).SetId(transform);
}
