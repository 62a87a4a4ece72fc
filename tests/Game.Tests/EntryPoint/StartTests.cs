/*
 * Boots the game in a temporary data folder and checks a start without the publisher, a failed
 * start with a retry, saving on quit, and the binding of templates. The constructor starts the app
 * in an empty scene, so that each test decides when and how the boot scene loads. Two tests
 * replace the loading services with Probe, which notes when it was reached and can fail on demand;
 * the others load the real ones.
 */
using Brimlo;
using Brimlo.Native;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.FeaturesDefineSymbols;
using Dova.UI;
using Vell.Checking;

namespace Dova.Game.Tests.EntryPoint;

public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the folder from before
    /// the constructor replaces it.
    /// </summary>
    readonly string usualFolder = App.PersistentDataPath;
    readonly List<string> errors = [];
    readonly Probe probe = new();

    public StartTests()
    {
        App.PersistentDataPath = Directory.CreateTempSubdirectory("dova-start-").FullName;
        App.Reset();
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error)
                errors.Add(entry.Text);
        };
        Scenes.Register("Empty", () => { });
        App.Start("Empty");
    }

    /// <summary>
    /// The load screen is there for as long as the start goes on, also while a failure is shown.
    /// </summary>
    static bool IsStarting => Scenes.FindComponent<GameLoadScreen>() != null;

    /// <summary>
    /// The usual folder is put back last, because the deletion still reads the temporary path.
    /// </summary>
    public void Dispose()
    {
        App.Reset();
        Directory.Delete(App.PersistentDataPath, recursive: true);
        App.PersistentDataPath = usualFolder;
    }

    [Fact]
    public void Without_the_publisher_the_game_starts_after_a_while_with_its_own_values()
    {
        ZalboNative.Script.NeverInitializes = true;
        Start();

        // At 60 frames a second this ends at 14 s and the next run at 17 s, so the wait for the
        // publisher has to give up in between.
        FrameLoop.RunFrames(14 * 60);
        Assert.Null(probe.Reached);
        FrameLoop.RunFrames(3 * 60);

        Assert.InRange(probe.Reached!.Value, 15, 15.5);
        Assert.Null(Zalbo.gameConfig.Game);
        Assert.False(IsStarting);
        Assert.Empty(errors);
    }

    [Fact]
    public void A_failed_start_says_so_and_can_be_tried_again()
    {
        probe.Fault = new InvalidDataException("The disk is full.");
        Start();
        FrameLoop.RunFrames(60);
        var panel = Scenes.FindComponent<StartFailedPanel>()!;
        Assert.Equal("The disk is full.", panel.reason.Text);
        Assert.True(IsStarting);

        // Fault is still set, so this try gets through only without the probe, which was installed
        // with the first load.
        panel.retry.Click();
        FrameLoop.RunFrames(120);

        Assert.Null(Scenes.FindComponent<StartFailedPanel>());
        Assert.False(IsStarting);
        Assert.NotNull(ContainerProvider.Instance.Resolve<FeaturesDefineSymbolsRepository>());
        Assert.Equal(["InvalidDataException: The disk is full."], errors);
    }

    [Fact]
    public void Closing_the_window_saves_the_game()
    {
        Scenes.Load(BootScene.Name);
        FrameLoop.RunFrames(120);
        // Without this check, a file written during the start could pass for the one that quitting
        // writes.
        Assert.False(File.Exists(Path.Combine(App.PersistentDataPath, "save.jsav")));

        App.Quit();

        Assert.True(File.Exists(Path.Combine(App.PersistentDataPath, "save.jsav")));
        Assert.Empty(errors);
    }

    [Fact]
    public void The_templates_that_a_level_makes_for_itself_bind_too()
    {
        Scenes.Load(BootScene.Name);
        FrameLoop.RunFrames(120);
        Assert.False(IsStarting);

        // Each result is the text of a fault and fails the test with it; an empty list passes.
        Assert.All(TemplateCheck.RunAll(), Assert.Fail);
    }

    void Start() => Scenes.Load(BootScene.Name, install: builder => builder.AddInstance<IReadOnlyList<IGameEntryPointLoadable>>([probe]));

    /// <summary>Stands in for all services of the start.</summary>
    sealed class Probe : IGameEntryPointLoadable
    {
        public double? Reached { get; private set; }

        public Exception? Fault { get; set; }

        public EntryPointLoadStage Stage => EntryPointLoadStage.AfterZalbo;

        public async Task OnEntryPointLoading()
        {
            Reached = Time.UnscaledNow;
            // Waiting first makes the fault arrive in a later frame, after the caller already
            // holds a running task.
            await Wait.NextFrame();
            if (Fault != null)
                throw Fault;
        }
    }
}
