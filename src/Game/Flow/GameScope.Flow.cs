using Dova.Ads;
using Dova.Analytics;
using Dova.Benchmark;
using Dova.Camera;
using Dova.ChestOffer.Remote;
using Dova.CombatPower;
using Dova.Core.Levels;
using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.FeaturesDefineSymbols;
using Dova.Localization;
using Dova.Persistence;
using Dova.Prewarm;
using Dova.Quests;
using Dova.Remote;
using Dova.Settings;
using Dova.Tutorial;
using Dova.UI;
using Dova.VipOffer;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/services/AnalyticsConfig")] public AnalyticsConfig analyticsConfig = null!;
    [FromContent("configs/flow/BenchmarkConfig")] public BenchmarkConfig benchmarkConfig = null!;
    [FromContent("configs/flow/PrewarmConfig")] public ShaderPrewarmConfig prewarmConfig = null!;

    void AddDebugging(ScopeBuilder builder)
    {
        builder.Add<DebugModeInitializer>().AsInterfaces().AsSelf();
        builder.Add<GameDebugOptions>().AsInterfaces();
        builder.Add<RuntimeDebugSystem>().AsInterfaces().AsSelf();
        builder.Add<LocalizationDebugOptions>().AsInterfaces();
        builder.Add<FeaturesDefineSymbolsDebugOptions>().AsInterfaces();
    }

    void AddStartUp(ScopeBuilder builder)
    {
        builder.AddEntryPoint<GameEntryPoint>();
        builder.Add<LevelLoader>().AsInterfaces().AsSelf();
        builder.Add<LevelLauncher>().AsInterfaces();
        builder.Add<WarmupShaderFeature>().AsInterfaces();
        builder.Add<UnloadUnusedResourcesFeature>().AsInterfaces();
        builder.Add<SettingsController>().AsInterfaces().AsSelf().With(benchmarkConfig.AdaptiveGraphicsConfig);
        builder.Add<AdaptiveGraphicsSettingsBenchmark>().AsInterfaces().With(benchmarkConfig.AdaptiveGraphicsConfig);
        builder.Add<LevelsBenchmarkManager>().With(benchmarkConfig.LevelsBenchmark).With(levels);
        builder.Add<InterfacePrewarm>();
        builder.Add<RoomPrewarm>();
        builder.Add<FinishPrewarm>();
        builder.Add<ShaderPrewarmSystem>().AsInterfaces().AsSelf();
        builder.Add<IdleCollector>().AsInterfaces();
        builder.Add<RateUsController>();
        builder.AddInstance(prewarmConfig);
        builder.AddEntryPoint<SaveNotices>().AsSelf();
        builder.Add<AdsBannerController>().AsInterfaces();
    }

    void AddAnalytics(ScopeBuilder builder)
    {
        builder.Add<AnalyticsService>().AsInterfaces().AsSelf().With(analyticsConfig);
        builder.Add<GameAnalyticsTracker>().AsInterfaces();
        builder.Add<PerformanceAnalyticsTracker>().AsInterfaces();
        builder.Add<StoreAnalyticsTracker>().AsInterfaces();
        builder.Add<EventsSerializer>();
    }

    void AddMainMenu(ScopeBuilder builder)
    {
        builder.Add<RaceStartScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<MainMenuViewModel>().AsInterfaces().AsSelf();
        builder.Add<CurrencyPanelViewModel>().AsInterfaces().AsSelf();
        builder.Add<CurrencyPanelController>().AsInterfaces().AsSelf();
        builder.Add<MainMenuController>().AsInterfaces().AsSelf();
    }

    void AddRemoteSections(ScopeBuilder builder)
    {
        builder.Add<RemoteBotsConfigLoader>().AsInterfaces();
        builder.Add<RemoteNitroConfigLoader>().AsInterfaces();
        builder.Add<RemoteCarPhysicsConfigLoader>().AsInterfaces();
        builder.Add<RemoteVehiclesConfigLoader>().AsInterfaces();
        builder.Add<RemoteGameConfigLoader>().AsInterfaces();
        builder.Add<RemoteChestOfferConfigLoader>().AsInterfaces();
        builder.Add<RemoteRaceRewardConfigLoader>().AsInterfaces().With(raceRewardConfigInstance);
        builder.Add<RemoteDifficultyConfigLoader>().AsInterfaces().With(difficultyConfig);
        builder.Add<RemoteSpeedBoostConfigLoader>().AsInterfaces().With(gameConfig.CarSpeedBoostConfig);
        builder.Add<RemoteInputsConfigLoader>().AsInterfaces().With(inputsControllerConfig);
        builder.Add<RemoteWidgetConfigLoader>().AsInterfaces().With(widgetConfig);
        builder.Add<RemoteAdsConfigLoader>().AsInterfaces().With(adsConfig);
        builder.Add<RemoteCameraConfigLoader>().AsInterfaces();
        builder.Add<RemoteFeaturesDefineSymbolsConfigLoader>().AsInterfaces();
        builder.Add<RemoteCombatPowerConfigLoader>().AsInterfaces().With(combatPowerConfig);
        builder.Add<RemoteVipOfferConfigLoader>().AsInterfaces();
        builder.Add<RemoteQuestsConfigLoader>().AsInterfaces();
        builder.Add<RemoteTutorialsConfigLoader>().AsInterfaces().With(tutorialsConfig);
    }

    void AddArtSupply(ScopeBuilder builder) => builder.Add<ArtSupply>().AsInterfaces().AsSelf().With(levelsSequenceInstance);
}
