/*
 * Takes the game from an empty boot scene to the first playable level. Start lets Run go on by
 * itself, and Run hands any exception from LoadGame to FailedStartScene. LoadGame does its steps
 * strictly in order and between them calls LoadStage, which runs the services registered for that
 * stage. Sound and the game camera are off until the level is ready behind the load screen. The
 * progress values are fixed marks from 0 to 1 that must keep rising in the order of the steps.
 */
using Dova.Analytics;
using Dova.Audio;
using Dova.Camera;
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Localization;
using Dova.Persistence;
using Dova.PlayerProfile;
using Dova.Prewarm;
using Dova.Publishing;
using Dova.UI;
using Dova.UI.Toasts;
using Dova.UI.Rewards;
using EasyPooling;
using Panto;

namespace Dova.EntryPoint;

/// <summary>Starts the game: from the load screen over the stages of all services to the first level.</summary>
public sealed class GameEntryPoint : IInitializable, IStartable, IDisposable
{
    const int ShaderCompileSlices = 5;

    [Inject] readonly IResolver resolver = null!;
    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly GameCamera gameCamera = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly LocalizationManager localizationManager = null!;
    [Inject] readonly ShaderPrewarmSystem shaderPrewarmSystem = null!;
    [Inject] readonly PersistenceManager persistenceManager = null!;
    [Inject] readonly ILevelProvider levelProvider = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;
    [Inject] readonly ArtSupply artSupply = null!;
    [Inject] readonly LevelLoader levelLoader = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly IReadOnlyList<IGameEntryPointLoadable> loadHeap = null!;

    public void Initialize() => ContainerProvider.Instance.SetRootContainer(resolver);

    public void Start() => Run().Forget(this);

    /// <summary>
    /// A retry after a failed start loads the boot scene again, so the container must go with this
    /// run.
    /// </summary>
    public void Dispose() => ContainerProvider.DestroyInstance();

    async Task Run()
    {
        try
        {
            await LoadGame();
        }
        catch (Exception e)
        {
            // Start does not await Run, so this is where a failed start reaches the player. Show
            // unloads all scenes, this game's own among them.
            FailedStartScene.Show(e);
        }
    }

    async Task LoadGame()
    {
        audioManager.PauseAll(this);
        // The load screen covers all of the world: filming it would only hold up the start.
        gameCamera.Camera.Enabled = false;
        // Takes the boot scene, which is the first and stays for the whole run.
        PoolingSystem.SetRootScene(Scenes.All[0]);
        var loadScreen = viewFactory.Create<GameLoadScreen, GameLoadScreenViewModel>()!;
        var progress = loadScreen.ViewModel!.Progress;
        uiFrame.RegisterView(loadScreen);
        // There is nothing yet that it could fade in over. It is drawn once before the long work begins.
        await uiFrame.ShowPanel<GameLoadScreen>().WithShowTransition(Transition.Null).ExecuteAsync();
        await Wait.NextFrame();

        await artSupply.PrepareGameAsync();
        await LoadStage(EntryPointLoadStage.Prepare);
        // Only begun here and awaited further down, so that the next stage, the localization and
        // the shaders use the time. Services of the stage BeforeZalbo cannot count on it being
        // done; those of AfterZalbo can.
        commands.Create<ZalboInitCommand>().Execute();
        await LoadStage(EntryPointLoadStage.BeforeZalbo);
        await localizationManager.WaitForInitialization();
        progress.Value = 0.2f;
        RegisterMainViews();
        progress.Value = 0.3f;
        // Fills the bar from 0.3 to 0.4. With 5 slices each is worth 0.02, so slice 3 gives 0.36.
        await shaderPrewarmSystem.CompileShadersAsync(ShaderCompileSlices,
            slice => progress.Value = 0.3f + slice * 0.1f / ShaderCompileSlices);
        progress.Value = 0.4f;

        await commands.Create<WaitZalboInitCommand>().ExecuteAsync();
        await LoadStage(EntryPointLoadStage.AfterZalbo);
        await LoadStage(EntryPointLoadStage.BeforeSaveLoad);
        await persistenceManager.LoadAsync();
        // Not awaited: the art can load while the next stage runs.
        artSupply.LoadAhead(levelProvider.ResolveLevelConfig());
        progress.Value = 0.5f;
        await LoadStage(EntryPointLoadStage.AfterSaveLoad);

        // Asked again after the stage AfterSaveLoad, so that what its services change still
        // counts. The call above only chose the art to load ahead.
        var level = levelProvider.ResolveLevelConfig();
        // Disposed when the method ends, also by an exception, but Complete is reached only if
        // every step has succeeded.
        using var hold = levelLoadingLocker.Lock();
        await LoadStage(EntryPointLoadStage.BeforeLevelLoad);
        analytics.RaceTransition.Enter("level_loading", "app_launch");
        await levelLoader.LoadLevelAsync(level);
        analytics.RaceTransition.Mark("level_loading", "scene_loaded");
        progress.Value = 0.8f;
        await LoadStage(EntryPointLoadStage.AfterLevelLoad);
        progress.Value = 0.9f;
        await LoadStage(EntryPointLoadStage.BeforeGame);
        progress.Value = 1;

        // On again before the load screen goes, so that there is a picture behind it.
        gameCamera.Camera.Enabled = true;
        await uiFrame.HidePanel<GameLoadScreen>().ExecuteAsync();
        loadScreen.Destroy();
        // Needs the same owner that PauseAll was given at the start.
        audioManager.UnpauseAll(this);
        hold.Complete();
        analytics.RaceTransition.Exit("level_loading");
        analytics.RaceTransition.Mark("next_race_screen", "loading_unlocked");
        analytics.TrackApplicationLoad();
    }

    /// <summary>These are there for the whole run; other screens are made when they are first opened.</summary>
    void RegisterMainViews()
    {
        uiFrame.RegisterView(viewFactory.Create<RaceStartScreen>());
        uiFrame.RegisterView(viewFactory.Create<RaceScreen>());
        uiFrame.RegisterView(viewFactory.Create<FinishScreen>());
        uiFrame.RegisterView(viewFactory.Create<LevelLoadScreen, LevelLoadScreenViewModel>());
        uiFrame.RegisterView(viewFactory.Create<MainMenuPanel>());
        uiFrame.RegisterView(viewFactory.Create<GarageScreen>());
        uiFrame.RegisterView(viewFactory.Create<RewardScreen>());
        uiFrame.RegisterView(viewFactory.Create<CurrencyPanel>());
        uiFrame.RegisterView(viewFactory.Create<ToastPanel>());
        uiFrame.RegisterView(viewFactory.Create<PlayerProfilePanel>());
        uiFrame.RegisterView(viewFactory.Create<LockerRoomScreen>());
    }

    /// <summary>
    /// Runs the services of one stage one after another, in the order of loadHeap. Each is awaited,
    /// so a slow one holds up the start, and one that throws ends it.
    /// </summary>
    async Task LoadStage(EntryPointLoadStage stage)
    {
        foreach (var loadable in loadHeap)
            if (loadable.Stage == stage)
            {
                // Written before the call, so the last such entry in the log names the service
                // that hangs or fails.
                Log.Info($"<b>Load</b> {loadable.GetType().Name}");
                await loadable.OnEntryPointLoading();
            }
    }
}
