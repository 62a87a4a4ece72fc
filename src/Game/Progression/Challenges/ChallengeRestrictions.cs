using Dova.Restrictions;

namespace Dova.Challenge;

public sealed class IsChallengeActiveRestriction : IRestriction
{
    public bool IsInvert;
}

public sealed class IsChallengeActiveRestrictionProcessor(ChallengeSystem challenges) : RestrictionProcessor<IsChallengeActiveRestriction>
{
    protected override bool IsPassedInternal(IsChallengeActiveRestriction restriction) => challenges.IsActive != restriction.IsInvert;
}

public sealed class IsChallengeUnlockedRestriction : IRestriction;

public sealed class IsChallengeUnlockedRestrictionProcessor(ChallengesDataManager challenges)
    : RestrictionProcessor<IsChallengeUnlockedRestriction>
{
    protected override bool IsPassedInternal(IsChallengeUnlockedRestriction restriction) => challenges.IsUnlocked.Value;
}
