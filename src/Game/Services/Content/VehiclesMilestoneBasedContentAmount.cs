namespace Dova.GameContent;

/// <summary>An amount that grows as the player's vehicles are upgraded, and with it their prices.</summary>
public sealed class VehiclesMilestoneBasedContentAmount : IContentAmount
{
    /// <summary>In ascending order of their milestones.</summary>
    public MilestoneContentAmount[]? MilestonesAmount;

    public int GetAmount(int milestone)
    {
        var amount = 0;
        foreach (var entry in MilestonesAmount ?? [])
        {
            amount = entry.Amount;
            if (entry.Milestone >= milestone)
                break;
        }
        return amount;
    }
}

public record struct MilestoneContentAmount(int Milestone, int Amount);
