using Dova.Engine;
using Dova.Engine.Tweening;

namespace Dova.Common.TweenExtensions;

public static class TweenerExtensions
{
    /// <summary>Flies to a place beside a target, along the world's axes, and arrives there although the target moves.</summary>
    public static Tween DOMoveInTargetLocalSpace(this Transform transform, Transform target, Vector3 targetLocalEndPosition, float duration) =>
        Tween.To(() => transform.Position - target.Position, value => transform.Position = target.Position + value,
            targetLocalEndPosition, duration).SetTarget(transform);

    /// <summary>Turns to a rotation as seen from a target that may turn itself.</summary>
    public static Tween DORotateQuaternionLocalSpace(this Transform transform, Transform target, Quaternion endValue, float duration) =>
        Tween.To(() => Quaternion.Inverse(target.Rotation) * transform.Rotation, value => transform.Rotation = target.Rotation * value,
            endValue, duration).SetTarget(transform);
}
