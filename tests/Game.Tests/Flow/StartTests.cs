/*
 * Boots the game through its real boot scene and checks that it reaches a race, or shows a failure
 * panel that names the cause and offers a retry. Start uses the game's own services, while
 * StartWith puts a single Probe in their place. Replace damages one file in a copy of the content
 * and must come before the start. Error lines gather in one list, so the tests can also check that
 * a fault is logged only once.
 */
using Brimlo;
using Brimlo.Native;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.FeaturesDefineSymbols;
using Dova.Persistence;
using Dova.UI;

namespace Dova.Game.Tests;

public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Read before the constructor's body runs, while the path is still untouched. It is the source
    /// for copies and mended files, and what Dispose puts back.
    /// </summary>
    readonly string usualContent = Assets.ContentPath;
    readonly List<string> errors = [];

    public StartTests()
    {
        // Saves are forgotten here and not in Reset, because a test that starts the game twice
        // needs its save to outlive the Reset in between.
        Scratch.ForgetSaves();
        Reset();
    }

    static bool IsRacing => Scenes.FindComponent<GameLoadScreen>() == null && Scenes.FindComponent<CarScope>() != null;
    static StartFailedPanel? Failure => Scenes.FindComponent<StartFailedPanel>();

    /// <summary>What follows on the words for the player.</summary>
    static string Detail => Failure!.reason.Text.Split("\n\n")[^1];

    public void Dispose()
    {
        App.Reset();
        // The folder is deleted only if Replace has switched to a copy, so the real content is
        // left alone.
        if (Assets.ContentPath != usualContent)
            Directory.Delete(Assets.ContentPath, recursive: true);
        Assets.ContentPath = usualContent;
    }

    [Fact]
    public void Without_the_publisher_the_game_starts_after_a_while_with_its_own_values()
    {
        ZalboNative.Script.NeverInitializes = true;
        var probe = new Probe();
        StartWith(probe);

        // The probe waits for the stage after the publisher. At 60 frames a second it is still
        // unreached after 14 seconds and reached by 18, and the time it noted puts the limit at
        // about 15.
        FrameLoop.RunFrames(14 * 60);
        Assert.Null(probe.Reached);
        FrameLoop.RunFrames(4 * 60);

        Assert.InRange(probe.Reached!.Value, 15, 15.5);
        Assert.Null(Zalbo.gameConfig.Game);
        Assert.True(IsRacing);
        Assert.Empty(errors);
    }

    /// <summary>
    /// The section is JSON inside a JSON string, hence the doubled escaping of its quotes. The
    /// second row is cut off after the comma, which costs one logged error and the symbol, but not
    /// the race.
    /// </summary>
    [Theory]
    [InlineData("[\\\"Wings\\\"]", true, 0)]
    [InlineData("[\\\"Wings\\\",", false, 1)]
    public void A_remote_section_reaches_the_game_and_a_broken_one_is_logged_once(string section, bool isApplied, int faults)
    {
        ZalboNative.Script.Configuration = $$"""{ "game_settings": { "FeaturesDefineSymbols": "{{section}}" } }""";
        Start();

        Assert.Equal(isApplied, Resolve<FeaturesDefineSymbolsRepository>().HasSymbol("Wings"));
        Assert.Equal(faults, errors.Count(error => error.StartsWith("Can't deserialize as String[]")));
        Assert.True(IsRacing);
    }

    [Fact]
    public void A_failed_start_says_so_and_can_be_tried_again()
    {
        StartWith(new Probe { Fault = new InvalidDataException("The disk is full.") });
        FrameLoop.RunFrames(60);
        Assert.Equal("The disk is full.", Detail);

        // The probe would throw again if it were asked, so a race and a single error show that the
        // retry starts with the game's own services.
        Failure!.retry.Click();
        FrameLoop.RunFrames(180);

        Assert.Null(Failure);
        Assert.True(IsRacing);
        Assert.Equal(["InvalidDataException: The disk is full."], errors);
    }

    /// <summary>
    /// A null text removes the file. Only the broken track changes the level that is loaded; the
    /// other rows still end up on Beach.
    /// </summary>
    [Theory]
    [InlineData("configs/flow/WidgetConfig.json", "{ \"cut", "Beach")]
    [InlineData("configs/cars/CarSpeedBoostConfig.json", null, "Beach")]
    [InlineData("audio/effects/race-start.json", null, "Beach")]
    [InlineData("audio/music/race.json", "{}", "Beach")]
    [InlineData("ui/icons/trophy.svg", null, "Beach")]
    [InlineData("levels/Beach/track.json", "{ \"Track\": 5 }", "Boardwalk")]
    public void A_broken_or_missing_file_is_named_once_and_stood_in_for(string file, string? text, string level)
    {
        Replace(file, text);
        Start();

        // Single allows no second error of any kind, and the space after the name makes sure that
        // the whole path was logged.
        Assert.Contains($"content/{file} ", Assert.Single(errors));
        Assert.True(IsRacing);
        Assert.Equal(level, Scenes.Active.Name);
    }

    [Theory]
    [InlineData("configs/services/SaveConfig.json", "{ \"cut")]
    [InlineData("configs/cars/RespawnConfig.json", null)]
    [InlineData("configs/cars/CarPhysicsConfig.json", "{ \"Foreign\": 1 }")]
    [InlineData("configs/race/BotsPool.json", "{ \"Bots\": [] }")]
    [InlineData("configs/race/AIObstacleSensorConfig.json", null)] // every level needs it
    [InlineData("configs/race/camera/Boost.json", "{ \"Id\": null }")] // read when the level is already there
    [InlineData("audio/mixers/interface.json", null)] // the panel's own buttons ask for it
    public void A_file_that_nothing_can_stand_in_for_is_shown_and_may_be_mended(string file, string? text)
    {
        Replace(file, text);
        Start();
        Assert.StartsWith($"content/{file} ", Detail);
        Assert.EndsWith(Detail, Assert.Single(errors));

        // The sound file goes into the copy that the game is reading, so the retry succeeds only
        // if it reads the file again and does not keep the earlier failure.
        File.Copy(Path.Combine(usualContent, file), Path.Combine(Assets.ContentPath, file), overwrite: true);
        Failure!.retry.Click();
        FrameLoop.RunFrames(180);
        Assert.True(IsRacing);
    }

    [Theory]
    [InlineData("configs/garage/GarageSceneConfig.json")]
    [InlineData("configs/garage/skins/bike_blaze.json")]
    public void What_fails_for_want_of_a_file_is_put_down_to_the_file(string file)
    {
        Replace(file, "{ \"cut");
        Start();

        Assert.StartsWith($"content/{file} ", Detail);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Closing_the_window_saves_what_was_earned(bool isInFront)
    {
        Start();
        App.SetFocus(isInFront);
        // Nothing here asks for a save, so the 7 can only survive if quitting writes it, with the
        // window in front or not.
        Resolve<LevelsDataManager>().CompletedCount.Value = 7;
        App.Quit();

        Reset();
        Start();
        Assert.Equal(7, Resolve<LevelsDataManager>().CompletedCount.Value);
        Assert.Empty(errors);
    }

    [Fact]
    public void Deleted_saves_are_not_written_again_on_the_way_out()
    {
        Start();
        // Makes sure there is a save to delete. DeleteAllSaves also quits the app, and the save
        // made on quitting must not bring the files back.
        Resolve<PersistenceManager>().Save();
        Resolve<PersistenceManager>().DeleteAllSaves();

        Assert.True(App.HasQuit);
        Assert.Empty(Directory.GetFiles(App.PersistentDataPath, "*.jsav"));
    }

    static T Resolve<T>() => ContainerProvider.Instance.Resolve<T>()!;

    static void Start()
    {
        BootScene.Start();
        // 180 frames are three seconds, which must be enough for the load screen to go or for the
        // failure to show.
        FrameLoop.RunFrames(180);
    }

    static void StartWith(Probe probe)
    {
        Scenes.Register("Empty", () => { });
        App.Start("Empty");
        // The install callback binds the list of services to the probe alone, and only for this
        // load of the boot scene.
        Scenes.Load(BootScene.Name, install: builder => builder.AddInstance<IReadOnlyList<IGameEntryPointLoadable>>([probe]));
    }

    void Reset()
    {
        App.Reset();
        // Subscribed anew after App.Reset. The list itself is not cleared, so a test with two
        // starts checks the errors of both.
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error)
                errors.Add(entry.Text);
        };
    }

    /// <summary>In a copy of the content; without a text the file is removed.</summary>
    void Replace(string file, string? text)
    {
        Assets.ContentPath = Scratch.CopyOf(usualContent);
        var path = Path.Combine(Assets.ContentPath, file);
        File.Delete(path);
        if (text != null)
            File.WriteAllText(path, text);
    }

    /// <summary>Stands in for all services of the start.</summary>
    sealed class Probe : IGameEntryPointLoadable
    {
        /// <summary>
        /// Stays null until the start gets to this service, which is how a test sees that it is
        /// still waiting.
        /// </summary>
        public double? Reached { get; private set; }
        public Exception? Fault { get; init; }
        public EntryPointLoadStage Stage => EntryPointLoadStage.AfterZalbo;

        public async Task OnEntryPointLoading()
        {
            Reached = Time.UnscaledNow;
            // The fault is thrown a frame later, so it arrives through the awaited task and not
            // out of the call itself.
            await Wait.NextFrame();
            if (Fault != null)
                throw Fault;
        }
    }
}
