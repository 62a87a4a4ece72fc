namespace Dova.Engine.Rendering;

/// <summary>The six planes around what a camera sees, their normals inward.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    /// <summary>Takes a product of view and projection whose depth runs from -1 to 1.</summary>
    public Frustum(in Matrix4x4 m)
    {
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        left = w + x;
        right = w - x;
        bottom = w + y;
        top = w - y;
        near = w + z;
        far = w - z;
    }

    /// <summary>Whether any of the box may be inside.</summary>
    public bool Intersects(in Bounds box)
    {
        var center = new Vector4(box.Center, 1);
        var half = box.Extents;
        return Reaches(left, center, half) && Reaches(right, center, half) && Reaches(bottom, center, half)
            && Reaches(top, center, half) && Reaches(near, center, half) && Reaches(far, center, half);
    }

    /// <summary>Like <see cref="Intersects"/>, but what lies before the near plane counts too: its shadow may fall inside.</summary>
    internal bool IntersectsShadowOf(in Bounds box)
    {
        var center = new Vector4(box.Center, 1);
        var half = box.Extents;
        return Reaches(left, center, half) && Reaches(right, center, half) && Reaches(bottom, center, half)
            && Reaches(top, center, half) && Reaches(far, center, half);
    }

    /// <summary>Whether the whole box lies between the four sides of a view without perspective.</summary>
    /// <param name="margin">The share of half its width that must stay free at each side.</param>
    internal bool HoldsBetweenSides(in Bounds box, float margin)
    {
        var center = new Vector4(box.Center, 1);
        var half = box.Extents;
        return IsClear(left, center, half, margin) && IsClear(right, center, half, margin)
            && IsClear(bottom, center, half, margin) && IsClear(top, center, half, margin);
    }

    /// <summary>Whether the box may come inside on an endless straight way.</summary>
    internal bool IntersectsPathOf(in Bounds box, Vector3 direction)
    {
        var (center, half, way) = (new Vector4(box.Center, 1), box.Extents, new Vector4(direction, 0));
        return Comes(left) && Comes(right) && Comes(bottom) && Comes(top) && Comes(near) && Comes(far);

        bool Comes(Vector4 plane) => Vector4.Dot(plane, way) > 0 || Reaches(plane, center, half);
    }

    static bool Reaches(Vector4 plane, Vector4 center, Vector3 half) => Vector4.Dot(plane, center) + Breadth(plane, half) >= 0;

    static bool IsClear(Vector4 plane, Vector4 center, Vector3 half, float margin) => Vector4.Dot(plane, center) - Breadth(plane, half) >= margin;

    static float Breadth(Vector4 plane, Vector3 half) => Vector3.Dot(Vector3.Abs(new Vector3(plane.X, plane.Y, plane.Z)), half);
}
