using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dova.Engine.Audio;

/// <summary>
/// The sound server of some Linux desktops. While it has no output at all, the library that opens our device ends the program when it
/// asks for the usual one.
/// </summary>
static unsafe class PulseServer
{
    enum Answer { None, NoOutput, Output }

    const string Library = "libpulse.so.0";

    const int NoAutospawn = 1, Ready = 4, Running = 0;

    /// <summary>Of the record about a server: four texts and the form of a sample stand before the name of its usual output.</summary>
    const int OutputOffset = 48;

    /// <summary>None while no server runs.</summary>
    public static bool? HasOutput()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _))
            return null;
        var loop = pa_mainloop_new();
        var context = pa_context_new(pa_mainloop_get_api(loop), "Dova");
        var answer = Answer.None;
        if (pa_context_connect(context, null, NoAutospawn, 0) >= 0)
        {
            while (pa_context_get_state(context) < Ready && pa_mainloop_iterate(loop, 1, 0) >= 0) { }
            if (pa_context_get_state(context) == Ready)
            {
                var question = pa_context_get_server_info(context, &Hear, &answer);
                while (pa_operation_get_state(question) == Running && pa_mainloop_iterate(loop, 1, 0) >= 0) { }
                pa_operation_unref(question);
            }
            pa_context_disconnect(context);
        }
        pa_context_unref(context);
        pa_mainloop_free(loop);
        return answer == Answer.None ? null : answer == Answer.Output;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(nint context, byte* server, Answer* answer) =>
        *answer = server == null ? Answer.None : *(nint*)(server + OutputOffset) == 0 ? Answer.NoOutput : Answer.Output;

    [DllImport(Library)] static extern nint pa_mainloop_new();
    [DllImport(Library)] static extern nint pa_mainloop_get_api(nint loop);
    [DllImport(Library)] static extern int pa_mainloop_iterate(nint loop, int blocks, nint result);
    [DllImport(Library)] static extern void pa_mainloop_free(nint loop);
    [DllImport(Library)] static extern nint pa_context_new(nint api, string name);
    [DllImport(Library)] static extern int pa_context_connect(nint context, string? server, int flags, nint spawn);
    [DllImport(Library)] static extern int pa_context_get_state(nint context);
    [DllImport(Library)] static extern nint pa_context_get_server_info(nint context, delegate* unmanaged[Cdecl]<nint, byte*, Answer*, void> hear, Answer* state);
    [DllImport(Library)] static extern void pa_context_disconnect(nint context);
    [DllImport(Library)] static extern void pa_context_unref(nint context);
    [DllImport(Library)] static extern int pa_operation_get_state(nint operation);
    [DllImport(Library)] static extern void pa_operation_unref(nint operation);
}
