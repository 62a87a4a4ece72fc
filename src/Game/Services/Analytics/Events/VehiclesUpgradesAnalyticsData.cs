/*
 * Collects skins and upgrade steps by vehicle; the ordered dictionaries make the JSON list
 * vehicles and parts in the order they were added.
 */
using Dova.Core.Cars;

namespace Dova.Analytics;

public sealed class VehiclesUpgradesAnalyticsData
{
    public OrderedDictionary<VehicleType, VehicleUpgradeAnalyticsData> Vehicles { get; } = [];
}

public sealed class VehicleUpgradeAnalyticsData
{
    public string? Skin { get; set; }

    /// <summary>The step that each parameter has reached.</summary>
    public OrderedDictionary<string, int> Parts { get; } = [];
}
