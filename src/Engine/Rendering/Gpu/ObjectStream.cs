using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>Where things stand and how their bones lie, for all draws of a picture, in one buffer that vertex shaders look into.</summary>
sealed unsafe class ObjectStream
{
    /// <summary>
    /// A software driver compiles every vertex shader anew when the buffer's size becomes a power of two or stops being one. So it is
    /// always handed over whole, and neither this number nor its doubles are one.
    /// </summary>
    const int LeastRecords = 16400;

    readonly GL gl;
    readonly uint buffer;
    Vector4[] records = new Vector4[LeastRecords];

    public ObjectStream(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        Texture = gl.GenTexture();
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(records.Length * sizeof(Vector4)), null, BufferUsageARB.StreamDraw);
        gl.BindTexture(TextureTarget.TextureBuffer, Texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
    }

    public uint Texture { get; }

    /// <summary>Place of the next record.</summary>
    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public Span<Vector4> Take(int count)
    {
        while (Count + count > records.Length)
            Array.Resize(ref records, records.Length * 2);
        Count += count;
        return records.AsSpan(Count - count, count);
    }

    /// <summary>A world matrix as the three rows that give x, y and z.</summary>
    public void Add(in Matrix4x4 m)
    {
        var rows = Take(3);
        rows[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        rows[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        rows[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }

    public void Upload()
    {
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData<Vector4>(BufferTargetARB.TextureBuffer, records, BufferUsageARB.StreamDraw);
    }
}
