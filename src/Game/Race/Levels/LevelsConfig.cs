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
    public static LevelsConfig OfAllFolders() =>
        new() { Configs = [.. LevelFiles.Names.Select(name => Assets.Require<LevelConfig>(LevelFiles.RaceOf(name)))] };
}
