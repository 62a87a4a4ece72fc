using Dova.Persistence;
using Vell;

namespace Dova.Vehicles;

/// <summary>How the player stands to one skin.</summary>
public sealed class VehicleSkinData(VehicleSkinConfig config)
{
    public VehicleSkinConfig Config { get; } = config;

    public ObservableVariable<bool> IsOwned { get; } = new(config.IsOwnedByDefault);

    /// <summary>From getting it until it is equipped in the garage.</summary>
    public ObservableVariable<bool> IsNew { get; } = new(false);

    public ObservableVariable<bool> ShowAlert { get; } = new(false);
}

/// <summary>Which skins the player owns.</summary>
public sealed class VehiclesSkinsDataManager(VehiclesSkinsConfig config) : ISavable
{
    /// <summary>By their ids, in the order of the catalogue.</summary>
    public IReadOnlyDictionary<string, VehicleSkinData> Skins { get; } =
        config.Configs.ToDictionary(skin => skin.Id, skin => new VehicleSkinData(skin));

    public IEnumerable<VehicleSkinData> SkinsOf(VehicleConfig vehicle) => Skins.Values.Where(skin => skin.Config.Vehicle == vehicle);

    public void Load(SaveData saveData)
    {
        var owned = saveData.VehiclesSkins.Owned ?? [];
        foreach (var (id, skin) in Skins)
        {
            skin.IsOwned.Value = skin.Config.IsOwnedByDefault || owned.ContainsKey(id);
            skin.IsNew.Value = owned.GetValueOrDefault(id) is { IsNew: true };
        }
    }

    public void Save(ref SaveData saveData) => saveData.VehiclesSkins.Owned = Skins.Values
        .Where(skin => skin.IsOwned.Value)
        .ToDictionary(skin => skin.Config.Id, skin => new VehicleSkinSaveData { IsNew = skin.IsNew.Value });
}
