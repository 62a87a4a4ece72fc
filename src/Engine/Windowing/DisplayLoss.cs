using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dova.Engine.Tasks;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Windowing;

/// <summary>
/// When an X server goes away, its library ends the program on the spot. When a Wayland compositor does, whoever asks it for something may
/// wait for ever. The game is saved before that.
/// </summary>
static unsafe class DisplayLoss
{
    /// <summary>For a main thread that is busy.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    static volatile bool isLost;

    /// <summary>The connection to the compositor, or 0.</summary>
    static nint wayland;

    /// <summary>Belongs after the window has been opened. Where there is no such library, there is no such end.</summary>
    public static void Watch(SDL_Window* window)
    {
        wayland = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0);
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _))
            XSetIOErrorHandler(&Hear);
    }

    /// <summary>
    /// Asked by the main thread before it turns to the display, and while it waits for another that may have met the loss. Doesn't come back
    /// after one.
    /// </summary>
    public static void Check()
    {
        if (isLost || (wayland != 0 && wl_display_get_error(wayland) != 0))
            End();
    }

    [DllImport("libwayland-client.so.0")]
    static extern int wl_display_get_error(nint display);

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
