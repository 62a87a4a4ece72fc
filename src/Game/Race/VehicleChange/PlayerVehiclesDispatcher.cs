using Dova.Core.Cars;
using Dova.Engine.Injection;
using Dova.Vehicles;

namespace Dova.Core.Levels;

/// <summary>A skin that is chosen while a level is loaded shows on the player's car at once.</summary>
public sealed class PlayerVehiclesDispatcher(IReadOnlyList<CarScope> cars, VehiclesDataManager vehiclesDataManager) : IInitializable, IDisposable
{
    readonly CarViewModel playerCarViewModel = cars.First(car => car.Resolve<CarIdentityData>().IsPlayer).Resolve<CarViewModel>();

    public void Initialize()
    {
        foreach (var vehicle in vehiclesDataManager.Data.Values)
            vehicle.Skin.Changed += OnSkinChanged;
    }

    public void Dispose()
    {
        foreach (var vehicle in vehiclesDataManager.Data.Values)
            vehicle.Skin.Changed -= OnSkinChanged;
    }

    void OnSkinChanged(VehicleSkinData skin)
    {
        var rigs = playerCarViewModel.VehicleRigs;
        for (var i = 0; i < rigs.Count; i++)
            if (rigs[i] is { Vehicle.HasValue: true } old && old.Vehicle.Value.Vehicle == skin.Config.Vehicle)
                rigs[i] = new VehicleRigViewModel(skin.Config, old.Paint.HasValue ? old.Paint.Value : null)
                {
                    Character = old.Character,
                    CharacterViewModel = old.CharacterViewModel,
                };
    }
}
