using Dova.Engine.Modelling;

namespace Dova.Engine.Rendering;

/// <summary>A tube through points in its object's space, drawn by the mesh renderer beside it.</summary>
[Companion(typeof(MeshRenderer))]
public sealed class TubeRenderer : Component
{
    /// <summary>Its middle line.</summary>
    public Vector3[] Points = [];

    /// <summary>Half its width.</summary>
    public float Radius = 0.1f;

    /// <summary>Its height as a share of its width.</summary>
    public float Flatness = 1;

    /// <summary>Corners of its section.</summary>
    public int Sides = 6;

    /// <summary>What it looks like under its renderer's material.</summary>
    public Paint Paint = Paint.Plain;

    Mesh? mesh;

    /// <summary>Makes the mesh anew; with fewer than two points there is none.</summary>
    public void Rebuild()
    {
        mesh?.Dispose();
        mesh = Points.Length < 2 ? null : new Model().Tube(Points, _ => Radius, Sides, Flatness, Vector3.UnitY, Paint).ToMesh();
        GetComponent<MeshRenderer>()!.Mesh = mesh;
    }

    protected internal override void OnDestroy() => mesh?.Dispose();
}
