/*
 * Gives quest analytics their shape. QuestAnalyticsEvent is the envelope, and
 * QuestsAnalyticsTracker puts one of the two data records into its EventExtra1 as JSON. The
 * attribute names are what goes out, so a property can be renamed without changing the reports.
 */
using Dova.Analytics;
using Dova.GameContent;
using Newtonsoft.Json;

namespace Dova.Quests;

/// <param name="EventParam1">The day's number.</param>
/// <param name="EventExtra1">The quest or the milestone.</param>
/// <param name="EventExtra2">The player's standing.</param>
public readonly record struct QuestAnalyticsEvent([property: JsonIgnore] string Id, int EventParam1, string? EventExtra1, string? EventExtra2)
    : IExtraAnalyticsEvent;

/// <summary>
/// CompletionOrder is 0 in the report of an unfinished quest; the third quest to be completed
/// reports 3.
/// </summary>
public readonly record struct QuestAnalyticsData(
    [property: JsonProperty("name")] string Name,
    [property: JsonProperty("total_steps")] int TotalSteps,
    [property: JsonProperty("step")] int CurrentStep,
    [property: JsonProperty("quest_number")] int CompletionOrder,
    [property: JsonProperty("type")] string Type);

/// <summary>
/// CurrentStep counts from 1. Rewards is null when the milestone is reached and filled when it is
/// claimed.
/// </summary>
public readonly record struct MilestoneAnalyticsData(
    [property: JsonProperty("total_steps")] int TotalSteps,
    [property: JsonProperty("step")] int CurrentStep,
    [property: JsonProperty("rewards")] IGameContent[]? Rewards,
    [property: JsonProperty("type")] string Type);
