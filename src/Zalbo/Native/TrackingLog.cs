using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using Dova.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Brimlo.Native;

/// <summary>What the game tells its publisher: the newest entries in memory, a line each in a file. Nothing leaves the machine.</summary>
sealed class TrackingLog(string path)
{
    const int EntriesInMemory = 1000;
    const long LargestFile = 1 << 20;

    readonly List<JObject> entries = [];
    readonly ConcurrentQueue<JObject> unwritten = new();
    bool isBroken;

    public IReadOnlyList<JObject> Entries => entries;

    public void Add(string method, string[] names, object?[] arguments)
    {
        var entry = new JObject
        {
            ["time"] = DateTime.UtcNow.ToString("O", CultureInfo.InvariantCulture),
            ["method"] = method,
        };
        for (var i = 0; i < names.Length; i++)
            // A general conversion takes kilobytes for each number, and events come in the middle of races.
            entry[names[i]] = arguments[i] switch
            {
                null => "",
                string text => text,
                int number => number,
                long number => number,
                var other => JToken.FromObject(other),
            };
        if (entries.Count == EntriesInMemory)
            entries.RemoveRange(0, EntriesInMemory / 2);
        entries.Add(entry);
        unwritten.Enqueue(entry);
    }

    /// <summary>Brings what was added to the file. Not for a thread that a race waits for.</summary>
    public void Flush()
    {
        lock (unwritten)
            while (unwritten.TryDequeue(out var entry))
                if (!isBroken)
                    Write(entry.ToString(Formatting.None));
    }

    void Write(string line)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var file = new FileInfo(path);
            if (file.Exists && file.Length > LargestFile)
                file.MoveTo(path + ".old", overwrite: true);
            File.AppendAllText(path, line + "\n", new UTF8Encoding(false));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            isBroken = true;
            Log.Warning($"[Zalbo] Events are kept in memory only: {e.Message}");
        }
    }
}
