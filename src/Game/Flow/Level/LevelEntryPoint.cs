using Dova.Analytics;
using Dova.Benchmark;
using Dova.Camera;
using Dova.Challenge;
using Dova.CombatPower;
using Dova.Commands;
using Dova.Common;
using Dova.Common.ContainerExtensions;
using Dova.Common.Probability;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Offers;
using Dova.Quests;
using Dova.Tutorial;
using Dova.UI;
using Dova.UI.Toasts;
using Weftline;

namespace Dova.Core.Levels;

public interface IRaceScopeController
{
    /// <summary>Begins the race anew with another car for the player; the rivals stay.</summary>
    void RecreateRaceScope();
}

/// <summary>Fills a loaded level: riders on the grid, the camera, and the race between them.</summary>
public sealed class LevelEntryPoint : IStartable, IRaceScopeController
{
    [Inject] readonly Scope levelScope = null!;
    [Inject] readonly Racetrack racetrack = null!;
    [Inject] readonly TrackStart trackStart = null!;
    [Inject] readonly LevelsDataManager levelsDataManager = null!;
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly BotRuntimeConfig botRuntimeConfig = null!;
    [Inject] readonly BotCarFactory botCarFactory = null!;
    [Inject] readonly PlayerCarFactory playerCarFactory = null!;
    [Inject] readonly CombatPowerDataManager combatPowerDataManager = null!;
    [Inject] readonly RaceStartScreenViewModel raceStartScreenViewModel = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;
    [Inject] readonly LevelConfig levelConfig = null!;
    [Inject] readonly ICameraRigTemplateProvider cameraRigTemplateProvider = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly OffersPresenter offersPresenter = null!;
    [Inject] readonly MainMenuController mainMenuController = null!;
    [Inject] readonly ChallengeSystem challengeSystem = null!;

    /// <summary>By place on the grid; the player is the first.</summary>
    readonly List<CarScope> carsScopes = [];
    CameraRig cameraRig = null!;

    internal Scope? RaceScope { get; private set; }

    /// <summary>Whatever was due before the race has come, so a throttle counts.</summary>
    public bool MayRaceStart { get; private set; }

    /// <summary>What has kept the riders from the grid, if anything did.</summary>
    public Exception? Fault { get; private set; }

    public void Start()
    {
        try
        {
            Fill();
        }
        catch (Exception e)
        {
            Fault = e;
            throw;
        }
    }

    public void RecreateRaceScope()
    {
        var oldPlayer = carsScopes[0];
        carsScopes.RemoveAt(0);
        AddPlayer();
        RaceScope!.Dispose();
        oldPlayer.Owner.Destroy();
        CreateRaceScope();
    }

    void Fill()
    {
        levelsDataManager.UpdateCurrentLevelIndex();
        combatPowerDataManager.UpdateCombatPowerReq();
        AddCameraRig();
        AddPlayer();
        AddBots();
        CreateRaceScope();
        RunStartScreenFlow().Forget(this);
    }

    async Task RunStartScreenFlow()
    {
        commands.Create<RunTutorialCommand>().Execute();
        await levelLoadingLocker.WaitUnlockAsync();
        // Another level was asked for while this one was loading.
        if (!trackStart.IsAlive())
            return;
        raceStartScreenViewModel.SettingName.Value = levelConfig.Setting?.Name ?? default;
        try
        {
            await raceStartScreenViewModel.ShowAsync();
            await offersPresenter.TryPresentNextAsync();
            if (mainMenuController.IsChallengeTabOpen && !challengeSystem.IsActive)
                commands.Create<OpenChallengesScreenCommand>().ByItself().Execute();
        }
        finally
        {
            MayRaceStart = true;
        }
    }

    void AddCameraRig() =>
        cameraRig = levelScope.CreateChildFromTemplate<LifetimeScope, CameraRig>(cameraRigTemplateProvider.Template,
            builder => builder.AddComponentInHierarchy<CameraRig>().AsSelf().AsInterfaces()).GetComponent<CameraRig>()!;

    void AddPlayer()
    {
        var player = playerCarFactory.Create(trackStart.GetPosition(0, 0), trackStart.GetRotation(0));
        carsScopes.Insert(0, player);
        cameraRig.SetTarget(player);
    }

    void AddBots()
    {
        var botsCount = Math.Min(levelConfig.OverrideBotsCount ? levelConfig.BotsCount : gameConfig.BotsCount, trackStart.PlacesCount - 1);
        var names = BotsNickNameGenerator.GetRandomNames(botsCount);
        var pool = (levelConfig.OverrideBotsPool ?? gameConfig.DefaultBotsPool).Bots;
        var picker = new WeightedRandomOutcomePicker<BotSpawnConfig>(pool, Array.ConvertAll(pool, bot => bot.ProbabilityWeight));
        for (var i = 1; i <= botsCount; i++)
            carsScopes.Add(botCarFactory.Create(i, names![i - 1], picker.Pick(), trackStart.GetPosition(i, 0), trackStart.GetRotation(i)));
    }

    void CreateRaceScope()
    {
        IReadOnlyList<CarScope> cars = [.. carsScopes];
        RaceScope = levelScope.CreateChild("Race", builder =>
        {
            builder.AddInstance(cars);
            builder.AddInstance(cameraRig);
            builder.AddComponentInHierarchy<RaceFinishView>(racetrack.Owner);
            builder.AddEntryPoint<RaceSystem>().AsSelf();
            builder.Add<ShownPlaces>().AsInterfaces();
            builder.AddEntryPoint<StartRaceSystem>().AsSelf();
            builder.AddEntryPoint<RacetrackTriggerSystem>().AsSelf();
            builder.AddEntryPoint<RacetrackBoosterSystem>().AsSelf();
            builder.AddEntryPoint<RiderVehicleChangeSystem>().AsSelf();
            builder.AddEntryPoint<RaceTricksSystem>().AsSelf();
            builder.AddEntryPoint<TricksNitroChargeSystem>().AsSelf();
            builder.AddEntryPoint<RaceDeathZoneSystem>().AsSelf();
            builder.AddEntryPoint<RaceNitroSystem>().AsSelf();
            builder.Add<PlayerVehiclesDispatcher>().AsInterfaces();
            builder.Add<CarRespawnSystem>().AsInterfaces().AsSelf().With(gameConfig.RespawnConfig);
            builder.Add<ElbowRoomSystem>().AsInterfaces();
            builder.Add<RampSideSystem>().AsInterfaces();
            builder.Add<FallenRidersSystem>().AsInterfaces();
            builder.Add<BotCatchUpTeleportSystem>().AsInterfaces().With(botRuntimeConfig.CatchUpTeleport);
            builder.Add<RaceCarWidgetsSystem>().AsInterfaces().With(gameConfig.CarWidgetsCullDistance);
            builder.Add<RaceFocusPause>().AsInterfaces();
            builder.Add<RaceRest>().AsInterfaces();
            builder.Add<StartLightsSystem>().AsInterfaces();
            builder.Add<RaceAudioSystem>().AsInterfaces();
            builder.Add<FinishCheerSystem>().AsInterfaces();
            builder.Add<PlayerSightSystem>().AsInterfaces();
            builder.Add<FinishSightSystem>().AsInterfaces();
            builder.Add<RaceDifficultyContext>().AsInterfaces().AsSelf();
            builder.Add<WinRateRaceResultRecorder>().AsInterfaces();
            builder.Add<RaceFinishSystem>().AsInterfaces().AsSelf();
            builder.Add<RaceBenchmarkSystem>().AsInterfaces().AsSelf();
            builder.Add<BotsDifficultyInitializer>().AsInterfaces();
            builder.Add<NitroToastsSystem>().AsInterfaces();
            builder.Add<StuntToastsSystem>().AsInterfaces();
            builder.Add<UseBoostPadQuestNotifier>().AsInterfaces().AsSelf();
            builder.Add<DoTrickQuestNotifier>().AsInterfaces().AsSelf();
            builder.Add<RaceDebugSystem>().AsInterfaces().AsSelf();
            builder.Add<RaceDebugOptions>().AsInterfaces().AsSelf();
            builder.Add<RaceAnalyticsTracker>().AsInterfaces();
        });
    }
}
