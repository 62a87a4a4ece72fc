using Dova.Analytics;
using Dova.Challenge;
using Dova.CombatPower;
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Localization;
using Dova.Music;
using Dova.Offers;
using Dova.Restrictions;
using Dova.TrophyRoad;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>What the player sees before each race.</summary>
public sealed class RaceStartScreenViewModel : ViewModel, IInitializable, IRaceStartScreenPresenter
{
    const string Step = "next_race_screen";

    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly LevelsDataManager levels = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly IResolver resolver = null!;
    [Inject] readonly RestrictionsProcessor restrictions = null!;
    [Inject] readonly ChallengeSystem challengeSystem = null!;
    [Inject] readonly TrophyRoadDataManager trophyRoadDataManager = null!;
    [Inject] readonly MusicConfig musicConfig = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly CombatPowerWidgetViewModel combatPowerWidget = null!;
    [Inject] readonly TrophyRoadWidgetViewModel trophyRoadWidget = null!;

    ICommand openSettingsCommand = null!;

    public IReadOnlyObservableVariable<int> LevelNumber => levels.CurrentLevelNumber;

    /// <summary>Where the level plays.</summary>
    public ObservableVariable<LocalizedString> SettingName { get; } = new();

    public ObservableCommand OpenSettings { get; } = new();

    public ObservableVariable<CombatPowerWidgetViewModel> CombatPowerWidget { get; } = new();

    public TrophyRoadWidgetViewModel TrophyRoadWidget => trophyRoadWidget;

    public ObservableVariable<OffersPanelViewModel> OffersPanel { get; } = new();

    public ObservableVariable<bool> IsLeagueWidgetAvailable { get; } = new(false);

    public ObservableVariable<bool> IsChallenge { get; } = new(false);

    public void Initialize()
    {
        openSettingsCommand = commands.Create<OpenSettingsCommand>();
        CombatPowerWidget.Value = combatPowerWidget;
        var offers = new OffersPanelViewModel();
        resolver.Inject(offers);
        offers.Initialize();
        OffersPanel.Value = offers;
    }

    public Task ShowAsync() => uiFrame.ShowWindow<RaceStartScreen>().WithViewModel(this).ExecuteAsync();

    /// <summary>Takes in what has changed while another window was in front.</summary>
    public void Refresh()
    {
        IsChallenge.Value = challengeSystem.IsActive;
        IsLeagueWidgetAvailable.Value = !IsChallenge.Value && restrictions.IsPassed(trophyRoadDataManager.Config.WidgetDisplayRestrictions);
        OffersPanel.Value.Refresh();
        if (!musicConfig.MenuMusicEvent.IsPlaying)
            musicConfig.MenuMusicEvent.PlayMusic();
    }

    protected override void OnEnable()
    {
        OpenSettings.ExecuteRequested += openSettingsCommand.Execute;
        Refresh();
        analytics.TrackScreen("race_start_screen");
        if (IsChallenge.Value || !analytics.RaceTransition.IsNextLevel(LevelNumber.Value))
            return;
        analytics.RaceTransition.Enter(Step);
        analytics.RaceTransition.Mark(Step, "shown");
    }

    protected override void OnDisable() => OpenSettings.ExecuteRequested -= openSettingsCommand.Execute;
}
