using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>Pixels on their way from graphics memory. The graphics card brings them when it gets there, and nobody waits for it.</summary>
sealed unsafe class PixelCopy : IDisposable
{
    readonly GL gl;
    readonly GpuMemory memory;
    readonly uint buffer;
    readonly nint arrival;

    /// <param name="read">Reads into the buffer that is bound.</param>
    public PixelCopy(GL gl, GpuMemory memory, int length, Action read)
    {
        (this.gl, this.memory, buffer) = (gl, memory, gl.GenBuffer());
        memory.Took();
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, buffer);
        gl.BufferData(BufferTargetARB.PixelPackBuffer, (nuint)length, null, BufferUsageARB.StreamRead);
        read();
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        arrival = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
    }

    public bool IsReady => gl.ClientWaitSync(arrival, SyncObjectMask.Bit, 0) != GLEnum.TimeoutExpired;

    public void MoveTo(byte[] pixels)
    {
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, buffer);
        fixed (byte* target = pixels)
            gl.GetBufferSubData(BufferTargetARB.PixelPackBuffer, 0, (nuint)pixels.Length, target);
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
    }

    public void Dispose()
    {
        gl.DeleteSync(arrival);
        memory.Free(GpuMemory.Kind.Buffer, buffer);
    }
}
