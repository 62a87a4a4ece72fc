/*
 * Keeps a list of pixel programs and filters it anew through Usable on every call, so changes to
 * the list or its entries show at once.
 */
using Dova.Engine;

namespace Dova.Animation.PixelAnimationTool;

/// <summary>Programs to choose from. Entries that are switched off or name no program don't count.</summary>
public sealed class PixelAnimLibrary : Asset
{
    public List<Entry?> programs = [];

    public int CountEnabled => Usable().Count();

    /// <summary>
    /// Counts in the same order as GetEnabledNames; null for an index out of range, -1 included.
    /// </summary>
    public PixelAnimConfig? GetEnabledAt(int idx) => Usable().ElementAtOrDefault(idx);

    public string[] GetEnabledNames() =>
        [.. Usable().Select(config => string.IsNullOrEmpty(config.displayName) ? config.Name : config.displayName)];

    IEnumerable<PixelAnimConfig> Usable() =>
        programs.Where(entry => entry is { enabled: true, config: not null }).Select(entry => entry!.config!);

    public sealed class Entry
    {
        public bool enabled = true;
        public PixelAnimConfig? config;
    }
}
