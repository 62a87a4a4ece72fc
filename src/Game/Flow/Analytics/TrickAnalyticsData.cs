using Dova.Core.Cars;
using Newtonsoft.Json;

namespace Dova.Analytics;

/// <summary>Which way a trick turned, and how far into the race it began.</summary>
public readonly record struct TrickAnalyticsData([property: JsonProperty("side")] string Side, [property: JsonProperty("place")] int Distance)
{
    public TrickAnalyticsData(TrickData trick, float distance) : this(trick.Config.SpinAxis.ToString(), (int)MathF.Round(distance)) { }
}
