namespace Dova.Vehicles;

/// <summary>By the id of the skin.</summary>
public struct VehiclesSkinsSaveData
{
    public Dictionary<string, VehicleSkinSaveData>? Owned;
}
