using Dova.Engine;

namespace Dova.Common;

/// <summary>A support: an object and how far the board lies above it.</summary>
public sealed class PlanePoint
{
    public Transform Origin = null!;
    public float Height;

    Transform? rootTransform;

    /// <summary>In the space of the component, once that has started.</summary>
    public Vector3 Position =>
        (rootTransform?.InverseTransformPoint(Origin.Position) ?? Origin.LocalPosition) + new Vector3(0, Height, 0);

    public float Y => Origin.LocalPosition.Y + Height;

    internal void SetRoot(Transform root) => rootTransform = root;
}
