using Dova.Engine;
using Dova.Engine.Interface;

namespace Panto.Tweening;

// The animated object is the id of each of these tweens.

/// <summary>Tweens of canvas groups.</summary>
public static class CanvasGroupExtensions
{
    /// <summary>Changes its opacity.</summary>
    public static Tweener<float> Fade(this CanvasGroup canvasGroup, float finalValue, float duration) =>
        Tween.To(() => canvasGroup.Alpha, value => canvasGroup.Alpha = value, finalValue, duration).SetId(canvasGroup);
}

/// <summary>Tweens of rectangles.</summary>
public static class RectTransformExtensions
{
    /// <summary>Moves it within its parent.</summary>
    public static Tweener<Vector2> TweenAnchoredPosition(this RectTransform rectTransform, Vector2 finalValue, float duration) =>
        Tween.To(() => rectTransform.AnchoredPosition, value => rectTransform.AnchoredPosition = value, finalValue, duration)
            .SetId(rectTransform);
}

/// <summary>Tweens of transforms.</summary>
public static class TransformExtensions
{
    /// <summary>Moves it within its parent.</summary>
    public static Tweener<Vector3> TweenLocalPosition(this Transform transform, Vector3 finalValue, float duration) =>
        Tween.To(() => transform.LocalPosition, value => transform.LocalPosition = value, finalValue, duration).SetId(transform);

    /// <summary>Grows or shrinks it.</summary>
    public static Tweener<Vector3> TweenLocalScale(this Transform transform, Vector3 finalValue, float duration) =>
        Tween.To(() => transform.LocalScale, value => transform.LocalScale = value, finalValue, duration).SetId(transform);
}
