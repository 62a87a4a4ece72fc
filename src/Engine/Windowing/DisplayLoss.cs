using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dova.Engine.Tasks;

namespace Dova.Engine.Windowing;

/// <summary>When an X server goes away, its library ends the program on the spot. The game is saved before that.</summary>
static unsafe class DisplayLoss
{
    /// <summary>For a main thread that is busy.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    static volatile bool isLost;

    /// <summary>Belongs after the window has been opened. Where there is no such library, there is no such end.</summary>
    public static void Watch()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _))
            XSetIOErrorHandler(&Hear);
    }

    /// <summary>Asked by the main thread while it waits for another that may have met the loss. Doesn't come back after one.</summary>
    public static void Check()
    {
        if (isLost)
            End();
    }

    [DllImport("libX11.so.6")]
    static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [DllImport("libX11.so.6")]
    static extern int XUnlockDisplay(nint display);

    [DllImport("libc", EntryPoint = "_exit")]
    static extern void ExitAtOnce(int code);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(nint display)
    {
        // Before the first scene there is no main thread yet, and nothing to save.
        if (MainThread.IsCurrent || !App.IsPlaying)
            End();
        isLost = true;
        new Thread(() =>
        {
            Thread.Sleep(Patience);
            ExitAtOnce(1);
        }).Start();
        // The library has locked it for this thread, and the main thread would wait for it before it could save.
        _ = XUnlockDisplay(display);
        Thread.Sleep(Timeout.Infinite);
        return 0;
    }

    /// <summary>Whatever else the libraries do at an end needs the display.</summary>
    static void End()
    {
        App.QuitAtOnce();
        ExitAtOnce(1);
    }
}
