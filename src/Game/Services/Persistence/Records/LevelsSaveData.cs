namespace Dova.Core.Levels;

public struct LevelsSaveData
{
    public int CompletedCount;
}
