/*
 * Describes what is reported about races: data on a completed or failed level, events during the
 * race, and rewards. The events go through AnalyticsService.TrackEvent, while the level data is
 * serialized as one argument of TrackLevelCompletion or TrackLevelFail.
 */
using System.Globalization;
using Dova.Common.EnumExtensions;
using Newtonsoft.Json;

namespace Dova.Analytics;

/// <summary>
/// TrackLevelFail sends the EnumString text, here app_quit, and not the member's name.
/// </summary>
public enum RaceFailReason : byte { [EnumString("app_quit")] ApplicationQuit }

public readonly record struct LevelCompletedAnalyticsData([property: JsonProperty("collisions")] int Collisions);

public readonly record struct LevelFailedAnalyticsData(
    [property: JsonProperty("collisions")] int Collisions,
    [property: JsonProperty("distance")] float Distance);

public readonly record struct CollisionAnalyticsEvent(
    [property: JsonProperty("distance")] int Distance,
    [property: JsonProperty("obstacle_name")] string? ObstacleName,
    [property: JsonProperty("obstacle_id")] int ObstacleId,
    [property: JsonProperty("race_time")] int RaceTime,
    [property: JsonProperty("level_name")] string LevelName) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "collision";
}

public readonly record struct NitroUseAnalyticsEvent(
    [property: JsonProperty("distance")] int Distance,
    [property: JsonProperty("race_time")] int RaceTime,
    [property: JsonProperty("level_name")] string LevelName,
    [property: JsonProperty("charge_percents")] int ChargePercents) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "nitro_used";
}

/// <summary>
/// The trick data arrives as finished text: Send passes it on as it is, and the logged JSON holds
/// it as a string value.
/// </summary>
public readonly record struct TrickAnalyticsEvent(string LevelName, string SerializedTrickData) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "trick_performed";
}

/// <summary>
/// GameContentJsonConverter writes this in place of a game content; contents other than inventory
/// items get an amount of 1.
/// </summary>
public readonly record struct RewardAnalyticsData(
    [property: JsonProperty("reward_type")] string Type,
    [property: JsonProperty("reward_amount")] int Amount);

public sealed class RewardMultiplierUseAnalyticsEvent(float multiplier) : IExtraAnalyticsEvent
{
    public int EventParam1 => 0;

    /// <summary>
    /// The invariant culture keeps the decimal point, so 1.5 is sent as 1.5 even where the device's
    /// language would write 1,5.
    /// </summary>
    public string EventExtra1 { get; } = multiplier.ToString(CultureInfo.InvariantCulture);

    public string EventExtra2 => "";

    string IAnalyticsEvent.Id => "reward_multiplier_use";
}
