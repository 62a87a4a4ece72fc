using Dova.Engine;
using Dova.EntryPoint;

namespace Dova.Game.Tests;

public sealed class GameScopeTests : IDisposable
{
    static readonly Type[] Known = typeof(GameScope).Assembly.GetTypes();

    public GameScopeTests() => App.Reset();

    public void Dispose() => App.Reset();

    /// <summary>All of them must be there, and in this order.</summary>
    [Theory]
    [InlineData("ISavable", """
        LocalizationManager InventoryStorage AdaptiveGraphicsSettingsBenchmark TutorialController DifficultyManager VehiclesDataManager
        VehiclesSkinsDataManager CharacterDataManager WardrobeCustomizationDataManager StoreManager
        VehiclesMilestoneBasedContentAmountProvider OffersPresenter NoAdsOfferDataManager WelcomePackOfferDataManager
        StrangeOfferDataManager FutureOfferDataManager VipOfferDataManager ChestOfferDataManager FreeGemsOfferPresentationModel
        RaceRewardController QuestsAnalyticsTracker LevelsDataManager NitroDataManager TricksDataManager SettingsData AdsDataManager
        TicketIssuingDataManager AvatarCustomizationDataManager TrophyRoadDataManager ChallengesDataManager PlayerProfileDataManager
        QuestsDataManager
        """)]
    [InlineData("IGameEntryPointLoadable", """
        GameDebugOptions FeaturesDefineSymbolsDebugOptions AdaptiveGraphicsSettingsBenchmark ShaderPrewarmSystem DifficultyManager
        StoreManager VehiclesMilestoneBasedContentAmountProvider OffersPresenter VipOfferDataManager FreeGemsOfferPresentationModel
        RemoteFreeGemsConfigLoader RewardRenderSceneController RaceRewardController CombatPowerDataManager RemoteLevelsConfigLoader
        AnalyticsService GameAnalyticsTracker QuestsAnalyticsTracker ZalboAdsService UnlockRoadmapController GarageScreenAlertsDispatcher
        LockerRoomScreenAlertsDispatcher WardrobeAffordableManager StoreScreenAlertsDispatcher GarageSceneController
        LockerRoomSceneController RemoteBotsConfigLoader RemoteNitroConfigLoader RemoteCarPhysicsConfigLoader RemoteVehiclesConfigLoader
        RemoteGameConfigLoader RemoteChestOfferConfigLoader RemoteRaceRewardConfigLoader RemoteDifficultyConfigLoader
        RemoteSpeedBoostConfigLoader RemoteInputsConfigLoader RemoteWidgetConfigLoader RemoteAdsConfigLoader RemoteCameraConfigLoader
        RemoteFeaturesDefineSymbolsConfigLoader RemoteCombatPowerConfigLoader RemoteVipOfferConfigLoader RemoteQuestsConfigLoader
        RemoteTutorialsConfigLoader ChallengeSystem QuestsSystem OpenTheGameQuestTracker
        """)]
    [InlineData("IApplicationFocusable", """
        PersistenceManager AnalyticsService
        """)]
    [InlineData("IRestrictionProcessor", """
        BoolRestrictionProcessor LevelPassedRestrictionProcessor NoAdsRestrictionProcessor IsChallengeActiveRestrictionProcessor
        IsChallengeUnlockedRestrictionProcessor IsNitroAvailableRestrictionProcessor UseAutoTricksRestrictionProcessor
        AreTricksAvailableRestrictionProcessor IsInterstitialShownRestrictionProcessor HasFeatureSymbolRestrictionProcessor
        IsTutorialActiveRestrictionProcessor IsTutorialCompletedRestrictionProcessor VehicleCombatPowerRestrictionProcessor
        IsVehicleSkinOwnedRestrictionProcessor
        """)]
    [InlineData("IGameContentProcessor", """
        InventoryItemContentProcessor NoAdsContentProcessor AvatarItemContentProcessor VariableInventoryItemContentProcessor
        WardrobeItemContentProcessor VehicleSkinItemContentProcessor UnlockNitroContentProcessor UnlockChallengesContentProcessor
        ChallengeLevelsContentProcessor WelcomePackOfferContentProcessor FutureOfferContentProcessor StrangeContentProcessor
        VipOfferContentProcessor
        """)]
    [InlineData("IQuestTracker", """
        FinishRaceQuestTracker HitOpponentQuestTracker WinRaceQuestTracker TravelDistanceQuestTracker WithoutCrashQuestTracker
        UseBoostPadQuestTracker DoTrickQuestTracker UseNitroQuestTracker OpenTheGameQuestTracker PurchaseQuestTracker
        WatchAdForGemsQuestTracker TakeStoreFreeRewardQuestTracker WardrobeChangeQuestTracker UpgradeVehicleQuestTracker
        """)]
    public void Lists_come_in_the_order_of_the_registrations(string service, string members)
    {
        App.Start(BootScene.Name);
        var expected = members.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        object? found = null;

        if (Array.Find(Known, known => known.Name == service) is { } type)
            Scenes.FindComponent<GameScope>()!.Scope.TryResolve(type.MakeArrayType(), out found);

        Assert.Equal(expected, ((object[]?)found ?? []).Select(member => member.GetType().Name));
    }
}
