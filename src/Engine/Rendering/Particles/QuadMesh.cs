namespace Dova.Engine.Rendering;

/// <summary>The square that shaders place and bend for each particle, sprite and piece of a trail.</summary>
static class QuadMesh
{
    public static readonly Mesh Shared = Build();

    static Mesh Build()
    {
        var mesh = new Mesh
        {
            Name = "Quad",
            Vertices = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Submeshes = [[0, 1, 2, 0, 2, 3]],
        };
        mesh.Changed();
        return mesh;
    }
}
