/*
 * Registers the scope's services with the container builder, grouped into application, inventory,
 * saving and adverts. Configs from content sit in the fields and are handed on through With, so
 * the fields must be filled before these methods run. AsInterfaces exposes a service to those who
 * ask for an interface it implements, and AsSelf beside it keeps the class itself available. Work
 * that needs finished services waits in OnBuilt.
 */
using Dova.Ads;
using Dova.AppUtils;
using Dova.ApplicationPause;
using Dova.Commands;
using Dova.Common.TimeScale;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.FeaturesDefineSymbols;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Localization;
using Dova.Persistence;
using Dova.Postprocessing;
using Dova.Restrictions;
using Dova.Settings;
using Dova.Subscenes;
using Dova.Tutorial;
using Stowa;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/services/InventoryConfig")] public InventoryConfig inventoryConfig = null!;
    [FromContent("configs/services/SettingsConfig")] public SettingsConfig settingsConfig = null!;
    [FromContent("configs/flow/TutorialsConfig")] public TutorialsConfig tutorialsConfig = null!;
    [FromContent("configs/shop/AdsConfig")] public AdsConfig adsConfig = null!;
    [FromContent("configs/services/FeaturesDefineSymbolsConfig")] public FeaturesDefineSymbolsConfig featuresDefineSymbolsConfig = null!;
    [FromContent("configs/services/SaveConfig")] public SaveConfig saveConfig = null!;

    void AddApplication(ScopeBuilder builder)
    {
        builder.AddComponentOnNewObject<ApplicationEventsHandler>("Application events");
        builder.Add<LevelLoadingLocker>();
        // The key reaches the constructor, which reads the stored language with it. AsInterfaces
        // exposes the manager as ISavable, without which the language would be missing from the
        // save.
        builder.Add<LocalizationManager>().AsInterfaces().AsSelf().With(LocaleKey);
        builder.Add<CommandsFactory>();
        builder.Add<FrameRateController>().AsInterfaces();
        builder.AddEntryPoint<SceneActivator>().AsSelf();
        builder.Add<TutorialController>().AsInterfaces().AsSelf().With(tutorialsConfig);
        // The constructor reads the default symbols at once, so the config has to be there when
        // the repository is first resolved.
        builder.Add<FeaturesDefineSymbolsRepository>().With(featuresDefineSymbolsConfig);
        builder.Add<TimeScaleController>();
        // Waits for the built scope, since the controller can't be resolved while registrations
        // are still being added.
        builder.OnBuilt(resolver => TimeScaleServiceLocator.InitInstance(resolver.Resolve<TimeScaleController>()));
        builder.Add<PostprocessingVolumeProvider>().With(globalPostProcessingVolume);
        builder.Add<SettingsData>().AsInterfaces().AsSelf().With(settingsConfig);
        builder.Add<RestrictionsProcessor>();
        builder.Add<BoolRestrictionProcessor>().AsInterfaces();
        builder.Add<HasFeatureSymbolRestrictionProcessor>().AsInterfaces();
        builder.Add<IsTutorialActiveRestrictionProcessor>().AsInterfaces();
        builder.Add<IsTutorialCompletedRestrictionProcessor>().AsInterfaces();
        // The result is dropped: the call makes sure the component exists once the scope is built,
        // even if no other service asks for it.
        builder.OnBuilt(resolver => resolver.Resolve<ApplicationEventsHandler>());
    }

    void AddInventory(ScopeBuilder builder)
    {
        // Needs both: the save manager finds it as ISavable, while ItemViewModelFactory asks for
        // the class.
        builder.Add<InventoryStorage>().AsInterfaces().AsSelf().With(inventoryConfig);
        builder.AddEntryPoint<ItemViewModelFactory>().AsSelf();
        builder.Add<GameContentGrantingSystem>().AsInterfaces().AsSelf();
        builder.Add<InventoryItemContentProcessor>().AsInterfaces();
        builder.Add<VariableInventoryItemContentProcessor>().AsInterfaces();
        builder.Add<ContentAmountSystem>();
    }

    void AddSaving(ScopeBuilder builder)
    {
        builder.Add<PersistenceManager>().AsInterfaces().AsSelf();
        // Both values are given by parameter name, as two strings can't be told apart by type.
        builder.Add<LocalSaveSource>().AsInterfaces().With("savePath", "save").With("encryptionKey", saveConfig.ScrambleKey);
    }

    void AddAdverts(ScopeBuilder builder)
    {
        builder.Add<NoAdsContentProcessor>().AsInterfaces();
        builder.Add<ZalboAdsService>().AsInterfaces();
        builder.Add<AdsDataManager>().AsInterfaces().AsSelf().With(adsConfig);
        builder.Add<RewardedAdButtonViewModel.Factory>();
        builder.Add<NoAdsRestrictionProcessor>().AsInterfaces();
        builder.Add<IsInterstitialShownRestrictionProcessor>().AsInterfaces();
    }
}
