using System.Runtime.InteropServices;
using Dova.Engine;

namespace Dova.World;

/// <summary>A corner of the scenery as files keep it: less than half of what it takes in memory, so that levels load at once.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
struct StoredVertex
{
    Vector3 position;
    sbyte normalX, normalY, normalZ;
    Vector2 uv;
    Half patternX, patternY;
    Bytes color, finish, light;

    public static StoredVertex[] Pack(Mesh mesh)
    {
        var packed = new StoredVertex[mesh.Vertices.Length];
        for (var i = 0; i < packed.Length; i++)
        {
            var normal = mesh.Normals[i] * 127;
            var light = mesh.Light[i];
            packed[i] = new StoredVertex
            {
                position = mesh.Vertices[i],
                normalX = (sbyte)MathF.Round(normal.X),
                normalY = (sbyte)MathF.Round(normal.Y),
                normalZ = (sbyte)MathF.Round(normal.Z),
                uv = mesh.Uv[i],
                patternX = (Half)mesh.Uv2[i].X,
                patternY = (Half)mesh.Uv2[i].Y,
                color = new Bytes(mesh.Colors[i].ToVector()),
                finish = new Bytes(mesh.Finishes[i]),
                // Dim light needs the finer steps.
                light = new Bytes(new Vector4(MathF.Sqrt(light.R), MathF.Sqrt(light.G), MathF.Sqrt(light.B), light.A)),
            };
        }
        return packed;
    }

    public static void Unpack(StoredVertex[] packed, Mesh mesh)
    {
        var count = packed.Length;
        (mesh.Vertices, mesh.Normals) = (New<Vector3>(), New<Vector3>());
        (mesh.Uv, mesh.Uv2) = (New<Vector2>(), New<Vector2>());
        (mesh.Colors, mesh.Finishes, mesh.Light) = (New<Color>(), New<Vector4>(), New<Color>());
        for (var i = 0; i < count; i++)
        {
            ref readonly var vertex = ref packed[i];
            var light = vertex.light.ToVector();
            mesh.Vertices[i] = vertex.position;
            mesh.Normals[i] = Vector3.Normalize(new Vector3(vertex.normalX, vertex.normalY, vertex.normalZ));
            mesh.Uv[i] = vertex.uv;
            mesh.Uv2[i] = new Vector2((float)vertex.patternX, (float)vertex.patternY);
            mesh.Colors[i] = Color.FromVector(vertex.color.ToVector());
            mesh.Finishes[i] = vertex.finish.ToVector();
            mesh.Light[i] = new Color(light.X * light.X, light.Y * light.Y, light.Z * light.Z, light.W);
        }
        mesh.Changed();

        T[] New<T>() => GC.AllocateUninitializedArray<T>(count);
    }

    readonly struct Bytes(Vector4 v)
    {
        readonly byte x = ToByte(v.X), y = ToByte(v.Y), z = ToByte(v.Z), w = ToByte(v.W);

        public Vector4 ToVector() => new Vector4(x, y, z, w) / 255;

        static byte ToByte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
    }
}
