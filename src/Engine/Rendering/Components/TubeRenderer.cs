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

    /// <summary>Makes the mesh anew, on another thread; with fewer than two points there is none.</summary>
    public void Rebuild()
    {
        mesh?.Dispose();
        var (points, radius, sides, flatness, paint) = (Points, Radius, Sides, Flatness, Paint);
        mesh = points.Length < 2 ? null : Mesh.Soon(Owner.Name, () => new Model().Tube(points, _ => radius, sides, flatness, Vector3.UnitY, paint).ToMesh());
        GetComponent<MeshRenderer>()!.Mesh = mesh;
    }

    protected internal override void OnDestroy() => mesh?.Dispose();
}
