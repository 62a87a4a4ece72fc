using Dova.Common.TimeSpanExtensions;
using Dova.GameContent;
using Dova.Localization;

namespace Dova.Challenge;

/// <summary>One challenge. What isn't saved comes from the configuration as it is now.</summary>
public sealed class ChallengeItemData(ChallengesConfig config)
{
    public LocalizedString Name { get; } = config.Name;
    public IGameContent[] Rewards { get; } = config.Rewards;
    public bool IsInfinite { get; } = config.IsInfinite;
    public TimeSpan Duration { get; } = TimeSpan.FromHours(config.DurationHours);
    public int EnterPrice { get; init; } = config.EnterPrice;
    public DateTime CreationTimestamp { get; init; }

    /// <summary>Null when the pool was empty.</summary>
    public string? LevelId { get; set; }
    public bool IsActive { get; set; }
    public bool IsCompleted { get; set; }

    public DateTime EndTime => CalendarWait.Within(Duration, CreationTimestamp + Duration);
}
