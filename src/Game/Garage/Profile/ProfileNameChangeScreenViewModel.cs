/*
 * Carries a name from the text field into the player's profile. Note keeps the trimmed text of
 * each NameChanged, Rename writes it on Confirm, and both ways out end in Hide. The subscriptions
 * last from OnEnable to OnDisable.
 */
using Dova.Analytics;
using Dova.Common;
using Dova.Engine.Injection;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.PlayerProfile;

public sealed class OpenProfileNameChangeScreenCommand : OpenScreenCommand<ProfileNameChangeScreen, ProfileNameChangeScreenViewModel>;

/// <summary>Asks the player for his name. Having seen this once, he is never asked unbidden.</summary>
public sealed class ProfileNameChangeScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly PlayerProfileDataManager playerProfile = null!;
    [Inject] readonly AnalyticsService analytics = null!;

    readonly Subscriptions subscriptions = new();
    string newName = "";

    public IReadOnlyObservableVariable<string> Name => playerProfile.Name;
    public ObservableVariable<bool> IsValid { get; } = new(true);

    /// <summary>With what stands in the field now.</summary>
    public ObservableCommand<string> NameChanged { get; } = new();

    public ObservableCommand Confirm { get; } = new();
    public ObservableCommand Close { get; } = new();

    protected override void OnEnable()
    {
        analytics.TrackScreen("profile_name_change_screen");
        subscriptions.On(NameChanged, Note);
        subscriptions.On(Confirm, Rename);
        subscriptions.On(Close, Hide);
        // Set on opening, not on confirming: a player who closes the screen without a new name
        // counts as asked too, and TryPromptProfileNameChangeCommand passes him over.
        playerProfile.IsNameChangePrompted = true;
    }

    protected override void OnDisable() => subscriptions.Release();

    void Note(string? text)
    {
        // Spaces at the ends don't count: "  Ace " becomes "Ace", and a field of nothing but
        // spaces turns IsValid off.
        newName = text?.Trim() ?? "";
        IsValid.Value = newName.Length > 0;
    }

    void Rename()
    {
        // An unchanged name is neither written nor tracked. The comparison is exact, so "ace" to
        // "Ace" is a rename.
        if (newName.Length > 0 && newName != playerProfile.Name.Value)
        {
            playerProfile.Name.Value = newName;
            analytics.TrackEvent(new UserNameChangedAnalyticsEvent());
        }
        Hide();
    }

    void Hide() => uiFrame.HideWindow<ProfileNameChangeScreen>().Execute();
}
