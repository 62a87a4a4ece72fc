using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;

namespace Dova.Common.Components;

/// <summary>Spins something about the vertical by a drag over this element. It coasts, and stays where it comes to rest.</summary>
public sealed class UIYRotationWithTweenComponent : Component, IPointerDrag
{
    /// <summary>A drag of one length turns by one angle, however many frames it takes.</summary>
    const float DragStep = 1 / 60f;

    const float RestSpeed = 0.01f;

    public Transform? targetTransform;
    public float rotationSpeed = 100;

    /// <summary>Share of its speed that it loses in a second.</summary>
    public float inertiaDamping = 5;

    /// <summary>Played when it is grabbed, and backwards when it is let go.</summary>
    public TweenAnimation? tweenAnimation;

    float currentVelocity;
    bool isDragging;

    public void OnBeginDrag(PointerEvent e)
    {
        (isDragging, currentVelocity) = (true, 0);
        tweenAnimation?.PlayForward();
    }

    public void OnDrag(PointerEvent e)
    {
        if (targetTransform == null)
            return;
        var angle = rotationSpeed * -e.Delta.X * DragStep;
        Turn(targetTransform, angle);
        currentVelocity = Time.DeltaTime > 0 ? angle / Time.DeltaTime : 0;
    }

    public void OnEndDrag(PointerEvent e)
    {
        isDragging = false;
        tweenAnimation?.PlayBackwards();
    }

    protected override void OnUpdate()
    {
        if (isDragging || targetTransform == null || MathF.Abs(currentVelocity) <= RestSpeed)
            return;
        Turn(targetTransform, currentVelocity * Time.DeltaTime);
        currentVelocity *= 1 - Numbers.Clamp01(inertiaDamping * Time.DeltaTime);
    }

    static void Turn(Transform target, float degrees) => target.Rotation = Rotations.AngleAxis(degrees, Vector3.UnitY) * target.Rotation;
}
