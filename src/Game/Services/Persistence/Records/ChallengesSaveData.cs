/*
 * Keeps available and completed challenges apart, in arrays that are null until saved.
 */
namespace Dova.Challenge;

public struct ChallengesSaveData
{
    public bool IsUnlocked;
    public bool IsNew;
    public ChallengeSaveData[]? AvailableChallenges;
    public ChallengeSaveData[]? CompletedChallenges;
    public string[]? AvailableLevels;
}
