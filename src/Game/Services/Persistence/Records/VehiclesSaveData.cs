/*
 * Finds each vehicle's state by type; the dictionary may be null.
 */
using Dova.Core.Cars;

namespace Dova.Vehicles;

public struct VehiclesSaveData
{
    public Dictionary<VehicleType, VehicleSaveData>? VehiclesData;
}
