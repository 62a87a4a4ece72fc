using Dova.Engine.Interface;

namespace Dova.Engine;

/// <summary>Place, rotation and scale of a scene object, relative to its parent and in the world.</summary>
public sealed class Transform
{
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 localToWorld = Matrix4x4.Identity;
    Quaternion worldRotation = Quaternion.Identity;
    bool isStale = true;

    // A plain event would be copied whenever something is switched on or off in a race.
    Action[] listeners = [];
    int listenerCount;

    internal Transform(SceneObject owner) => Owner = owner;

    public SceneObject Owner { get; }

    /// <summary>Null for a root.</summary>
    public Transform? Parent => Owner.Parent?.Transform;

    /// <summary>The rectangle of an interface element, which then decides the local position; null for everything else.</summary>
    public RectTransform? Rectangle { get; internal set; }

    /// <summary>
    /// Raised when the world pose changes for the first time since it was last read. A listener that reads the pose hears of every change.
    /// </summary>
    public event Action? Moved
    {
        add
        {
            if (value == null)
                return;
            if (listenerCount == listeners.Length)
                Array.Resize(ref listeners, Math.Max(2, listenerCount * 2));
            listeners[listenerCount++] = value;
        }
        remove
        {
            var at = listenerCount - 1;
            while (at >= 0 && listeners[at] != value)
                at--;
            if (at < 0)
                return;
            Array.Copy(listeners, at + 1, listeners, at, --listenerCount - at);
            listeners[listenerCount] = null!;
        }
    }

    /// <summary>In the parent's space.</summary>
    public Vector3 LocalPosition
    {
        get => Rectangle == null ? localPosition : Rectangle.LocalPosition;
        set
        {
            Place(value);
            Invalidate();
        }
    }

    /// <summary>Relative to the parent.</summary>
    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            Invalidate();
        }
    }

    /// <summary>Pitch (x), heading (y) and bank (z) in degrees.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Rotations.ToEuler(localRotation);
        set => LocalRotation = Rotations.Euler(value);
    }

    /// <summary>Pitch (x), heading (y) and bank (z) in the world, in degrees.</summary>
    public Vector3 EulerAngles
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.Euler(value);
    }

    /// <summary>In the world.</summary>
    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.InverseTransformPoint(value) : value;
    }

    /// <summary>In the world.</summary>
    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return worldRotation;
        }
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    /// <summary>The world scale along the object's own axes; exact while no rotated ancestor is scaled unevenly.</summary>
    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * localScale : localScale;

    /// <summary>Takes row vectors: <c>Vector3.Transform(local, LocalToWorld)</c>.</summary>
    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            Refresh();
            return ref localToWorld;
        }
    }

    /// <summary>Inverted at each reading; all zero for an object without size.</summary>
    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : default;

    /// <summary>Its own x axis in the world, of length 1.</summary>
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Its own y axis in the world, of length 1.</summary>
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Its own z axis in the world, of length 1.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Place and rotation in the world, as one change.</summary>
    public void SetPose(Vector3 position, Quaternion rotation)
    {
        if (Parent is { } parent)
        {
            Place(parent.InverseTransformPoint(position));
            localRotation = Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * rotation);
        }
        else
        {
            Place(position);
            localRotation = rotation;
        }
        Invalidate();
    }

    /// <summary>Place and rotation relative to the parent, as one change.</summary>
    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        Place(position);
        localRotation = rotation;
        Invalidate();
    }

    /// <summary>Into the world: scaled, turned and moved.</summary>
    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>Into the world: only turned.</summary>
    public Vector3 TransformDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    /// <summary>The way back of <see cref="TransformPoint"/>.</summary>
    public Vector3 InverseTransformPoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    /// <summary>The way back of <see cref="TransformDirection"/>.</summary>
    public Vector3 InverseTransformDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    /// <summary>Turns so that forward points at the target and up leans toward <paramref name="up"/>.</summary>
    public void LookAt(Vector3 target, Vector3? up = null) => Rotation = Rotations.Look(target - Position, up ?? Vector3.UnitY);

    internal void CopyLocal(Transform from)
    {
        localPosition = from.localPosition;
        localRotation = from.localRotation;
        localScale = from.localScale;
        Invalidate();
    }

    /// <summary>A stale transform has only stale descendants, so the walk ends at the first stale one.</summary>
    internal void Invalidate()
    {
        if (isStale)
            return;
        isStale = true;
        var children = Owner.ChildList;
        for (var i = 0; i < children.Count; i++)
            children[i].Transform.Invalidate();
        // Who joins meanwhile has read the new pose already.
        for (int i = 0, count = listenerCount; i < count && i < listenerCount; i++)
            listeners[i]();
    }

    void Place(Vector3 position)
    {
        if (Rectangle == null)
            localPosition = position;
        else
            Rectangle.LocalPosition = position;
    }

    void Refresh()
    {
        if (!isStale)
            return;
        localToWorld = Matrix4x4.CreateFromQuaternion(localRotation);
        if (localScale != Vector3.One)
            localToWorld = Matrix4x4.CreateScale(localScale) * localToWorld;
        localToWorld.Translation = LocalPosition;
        if (Parent is { } parent)
        {
            localToWorld *= parent.LocalToWorld;
            worldRotation = Quaternion.Normalize(parent.worldRotation * localRotation);
        }
        else
        {
            worldRotation = localRotation;
        }
        isStale = false;
    }
}
