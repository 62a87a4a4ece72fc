/*
 * Brings together what the profile screen shows and answers its two buttons. On enabling it fills
 * PlayerProfile and AvatarsTab, then subscribes the commands that open the name pop-up and hide
 * the screen. Disabling releases those subscriptions, so that they don't pile up from one opening
 * to the next.
 */
using Dova.Analytics;
using Dova.Commands;
using Dova.Common;
using Dova.Engine.Injection;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.PlayerProfile;

public sealed class OpenProfileCommand : OpenScreenCommand<ProfileScreen, ProfileScreenViewModel>;

/// <summary>The player's name, and the avatars that he can choose from.</summary>
public sealed class ProfileScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly PlayerProfileViewModel playerProfileViewModel = null!;
    [Inject] readonly PlayerProfileDataManager playerProfile = null!;
    [Inject] readonly AvatarCustomizationDataManager avatars = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly AnalyticsService analytics = null!;

    readonly Subscriptions subscriptions = new();

    public ObservableVariable<PlayerProfileViewModel> PlayerProfile { get; } = new();
    public ObservableVariable<AvatarsTabViewModel> AvatarsTab { get; } = new();
    public ObservableCommand Close { get; } = new();
    public ObservableCommand OpenNameChangePopup { get; } = new();

    protected override void OnEnable()
    {
        PlayerProfile.Value = playerProfileViewModel;
        // Made here and not in an initializer, since its arguments are injected. The ??= keeps the
        // same tab when the screen is opened again.
        AvatarsTab.Value ??= new AvatarsTabViewModel(playerProfile, avatars, analytics);
        subscriptions.On(OpenNameChangePopup, () => commands.Create<OpenProfileNameChangeScreenCommand>().Execute());
        subscriptions.On(Close, () => uiFrame.HideWindow<ProfileScreen>().Execute());
        analytics.TrackScreen("profile_screen");
    }

    protected override void OnDisable() => subscriptions.Release();
}
