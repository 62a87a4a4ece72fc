using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Customization;
using Dova.Engine.Injection;
using Dova.Vehicles;
using Vell;

namespace Dova.Core.Levels;

/// <summary>A skin or clothes that are chosen while a level is loaded show on all vehicles of the player's car before they are ridden.</summary>
public sealed class PlayerVehiclesDispatcher(IReadOnlyList<CarScope> cars, VehiclesDataManager vehiclesDataManager,
    CharacterDataManager characterDataManager) : IInitializable, ITickable, IDisposable
{
    readonly CarScope playerCar = cars.First(car => car.Resolve<CarIdentityData>().IsPlayer);

    bool hasNewClothes;

    public void Initialize()
    {
        foreach (var vehicle in vehiclesDataManager.Data.Values)
            vehicle.Skin.Changed += OnSkinChanged;
        foreach (var slot in characterDataManager.EquippedItems.Values)
            slot.Changed += OnClothesChanged;
    }

    /// <summary>The level rests while the player is in the locker room.</summary>
    public void Tick()
    {
        if (!hasNewClothes || !playerCar.IsActiveAndEnabled)
            return;
        hasNewClothes = false;
        playerCar.Resolve<VehicleRigView>().DressHidden();
    }

    public void Dispose()
    {
        foreach (var vehicle in vehiclesDataManager.Data.Values)
            vehicle.Skin.Changed -= OnSkinChanged;
        foreach (var slot in characterDataManager.EquippedItems.Values)
            slot.Changed -= OnClothesChanged;
    }

    void OnClothesChanged(WardrobeItemConfig? item) => hasNewClothes = true;

    void OnSkinChanged(VehicleSkinData skin)
    {
        var rigs = playerCar.Resolve<CarViewModel>().VehicleRigs;
        for (var i = 0; i < rigs.Count; i++)
            if (rigs[i] is { Vehicle.HasValue: true } old && old.Vehicle.Value.Vehicle == skin.Config.Vehicle)
                rigs[i] = new VehicleRigViewModel(skin.Config, old.Paint.HasValue ? old.Paint.Value : null)
                {
                    Character = old.Character,
                    // The old vehicle may still hold shoes of its own in his.
                    CharacterViewModel = new ObservableVariable<CharacterViewModel>(characterDataManager.CreateViewModel()),
                };
    }
}
