/*
 * Carries one win rate between runs; never saved, it reads 0.
 */
namespace Dova.Core.Difficulty;

public struct DifficultySaveData
{
    public float WinRate;
}
