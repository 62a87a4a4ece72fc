/*
 * Stores meshes as baked art, singly or as a row of detail levels, and reads them back. Both
 * recipes leave the layout of a mesh to MeshFile, whose Write and Read must go through the
 * channels in the same order. LoadForNow loads the levels of a recipe and gives each mesh a way to
 * fetch its content again, with one load shared between levels where possible.
 */
namespace Dova.Engine.Baking;

/// <summary>A mesh.</summary>
public abstract record MeshRecipe(string Name) : BakeRecipe<Mesh>(Name)
{
    protected sealed override void Write(Mesh mesh, BinaryWriter writer) => MeshFile.Write(mesh, writer);

    protected internal sealed override Mesh Read(BinaryReader reader) => MeshFile.Read(reader, Name);
}

/// <summary>A mesh in several levels of detail, the full one first.</summary>
public abstract record MeshLevelsRecipe(string Name) : BakeRecipe<Mesh[]>(Name)
{
    protected sealed override void Write(Mesh[] levels, BinaryWriter writer)
    {
        // The count comes first because Read needs it to know how many meshes follow.
        writer.Write(levels.Length);
        foreach (var mesh in levels)
            MeshFile.Write(mesh, writer);
    }

    protected internal sealed override Mesh[] Read(BinaryReader reader)
    {
        var levels = new Mesh[reader.ReadInt32()];
        // Names aren't in the file. They are made from the recipe's name and the index, so the
        // full level of "Tree" is "Tree-0".
        for (var i = 0; i < levels.Length; i++)
            levels[i] = MeshFile.Read(reader, $"{Name}-{i}");
        return levels;
    }
}

public static class LevelsForNow
{
    /// <summary>The meshes, which let go of their arrays whenever memory is given back, and read them again when they are needed.</summary>
    public static Mesh[] LoadForNow(this MeshLevelsRecipe recipe)
    {
        var levels = BakedArt.Load(recipe);
        // Whoever needs one level mostly needs the next one too.
        var lastRead = new WeakReference<Mesh[]?>(null);
        // Each mesh keeps its own index, so the recipe has to give the same levels in the same
        // order at each load.
        foreach (var (level, mesh) in levels.Index())
            mesh.MakeAgainBy(() => Read()[level]);
        return levels;

        Mesh[] Read()
        {
            // Held during the load, so that threads asking for different levels at once wait for
            // one load instead of each starting their own.
            lock (lastRead)
            {
                // The weak reference lets the garbage collector take the levels once nobody else
                // holds them; then the next call loads them anew.
                if (!lastRead.TryGetTarget(out var again))
                    lastRead.SetTarget(again = BakedArt.Load(recipe));
                return again;
            }
        }
    }
}

/// <summary>A mesh with all its channels as a file holds it.</summary>
static class MeshFile
{
    /// <summary>
    /// Nothing in the file says which channel is which; only the order does. An empty channel still
    /// writes its count of 0, four bytes, so the later ones are found. Elements are written as they
    /// lie in memory, so a changed field in one of these structs changes the format too. Bounds and
    /// Runs aren't written.
    /// </summary>
    public static void Write(Mesh mesh, BinaryWriter writer)
    {
        writer.WriteArray<Vector3>(mesh.Vertices);
        writer.WriteArray<Vector3>(mesh.Normals);
        writer.WriteArray<Vector4>(mesh.Tangents);
        writer.WriteArray<Vector2>(mesh.Uv);
        writer.WriteArray<Vector2>(mesh.Uv2);
        writer.WriteArray<Vector2>(mesh.Uv3);
        writer.WriteArray<Vector4>(mesh.Uv4);
        writer.WriteArray<Color>(mesh.Colors);
        writer.WriteArray<Vector4>(mesh.Finishes);
        writer.WriteArray<Color>(mesh.Light);
        writer.WriteArray<BoneWeight>(mesh.BoneWeights);
        writer.WriteArray<Matrix4x4>(mesh.BindPoses);
        writer.Write(mesh.Submeshes.Length);
        foreach (var triangles in mesh.Submeshes)
            writer.WriteArray<int>(triangles);
    }

    public static Mesh Read(BinaryReader reader, string name)
    {
        // An initializer runs from top to bottom, so the order of these lines is the order of
        // reading and must match Write.
        var mesh = new Mesh
        {
            Name = name,
            Vertices = reader.ReadArray<Vector3>(),
            Normals = reader.ReadArray<Vector3>(),
            Tangents = reader.ReadArray<Vector4>(),
            Uv = reader.ReadArray<Vector2>(),
            Uv2 = reader.ReadArray<Vector2>(),
            Uv3 = reader.ReadArray<Vector2>(),
            Uv4 = reader.ReadArray<Vector4>(),
            Colors = reader.ReadArray<Color>(),
            Finishes = reader.ReadArray<Vector4>(),
            Light = reader.ReadArray<Color>(),
            BoneWeights = reader.ReadArray<BoneWeight>(),
            BindPoses = reader.ReadArray<Matrix4x4>(),
            Submeshes = new int[reader.ReadInt32()][]
        };
        for (var i = 0; i < mesh.Submeshes.Length; i++)
            mesh.Submeshes[i] = reader.ReadArray<int>();
        // Comes last, when the triangles are in place: the initializer above only made room for
        // the submeshes.
        mesh.Changed();
        return mesh;
    }
}
