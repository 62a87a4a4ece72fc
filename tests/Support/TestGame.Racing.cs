using Dova.Camera;
using Dova.CombatPower;
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Core.Commands;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;
using Dova.Inputs;

namespace Dova.Testing;

sealed partial class TestGame
{
    /// <summary>How long screens take to make way depends on which were open, but a race that is to repeat starts in one frame.</summary>
    const int FramesOnTheGrid = 90;

    long levelCame;

    public LevelsDataManager Levels => Resolve<LevelsDataManager>();

    /// <summary>The name of the one that is loaded.</summary>
    public string Level => Resolve<ILevelSceneProvider>().Scene!.Name;

    public GameCamera Camera => Resolve<GameCamera>();

    /// <summary>The scope of the race on the loaded level; the level's services are found through it too.</summary>
    public Scope Race => CurrentRace;

    /// <summary>The same for a game that this class hasn't started.</summary>
    public static Scope CurrentRace => Scenes.FindComponent<LevelScope>(includeInactive: true)!.Resolve<LevelEntryPoint>().RaceScope!;

    /// <summary>By place on the grid.</summary>
    public CarScope[] Cars => [.. Scenes.FindComponents<CarScope>().OrderBy(car => car.Resolve<CarIdentityData>().Index)];

    public CarScope Player => Cars[0];

    /// <summary>Holds the gamepad's stick and trigger like this from now on.</summary>
    public static void Steer(float aside, float throttle)
    {
        Devices.Move(GamepadAxis.LeftStick, new Vector2(aside, 0));
        Devices.Move(GamepadAxis.RightTrigger, new Vector2(throttle, 0));
    }

    /// <summary>Drags the mouse aside with its button held, and takes hold anew when it comes near the edge.</summary>
    public static void SteerByMouse(float aside, bool accelerates)
    {
        const float Drag = 0.012f;
        var isNearEdge = Math.Abs(Mouse.Position.X / Screen.Width - 0.5f) > 0.35f || Math.Abs(Mouse.Position.Y / Screen.Height - 0.5f) > 0.2f;
        if (Mouse.IsPressed(MouseButton.Left) && (!accelerates || isNearEdge))
            Devices.Release(MouseButton.Left);
        else if (!Mouse.IsPressed(MouseButton.Left) && accelerates)
        {
            Devices.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2);
            Devices.Press(MouseButton.Left);
        }
        else
            Devices.MoveMouse(Mouse.Position + new Vector2(aside * Drag * Screen.Height, 0));
    }

    /// <summary>Holds the keys that come nearest to a stick held like this.</summary>
    public static void SteerByKeys(float aside, bool accelerates)
    {
        Hold(Key.A, aside < -0.3f);
        Hold(Key.D, aside > 0.3f);
        Hold(Key.W, accelerates);

        static void Hold(Key key, bool isDown)
        {
            if (isDown && !Keyboard.IsPressed(key))
                Devices.Press(key);
            else if (!isDown && Keyboard.IsPressed(key))
                Devices.Release(key);
        }
    }

    /// <summary>Makes rivals of the middle tier come next.</summary>
    public void SetMiddleDifficulty() => SetWinRate(0.5f);

    /// <summary>Makes the rivals come next that a player with such results gets who has just the power asked for.</summary>
    public void SetWinRate(float winRate)
    {
        var difficulty = Resolve<DifficultyManager>();
        Levels.UpdateCurrentLevelIndex();
        Resolve<CombatPowerDataManager>().UpdateCombatPowerReq();
        difficulty.WinRate = winRate - 0.5f + difficulty.DifficultyLevel.Value!.TargetWinRate;
        difficulty.UpdateDifficulty();
    }

    /// <param name="seed">With the same seed, progress and input the race is the same, whatever went before.</param>
    public void Load(string level, int seed = 1)
    {
        Devices.ReleaseAll();
        SeedNextLevel(seed);
        var command = Resolve<CommandsFactory>().Create<LoadLevelCommand>();
        command.LevelConfig = Assets.Require<LevelConfig>(LevelFiles.RaceOf(level));
        var loading = command.ExecuteAsync();
        Expect(() => loading.IsCompleted, 60, level);
        loading.GetAwaiter().GetResult();
        WaitForLevel();
        // The game puts another level in the place of one that breaks a rule.
        Expect(() => Race.Resolve<LevelConfig>().Id == level, 0.1f, $"{level} itself");
        RunUntil(() => Time.FrameCount >= levelCame + FramesOnTheGrid, 5);
    }

    /// <summary>Lets a scripted rider take the player from the grid over the line.</summary>
    public void RideToFinish(RiderSkill? skill = null, int seed = 1)
    {
        var rider = new ScriptedRider(skill ?? RiderSkill.Average, Cars, new RandomSource(seed));
        var race = Race.Resolve<RaceSystem>();
        Expect(() => Ride() && race.IsRaceActive, 5, "start");
        Expect(() => Ride() && !race.IsRaceActive, 240, "finish");
        Devices.ReleaseAll();

        bool Ride()
        {
            rider.Ride(Frame);
            return true;
        }
    }

    /// <summary>Rivals draw their characters as they come to the grid, and those of the last level draw until it is gone.</summary>
    void SeedNextLevel(int seed)
    {
        Scenes.Loaded += Seed;

        void Seed(Scene scene, SceneLoadMode mode)
        {
            if (!LevelFiles.Names.Contains(scene.Name))
                return;
            Scenes.Loaded -= Seed;
            RandomSource.Shared.Reseed(seed);
            levelCame = Time.FrameCount;
        }
    }

    void WaitForLevel()
    {
        Expect(() => IsLoaded, 30, "level");
        // An offer or a tutorial may stand before the start.
        RunUntil(() => Resolve<CarInputsProvider>().IsActive, 1);
    }
}
