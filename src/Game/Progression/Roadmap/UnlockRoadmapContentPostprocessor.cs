using Dova.GameContent;
using Dova.Garage;
using Dova.Vehicles;

namespace Dova.UnlockRoadmap;

/// <summary>Acts on what was just unlocked: the garage will open on a new vehicle, and a new skin is put on.</summary>
public sealed class UnlockRoadmapContentPostprocessor(GarageScreenViewModel garageScreen, VehiclesDataManager vehicles,
    VehiclesSkinsDataManager skins)
{
    public void Process(IGameContent content)
    {
        if (content is VehicleContent vehicle)
            garageScreen.OverrideInitialTabOnce.Value = vehicle.VehicleData.Config.VehicleType;
        else if (content is VehicleSkinContent { Skin: var config } && skins.Skins.TryGetValue(config.Id, out var skin))
            vehicles.Data[config.Vehicle.VehicleType].Skin.Value = skin;
    }
}
