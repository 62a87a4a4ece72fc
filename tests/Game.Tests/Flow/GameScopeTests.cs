using Dova.Engine;
using Dova.EntryPoint;

namespace Dova.Game.Tests;

public sealed class GameScopeTests : IDisposable
{
    static readonly Type[] Known = typeof(GameScope).Assembly.GetTypes();

    public GameScopeTests() => App.Reset();

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData("ISavable", """
        LocalizationManager InventoryStorage AdaptiveGraphicsSettingsBenchmark TutorialController DifficultyManager VehiclesDataManager
        VehiclesSkinsDataManager CharacterDataManager WardrobeCustomizationDataManager StoreManager
        VehiclesMilestoneBasedContentAmountProvider OffersPresenter NoAdsOfferDataManager VipOfferDataManager ChestOfferDataManager
        FreeGemsOfferPresentationModel
        RaceRewardController QuestsAnalyticsTracker LevelsDataManager NitroDataManager TricksDataManager SettingsData AdsDataManager
        TicketIssuingDataManager AvatarCustomizationDataManager TrophyRoadDataManager ChallengesDataManager PlayerProfileDataManager
        QuestsDataManager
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
        ChallengeLevelsContentProcessor VipOfferContentProcessor
        """)]
    public void No_service_is_forgotten(string service, string members) =>
        Assert.Equal(Words(members).Concat(PartsOfBundles(service)).Order(), Names(All(service)).Order());

    /// <summary>The scenario boot holds the order of the start.</summary>
    [Theory]
    [InlineData("IApplicationFocusable", "PersistenceManager AnalyticsService")]
    [InlineData("IQuestTracker", """
        FinishRaceQuestTracker HitOpponentQuestTracker WinRaceQuestTracker TravelDistanceQuestTracker WithoutCrashQuestTracker
        UseBoostPadQuestTracker DoTrickQuestTracker UseNitroQuestTracker OpenTheGameQuestTracker PurchaseQuestTracker
        WatchAdForGemsQuestTracker TakeStoreFreeRewardQuestTracker WardrobeChangeQuestTracker UpgradeVehicleQuestTracker
        """)]
    public void Services_are_called_in_this_order(string service, string members) => Assert.Equal(Words(members), Names(All(service)));

    static IEnumerable<string> PartsOfBundles(string service) => Known
        .Where(type => type.BaseType?.Name.StartsWith("BundleOffer") == true && type.GetInterface(service) != null)
        .Select(type => type.Name);

    static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static IEnumerable<string> Names(IEnumerable<object> services) => services.Select(service => service.GetType().Name);

    static object[] All(string service)
    {
        App.Start(BootScene.Name);
        object? found = null;
        if (Array.Find(Known, known => known.Name == service) is { } type)
            Scenes.FindComponent<GameScope>()!.Scope.TryResolve(type.MakeArrayType(), out found);
        return (object[]?)found ?? [];
    }
}
