using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

/// <summary>Children on a circle, clockwise from the top, each facing outward. One that is switched off leaves its place empty.</summary>
public sealed class SpinLayoutGroup : LayoutGroup
{
    [Authored] float radius = 100;

    public float Radius { get => radius; set => Set(ref radius, value); }

    protected override LayoutSize MeasureChildren(Axis axis) => LayoutSize.Open;

    protected override void ArrangeChildren(Axis axis)
    {
        var children = Owner.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is not { ActiveSelf: true, Transform.Rectangle: { } child })
                continue;
            var angle = 360f / children.Count * i;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            child.AnchoredPosition = new Vector2(sin, cos) * radius;
            child.Transform.LocalEulerAngles = new Vector3(0, 0, -angle);
        }
    }
}

public enum CompensationMode { MatchCanvas, Flip }

/// <summary>Keeps something readable that lies in a turned child of a layout group.</summary>
public sealed class RotationCompensator : Component
{
    public Transform? target;
    public CompensationMode compensationMode;

    /// <summary>The nearest layout group's when left out.</summary>
    public Transform? parentGroupTransform;

    protected override void OnEnable() => Canvas.BeforeDrawing += Compensate;

    protected override void OnDisable() => Canvas.BeforeDrawing -= Compensate;

    void Compensate()
    {
        parentGroupTransform ??= Owner.GetComponentInParent<LayoutGroup>()?.Transform;
        if (parentGroupTransform == null || target == null)
            return;
        if (compensationMode == CompensationMode.MatchCanvas)
            target.Rotation = parentGroupTransform.Rotation;
        else
            target.LocalEulerAngles = new Vector3(0, 0, Vector3.Dot(Transform.Up, parentGroupTransform.Up) < -1e-5f ? 180 : 0);
    }
}
