/*
 * Holds the state of the menu's tabs and opens the screen behind the one that is pressed.
 * Initialize creates the button models and must run before the menu is enabled, as OnEnable ties
 * their clicks to commands. Choices arrive in two ways: a press runs the handler made in Lead, and
 * a window opened otherwise comes through Follow, which MainMenuController calls at each change of
 * window. Both record the tab in selectedButton, which tells a real change from a press on the tab
 * already open. They also share the level scene and the game's sounds: tabs switch these off, and
 * the race's start screen brings them back.
 */
using Dova.Audio;
using Dova.Challenge;
using Dova.Commands;
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Garage;
using Dova.Settings;
using Dova.Subscenes;
using Dova.TrophyRoad;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.UI;

public sealed class MainMenuButtonViewModel(SelectableButtonsViewModelsGroup<MainMenuButtonViewModel> group, bool isLocked)
    : SelectableButtonViewModel<MainMenuButtonViewModel>(group)
{
    public ObservableVariable<bool> IsLocked { get; } = new(isLocked);

    /// <summary>The trophies that unlock it; 0 where they don't.</summary>
    public int UnlockRating { get; init; }

    /// <summary>
    /// Without an alert source this is a variable that stays false, so the panel can bind to it on
    /// every tab.
    /// </summary>
    public IReadOnlyObservableVariable<bool> ShowAlert { get; init; } = new ObservableVariable<bool>(false);
}

/// <summary>The tabs between the races. Each leads to one screen, and follows when that is opened in another way.</summary>
public sealed class MainMenuViewModel : ViewModel, IMainMenu, IInitializable, IDisposable
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly SceneActivator sceneActivator = null!;
    [Inject] readonly ILevelSceneProvider levelScene = null!;
    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly SettingsData settingsData = null!;
    [Inject] readonly ChallengesDataManager challengesDataManager = null!;
    [Inject] readonly TrophyRoadDataManager trophyRoad = null!;
    [Inject] readonly StoreScreenAlertsDispatcher storeAlerts = null!;
    [Inject] readonly GarageScreenAlertsDispatcher garageAlerts = null!;
    [Inject] readonly LockerRoomScreenAlertsDispatcher lockerRoomAlerts = null!;
    [Inject] readonly ChallengesScreenAlertsDispatcher challengesAlerts = null!;

    readonly SelectableButtonsViewModelsGroup<MainMenuButtonViewModel> buttonsGroup = new();
    /// <summary>
    /// Holds the click handlers from OnEnable until OnDisable releases them.
    /// </summary>
    readonly Subscriptions presses = new();
    /// <summary>
    /// The tab whose screen is open. It can differ from the one raised in buttonsGroup, since
    /// Follow leaves the group alone while the menu is disabled.
    /// </summary>
    MainMenuButtonViewModel? selectedButton;

    public ObservableVariable<MainMenuButtonViewModel> GameButton { get; } = new();

    public ObservableVariable<MainMenuButtonViewModel> StoreButton { get; } = new();

    public ObservableVariable<MainMenuButtonViewModel> GarageButton { get; } = new();

    public ObservableVariable<MainMenuButtonViewModel> LockedButton { get; } = new();

    public ObservableVariable<MainMenuButtonViewModel> ChallengeButton { get; } = new();

    public ObservableVariable<MainMenuButtonViewModel> LockerRoomButton { get; } = new();

    /// <summary>False under screens that have a way back of their own.</summary>
    public ObservableVariable<bool> IsVisible { get; } = new();

    /// <summary>
    /// The alert variables are passed on as they are, so later changes reach the tabs. UnlockRating
    /// is read once: it is the MinRating of the first step, league by league, whose rewards include
    /// UnlockChallengesContent, and 0 if no step has one.
    /// </summary>
    public void Initialize()
    {
        GameButton.Value = new(buttonsGroup, false);
        StoreButton.Value = new(buttonsGroup, false) { ShowAlert = storeAlerts.HasAlert };
        GarageButton.Value = new(buttonsGroup, false) { ShowAlert = garageAlerts.HasAlert };
        LockedButton.Value = new(buttonsGroup, true);
        ChallengeButton.Value = new(buttonsGroup, !challengesDataManager.IsUnlocked.Value)
        {
            ShowAlert = challengesAlerts.IsChallengesAlertActive,
            UnlockRating = trophyRoad.Leagues.SelectMany(league => league.Steps)
                .FirstOrDefault(step => step.Config.Rewards.Any(reward => reward is UnlockChallengesContent))?.MinRating ?? 0,
        };
        LockerRoomButton.Value = new(buttonsGroup, false) { ShowAlert = lockerRoomAlerts.IsLockerRoomAlertActive };
        buttonsGroup.Select(selectedButton = GameButton);
        // The lock was read once above; from here on this handler keeps it up to date.
        challengesDataManager.IsUnlocked.Changed += OnChallengesUnlocked;
    }

    public void Dispose() => challengesDataManager.IsUnlocked.Changed -= OnChallengesUnlocked;

    /// <summary>
    /// Chooses the tab of a window that came in another way. A menu that is away keeps its tab raised, which then leads back: from the start of
    /// a challenge to all of them.
    /// </summary>
    public void Follow(IWindow? newWindow)
    {
        // By whatever way it comes, also while the menu is away: else a challenge would be raced in silence.
        if (newWindow is RaceStartScreen)
        {
            sceneActivator.SetSceneActive(levelScene.Scene, true);
            // The setting is turned round: sounds enabled gives false and lifts the mute a tab has
            // set, while a player who has turned sounds off stays muted.
            audioManager.MuteGameSoundsOnly(!settingsData.IsSoundsEnabled.Value);
        }
        var tab = newWindow switch
        {
            RaceStartScreen => GameButton,
            ChallengesScreen => ChallengeButton,
            StoreScreen => StoreButton,
            GarageScreen => GarageButton,
            LockerRoomScreen => LockerRoomButton,
            _ => null,
        };
        // Windows without a tab, such as settings, leave the last choice as it was.
        if (tab == null)
            return;
        // Recorded even while the menu is disabled. After a challenge's start screen this is the
        // race tab while the challenges tab is still raised, so a press on the latter counts as a
        // change and opens the challenges.
        selectedButton = tab;
        if (IsEnabled)
            buttonsGroup.Select(tab);
    }

    /// <summary>
    /// Goes through Click, so it takes the same way as a press and does nothing unless the menu is
    /// enabled.
    /// </summary>
    public void ActivateGarageButton() => GarageButton.Value.Click.Execute();

    /// <summary>
    /// Each command is created once per enabling and serves all presses until the menu is disabled.
    /// </summary>
    protected override void OnEnable()
    {
        Lead(GameButton, commands.Create<OpenRaceStartScreenCommand>());
        Lead(StoreButton, commands.Create<OpenStoreCommand>());
        Lead(GarageButton, commands.Create<ShowGarageScreenCommand>());
        Lead(ChallengeButton, commands.Create<OpenChallengesScreenCommand>());
        Lead(LockerRoomButton, commands.Create<OpenLockerRoomScreenCommand>());
        IsVisible.Value = true;
    }

    protected override void OnDisable()
    {
        // Without this, every new enabling would add a second set of handlers to the same buttons.
        presses.Release();
        IsVisible.Value = false;
    }

    void Lead(MainMenuButtonViewModel tab, ICommand open) => presses.On(tab.Click, () =>
    {
        if (selectedButton == tab)
            return;
        // Set before anything opens, so a second press on the same tab returns above.
        selectedButton = tab;
        // Not awaited: the new screen is asked for while the old windows are still going. Hiding
        // is asked for first, as afterwards it could take the new window too.
        uiFrame.HideAllWindows().Forget(this);
        open.Execute();
        // Only the store switches the level scene off; Follow switches it on again with
        // RaceStartScreen.
        if (tab == StoreButton.Value)
            sceneActivator.SetSceneActive(levelScene.Scene, false);
        // The race tab is left out because Follow sets its sounds by the player's setting.
        if (tab != GameButton.Value)
            audioManager.MuteGameSoundsOnly(true);
    });

    void OnChallengesUnlocked(bool isUnlocked) => ChallengeButton.Value.IsLocked.Value = !isUnlocked;
}
