using Dova.Engine.Injection;
using Dova.UI;
using Dova.UI.Commands;
using Panto;

namespace Dova.PlayerProfile;

/// <summary>Shows the profile panel before a race and in the locker room.</summary>
public sealed class PlayerProfilePanelController(UIFrame uiFrame, PlayerProfilePanelViewModel viewModel) : IInitializable, IDisposable
{
    /// <summary>Its view model stays enabled while it fades, and it may be wanted back by then.</summary>
    bool isLeaving;

    bool IsShown => viewModel.IsEnabled && !isLeaving;

    public void Initialize() => uiFrame.CurrentWindowChanged += OnWindowChanged;

    public void Dispose() => uiFrame.CurrentWindowChanged -= OnWindowChanged;

    public void Show()
    {
        if (IsShown)
            return;
        isLeaving = false;
        uiFrame.ShowPanel<PlayerProfilePanel>().WithViewModel(viewModel).Execute();
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        isLeaving = true;
        uiFrame.HidePanel<PlayerProfilePanel>().Execute();
    }

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        if (newWindow is IRaceStartWindow || newWindow is LockerRoomScreen && (!fromBack || oldWindow is ProfileScreen))
            Show();
        else if (newWindow is not (null or LockerRoomScreen))
            Hide();
    }
}
