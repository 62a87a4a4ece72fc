/*
 * Holds one mark of the way between two races in two forms: the fields of RaceTransitionEventData,
 * whose JsonProperty names become the JSON keys, and RaceTransitionAnalyticsEvent, which carries
 * the finished level and a JSON text to the publisher.
 */
using Newtonsoft.Json;

namespace Dova.Analytics;

/// <summary>One point on the way between two races.</summary>
public sealed class RaceTransitionEventData
{
    [JsonProperty("schema_version")] public int SchemaVersion = 1;
    [JsonProperty("flow_id")] public string? FlowId;
    [JsonProperty("seq")] public int Sequence;
    [JsonProperty("from_level")] public int FromLevel;
    [JsonProperty("to_level")] public int ToLevel;
    [JsonProperty("track")] public string? Track;
    [JsonProperty("finish_place")] public int FinishPlace;
    [JsonProperty("step")] public string? Step;
    [JsonProperty("action")] public string? Action;
    [JsonProperty("detail")] public string? Detail;
    [JsonProperty("elapsed_ms")] public long ElapsedMs;
    [JsonProperty("foreground_ms")] public long ForegroundMs;
    /// <summary>
    /// Null when the marked step isn't open, which keeps it apart from a step that has lasted 0 ms.
    /// </summary>
    [JsonProperty("step_elapsed_ms")] public long? StepElapsedMs;
    [JsonProperty("step_foreground_ms")] public long? StepForegroundMs;
    [JsonProperty("focused")] public bool Focused;
    [JsonProperty("paused")] public bool Paused;
    [JsonProperty("open_steps")] public string[] OpenSteps = [];
}

public sealed class RaceTransitionAnalyticsEvent(int fromLevel, string json) : IExtraAnalyticsEvent
{
    public int EventParam1 => fromLevel;

    public string EventExtra1 => json;

    public string? EventExtra2 => null;

    /// <summary>
    /// Explicit, so the name stays out of the public members that are read as data.
    /// </summary>
    string IAnalyticsEvent.Id => "race_transition";
}
