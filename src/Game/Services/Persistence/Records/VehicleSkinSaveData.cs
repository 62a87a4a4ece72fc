/*
 * Holds one skin's flag; as a class, copied records share it.
 */
namespace Dova.Vehicles;

public sealed class VehicleSkinSaveData
{
    public bool IsNew;
}
