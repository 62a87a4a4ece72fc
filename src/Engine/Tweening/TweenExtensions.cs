using Dova.Engine.Interface;

namespace Dova.Engine.Tweening;

/// <summary>Tweens of common properties. The thing that changes is their target.</summary>
public static class TweenExtensions
{
    /// <summary>Moves it within its parent.</summary>
    public static Tween TweenLocalPosition(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(() => transform.LocalPosition, value => transform.LocalPosition = value, end, seconds).SetTarget(transform);

    /// <summary>Turns it the shorter way round.</summary>
    public static Tween TweenLocalRotation(this Transform transform, Quaternion end, float seconds) =>
        Tween.To(() => transform.LocalRotation, value => transform.LocalRotation = value, end, seconds).SetTarget(transform);

    /// <summary>Grows or shrinks it.</summary>
    public static Tween TweenLocalScale(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(() => transform.LocalScale, value => transform.LocalScale = value, end, seconds).SetTarget(transform);

    /// <summary>Moves it within its parent.</summary>
    public static Tween TweenAnchoredPosition(this RectTransform rectangle, Vector2 end, float seconds) =>
        Tween.To(() => rectangle.AnchoredPosition, value => rectangle.AnchoredPosition = value, end, seconds).SetTarget(rectangle);

    /// <summary>Fades it.</summary>
    public static Tween TweenAlpha(this CanvasGroup group, float end, float seconds) =>
        Tween.To(() => group.Alpha, value => group.Alpha = value, end, seconds).SetTarget(group);

    /// <summary>Tints it.</summary>
    public static Tween TweenColor(this Graphic graphic, Color end, float seconds) =>
        Tween.To(() => graphic.Color, value => graphic.Color = value, end, seconds).SetTarget(graphic);
}
