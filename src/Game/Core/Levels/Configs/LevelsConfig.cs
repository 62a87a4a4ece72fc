using Dova.Configs;

namespace Dova.Core.Levels;

public interface ILevelsConfigProvider
{
    LevelConfig[] Configs { get; }
}

/// <summary>Every level of the game.</summary>
public sealed class LevelsConfig : ConfigsAsset<LevelConfig>, ILevelsConfigProvider;
