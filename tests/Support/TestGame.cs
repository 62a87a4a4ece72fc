using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.EntryPoint;
using Dova.Persistence;
using Dova.UI;
using Newtonsoft.Json;
using Panto;
using Stowa;

namespace Dova.Testing;

/// <summary>The game as a player gets it, on a clock and a calendar that are turned by hand. Without a film it has no window.</summary>
sealed partial class TestGame : IDisposable
{
    public const float Frame = 1 / 60f;

    readonly Action? prepare;
    readonly bool mayFail;
    ManualClock clock = new();
    SynchronizationContext? mainThread;

    /// <param name="save">What the player has from earlier runs; nothing when left out.</param>
    /// <param name="prepare">Runs before each start: for the publisher's script, changed configurations and the like.</param>
    /// <param name="mayFail">The panel of a failed start is an end of the start too.</param>
    public TestGame(int seed = 1, Film? film = null, SaveData? save = null, Action? prepare = null, bool mayFail = false)
    {
        (Film, this.prepare, this.mayFail) = (film, prepare, mayFail);
        Scratch.ForgetSaves();
        if (save != null)
            WriteSave(JsonConvert.SerializeObject(save));
        Start(seed);
    }

    /// <summary>The save file of the running test, as the game reads and writes it, with all that it has saved so far.</summary>
    public static LocalSaveSource SaveFile
    {
        get
        {
            BackgroundWork.Disk.Finish();
            return new("save", Assets.Require<SaveConfig>("configs/services/SaveConfig").ScrambleKey);
        }
    }

    public Film? Film { get; }

    /// <summary>All warnings and errors, also those of earlier starts.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>The screen or pop-up in front.</summary>
    public IWindow? Window => Resolve<UIFrame>().CurrentWindow;

    /// <summary>True when no load screen stands between the player and the game.</summary>
    public bool IsLoaded => Scenes.FindComponent<GameScope>() != null && Resolve<LevelLoadingLocker>().WaitUnlockAsync().IsCompleted && Window != null;

    /// <summary>A save after so many races, of a player who needs no tutorial and was asked for his name when that was due.</summary>
    public static SaveData After(int races) => new()
    {
        Levels = { CompletedCount = races },
        Tutorial = { Completed = ["nitro", "wardrobe", "trick"] },
        PlayerProfile = { IsNameChangePrompted = races >= 15 },
    };

    /// <param name="data">The JSON of a <see cref="SaveData"/>.</param>
    public static void WriteSave(string data, string? version = null) => SaveFile.Save(new SaveObject { Data = data, Version = version ?? App.Version });

    public static void Run(float seconds) => FrameLoop.RunFrames((int)MathF.Ceiling(seconds / Frame), Frame);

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

    /// <summary>A service of the game.</summary>
    public T Resolve<T>()
    {
        // The test runner puts in its own between a test's constructor and its body: tasks begun there would go on in other threads.
        SynchronizationContext.SetSynchronizationContext(mainThread);
        return Scenes.FindComponent<GameScope>()!.Resolve<T>();
    }

    /// <summary>Waits until the window is in front and has come to rest; fails when it doesn't.</summary>
    public T WaitFor<T>(float seconds = 10) where T : Component, IWindow
    {
        Expect(() => Window is T window && GraphicRaycaster.IsOpen(window.Transform.Rectangle!), seconds, typeof(T).Name);
        return (T)Window!;
    }

    /// <summary>Runs until the condition holds; fails when it doesn't in time.</summary>
    public void Expect(Func<bool> condition, float seconds, string what)
    {
        if (!RunUntil(condition, seconds))
            throw new TimeoutException($"No {what} after {seconds} s; in front is {Scenes.FindComponent<UIFrame>()?.CurrentWindow}. {Faults.LastOrDefault()}");
    }

    /// <summary>Sets the date forwards or back while the game runs.</summary>
    public void TurnCalendar(TimeSpan by) => clock.UtcNow += by;

    /// <summary>Closes the window, or lets the program die unsaved, and starts it again after some time away.</summary>
    /// <param name="save">The JSON of an earlier save, to which everything goes back.</param>
    public void Restart(TimeSpan away = default, bool isKilled = false, int seed = 1, string? save = null)
    {
        if (!isKilled)
            App.Quit();
        clock = new ManualClock { UtcNow = clock.UtcNow + away };
        Start(seed, save);
    }

    /// <summary>Keeps the next frame under this name; without a film the frame only passes.</summary>
    public void Picture(string name)
    {
        using var picture = Film?.Take();
        if (picture == null)
            FrameLoop.RunFrames(1, Frame);
        else
            Film!.Save(name, picture);
    }

    public void Dispose() => App.Reset();

    void Start(int seed, string? save = null)
    {
        App.Reset(clock);
        if (save != null)
            WriteSave(save);
        mainThread = SynchronizationContext.Current;
        App.IsDevelopmentBuild = false;
        if (Film == null)
            Screen.Set(1920, 1080);
        Film?.Open();
        Log.Written += entry =>
        {
            if (entry.Level != LogLevel.Info)
                Faults.Add(entry.Text);
        };
        prepare?.Invoke();
        SeedNextLevel(seed);
        BootScene.Start();
        if (!mayFail || !RunUntil(() => Scenes.FindComponent<StartFailedPanel>() != null, 10))
            WaitForLevel();
    }
}
