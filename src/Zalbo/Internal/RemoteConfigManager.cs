/*
 * Turns configuration text, passed directly or read from a file, into Config, and switches on the
 * log if it asks for that. Text that doesn't begin with a brace is reported and leaves Config as
 * it was.
 */
using Newtonsoft.Json;
using Vell.Utils.Singleton;

namespace Brimlo.Internal;

/// <summary>Holds the newest remote configuration that could be read.</summary>
public sealed class RemoteConfigManager : Singleton<RemoteConfigManager>
{
    /// <summary>Whether one has been read.</summary>
    public bool Initialized { get; private set; }

    /// <summary>Empty until the first one has come.</summary>
    public RemoteConfig Config { get; private set; } = new();

    internal void FileUpdated(string path)
    {
        if (File.Exists(path))
            ConfigInitialized(File.ReadAllText(path));
        else
            ZBUtils.HandleError($"[OnRemoteConfigUpdated] file not found {path}");
    }

    internal void ConfigInitialized(string data)
    {
        if (!data.StartsWith('{'))
        {
            ZBUtils.HandleError($"[RemoteConfigManager] No data: {data}");
            return;
        }
        Config = JsonConvert.DeserializeObject<RemoteConfig>(data)!;
        // The first configuration raises no event, as Initialized is set only afterwards;
        // listeners hear of replacements, with Config already new.
        if (Initialized)
            ZBManager.Instance.Config.remoteConfigUpdated?.Invoke();
        Initialized = true;
        // Only ever switches on: a later configuration with debug 0 leaves the log running.
        if (Config.runtime.debug >= 1)
            DebugService.IsInitialized = ZalboDebug.IsEnabled = true;
    }
}
