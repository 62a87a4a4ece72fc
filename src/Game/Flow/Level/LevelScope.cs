/*
 * Registers the services, view models and factories of one level with the dependency container.
 * LevelScene adds this component and fills in its configs, music and reverb zone; Configure then
 * makes sure of a racetrack and builds the registrations around it. Start, finish and vehicle
 * gates are looked for below the track's object, the respawn track and the particle emitter in the
 * whole scene. The set of vehicles is worked out by a factory that asks the container for the
 * LevelConfig.
 */
using Dova.Camera;
using Dova.Challenge;
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Leaderboard;
using Dova.PlayerProfile;
using Dova.Quests;
using Dova.Tracks;
using Dova.Tutorial;
using Dova.UI;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Everything that lives as long as one level. The order of the registrations is the order of their callbacks and race hooks.</summary>
public sealed class LevelScope : ScopeComponent
{
    /// <summary>
    /// Has to be set by whoever adds the component, like the other fields marked null!, since
    /// Configure registers them unchecked.
    /// </summary>
    public AIObstacleSensorConfig aiObstaclesSensorConfig = null!;
    public AIPlayerSensorConfig aiPlayerSensorConfig = null!;
    /// <summary>
    /// May stay null; LevelScene passes on what the plan holds.
    /// </summary>
    public SoundEvent? levelMusic;
    public ReverbZone levelReverbZone = null!;
    /// <summary>
    /// LevelScene leaves this unset, so the track it has just built is found by search.
    /// </summary>
    public Racetrack? racetrack;
    public VehiclesCullingConfig vehiclesCullingConfig = null!;

    protected override void Configure(ScopeBuilder builder)
    {
        // Has to come first: the lines below read the track's owner and register the track itself.
        EnsureRacetrackIsNotNull();
        var track = racetrack!.Owner;
        builder.AddEntryPoint<LevelEntryPoint>().AsSelf();
        builder.Add<CommandsFactory>();
        builder.Add<TrackCache>().AsInterfaces().AsSelf();
        builder.Add<TrackCacheNearestPointQuadTreeSearcher>().AsInterfaces();
        builder.AddInstance(racetrack);
        builder.AddComponentInHierarchy<TrackStart>(track);
        builder.AddComponentInHierarchy<TrackFinish>(track);
        builder.AddComponentInScene<RespawnTrack>();
        // LevelScene adds the emitter only if there is a world renderer and the scenery has
        // weather. Without this question, a level that has none would ask for a missing component.
        if (TryFindInScene<ParticleFieldEmitter>())
            builder.AddComponentInScene<ParticleFieldEmitter>();
        builder.Add<LevelConfigurationSystem>().AsInterfaces();
        builder.AddInstance(aiObstaclesSensorConfig);
        builder.AddInstance(aiPlayerSensorConfig);
        builder.Add<NitroViewModel>().AsInterfaces().AsSelf();
        builder.Add<RaceScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<FinishScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<LevelTutorialController>().AsInterfaces().AsSelf();
        builder.Add<LevelAudioController>().AsInterfaces().AsSelf().With(levelMusic).With(levelReverbZone);
        builder.Add<LevelChallengeController>().AsInterfaces().AsSelf();
        // Configure registers no LevelConfig, so the container must get it from elsewhere.
        builder.AddNew(level => FindVehicles(level.Resolve<LevelConfig>(), track));
        builder.Add<CarFactory>();
        builder.Add<RivalAvatars>();
        builder.Add<RivalPaints>();
        builder.Add<BotCarFactory>();
        builder.Add<PlayerCarFactory>();
        builder.Add<AIControllerFactory>();
        builder.AddEntryPoint<InputController>().AsSelf();
        builder.Add<CameraModeDispatcher>().AsInterfaces().AsSelf();
        builder.Add<BinarySearchRacetrackLocator>().AsInterfaces();
        builder.Add<RaceLeaderboardSystem>().AsInterfaces().AsSelf();
        builder.Add<VehiclesCullingSystem>().AsInterfaces().AsSelf().With(vehiclesCullingConfig);
        builder.Add<FinishRaceQuestNotifier>().AsInterfaces().AsSelf();
        builder.Add<HitOpponentQuestNotifier>().AsInterfaces().AsSelf();
        builder.Add<WinRaceQuestNotifier>().AsInterfaces().AsSelf();
        builder.Add<TravelDistanceQuestNotifier>().AsInterfaces().AsSelf();
        builder.Add<WithoutCrashQuestNotifier>().AsInterfaces().AsSelf();
        builder.Add<UseNitroQuestNotifier>().AsInterfaces().AsSelf();
    }

    /// <summary>
    /// Collects each type of vehicle the level can need: the one it starts on and those its gates
    /// change to. The set drops repeats, so two gates to one type and a different default give two
    /// entries. Wing and None are refused as a start.
    /// </summary>
    static LevelVehicles FindVehicles(LevelConfig level, SceneObject track)
    {
        if (level.DefaultVehicle is VehicleType.Wing or VehicleType.None)
            throw new LevelRuleException($"The level '{level.Id}' starts on '{level.DefaultVehicle}', which can't stand on the grid.");
        // Inactive gates count too, as they may be switched on during the race.
        var gates = track.GetComponentsInChildren<RiderVehicleChangeTrigger>(includeInactive: true);
        return new LevelVehicles(gates.Select(gate => gate.VehicleType).Append(level.DefaultVehicle).ToHashSet());
    }

    /// <summary>
    /// Sees inactive objects as well.
    /// </summary>
    static bool TryFindInScene<T>() where T : class => Scenes.FindComponent<T>(includeInactive: true) != null;

    /// <summary>Takes the first track in the loaded scenes when the level names none.</summary>
    void EnsureRacetrackIsNotNull() => racetrack ??= Scenes.FindComponent<Racetrack>(includeInactive: true)
        ?? throw new InjectionException("A level needs a racetrack.");
}
