using System.Runtime.InteropServices;
using Dova.Engine.Baking;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;

namespace Dova.Engine;

/// <summary>The program's memory as a whole.</summary>
public static class Memory
{
    /// <summary>Hands the system all that isn't in use, over some frames. It isn't worth its time without pictures.</summary>
    /// <param name="hasEnded">False when no level has gone yet, whose things would first have to let go of graphics memory.</param>
    public static async Task GiveBack(bool hasEnded = true)
    {
        Scope.ForgetEnded();
        if (WorldRenderer.Current is not { } renderer)
            return;
        Mesh.ForgetRenewable();
        BakedArt.ForgetAhead();
        renderer.ForgetGone();
        if (hasEnded)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            await Wait.NextPicture();
        }
        InterfaceLayer.Current?.FreeUnused();
        renderer.FreeUnused();
        await Wait.NextPicture();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        await Wait.NextPicture();
        TrimHeap();
        await ReserveForDriver();
    }

    /// <summary>
    /// Fetches what a software driver's next two pictures in the making will take. Page by page within a frame, that would hold it up, on a
    /// virtual machine for 60 milliseconds. The C library keeps the freed blocks for them.
    /// </summary>
    static async Task ReserveForDriver()
    {
        const int Blocks = 600, BlocksAFrame = 100;

        if (!Machine.DrawsOnProcessors)
            return;
        var blocks = new nint[Blocks];
        for (var i = 0; i < Blocks; i++)
        {
            if (i % BlocksAFrame == 0)
                await Wait.NextPicture();
            blocks[i] = TakeBlock();
        }
        Array.ForEach(blocks, FreeBlock);
    }

    static unsafe nint TakeBlock()
    {
        // The driver's own size.
        const int Size = 64 << 10, PageSize = 4096;

        var block = (byte*)NativeMemory.Alloc(Size);
        for (var at = 0; at < Size; at += PageSize)
            block[at] = 0;
        return (nint)block;
    }

    static unsafe void FreeBlock(nint block) => NativeMemory.Free((void*)block);

    /// <summary>
    /// A software driver keeps its meshes and pictures in the C library's heap, which on Linux shrinks only when it is told to.
    /// </summary>
    internal static unsafe void TrimHeap()
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    /// <summary>
    /// Lets threads that are still to come share the heaps that the C library has. Each would get its own, which keeps what the thread frees.
    /// </summary>
    internal static void ShareHeaps() => SetHeap(HeapOption.MostHeaps, 1);

    /// <summary>
    /// Lets the C library keep what a software driver frees after each frame: it needs as much for the next, and to fetch it anew from the
    /// system took up to half of a frame.
    /// </summary>
    internal static void KeepForDriver()
    {
        SetHeap(HeapOption.TrimThreshold, 256 << 20);
        SetHeap(HeapOption.LargestInHeap, 4 << 20);
    }

    static unsafe void SetHeap(HeapOption option, int value)
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set))
            ((delegate* unmanaged<HeapOption, int, int>)set)(option, value);
    }

    /// <summary>As in malloc.h.</summary>
    enum HeapOption { TrimThreshold = -1, LargestInHeap = -3, MostHeaps = -8 }
}
