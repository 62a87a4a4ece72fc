/*
 * Collects log entries from construction until Dispose, which ends the subscription. One lock
 * guards both the writing and the copy that readers get, so a reader never meets a queue in the
 * middle of a change.
 */
using Dova.Engine;

namespace Dova.Debugging;

/// <summary>Keeps the last lines of the log for the developers' panel.</summary>
public sealed class RecentLog : IDisposable
{
    const int Length = 60;

    readonly Queue<(LogLevel Level, string Text)> lines = new(Length);

    public RecentLog() => Log.Written += Keep;

    /// <summary>The newest first.</summary>
    public (LogLevel Level, string Text)[] Lines
    {
        get
        {
            lock (lines)
                return [.. lines.Reverse().Select(line => (line.Level, Log.WithoutMarkup(line.Text)))];
        }
    }

    public void Dispose() => Log.Written -= Keep;

    void Keep(LogEntry entry)
    {
        lock (lines)
        {
            // At 60 entries the oldest leaves before the new one enters.
            if (lines.Count == Length)
                lines.Dequeue();
            lines.Enqueue((entry.Level, entry.Text));
        }
    }
}
