using Dova.Engine.Rendering;

namespace Dova.Engine.Baking;

/// <summary>
/// A mesh as graphics memory takes it, with the forms that it has for several distances. Reading it is hardly any work, but it can only be
/// drawn.
/// </summary>
public static class DrawnMesh
{
    public static void Write(Mesh mesh, BinaryWriter writer)
    {
        var vertices = new PackedVertex[mesh.Vertices.Length];
        PackedVertex.Pack(mesh, vertices);
        writer.WriteArray<Bounds>([mesh.Bounds]);
        writer.Write(mesh.Uv.Length > 0);
        writer.WriteArray<byte>(BinaryArrays.ToSteps<PackedVertex>(vertices));
        writer.WriteArray<byte>(BinaryArrays.ToSteps<Vector2>(mesh.Uv2));
        writer.Write(mesh.Submeshes.Length);
        foreach (var corners in mesh.Submeshes)
            writer.WriteArray<byte>(BinaryArrays.ToSteps<int>(corners));
        writer.WriteArray<MeshRun>(mesh.Runs);
    }

    /// <param name="unpack">Fills the mesh, on any thread.</param>
    public static Mesh Read(BinaryReader reader, string name, out Action unpack)
    {
        var mesh = new Mesh { Name = name, Bounds = reader.ReadArray<Bounds>()[0], IsOnlyDrawn = true };
        var hasUv = reader.ReadBoolean();
        var (vertices, patterns) = (reader.ReadBytesInPlace(), reader.ReadBytesInPlace());
        var submeshes = new ReadOnlyMemory<byte>[reader.ReadInt32()];
        for (var i = 0; i < submeshes.Length; i++)
            submeshes[i] = reader.ReadBytesInPlace();
        mesh.Runs = reader.ReadArray<MeshRun>() is { Length: > 0 } runs ? runs : null;
        unpack = () =>
        {
            mesh.Packed = new PackedVertices(BinaryArrays.FromSteps<PackedVertex>(vertices.Span), hasUv);
            mesh.Uv2 = BinaryArrays.FromSteps<Vector2>(patterns.Span);
            mesh.Submeshes = Array.ConvertAll(submeshes, corners => BinaryArrays.FromSteps<int>(corners.Span));
        };
        return mesh;
    }
}
