using System.Runtime.InteropServices;
using Dova.Engine.Tasks;

namespace Dova.Engine;

/// <summary>
/// Ctrl+C, a closed terminal and a system that shuts down end the game like its window does, so that it saves. A second signal
/// ends it at once, in case it hangs.
/// </summary>
public sealed class QuitSignals : IDisposable
{
    readonly PosixSignalRegistration[] registrations;
    int count;

    public QuitSignals() => registrations = Array.ConvertAll(
        [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Hear));

    /// <summary>Leaves the signals to the system again.</summary>
    public void Dispose() => Array.ForEach(registrations, registration => registration.Dispose());

    void Hear(PosixSignalContext signal)
    {
        signal.Cancel = Interlocked.Increment(ref count) == 1;
        MainThread.Run(() => App.Quit());
    }
}
