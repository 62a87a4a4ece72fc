/*
 * Stands for the unlocking of challenges and carries it out. The processor marks challenges as
 * unlocked and new, starts the issuing of tickets, and then hands the extra rewards to the same
 * handler under the same source.
 */
using Dova.Challenge;
using Dova.Engine;
using Dova.Tickets;

namespace Dova.GameContent;

public sealed class UnlockChallengesContent : IUnlockContent
{
    /// <summary>Granted with the unlock: its screen may never be reached.</summary>
    public IGameContent[] ExtraRewards = [];

    public override string ToString() => "Unlock Events Reward";
}

public sealed class UnlockChallengesContentProcessor(ChallengesDataManager challenges, TicketIssuingDataManager tickets)
    : GameContentProcessor<UnlockChallengesContent>
{
    protected override void Process(UnlockChallengesContent content, IGameContentHandler context, string? source)
    {
        challenges.IsUnlocked.Value = true;
        challenges.IsNew.Value = true;
        tickets.IsActive.Value = true;
        // Issuing counts from the moment of the unlock, not from an older time.
        tickets.LastIssueTime = Time.LocalNow;
        context.Process(content.ExtraRewards, source);
    }
}
