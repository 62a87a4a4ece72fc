using Dova.Engine;

namespace Vell.Tests;

/// <summary>The errors that were logged since the engine was reset for this test.</summary>
sealed class ErrorLog
{
    public ErrorLog() => Log.Written += entry =>
    {
        if (entry.Level == LogLevel.Error)
            Entries.Add(entry);
    };

    public List<LogEntry> Entries { get; } = [];

    public string Text => string.Join('\n', Entries.Select(entry => entry.Text));
}
