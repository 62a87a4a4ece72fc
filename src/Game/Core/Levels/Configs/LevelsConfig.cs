/*
 * Gives out the level configs through an interface, so that readers needn't depend on the asset
 * class.
 */
using Dova.Configs;
using Dova.Engine;

namespace Dova.Core.Levels;

public interface ILevelsConfigProvider
{
    LevelConfig[] Configs { get; }
}

/// <summary>Every level of the game.</summary>
[NeedsItsFile]
public sealed class LevelsConfig : ConfigsAsset<LevelConfig>, ILevelsConfigProvider;
