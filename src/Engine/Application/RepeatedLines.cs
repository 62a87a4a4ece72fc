namespace Dova.Engine;

/// <summary>Keeps a fault that comes back in every frame from flooding the console.</summary>
sealed class RepeatedLines
{
    const int MostKinds = 1000;

    readonly Dictionary<string, long> counts = [];

    /// <summary>How often the line has come if that is worth telling: the first, the 100th, the 1,000th time and so on. Else 0.</summary>
    public long Count(LogEntry entry)
    {
        // The message of an exception may hold numbers that change; its place doesn't.
        var kind = entry.Exception?.StackTrace is { } place ? entry.Exception.GetType() + place : entry.Text;
        lock (counts)
        {
            if (counts.Count >= MostKinds && !counts.ContainsKey(kind))
                counts.Clear();
            var count = counts[kind] = counts.GetValueOrDefault(kind) + 1;
            return count == 1 || count >= 100 && double.IsInteger(Math.Log10(count)) ? count : 0;
        }
    }
}
