using Dova.Engine.Interface;

namespace Dova.Engine.Tweening;

/// <summary>Tweens of common properties. The thing that changes is their target.</summary>
public static class TweenExtensions
{
    public static Tween TweenPosition(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(() => transform.Position, value => transform.Position = value, end, seconds).SetTarget(transform);

    public static Tween TweenLocalPosition(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(() => transform.LocalPosition, value => transform.LocalPosition = value, end, seconds).SetTarget(transform);

    public static Tween TweenLocalRotation(this Transform transform, Quaternion end, float seconds) =>
        Tween.To(() => transform.LocalRotation, value => transform.LocalRotation = value, end, seconds).SetTarget(transform);

    public static Tween TweenLocalScale(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(() => transform.LocalScale, value => transform.LocalScale = value, end, seconds).SetTarget(transform);

    /// <summary>Swells by a part of its size and falls back.</summary>
    public static Tween Punch(this Transform transform, float amount, float seconds)
    {
        Tween.Kill(transform, completes: true);
        var size = Vector3.One;
        return new Tween(seconds, () => size = transform.LocalScale, part => transform.LocalScale = size * (1 + amount * 4 * part * (1 - part)))
            .SetTarget(transform);
    }

    public static Tween TweenAnchoredPosition(this RectTransform rectangle, Vector2 end, float seconds) =>
        Tween.To(() => rectangle.AnchoredPosition, value => rectangle.AnchoredPosition = value, end, seconds).SetTarget(rectangle);

    public static Tween TweenAlpha(this CanvasGroup group, float end, float seconds) =>
        Tween.To(() => group.Alpha, value => group.Alpha = value, end, seconds).SetTarget(group);

    public static Tween TweenColor(this Graphic graphic, Color end, float seconds) =>
        Tween.To(() => graphic.Color, value => graphic.Color = value, end, seconds).SetTarget(graphic);
}
