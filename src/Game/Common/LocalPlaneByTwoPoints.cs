using Dova.Engine;

namespace Dova.Common;

/// <summary>Lays a child across two supports, one behind the other, and pitches it to them.</summary>
public sealed class LocalPlaneByTwoPoints : Component
{
    public Transform? child;
    public float heightOffset;
    public float h1;
    public float h2;
    public bool applyRotation = true;
    public PlanePoint firstPoint = new();
    public PlanePoint secondPoint = new();

    protected override void OnCreate()
    {
        firstPoint.SetRoot(Transform);
        secondPoint.SetRoot(Transform);
    }

    protected override void OnLateUpdate()
    {
        if (child == null)
            return;
        firstPoint.Height = h1;
        secondPoint.Height = h2;

        var (from, to) = (firstPoint.Position, secondPoint.Position);
        child.LocalPosition = child.LocalPosition with { Y = (from.Y + to.Y) / 2 + heightOffset };
        if (!applyRotation)
            return;
        var normal = Vector3.Cross(to - from, Vector3.UnitX);
        child.LocalRotation = Rotations.FromTo(Vector3.UnitY, normal.Y < 0 ? -normal : normal);
    }

    /// <summary>A support: an object and how far the child lies above it.</summary>
    public sealed class PlanePoint
    {
        public Transform Origin = null!;
        public float Height;

        Transform? rootTransform;

        /// <summary>In the space of the component, once that was created.</summary>
        public Vector3 Position =>
            (rootTransform?.InverseTransformPoint(Origin.Position) ?? Origin.LocalPosition) + new Vector3(0, Height, 0);

        internal void SetRoot(Transform root) => rootTransform = root;
    }
}
