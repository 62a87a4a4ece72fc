namespace Dova.Core.Levels;

/// <summary>Takes the player to a level out of turn.</summary>
public interface ILevelLauncher
{
    void Launch(LevelConfig level);
}
