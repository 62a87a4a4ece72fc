/*
 * Plays races in the fully booted game, from the grid to the finish and on to the next level, and
 * checks respawns, lanes, hooks and failed loads on the way. Start holds the throttle and Run
 * advances the frames. The static properties look up the current scopes at each use, because a new
 * level or a recreated race replaces them. Several tests change shared configs or set cars down by
 * hand to reach a state quickly.
 */
using Dova.Camera;
using Dova.CarPhysics;
using Dova.Commands;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Commands;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Engine.Input;
using Dova.EntryPoint;
using Dova.Tracks;
using Dova.UI;
using Panto;

namespace Dova.Game.Tests;

/// <summary>The first race of a new player, in the game as it boots.</summary>
public sealed class WholeRaceTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance of the class for each test, so each one boots a game
    /// of its own and Dispose ends it.
    /// </summary>
    readonly TestGame game = new();

    static GameScope Game => Scenes.FindComponent<GameScope>()!;

    /// <summary>
    /// Cast to the concrete type to reach RaceScope and RecreateRaceScope.
    /// </summary>
    static LevelEntryPoint Level => (LevelEntryPoint)Scenes.FindComponent<LevelScope>()!.Resolve<IRaceScopeController>();

    static Scope Race => Level.RaceScope!;

    static IReadOnlyList<CarScope> Cars => Race.Resolve<IReadOnlyList<CarScope>>();

    static IWindow? Window => Game.Resolve<UIFrame>().CurrentWindow;

    public void Dispose() => game.Dispose();

    [Fact]
    public void From_the_grid_over_the_finish_to_the_next_level_which_is_still_there_after_a_crash_of_the_program()
    {
        var (first, race) = (Scenes.Active.Name, Race.Resolve<RaceSystem>());
        Assert.IsType<RaceStartScreen>(Window);
        Assert.False(race.IsRaceActive);

        Start();
        Assert.IsType<RaceScreen>(Window);
        Assert.True(race.IsRaceActive);

        // Start leaves the throttle key pressed, so it is let go before the race is ended by
        // command.
        Devices.ReleaseAll();
        race.FinishRace();
        game.WaitFor<FinishScreen>();
        Assert.Equal((first, VirtualCameraMode.FinishCamera), (Scenes.Active.Name, Race.Resolve<CameraModeDispatcher>().Mode));

        game.GoToNextGrid();
        var second = Scenes.Active.Name;
        var winRate = Game.Resolve<DifficultyManager>().WinRate;
        Assert.NotEqual(first, second);
        Assert.NotEqual(0, winRate);
        Assert.IsType<RaceStartScreen>(Window);

        // A killed program gets no orderly exit, so the level, the count and the win rate must
        // have been saved before this point.
        game.Restart(isKilled: true);
        Assert.Equal((second, 1, winRate),
            (Scenes.Active.Name, Game.Resolve<LevelsDataManager>().CompletedCount.Value, Game.Resolve<DifficultyManager>().WinRate));
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void Bikes_are_set_on_the_grid_without_a_hop()
    {
        // Puts the bikes on the grid afresh, so the heights are followed from the first frame.
        // Over one second they may differ by 0.1 at most.
        Level.RecreateRaceScope();
        var (track, heights) = (Cars[0].Resolve<CarTrackController>(), new List<float>());
        for (var frame = 0; frame < 60; frame++)
        {
            FrameLoop.RunFrames(1);
            heights.Add(track.TrackPosition.Y);
        }
        Assert.InRange(heights.Max() - heights.Min(), 0, 0.1f);
    }

    [Fact]
    public void Hooks_of_the_race_come_before_those_of_the_level()
    {
        AssertOrder<IRaceInitSubSystem>("CarRespawnSystem", "RaceDifficultyContext", "BotsDifficultyInitializer", "RaceScreenViewModel",
            "LevelAudioController", "RaceLeaderboardSystem");
        AssertOrder<IRaceStartSubSystem>("RaceAudioSystem", "LevelAudioController", "RaceLeaderboardSystem");
        AssertOrder<IRaceFinishSubSystem>("RaceAudioSystem", "WinRateRaceResultRecorder", "RaceFinishSystem", "LevelAudioController",
            "RaceLeaderboardSystem");

        // Intersect keeps the order of the resolved hooks and drops those not named, so new hooks
        // may be added freely. A named hook that is missing or out of order fails the test.
        static void AssertOrder<T>(params string[] names) =>
            Assert.Equal(names, Race.Resolve<IReadOnlyList<T>>().Select(hook => hook!.GetType().Name).Intersect(names));
    }

    [Fact]
    public void Riders_leave_the_grid_in_their_own_lanes()
    {
        var bikes = Cars.Select(car => car.Resolve<CarTrackController>()).ToArray();
        var grid = Array.ConvertAll(bikes, bike => bike.TrackPosition);
        // Noise, target detection and avoidance would steer the rivals out of their lanes, so they
        // are switched off before the start.
        foreach (var behaviour in Game.Resolve<BotRuntimeConfig>().AIConfigs.Values)
            behaviour.SteeringNoiseIntensity = behaviour.DetectionProbability = behaviour.ObstacleAvoidanceProbability = 0;

        Start();

        // The player stands in the hindmost row. Within the second that Start runs, each bike must
        // gain more than 3 along the track and stray no more than 0.2 sideways.
        Assert.Equal(grid.Min(place => place.Z), grid[0].Z);
        Assert.All(bikes.Zip(grid), pair =>
        {
            Assert.True(pair.First.TrackPosition.Z > pair.Second.Z + 3);
            Assert.Equal(pair.Second.X, pair.First.TrackPosition.X, 0.2f);
        });
    }

    [Fact]
    public void Rivals_come_back_at_once_but_one_a_frame_behind_a_waiting_player()
    {
        Start();
        var back = new List<(int Car, long Frame)>();
        foreach (var car in Cars)
            car.Resolve<CarRespawnTrigger>().Respawned += identity => back.Add((identity.Index, Time.FrameCount));
        var now = Time.FrameCount;

        // Rivals 4 and 5 go down before the player and return in the same frame. Rivals 2 and 1 go
        // down while he waits, so they return one and two frames after him, in the order they
        // fell. The second call for 2 has no effect.
        foreach (var car in (int[])[4, 5, 0, 2, 1, 2])
            Cars[car].Resolve<CarRespawnTrigger>().TriggerRespawn();
        Run(0.5);

        // The third entry is the player's. He returns 6 or 7 frames after the trigger, well within
        // the 30 frames run.
        var players = back[2].Frame;
        Assert.InRange(players - now, 6, 7);
        Assert.Equal([(4, now), (5, now), (0, players), (2, players + 1), (1, players + 2)], back);
    }

    [Fact]
    public void Rivals_come_back_and_arrive_after_the_players_finish_too()
    {
        Start();
        var (race, track) = (Race.Resolve<RaceSystem>(), Race.Resolve<TrackCache>());
        var line = Race.Resolve<TrackFinish>().RacetrackRelative.position.Z;
        CarRaceData player = race.Cars[0], wrecked = race.Cars[1], fallen = race.Cars[2];
        // The cars are set down by the line without riding the lap, so the checkpoint is marked as
        // passed by hand.
        foreach (var car in race.Cars)
            car.IsCheckpointPassed = true;
        // One rival is 100 short of the line and another 60 short and 30 below the road, while the
        // player is already 5 past it. His finish ends the race with both still on their way.
        wrecked.SetDown(track, new Vector3(0, 0, line - 100), speed: 20);
        fallen.SetDown(track, new Vector3(0, -30, line - 60), speed: 20);
        player.SetDown(track, new Vector3(0, 0, line + 5), speed: 20);
        Run(0.1);
        Assert.False(race.IsRaceActive);

        // Blown up only after the race is over, so this rival must respawn and still ride home.
        // Both being inactive at the end means that they arrived, and the time of this one must be
        // 4 to 12 behind the player's.
        wrecked.CarHealth.Explode(null);
        Run(12);

        Assert.Equal((false, false), (wrecked.IsActive, fallen.IsActive));
        Assert.InRange(wrecked.Time - player.Time, 4, 12);
    }

    [Fact]
    public void A_rival_by_the_finishs_camera_makes_way_for_the_player()
    {
        Start();
        var (race, track) = (Race.Resolve<RaceSystem>(), Race.Resolve<TrackCache>());
        var line = Race.Resolve<TrackFinish>().RacetrackRelative.position.Z;
        CarRaceData player = race.Cars[0], near = race.Cars[1], far = race.Cars[2];
        foreach (var car in race.Cars)
            car.IsCheckpointPassed = true;
        // This rival stands 4 past the line and close to the player's lane. The other is 20 past
        // it and 3 to the side, so it keeps its collisions.
        near.SetDown(track, new Vector3(-1.4f, 0, line + 4), speed: 0);
        far.SetDown(track, new Vector3(3, 0, line + 20), speed: 0);
        player.SetDown(track, new Vector3(0, 0, line + 1), speed: 0);
        Run(3);

        Assert.Equal((true, false), (MakesWay(near), MakesWay(far)));

        // Making way shows as the car layer being excluded from the body's collisions, which lets
        // the player pass through.
        static bool MakesWay(CarRaceData car) =>
            Cars[car.CarIdentityData.Index].Resolve<CarController>().RigidBody.ExcludeLayers.Contains(GameLayers.Car);
    }

    [Fact]
    public void A_race_begun_anew_keeps_its_rivals()
    {
        // Taken before the scope is recreated, to compare the same objects afterwards. The rivals'
        // scopes are kept, while the player's is destroyed and built anew.
        var before = Cars;

        Level.RecreateRaceScope();
        Start();

        Assert.Equal(before.Skip(1), Cars.Skip(1));
        Assert.False(before[0].IsAlive());
        Assert.True(Cars[0].Resolve<CarController>().Speed > 5);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void A_load_that_fails_says_why_and_leaves_neither_silence_nor_the_load_screen()
    {
        // All levels are made to throw, so there is none left to fall back on and the failure has
        // to be shown.
        foreach (var name in LevelFiles.Names)
            Scenes.Register(name, () => throw new InvalidDataException("broken"));

        Game.Resolve<CommandsFactory>().Create<LoadNextLevelCommand>().Execute();
        Run(2);

        Assert.EndsWith("broken", Scenes.FindComponent<StartFailedPanel>()?.reason.Text);
        // Full volume and no load screen show that a failed load also undoes what it did to the
        // sound and the view.
        Assert.Equal(1, AudioListener.Volume);
        Assert.Null(Scenes.FindComponent<LevelLoadScreen>());
    }

    [Fact]
    public void Rivals_ride_without_a_pool()
    {
        Game.Resolve<GameConfig>().DefaultBotsPool.Bots = [];

        Game.Resolve<CommandsFactory>().Create<LoadNextLevelCommand>().Execute();
        Run(2);

        // The grid is still full with the player and five rivals, and the empty pool is reported
        // as a fault.
        Assert.Equal(6, Cars.Count);
        Assert.Contains(game.Faults, fault => fault.Contains("pool of rivals is empty"));
    }

    /// <summary>
    /// Each row pairs words expected in the failure text with a change that spoils a single mask.
    /// The second leaves a mask that is not empty but contains only cars, so a check for emptiness
    /// alone would not catch it.
    /// </summary>
    public static TheoryData<string, Action<AIObstacleSensorConfig, RespawnConfig, AIBehaviourConfig>> BadMasks => new()
    {
        { "rivals see obstacles", (sensor, _, _) => sensor.ObstaclesMask = LayerMask.None },
        { "neither road nor cars", (sensor, _, _) => sensor.ObstaclesMask = LayerMask.OfLayer(GameLayers.Car) },
        { "back onto the road", (_, respawn, _) => respawn.RespawnRayMask = LayerMask.None },
        { "invincible cars", (_, respawn, _) => respawn.InvincibilityExcludeCollisionLayers = LayerMask.None },
        { "look for targets", (_, _, rival) => rival.LocatorMask = LocatorTargetFlags.None },
        { "unseen rivals", (_, _, rival) => rival.ObstaclesLayer = LayerMask.None },
    };

    [Theory]
    [MemberData(nameof(BadMasks))]
    public void A_level_refuses_a_mask_that_switches_something_off(string rule, Action<AIObstacleSensorConfig, RespawnConfig, AIBehaviourConfig> spoil)
    {
        // These are the config objects that the next level will use too. The running race is not
        // judged by them; the load that follows is what refuses the mask.
        spoil(Race.Resolve<AIObstacleSensorConfig>(), Game.Resolve<GameConfig>().RespawnConfig, Assets.Require<AIBehaviourConfig>("configs/race/bots/Rookie"));

        Game.Resolve<CommandsFactory>().Create<LoadNextLevelCommand>().Execute();
        Run(2);

        Assert.Contains(rule, Scenes.FindComponent<StartFailedPanel>()?.reason.Text);
    }

    /// <summary>
    /// Counts 60 frames to the second and drops any fraction of a frame, so 0.1 gives 6 frames.
    /// </summary>
    static void Run(double seconds) => FrameLoop.RunFrames((int)(seconds * 60));

    static void Start()
    {
        // The press starts the race and the key stays down, so the player goes on accelerating
        // until a test releases it.
        Devices.Press(Key.W);
        Run(1);
    }
}
