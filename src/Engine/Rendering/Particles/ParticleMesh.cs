namespace Dova.Engine.Rendering;

/// <summary>
/// A square a particle. All four corners lie in its middle; the shader spreads them towards the camera, so that one mesh serves every
/// view.
/// </summary>
sealed class ParticleMesh
{
    static readonly Vector2[] Corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    int room, count;
    float reach;
    Bounds bounds;

    public Mesh Mesh { get; } = new() { Name = "Particles" };

    public void Begin(int most)
    {
        (count, reach, bounds) = (0, 0, Bounds.Empty);
        if (most <= room)
            return;
        room = most;
        Mesh.Vertices = new Vector3[most * 4];
        Mesh.Normals = new Vector3[most * 4];
        Mesh.Uv = new Vector2[most * 4];
        Mesh.Uv2 = new Vector2[most * 4];
        Mesh.Colors = new Color[most * 4];
        var triangles = new int[most * 6];
        for (var i = 0; i < most; i++)
        {
            Corners.CopyTo(Mesh.Uv, i * 4);
            (triangles[i * 6], triangles[i * 6 + 1], triangles[i * 6 + 2]) = (i * 4, i * 4 + 1, i * 4 + 2);
            (triangles[i * 6 + 3], triangles[i * 6 + 4], triangles[i * 6 + 5]) = (i * 4, i * 4 + 2, i * 4 + 3);
        }
        Mesh.Submeshes = [triangles];
    }

    /// <summary>A streak reaches back from the particle's place along its way.</summary>
    public void Add(Vector3 position, Vector3 streak, float size, float degrees, Color color)
    {
        // A normal keeps directions only, so the length of a streak travels beside the size.
        var length = streak.Length();
        var look = new Vector2(size, length > 0 ? length : -float.DegreesToRadians(degrees % 360) - MathF.Tau);
        var direction = length > 0 ? streak / length : Vector3.Zero;
        for (var corner = count * 4; corner < count * 4 + 4; corner++)
        {
            Mesh.Vertices[corner] = position;
            Mesh.Normals[corner] = direction;
            Mesh.Uv2[corner] = look;
            Mesh.Colors[corner] = color;
        }
        count++;
        bounds.Include(position);
        reach = Math.Max(reach, size + length);
    }

    public void Finish()
    {
        // What lived in the last picture collapses to nothing.
        Mesh.Uv2.AsSpan(count * 4).Clear();
        Mesh.Vertices.AsSpan(count * 4).Clear();
        Mesh.Changed();
        Mesh.Bounds = count == 0 ? default : new Bounds(bounds.Min - new Vector3(reach), bounds.Max + new Vector3(reach));
    }
}
