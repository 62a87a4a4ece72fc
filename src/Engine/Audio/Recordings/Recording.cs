using System.Collections.Concurrent;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Baking;

namespace Dova.Engine.Audio;

/// <summary>
/// A recording known by its name. It is opened away from the main thread; until then an effect is silent and music waits.
/// </summary>
public sealed class Recording
{
    static readonly ConcurrentDictionary<string, Recording> Known = new();

    readonly Func<StreamedArt> open;
    readonly Lazy<Task> opening;
    volatile bool isReady, isBroken;

    Recording(string name, bool isMusic, Func<StreamedArt> open)
    {
        (Name, IsMusic, this.open) = (name, isMusic, open);
        opening = new(() => Task.Run(Open));
    }

    /// <summary>What sound events call it.</summary>
    public string Name { get; }

    /// <summary>Layers read from the file while they play, in place of takes held in memory.</summary>
    public bool IsMusic { get; }

    /// <summary>It can be heard.</summary>
    public bool IsReady => isReady;

    /// <summary>It could not be opened and stays silent.</summary>
    public bool IsBroken => isBroken;

    /// <summary>How long it takes until it ends or begins again; 0 until it is ready.</summary>
    public float Seconds { get; private set; }

    internal Sample[] Takes { get; private set; } = [];
    internal RecordingPart[] Layers { get; private set; } = [];
    internal StreamedArt? Source { get; private set; }

    /// <summary>Names a recording. <paramref name="open"/> gives what it is read from and may make that first.</summary>
    public static Recording Register(string name, bool isMusic, Func<StreamedArt> open) =>
        Known[name] = new Recording(name, isMusic, open);

    /// <summary>The one registered under a name.</summary>
    public static Recording? Find(string name) => Known.GetValueOrDefault(name);

    /// <summary>Opens it, if nobody has. A fault is logged once; the recording then stays silent.</summary>
    public Task OpenAsync() => opening.Value;

    /// <summary>Whoever plays it asks each frame: the loudspeakers may come later.</summary>
    internal void OpenIfHeard()
    {
        if (!isReady && Sounds.IsHeard)
            OpenAsync();
    }

    void Open()
    {
        try
        {
            var source = open();
            var parts = RecordingFile.ReadParts(source);
            if (IsMusic)
            {
                (Source, Layers) = (source, parts);
            }
            else
            {
                Takes = [.. parts.Select(part => Sample.Read(source, part))];
                source.Dispose();
            }
            Seconds = (float)parts.Max(part => part.Length) / Units.Rate;
            isReady = true;
        }
        catch (Exception e)
        {
            isBroken = true;
            Log.Error($"[Recording] '{Name}' can't be heard: {e.Message}");
        }
    }
}
