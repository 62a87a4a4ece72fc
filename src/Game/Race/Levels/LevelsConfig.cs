/*
 * Builds the list of all levels from the names of their folders and offers it through an
 * interface, by which LevelsDataManager looks levels up.
 */
using Dova.Configs;
using Dova.Engine;

namespace Dova.Core.Levels;

public interface ILevelsConfigProvider
{
    LevelConfig[] Configs { get; }
}

/// <summary>Every level of the game.</summary>
public sealed class LevelsConfig : ConfigsAsset<LevelConfig>, ILevelsConfigProvider
{
    public static LevelsConfig OfAllFolders() => new() { Configs = [.. LevelFiles.Names.Select(Find)] };

    /// <summary>
    /// Ids are compared with their case, just as the lookup by id does.
    /// </summary>
    static LevelConfig Find(string name) => Assets.Require<LevelConfig>(LevelFiles.RaceOf(name)) is var level && level.Id == name ? level
        : throw new ContentException($"content/{LevelFiles.RaceOf(name)}.json needs its folder's name as \"Id\", not \"{level.Id}\".");
}
