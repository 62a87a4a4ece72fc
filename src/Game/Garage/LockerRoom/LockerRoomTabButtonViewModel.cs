/*
 * Bundles what a slot's tab needs: name key, alert flag, list and camera type. Selection is left
 * to the group given to the base class, and ShowAlert is the caller's own variable, so it follows
 * changes.
 */
using Vell;
using Vell.Utils;

namespace Dova.UI;

/// <summary>Opens the list of one slot.</summary>
[Path("LockerRoomScreen")]
public sealed class LockerRoomTabButtonViewModel(string nameKey, WardrobeTabViewModel tab, LockerRoomCameraType cameraType,
    IReadOnlyObservableVariable<bool> showAlert, SelectableButtonsViewModelsGroup<LockerRoomTabButtonViewModel> group)
    : SelectableButtonViewModel<LockerRoomTabButtonViewModel>(group)
{
    public ObservableVariable<string> NameKey { get; } = new(nameKey);

    public IReadOnlyObservableVariable<bool> ShowAlert => showAlert;

    public WardrobeTabViewModel Tab => tab;

    /// <summary>The camera that shows the slot best.</summary>
    public LockerRoomCameraType CameraType => cameraType;
}
