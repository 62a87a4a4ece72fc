/*
 * Holds one vehicle's state; as a class, copied records share it.
 */
namespace Dova.Vehicles;

public sealed class VehicleSaveData
{
    public bool IsNew;
    public bool IsUnlocked;
    public Dictionary<string, int>? UpgradeSteps;
    public string? SkinId;
}
