using Dova.CharacterMeta;
using Dova.Engine;
using Dova.ResourcesManagement;
using Dova.Vehicles;
using Vell;

namespace Dova.Core.Cars;

/// <summary>A vehicle that a car can ride, with its rider.</summary>
public sealed class VehicleRigViewModel : ViewModel
{
    public VehicleRigViewModel(VehicleSkinConfig? skin = null, PaintConfig? paint = null)
    {
        if (skin != null)
            Vehicle.Value = skin;
        if (paint != null)
            Paint.Value = paint;
    }

    public ObservableVariable<VehicleSkinConfig> Vehicle { get; } = new();

    /// <summary>The template of the rider's body, which is shared by all vehicles of a car.</summary>
    public IReadOnlyObservableVariable<ResourceReference<SceneObject>?> Character { get; init; } =
        new ObservableVariable<ResourceReference<SceneObject>?>();

    /// <summary>Every vehicle has its own, since two are ridden at once while one turns into the other. They share what is in the slots.</summary>
    public IReadOnlyObservableVariable<CharacterViewModel> CharacterViewModel { get; init; } = new ObservableVariable<CharacterViewModel>();

    public ObservableVariable<PaintConfig> Paint { get; } = new();
}
