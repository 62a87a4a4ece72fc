using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>
/// What lies in graphics memory and must be freed with its owner. Owners may go on any thread, even unnoticed; OpenGL may only be
/// called on one. So names are collected and freed with the next frame.
/// </summary>
sealed class GpuMemory
{
    readonly ConcurrentQueue<(Kind Kind, uint Name)> abandoned = new();

    public enum Kind { Buffer, VertexArray, Texture }

    /// <summary>Things that live in graphics memory now.</summary>
    public int Count { get; private set; }

    public void Took() => Count++;

    public void Free(Kind kind, uint name) => abandoned.Enqueue((kind, name));

    public void Collect(GL gl)
    {
        while (abandoned.TryDequeue(out var next))
        {
            Count--;
            if (next.Kind == Kind.Buffer)
                gl.DeleteBuffer(next.Name);
            else if (next.Kind == Kind.VertexArray)
                gl.DeleteVertexArray(next.Name);
            else
                gl.DeleteTexture(next.Name);
        }
    }
}
