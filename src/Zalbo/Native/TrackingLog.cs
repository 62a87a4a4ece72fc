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

    /// <summary>Each becomes text when somebody reads it, and not in the middle of the race that it tells of.</summary>
    readonly List<Lazy<string>> entries = [];
    readonly ConcurrentQueue<Lazy<string>> unwritten = new();
    bool isBroken;

    public IReadOnlyList<JObject> Entries => entries.ConvertAll(entry => (JObject)Json.Parse(entry.Value));

    public void Add(string method, string[] names, object?[] arguments)
    {
        var time = DateTime.UtcNow;
        var entry = new Lazy<string>(() => Describe(time, method, names, arguments));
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
                    Write(entry.Value);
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

    static string Describe(DateTime time, string method, string[] names, object?[] arguments)
    {
        var made = new JObject { ["time"] = time.ToString("O", CultureInfo.InvariantCulture), ["method"] = method };
        foreach (var (name, argument) in names.Zip(arguments))
            made[name] = JToken.FromObject(argument ?? "");
        return made.ToString(Formatting.None);
    }
}
