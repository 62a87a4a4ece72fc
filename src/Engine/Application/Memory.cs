using System.Runtime.InteropServices;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;

namespace Dova.Engine;

/// <summary>The program's memory as a whole.</summary>
public static unsafe class Memory
{
    /// <summary>Hands the system all that isn't in use. It takes some frames' time, and isn't worth that without pictures.</summary>
    public static void GiveBack()
    {
        if (WorldRenderer.Current is not { } renderer)
            return;
        GC.Collect();
        GC.WaitForPendingFinalizers();
        InterfaceLayer.Current?.FreeUnused();
        renderer.FreeUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // A software driver keeps its meshes and pictures in the C library's heap, which on Linux shrinks only when it is told to.
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }
}
