namespace Dova.Engine.Baking;

/// <summary>A mesh with all its channels.</summary>
public abstract record MeshRecipe(string Name) : BakeRecipe<Mesh>(Name)
{
    protected sealed override void Write(Mesh mesh, BinaryWriter writer)
    {
        writer.WriteArray<Vector3>(mesh.Vertices);
        writer.WriteArray<Vector3>(mesh.Normals);
        writer.WriteArray<Vector4>(mesh.Tangents);
        writer.WriteArray<Vector2>(mesh.Uv);
        writer.WriteArray<Vector2>(mesh.Uv2);
        writer.WriteArray<Vector2>(mesh.Uv3);
        writer.WriteArray<Vector2>(mesh.Uv4);
        writer.WriteArray<Color>(mesh.Colors);
        writer.WriteArray<Vector4>(mesh.Finishes);
        writer.WriteArray<Color>(mesh.Light);
        writer.WriteArray<BoneWeight>(mesh.BoneWeights);
        writer.WriteArray<Matrix4x4>(mesh.BindPoses);
        writer.Write(mesh.Submeshes.Length);
        foreach (var triangles in mesh.Submeshes)
            writer.WriteArray<int>(triangles);
    }

    protected internal sealed override Mesh Read(BinaryReader reader)
    {
        var mesh = new Mesh
        {
            Name = Name,
            Vertices = reader.ReadArray<Vector3>(),
            Normals = reader.ReadArray<Vector3>(),
            Tangents = reader.ReadArray<Vector4>(),
            Uv = reader.ReadArray<Vector2>(),
            Uv2 = reader.ReadArray<Vector2>(),
            Uv3 = reader.ReadArray<Vector2>(),
            Uv4 = reader.ReadArray<Vector2>(),
            Colors = reader.ReadArray<Color>(),
            Finishes = reader.ReadArray<Vector4>(),
            Light = reader.ReadArray<Color>(),
            BoneWeights = reader.ReadArray<BoneWeight>(),
            BindPoses = reader.ReadArray<Matrix4x4>(),
            Submeshes = new int[reader.ReadInt32()][]
        };
        for (var i = 0; i < mesh.Submeshes.Length; i++)
            mesh.Submeshes[i] = reader.ReadArray<int>();
        mesh.Changed();
        return mesh;
    }
}
