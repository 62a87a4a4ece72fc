using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.Tutorial.UI;

/// <summary>From where the pointer comes. The numbers are its turn in degrees.</summary>
public enum PointerAlignment { Bottom = 0, Top = 180, Left = -45, Right = 45 }

/// <summary>The arrow at a highlighted control.</summary>
public sealed class HighlightPointer : Component
{
    public RectTransform offsetTransform = null!;

    public void Initialize(float offset, float degree, Transform parent)
    {
        Owner.SetParent(parent.Owner, keepWorldPose: false);
        Transform.Rotation = Rotations.Euler(0, 0, degree);
        Transform.LocalScale = Vector3.One;
        Transform.Rectangle!.AnchoredPosition = Vector2.Zero;
        offsetTransform.AnchoredPosition = new Vector2(0, offset);
    }
}
