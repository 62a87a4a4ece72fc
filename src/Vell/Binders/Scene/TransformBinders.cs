/*
 * Copies view model values onto the binder's own transform, in world terms by one binder and
 * relative to the parent by the other. Each slot has its own handler that overwrites one whole
 * property, so an unbound slot leaves its property alone.
 */
using Dova.Engine;

namespace Vell;

/// <summary>Places its object in the world.</summary>
public sealed class TransformBinder : ComponentBinder
{
    public BindingInfo position = BindingInfo.Variable<Vector3>();
    public BindingInfo rotation = BindingInfo.Variable<Quaternion>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<Vector3>(position).OnChanged(value => Transform.Position = value);
        RegisterVariable<Quaternion>(rotation).OnChanged(value => Transform.Rotation = value);
    }
}

/// <summary>Places its object within its parent.</summary>
public sealed class TransformLocalBinder : ComponentBinder
{
    public BindingInfo localPosition = BindingInfo.Variable<Vector3>();
    public BindingInfo localRotation = BindingInfo.Variable<Quaternion>();
    public BindingInfo localScale = BindingInfo.Variable<Vector3>();

    protected override void OnCreate()
    {
        base.OnCreate();
        // Counts from the parent: under an unrotated, unscaled parent at (10, 0, 0), a value of
        // (1, 0, 0) puts the object at (11, 0, 0).
        RegisterVariable<Vector3>(localPosition).OnChanged(value => Transform.LocalPosition = value);
        RegisterVariable<Quaternion>(localRotation).OnChanged(value => Transform.LocalRotation = value);
        RegisterVariable<Vector3>(localScale).OnChanged(value => Transform.LocalScale = value);
    }
}
