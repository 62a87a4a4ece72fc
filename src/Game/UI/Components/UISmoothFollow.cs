using Dova.Engine;

namespace Dova.UI;

/// <summary>Stays behind when its parent jumps, and glides after it.</summary>
public sealed class UISmoothFollow : Component
{
    const float ParentMoveThreshold = 0.01f;

    public float lerpSpeed = 1;

    Vector3 previousPosition;

    protected override void OnEnable()
    {
        Transform.Rectangle!.AnchoredPosition = Vector2.Zero;
        previousPosition = Owner.Parent!.Transform.Position;
    }

    protected override void OnUpdate()
    {
        var currentPosition = Owner.Parent!.Transform.Position;
        // In the world's units, and also in the middle of a glide: else a scaled canvas or a second jump would make it leap.
        if (Vector3.Distance(currentPosition, previousPosition) > ParentMoveThreshold)
        {
            Transform.Position += previousPosition - currentPosition;
            previousPosition = currentPosition;
        }
        if (Transform.LocalPosition.Length() > ParentMoveThreshold)
            Transform.LocalPosition *= 1 - Math.Clamp(lerpSpeed * Time.DeltaTime, 0, 1);
    }
}
