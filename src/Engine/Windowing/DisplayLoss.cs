using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dova.Engine.Tasks;

namespace Dova.Engine.Windowing;

/// <summary>When an X server goes away, its library ends the program on the spot. The game is saved before that.</summary>
static unsafe class DisplayLoss
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    static int isLost;

    /// <summary>Belongs after the window has been opened. Where there is no such library, there is no such end.</summary>
    public static void Watch()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _))
            XSetIOErrorHandler(&End);
    }

    [DllImport("libX11.so.6")]
    static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [DllImport("libc", EntryPoint = "_exit")]
    static extern void ExitAtOnce(int code);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int End(nint display)
    {
        if (Interlocked.Exchange(ref isLost, 1) == 0)
        {
            using var saved = new ManualResetEventSlim();
            if (MainThread.IsCurrent)
                App.QuitAtOnce();
            else
            {
                MainThread.Run(() =>
                {
                    App.QuitAtOnce();
                    saved.Set();
                });
                saved.Wait(Patience);
            }
            // Whatever else the libraries do at an end needs the display.
            ExitAtOnce(1);
        }
        // Another thread has met the same loss, and the program is about to end.
        Thread.Sleep(Timeout.Infinite);
        return 0;
    }
}
