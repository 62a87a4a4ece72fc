/*
 * Ties the garage's scene to its screen. GarageScope registers the two scene components found in
 * the hierarchy, and UpgradeScene hands the previewer's pivot to GarageScreenViewModel.
 * GarageScreen binds that value to its turn area, so dragging there turns the vehicle.
 */
using Dova.Engine.Injection;
using Dova.Subscenes;
using Dova.UI;
using Panto;

namespace Dova.Garage;

/// <summary>The workshop behind the garage screen.</summary>
public sealed class GarageScene : MusicalLocationScene<GarageViewModel>;

public sealed class GarageSceneController(UIFrame uiFrame, SceneConfig sceneConfig)
    : WindowSceneController<GarageScene, GarageScreen>(uiFrame, sceneConfig);

public sealed class GarageScope : ScopeComponent
{
    protected override void Configure(ScopeBuilder builder)
    {
        builder.AddComponentInHierarchy<GarageScene>().AsInterfaces().AsSelf();
        // AsInterfaces registers it as IInitializable as well; without that the container would
        // not know to call Initialize.
        builder.AddComponentInHierarchy<UpgradeScene>().AsInterfaces().AsSelf();
    }
}

/// <summary>The turntable, which the screen may turn.</summary>
public sealed class UpgradeScene : BaseSubscene, IInitializable
{
    public VehiclePreviewer vehiclePreviewer = null!;

    [Inject] readonly GarageScreenViewModel garageScreenViewModel = null!;

    public void Initialize() => garageScreenViewModel.VehiclePreviewRotator.Value = vehiclePreviewer.RotationPivot;
}
