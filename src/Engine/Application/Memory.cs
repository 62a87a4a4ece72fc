using System.Runtime.InteropServices;
using Dova.Engine.Baking;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;

namespace Dova.Engine;

/// <summary>The program's memory as a whole.</summary>
public static unsafe class Memory
{
    /// <summary>Hands the system all that isn't in use. It takes some frames' time, and isn't worth that without pictures.</summary>
    /// <param name="hasEnded">False when no level has gone yet, whose things would first have to let go of graphics memory.</param>
    public static void GiveBack(bool hasEnded = true)
    {
        Scope.ForgetEnded();
        if (WorldRenderer.Current is not { } renderer)
            return;
        Mesh.ForgetRenewable();
        BakedArt.ForgetAhead();
        if (hasEnded)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        InterfaceLayer.Current?.FreeUnused();
        renderer.FreeUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // A software driver keeps its meshes and pictures in the C library's heap, which on Linux shrinks only when it is told to.
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            ((delegate* unmanaged<nuint, int>)trim)(0);
        if (Machine.DrawsOnProcessors)
            ReserveForDriver();
    }

    /// <summary>
    /// Takes from the system now what pictures in the making will need: page by page in the middle of a race, that holds a frame up.
    /// </summary>
    static void ReserveForDriver()
    {
        // The driver's own size, and what it adds to each: so these lie in the very gaps that it will fill.
        const int Blocks = 400, BlockSize = (64 << 10) + 16, PageSize = 4096;

        var blocks = stackalloc byte*[Blocks];
        for (var i = 0; i < Blocks; i++)
        {
            blocks[i] = (byte*)NativeMemory.Alloc(BlockSize);
            for (var at = 0; at < BlockSize; at += PageSize)
                blocks[i][at] = 0;
        }
        for (var i = 0; i < Blocks; i++)
            NativeMemory.Free(blocks[i]);
    }

    /// <summary>
    /// Lets the C library keep what a software driver frees after each frame: it needs as much for the next, and to fetch it anew from the
    /// system took up to half of a frame.
    /// </summary>
    internal static void KeepForDriver()
    {
        // As in malloc.h.
        const int TrimThreshold = -1, LargestInHeap = -3;

        if (!NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set))
            return;
        var option = (delegate* unmanaged<int, int, int>)set;
        option(TrimThreshold, 256 << 20);
        option(LargestInHeap, 4 << 20);
    }
}
