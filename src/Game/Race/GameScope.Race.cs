using Dova.Camera;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Culling;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Remote;
using Dova.UI.Toasts;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/race/GameConfig")] public GameConfig gameConfig = null!;
    [FromContent("levels/order")] public DoubleSequenceLevelsConfig levelsSequence = null!;
    DoubleSequenceLevelsConfig levelsSequenceInstance = null!;
    [FromContent("configs/race/RemoteConfig")] public RemoteConfig remoteConfig = null!;
    [FromContent("configs/race/ToastConfig")] public ToastConfig toastConfig = null!;
    [FromContent("configs/race/DifficultyConfig")] public DifficultyConfig difficultyConfig = null!;

    void AddRace(ScopeBuilder builder)
    {
        builder.AddInstance(gameConfig);
        builder.AddComponentInScene<CameraCullingSystem>();
        builder.Add<PlayerCarNitroProvider>().AsInterfaces().AsSelf();
        builder.Add<DifficultyManager>().AsInterfaces().AsSelf().With(difficultyConfig);
        builder.Add<AdaptiveRaceDifficultySetupProvider>().AsInterfaces();
        builder.AddInstance(new DefaultCameraRigTemplateProvider(cameraRig)).AsInterfaces().AsSelf();
        builder.Add<ToastPanelViewModel>().AsInterfaces().AsSelf();
        builder.Add<ToastPanelController>().AsInterfaces().AsSelf().With(toastConfig);
        builder.AddInstance(remoteConfig);
        builder.Add<BotRuntimeConfig>().With(remoteConfig.AIConfigs);
        builder.Add<PlayerTricksProvider>().AsInterfaces().AsSelf();
    }

    void AddLevels(ScopeBuilder builder)
    {
        builder.AddInstance(levels).AsInterfaces().AsSelf();
        levelsSequenceInstance = Assets.Copy(levelsSequence);
        builder.Add<DoubleSequenceLevelsProvider>().AsInterfaces().With(levelsSequenceInstance);
        builder.Add<RemoteLevelsConfigLoader>().AsInterfaces().With(levelsSequenceInstance);
        builder.Add<LevelsDataManager>().AsInterfaces().AsSelf();
        builder.Add<LevelPassedRestrictionProcessor>().AsInterfaces();
    }
}
