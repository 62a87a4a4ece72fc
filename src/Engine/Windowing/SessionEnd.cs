using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Dova.Engine.Windowing;

/// <summary>
/// When a user of Windows signs out or shuts down, the system tells each window and ends the program as soon as that has answered. The game
/// is saved before that.
/// </summary>
static unsafe class SessionEnd
{
    // The system's numbers for what answers a window's messages, and for the message that the session ends.
    const int WindowProcedure = -4;
    const uint EndSession = 0x16;

    static nint usual;

    /// <summary>Belongs after the window has been opened.</summary>
    public static void Watch(SDL_Window* window)
    {
        if (!OperatingSystem.IsWindows())
            return;
        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle != 0)
            usual = SetWindowLongPtrW(handle, WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Answer);
    }

    [DllImport("user32.dll")]
    static extern nint SetWindowLongPtrW(nint window, int index, nint value);

    [DllImport("user32.dll")]
    static extern nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);

    /// <summary>Messages arrive between two frames, while the main thread asks for events.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint Answer(nint window, uint message, nint first, nint second)
    {
        // Another program may have refused; then it says 0, and all goes on.
        if (message == EndSession && first != 0)
            App.QuitAtOnce();
        return CallWindowProcW(usual, window, message, first, second);
    }
}
