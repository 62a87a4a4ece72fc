/*
 * Keeps one VehicleData for each vehicle in the catalogue. The constructor fills in the defaults,
 * Load lays saved progress over them, and Save turns the current state back into records. Skins
 * are the skin manager's own objects, shared and not copied.
 */
using Dova.Core.Cars;
using Dova.Persistence;

namespace Dova.Vehicles;

/// <summary>The player's vehicles.</summary>
public sealed class VehiclesDataManager : ISavable
{
    readonly OrderedDictionary<VehicleType, VehicleData> data = [];
    readonly VehiclesSkinsDataManager skinsDataManager;

    public VehiclesDataManager(VehiclesConfig config, VehiclesSkinsDataManager skinsDataManager)
    {
        this.skinsDataManager = skinsDataManager;
        foreach (var vehicleConfig in config.Configs)
        {
            var vehicle = new VehicleData(vehicleConfig);
            // The first default skin in catalogue order wins; without one, Skin stays unset.
            if (skinsDataManager.SkinsOf(vehicleConfig).FirstOrDefault(skin => skin.Config.IsOwnedByDefault) is { } stock)
                vehicle.Skin.Value = stock;
            // Add throws on a repeated key, so two configs can't share a VehicleType.
            data.Add(vehicleConfig.VehicleType, vehicle);
        }
    }

    /// <summary>In the order of the catalogue.</summary>
    public IReadOnlyDictionary<VehicleType, VehicleData> Data => data;

    public void Load(SaveData saveData)
    {
        foreach (var (type, saved) in saveData.Vehicles.VehiclesData ?? [])
        {
            // A skipped entry leaves the vehicle wholly as it was, its flags and skin included.
            if (!data.TryGetValue(type, out var vehicle) || saved?.UpgradeSteps == null)
                continue;
            // Ids without a track are ignored, and SetUpgradeStep clamps the rest: 9 on a track of
            // 5 steps becomes 5.
            foreach (var (id, step) in saved.UpgradeSteps)
                vehicle.Data.GetValueOrDefault(id)?.SetUpgradeStep(step);
            vehicle.IsNew.Value = saved.IsNew;
            vehicle.IsUnlocked.Value = saved.IsUnlocked;
            // When the saved id matches none of this vehicle's skins, the present skin stays.
            if (skinsDataManager.SkinsOf(vehicle.Config).FirstOrDefault(skin => skin.Config.Id == saved.SkinId) is { } chosen)
                vehicle.Skin.Value = chosen;
        }
    }

    public void Save(ref SaveData saveData) =>
        saveData.Vehicles.VehiclesData = data.ToDictionary(entry => entry.Key, entry => Record(entry.Value));

    static VehicleSaveData Record(VehicleData vehicle) => new()
    {
        IsNew = vehicle.IsNew.Value,
        IsUnlocked = vehicle.IsUnlocked.Value,
        UpgradeSteps = vehicle.Data.ToDictionary(track => track.Key, track => track.Value.UpgradeStep.Value),
        SkinId = vehicle.Skin.Value?.Config.Id,
    };
}
