using System.Runtime.InteropServices;
using Dova.Engine.Tasks;

namespace Dova.Engine;

/// <summary>
/// Ctrl+C, a closed terminal and a system that shuts down end the game like its window does, so that it saves. Each of them may send
/// several signals at once; only one that comes seconds later is a wish to end a game that hangs.
/// </summary>
public sealed class QuitSignals : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    readonly PosixSignalRegistration[] registrations;
    long first;

    public QuitSignals() => registrations = Array.ConvertAll(
        [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Hear));

    /// <summary>Leaves the signals to the system again.</summary>
    public void Dispose() => Array.ForEach(registrations, registration => registration.Dispose());

    void Hear(PosixSignalContext signal)
    {
        var now = Environment.TickCount64;
        var start = Interlocked.CompareExchange(ref first, now, 0);
        signal.Cancel = start == 0 || now - start < Patience.TotalMilliseconds;
        if (start == 0)
            MainThread.Run(() => App.Quit());
    }
}
