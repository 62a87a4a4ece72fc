/*
 * Registers the progression features with the scope's container: rewards, combat power, roadmap,
 * trophy road, challenges and quests. The configs are fields filled from content by path, and they
 * must be filled before the Add methods run, since these pass them on through With. AsInterfaces
 * lets a type be found by what it implements, and AsSelf adds its own class. A bare Add serves
 * types that are asked for by class, such as the view model factories.
 */
using Dova.Challenge;
using Dova.CombatPower;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Quests;
using Dova.RaceReward;
using Dova.Subscenes;
using Dova.Tickets;
using Dova.TrophyRoad;
using Dova.UI.RewardRenderScene;
using Dova.UI.Rewards;
using Dova.UnlockRoadmap;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/progression/RewardRenderSceneConfig")] public SceneConfig rewardRenderSceneConfig = null!;
    [FromContent("configs/progression/CombatPowerConfig")] public CombatPowerConfig combatPowerConfig = null!;
    [FromContent("configs/progression/TrophyRoadConfig")] public TrophyRoadConfig trophyRoadConfig = null!;
    [FromContent("configs/progression/ChallengesConfig")] public ChallengesConfig challengesConfig = null!;
    [FromContent("configs/progression/TicketIssuingConfig")] public TicketIssuingConfig ticketIssuingConfig = null!;
    [FromContent("configs/progression/RaceRewardConfig")] public RaceRewardConfig raceRewardConfig = null!;
    /// <summary>
    /// The copy that AddRewards makes of raceRewardConfig; null until then.
    /// </summary>
    RaceRewardConfig raceRewardConfigInstance = null!;
    [FromContent("configs/progression/QuestsConfig")] public QuestsConfig questsConfig = null!;

    /// <summary>
    /// Registered by interface alone, so a consumer has to ask for the interface and not for one of
    /// these classes.
    /// </summary>
    void AddRewardContents(ScopeBuilder builder)
    {
        builder.Add<AvatarItemContentProcessor>().AsInterfaces();
        builder.Add<WardrobeItemContentProcessor>().AsInterfaces();
        builder.Add<VehicleSkinItemContentProcessor>().AsInterfaces();
        builder.Add<UnlockNitroContentProcessor>().AsInterfaces();
        builder.Add<UnlockChallengesContentProcessor>().AsInterfaces();
        builder.Add<VehiclesMilestoneBasedContentAmountProvider>().AsInterfaces();
    }

    void AddRewards(ScopeBuilder builder)
    {
        // Has to come before the registrations: the provider and the controller below are both
        // given this one copy, so they work from the same values.
        raceRewardConfigInstance = Assets.Copy(raceRewardConfig);
        builder.Add<BaseRaceRewardProvider>().AsInterfaces().With(raceRewardConfigInstance);
        builder.Add<RewardScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<RewardRenderSceneViewModel>().AsInterfaces().AsSelf();
        builder.Add<RewardRenderSceneController>().AsInterfaces().AsSelf().With(rewardRenderSceneConfig);
        builder.Add<RaceRewardController>().AsInterfaces().AsSelf().With(raceRewardConfigInstance);
        builder.Add<RewardContentViewModelFactory>();
    }

    void AddCombatPower(ScopeBuilder builder)
    {
        builder.Add<CombatPowerDataManager>().AsInterfaces().AsSelf().With(combatPowerConfig);
        builder.Add<CombatPowerViewModelFactory>();
        // The interfaces include IInitializable, whose Initialize fills CombatPower; without that
        // the widget has nothing to show. AsSelf lets the class be asked for by name.
        builder.Add<CombatPowerWidgetViewModel>().AsInterfaces().AsSelf();
        // ShowLowCombatPowerScreenCommand asks for this class itself, so AsSelf is needed.
        builder.Add<LowCombatPowerScreenViewModel>().AsInterfaces().AsSelf();
        // Consumers know it only as ICombatPowerDriverValueProvider, so another number can drive
        // the demand by changing this line.
        builder.Add<LevelsCombatPowerDriverValueProvider>().AsInterfaces();
    }

    void AddRoadmap(ScopeBuilder builder)
    {
        builder.Add<UnlockRoadmapController>().AsInterfaces().AsSelf();
        // Without AsInterfaces it can be had only by its class.
        builder.Add<UnlockRoadmapContentPostprocessor>();
    }

    void AddTrophyRoad(ScopeBuilder builder)
    {
        builder.Add<TrophyRoadLevelProvider>();
        // The data manager and the rating provider below are given the same config asset, so both
        // follow one set of values.
        builder.Add<TrophyRoadDataManager>().AsInterfaces().AsSelf().With(trophyRoadConfig);
        builder.Add<RatingDeltaProvider>().With(trophyRoadConfig);
        builder.Add<TrophyRoadWidgetViewModel>().AsInterfaces().AsSelf();
        builder.Add<TrophyRoadScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<TrophyRoadRewardScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<NewLeagueScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<TrophyRoadContentViewModelFactory>();
    }

    void AddChallenges(ScopeBuilder builder)
    {
        builder.Add<ChallengeLevelsContentProcessor>().AsInterfaces();
        builder.Add<TicketIssuingDataManager>().AsInterfaces().AsSelf();
        builder.Add<ChallengesScreenAlertsDispatcher>().AsInterfaces().AsSelf();
        builder.Add<IsChallengeActiveRestrictionProcessor>().AsInterfaces();
        builder.Add<IsChallengeUnlockedRestrictionProcessor>().AsInterfaces();
        // Gets the same challengesConfig as the data manager on the next line, so a change made in
        // that object is seen by both.
        builder.Add<ChallengeSystem>().AsInterfaces().AsSelf().With(challengesConfig);
        builder.Add<ChallengesDataManager>().AsInterfaces().AsSelf().With(challengesConfig);
        builder.Add<ChallengesScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<ChallengeItemViewModelFactory>();
        builder.Add<TicketIssuingSystem>().With(ticketIssuingConfig);
        // Asks for the system as soon as the container is built, so that it exists without any
        // other class needing it.
        builder.OnBuilt(resolver => resolver.Resolve<TicketIssuingSystem>());
    }

    void AddQuests(ScopeBuilder builder)
    {
        // Other classes know it as IQuestsAnalyticsTracker. The same call also registers it for
        // loading, saving and disposal, through the other interfaces it implements.
        builder.Add<QuestsAnalyticsTracker>().AsInterfaces();
        // Holds the state that the quest system, the alerts and the analytics work on; they ask
        // for it by class, hence AsSelf.
        builder.Add<QuestsDataManager>().AsInterfaces().AsSelf().With(questsConfig);
        builder.Add<QuestsSystem>().AsInterfaces().AsSelf();
        builder.Add<QuestsAlertsDispatcher>().AsInterfaces().AsSelf();
        // A tracker reaches QuestsSystem through the list of IQuestTracker, so AsInterfaces is
        // what puts it to work. QuestsSystem keys that list by Type: a second tracker of the same
        // type makes its loading throw.
        builder.Add<FinishRaceQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<HitOpponentQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<WinRaceQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<TravelDistanceQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<WithoutCrashQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<UseBoostPadQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<DoTrickQuestTracker>().AsInterfaces().AsSelf();
        builder.Add<UseNitroQuestTracker>().AsInterfaces().AsSelf();
        // From here down the trackers are known by interface only; those above can also be asked
        // for by class.
        builder.Add<OpenTheGameQuestTracker>().AsInterfaces();
        builder.Add<PurchaseQuestTracker>().AsInterfaces();
        builder.Add<WatchAdForGemsQuestTracker>().AsInterfaces();
        builder.Add<TakeStoreFreeRewardQuestTracker>().AsInterfaces();
        builder.Add<WardrobeChangeQuestTracker>().AsInterfaces();
        builder.Add<UpgradeVehicleQuestTracker>().AsInterfaces();
    }
}
