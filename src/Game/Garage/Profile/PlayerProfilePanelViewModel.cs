/*
 * Joins three sources for the panel: the shared profile view model, the alert of the profile
 * screen and the command that opens it.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Vell;

namespace Dova.PlayerProfile;

/// <summary>The player's name and face in a corner of the screen, which lead to his profile.</summary>
public sealed class PlayerProfilePanelViewModel : ViewModel, IInitializable
{
    [Inject] readonly PlayerProfileViewModel playerProfileViewModel = null!;
    [Inject] readonly ProfileScreenAlertsDispatcher alertsDispatcher = null!;
    [Inject] readonly CommandsFactory commands = null!;

    ICommand openProfileCommand = null!;

    public ObservableVariable<PlayerProfileViewModel> PlayerProfile { get; } = new();
    public IReadOnlyObservableVariable<bool> IsAlert => alertsDispatcher.IsProfileAlertActive;
    public ObservableCommand OpenProfileCommand { get; } = new();

    public void Initialize()
    {
        PlayerProfile.Value = playerProfileViewModel;
        // commands is injected, so this can't be done in a field initializer. It has to run before
        // OnEnable, which takes the Execute of this object; OnDisable can take it off again
        // because the field still holds the same one.
        openProfileCommand = commands.Create<OpenProfileCommand>();
    }

    protected override void OnEnable() => OpenProfileCommand.ExecuteRequested += openProfileCommand.Execute;

    protected override void OnDisable() => OpenProfileCommand.ExecuteRequested -= openProfileCommand.Execute;
}
