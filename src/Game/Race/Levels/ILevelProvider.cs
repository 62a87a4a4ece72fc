namespace Dova.Core.Levels;

/// <summary>Knows which level comes next.</summary>
public interface ILevelProvider
{
    LevelConfig ResolveLevelConfig();
}
