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

    readonly List<Entry> entries = [];
    readonly ConcurrentQueue<Entry> unwritten = new();
    bool isBroken;

    public IReadOnlyList<JObject> Entries => entries.ConvertAll(entry => entry.Json);

    public void Add(string method, string[] names, object?[] arguments)
    {
        var entry = new Entry(DateTime.UtcNow, method, names, arguments);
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
                    Write(entry.Json.ToString(Formatting.None));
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

    /// <summary>Becomes JSON when somebody reads it, and not in the middle of the race that it tells of.</summary>
    sealed class Entry(DateTime time, string method, string[] names, object?[] arguments)
    {
        JObject? json;

        public JObject Json
        {
            get
            {
                lock (arguments)
                    return json ??= Make();
            }
        }

        JObject Make()
        {
            var made = new JObject { ["time"] = time.ToString("O", CultureInfo.InvariantCulture), ["method"] = method };
            foreach (var (name, argument) in names.Zip(arguments))
                made[name] = JToken.FromObject(argument ?? "");
            return made;
        }
    }
}
