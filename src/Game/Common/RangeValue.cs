using Dova.Engine;
using Newtonsoft.Json;

namespace Dova.Common;

/// <summary>A range whose ends may be given in either order.</summary>
[JsonObject(MemberSerialization.OptIn)]
public struct RangeValue(float from, float to)
{
    [JsonProperty] float from = from;
    [JsonProperty] float to = to;

    public readonly float Min => from < to ? from : to;
    public readonly float Max => from > to ? from : to;

    public readonly bool IsFinite => float.IsFinite(from) && float.IsFinite(to);

    public readonly bool ContainsInclusive(float value) => Min <= value && value <= Max;

    public readonly bool ContainsExclusive(float value) => Min < value && value < Max;

    public readonly float Clamp(float value) => value < Min ? Min : Max < value ? Max : value;

    /// <summary>Where the value lies from the minimum to the maximum, 0 to 1.</summary>
    public readonly float InverseLerp(float value) => Numbers.InverseLerp(Min, Max, value);

    /// <summary>Another number of the range each time, both ends possible.</summary>
    public readonly float GetRandom() => RandomSource.Shared.Range(Min, Max);
}
