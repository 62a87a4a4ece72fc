/*
 * Describes one challenge; ChallengesSaveData keeps arrays of these for both lists.
 */
namespace Dova.Challenge;

public struct ChallengeSaveData
{
    public string? LevelId;
    public int EnterPrice;
    public DateTime CreationTimestamp;
}
