/*
 * Copies h1 and h2 into the two points on each late update, sets the child's local height to the
 * mean of the points plus heightOffset, and can tilt it to the line between them. OnCreate must
 * first give the points their root.
 */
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
        // Crossing with X leaves the normal no X part, so the child only pitches. Swapping the
        // points turns the normal over, and the flip below undoes that.
        var normal = Vector3.Cross(to - from, Vector3.UnitX);
        child.LocalRotation = Rotations.FromTo(Vector3.UnitY, normal.Y < 0 ? -normal : normal);
    }
}
