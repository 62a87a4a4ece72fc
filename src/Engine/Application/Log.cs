using System.Text.RegularExpressions;

namespace Dova.Engine;

/// <summary>How bad it is; each level is worse than the one before.</summary>
public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the log. The owner is the object, component or service it is about.</summary>
public readonly record struct LogEntry(LogLevel Level, string Text, object? Owner, Exception? Exception);

/// <summary>The program's log. Any thread may write. The console shows a warning or an error once, however often it comes.</summary>
public static partial class Log
{
    static RepeatedLines repeated = new();

    /// <summary>Hears every line, on the thread that wrote it.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Lines below this level are dropped from the console, not from <see cref="Written"/>.</summary>
    public static LogLevel ConsoleLevel { get; set; } = LogLevel.Warning;

    /// <summary>A plain line for whoever has started the program in a terminal. It is no part of the log.</summary>
    public static void Announce(string text) => Print(Console.Out, text);

    /// <summary>What went as it should; the console leaves it out unless asked.</summary>
    public static void Info(string text, object? owner = null) => Write(new(LogLevel.Info, text, owner, null));

    /// <summary>Something is amiss, and the game copes.</summary>
    public static void Warning(string text, object? owner = null) => Write(new(LogLevel.Warning, text, owner, null));

    /// <summary>Something has failed.</summary>
    public static void Error(string text, object? owner = null) => Write(new(LogLevel.Error, text, owner, null));

    /// <summary>An error, with the place where it was thrown; for a broken file, with its name alone.</summary>
    public static void Exception(Exception exception, object? owner = null)
    {
        if (exception.GetBaseException() is not ContentException content)
            Write(new(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", owner, exception));
        else if (!content.IsLogged)
        {
            content.IsLogged = true;
            Error($"[Assets] {content.Message}");
        }
    }

    /// <summary>A line as it is shown to people.</summary>
    public static string WithoutMarkup(string text) => Markup().Replace(text, "");

    /// <summary>Makes the call; its fault is logged with the object that it belongs to, and the caller goes on.</summary>
    internal static void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            Exception(e, call.Target);
        }
    }

    internal static void Reset() => (Written, repeated) = (null, new());

    static void Write(LogEntry entry)
    {
        Written?.Invoke(entry);
        if (entry.Level < ConsoleLevel)
            return;
        var count = entry.Level == LogLevel.Info ? 1 : repeated.Count(entry);
        if (count == 0)
            return;
        var owner = entry.Owner is SceneObject or Component ? $" ({entry.Owner})" : "";
        var text = WithoutMarkup(entry.Text) + owner + (count > 1 ? $" [{count} times now]" : "");
        if (count == 1 && entry.Exception?.StackTrace is { } trace)
            text += Environment.NewLine + trace;
        Print(entry.Level == LogLevel.Info ? Console.Out : Console.Error, text);
    }

    /// <summary>A terminal that has been closed fails each write, and one that its user holds lets it wait: neither may touch the game.</summary>
    static void Print(TextWriter console, string text) => BackgroundWork.Terminal.Add(() =>
    {
        try
        {
            console.WriteLine(text);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or UnauthorizedAccessException)
        {
        }
    });

    /// <summary>Tags that a log window would show as colour and weight.</summary>
    [GeneratedRegex("</?(b|color(=[^>]*)?)>")]
    private static partial Regex Markup();
}
