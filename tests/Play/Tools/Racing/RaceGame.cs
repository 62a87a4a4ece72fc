using Dova.Camera;
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Core.Commands;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.EntryPoint;
using Dova.Inputs;

namespace Dova.Play.Racing;

/// <summary>The whole game without a window, on a clock that runs as fast as it can.</summary>
sealed class RaceGame
{
    public const float Frame = 1 / 60f;

    readonly GameScope game;

    /// <param name="openWindow">For a game that is to be seen.</param>
    public RaceGame(int seed, Action? openWindow = null)
    {
        App.Reset();
        openWindow?.Invoke();
        Scratch.ForgetSaves();
        App.Start(BootScene.Name);
        game = Scenes.FindComponent<GameScope>()!;
        RandomSource.Shared.Reseed(seed);
        RunUntil(() => game.Resolve<CarInputsProvider>().IsActive, 20);
    }

    public LevelsDataManager Levels => game.Resolve<LevelsDataManager>();

    /// <summary>The name of the one that is loaded.</summary>
    public string Level => game.Resolve<ILevelSceneProvider>().Scene!.Name;

    public GameCamera Camera => game.Resolve<GameCamera>();

    /// <summary>By place on the grid.</summary>
    public CarScope[] Cars { get; private set; } = [];

    public CarScope Player => Cars[0];

    /// <summary>Makes rivals of the middle tier come next.</summary>
    public void SetMiddleDifficulty() => SetWinRate(0.5f);

    /// <summary>Makes the rivals come next that a player with such results gets.</summary>
    public void SetWinRate(float winRate)
    {
        var difficulty = game.Resolve<DifficultyManager>();
        difficulty.WinRate = winRate;
        difficulty.UpdateDifficulty();
    }

    public void Load(string level)
    {
        Devices.ReleaseAll();
        var command = game.Resolve<CommandsFactory>().Create<LoadLevelCommand>();
        command.LevelConfig = Assets.Load<LevelConfig>($"levels/{level}/race")!;
        var loading = command.ExecuteAsync();
        RunUntil(() => loading.IsCompleted, 5);
        loading.GetAwaiter().GetResult();
        RunUntil(() => game.Resolve<CarInputsProvider>().IsActive, 5);
        FindCars();
    }

    /// <summary>Holds the gamepad's stick and trigger like this from now on.</summary>
    public static void Steer(float aside, float throttle)
    {
        Devices.Move(GamepadAxis.LeftStick, new Vector2(aside, 0));
        Devices.Move(GamepadAxis.RightTrigger, new Vector2(throttle, 0));
    }

    public void FindCars() =>
        Cars = [.. Scenes.FindComponents<CarScope>().OrderBy(car => car.Resolve<CarIdentityData>().Index)];

    /// <summary>Gives false when it didn't happen in time.</summary>
    public static bool RunUntil(Func<bool> condition, float seconds)
    {
        for (var time = 0f; time < seconds; time += Frame)
        {
            if (condition())
                return true;
            FrameLoop.RunFrames(1, Frame);
        }
        return condition();
    }
}
