/*
 * Holds two performance events, sent to the SDK by position in AnalyticsService.Send and logged as
 * JSON under their JsonProperty names. Id is implemented explicitly, so Json.NET leaves it out of
 * that JSON.
 */
using Newtonsoft.Json;

namespace Dova.Analytics;

public readonly record struct PerformanceBenchmarkAnalyticsEvent(
    [property: JsonProperty("fps")] int FPS,
    [property: JsonProperty("quality_level")] int QualityLevel) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "performance_benchmark";
}

public readonly record struct ThermalThrottlingAnalyticsEvent(
    [property: JsonProperty("warning_level")] int WarningLevel,
    [property: JsonProperty("quality_level")] int QualityLevel,
    [property: JsonProperty("temperature_level")] int TemperatureLevelPercents) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "thermal_throttling";
}
