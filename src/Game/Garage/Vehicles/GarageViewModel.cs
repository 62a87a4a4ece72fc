/*
 * Gives the scene's binders a read-only view of the screen's state. It stores no values: each
 * property returns the screen's own observable, so a change made there reaches the scene without
 * being copied.
 */
using Dova.Vehicles;
using Vell;

namespace Dova.Garage;

/// <summary>What the workshop needs to know of the screen in front of it.</summary>
public sealed class GarageViewModel(GarageScreenViewModel screen) : ViewModel
{
    public IObservableEvent PlayUpgradeAnimation => screen.PlayUpgradeAnimation;
    public IObservableEvent PlayLevelChangeAnimation => screen.PlayLevelChangeAnimation;
    public IReadOnlyObservableVariable<VehicleSkinData> VehiclePreview => screen.VehiclePreview;
    public IReadOnlyObservableVariable<bool> IsLockedContent => screen.IsLockedContent;
    public IReadOnlyObservableVariable<VehiclePreviewer.TweenType> VehiclePreviewTween => screen.VehiclePreviewTween;
    public IReadOnlyObservableVariable<Vector2> VehicleScreenCoords => screen.VehicleScreenCoords;
}
