namespace Dova.Core.Levels;

public struct LevelsSaveData
{
    /// <summary>Races finished, challenges aside.</summary>
    public int CompletedCount;
}
