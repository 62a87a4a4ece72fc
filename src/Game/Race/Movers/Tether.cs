using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Lets its object hang from a point above: it leans with the cable, and the cable reaches up there.</summary>
public sealed class Tether : Component
{
    /// <summary>One metre long, upwards from its origin.</summary>
    public Transform cable = null!;

    /// <summary>In the world.</summary>
    public Vector3 anchor;
    public Vector3 forward = Vector3.UnitZ;

    public void Hang()
    {
        var up = Vectors.Normalize(anchor - Transform.Position);
        Transform.Rotation = Rotations.Look(Vectors.ProjectOnPlane(forward, up), up);
        cable.LocalScale = new Vector3(1, Vector3.Distance(anchor, cable.Position), 1);
    }
}
