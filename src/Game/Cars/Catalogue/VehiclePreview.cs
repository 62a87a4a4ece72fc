using Dova.Engine;
using Vell;
using Vell.Utils;

namespace Dova.Vehicles;

/// <summary>How a vehicle on show is to look.</summary>
[Path("GarageScreen")]
public sealed class VehiclePreviewViewModel : ViewModel
{
    public ObservableVariable<bool> IsLocked { get; } = new();

    public ObservableVariable<bool> PlayAnimations { get; } = new();
}

/// <summary>The root of a vehicle that is put on show. Its template's own position is its place on the turntable.</summary>
public sealed class VehiclePreview : Component, IViewModelInjector
{
    ViewModelComponent? targetComponent;

    public Type InjectionType => typeof(VehiclePreviewViewModel);

    public ViewModelComponent? Target => targetComponent ??= GetComponent<ViewModelComponent>();

    public IViewModel? ViewModel
    {
        get => Target?.ViewModel;
        set => Target?.ViewModel = value;
    }
}
