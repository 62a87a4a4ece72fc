using System.Runtime.InteropServices;

namespace Dova.Engine.Rendering;

/// <summary>
/// A mesh's vertex as the graphics card reads it: 36 bytes, or 28 for a mesh without texture coordinates. The second ones stand apart, for
/// many meshes have none.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
struct PackedVertex
{
    /// <summary>No surface looks like this: it tells the shader to take the material's finish.</summary>
    public static readonly Vector4 FinishOfMaterial = new(0, 1, 1, 1);

    public static readonly int SizeWithoutUv = (int)Marshal.OffsetOf<PackedVertex>(nameof(Uv));

    /// <summary>Paint in the open is a little brighter than white. Shaders multiply by the same.</summary>
    const float BrightestColour = 1.0625f;

    /// <summary>No bounced light, all of the sun.</summary>
    const uint Unbaked = 0xFF000000;

    public Vector3 Position;
    public uint Normal, Colour, Finish, Light;

    /// <summary>The last, so that it can be left out.</summary>
    public Vector2 Uv;

    public static void Pack(Mesh mesh, Span<PackedVertex> target)
    {
        var white = Bytes(Vector4.One / BrightestColour);
        for (var i = 0; i < mesh.Vertices.Length; i++)
            target[i] = new PackedVertex
            {
                Position = mesh.Vertices[i],
                Normal = mesh.Normals.Length > i ? Direction(mesh.Normals[i]) : Direction(Vector3.UnitY),
                Uv = mesh.Uv.Length > i ? mesh.Uv[i] : default,
                Colour = mesh.Colors.Length > i ? Bytes(mesh.Colors[i].ToVector() / BrightestColour) : white,
                Finish = mesh.Finishes.Length > i ? Bytes(mesh.Finishes[i]) : Bytes(FinishOfMaterial),
                Light = mesh.Light.Length > i ? Bytes(Rooted(mesh.Light[i])) : Unbaked,
            };
    }

    /// <summary>The bytes for the card, close together. Without texture coordinates the vertices move up in their place.</summary>
    public static unsafe ReadOnlySpan<byte> Tight(Span<PackedVertex> vertices, int stride)
    {
        var bytes = MemoryMarshal.AsBytes(vertices);
        if (stride < sizeof(PackedVertex))
            for (var i = 1; i < vertices.Length; i++)
                bytes.Slice(i * sizeof(PackedVertex), stride).CopyTo(bytes[(i * stride)..]);
        return bytes[..(vertices.Length * stride)];
    }

    /// <summary>Dim light needs the finer steps.</summary>
    static Vector4 Rooted(Color light) =>
        new(MathF.Sqrt(Math.Max(0, light.R)), MathF.Sqrt(Math.Max(0, light.G)), MathF.Sqrt(Math.Max(0, light.B)), light.A);

    static uint Direction(Vector3 v) => Signed10(v.X) | Signed10(v.Y) << 10 | Signed10(v.Z) << 20;

    static uint Signed10(float value) => (uint)(int)MathF.Round(Math.Clamp(value, -1, 1) * 511) & 0x3FF;

    static uint Bytes(Vector4 v) => Byte(v.X) | Byte(v.Y) << 8 | Byte(v.Z) << 16 | Byte(v.W) << 24;

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}

/// <summary>All vertices of a mesh, ready for graphics memory.</summary>
sealed record PackedVertices(PackedVertex[] All, bool HaveUv);

/// <summary>The bones that move a vertex, beside its other data.</summary>
[StructLayout(LayoutKind.Sequential)]
struct PackedSkin
{
    public uint Bones, Weights;

    public static void Pack(Mesh mesh, Span<PackedSkin> target)
    {
        for (var i = 0; i < mesh.BoneWeights.Length; i++)
        {
            ref readonly var w = ref mesh.BoneWeights[i];
            target[i].Bones = w.Bone0 | (uint)w.Bone1 << 8 | (uint)w.Bone2 << 16 | (uint)w.Bone3 << 24;
            target[i].Weights = Byte(w.Weight0) | Byte(w.Weight1) << 8 | Byte(w.Weight2) << 16 | Byte(w.Weight3) << 24;
        }
    }

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
