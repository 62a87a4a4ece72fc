using Dova.Core;
using Dova.Engine.Injection;
using Dova.PlayerProfile;
using Dova.Offers;
using Dova.Quests;
using Dova.Restrictions;
using Dova.TrophyRoad;
using Panto;

namespace Dova.UI;

/// <summary>Brings the main menu with the screen before a race, and takes it away when the race begins.</summary>
public sealed class MainMenuController(UIFrame uiFrame, MainMenuViewModel menu, GameConfig gameConfig, RestrictionsProcessor restrictions)
    : IInitializable, IDisposable
{
    public bool IsChallengeTabOpen => menu.ChallengeButton.Value.IsSelected.Value;

    public void Initialize() => uiFrame.CurrentWindowChanged += OnWindowChanged;

    public void Dispose() => uiFrame.CurrentWindowChanged -= OnWindowChanged;

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        // Before the menu may come with this window: after a challenge it still stands on the challenges.
        menu.Follow(newWindow);
        switch (newWindow)
        {
            case RaceStartScreen:
                if (restrictions.IsPassed(gameConfig.MainMenuRestrictions))
                    uiFrame.ShowPanel<MainMenuPanel>().WithViewModel(menu).Execute();
                SetVisible(true);
                break;
            case RaceScreen:
                uiFrame.HidePanel<MainMenuPanel>().Execute();
                break;
            case GarageScreen or LockerRoomScreen or StoreScreen:
                SetVisible(true);
                break;
            case BundleOfferScreen:
            case TrophyRoadScreen or QuestsScreen:
            case ProfileScreen or SettingsScreen:
                SetVisible(false);
                break;
        }
    }

    void SetVisible(bool isVisible)
    {
        if (menu.IsEnabled)
            menu.IsVisible.Value = isVisible;
    }
}
