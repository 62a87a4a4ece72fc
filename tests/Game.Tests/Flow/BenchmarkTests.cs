/*
 * Runs the graphics benchmark of the start and the benchmark over levels at frame rates that the
 * tests choose. Measure starts the first and returns its task; the test then runs frames of a
 * given length and reads the outcome from SettingsData. Frames count only while the window is
 * seen, and a task that is complete before a frame has run means that nothing was measured.
 * Screen, Machine and ProcessorTime stand for the machine and are set by the tests.
 */
using Dova.Benchmark;
using Dova.Engine;
using Dova.Settings;
using Dova.UI;
using Newtonsoft.Json.Linq;

namespace Dova.Game.Tests;

public sealed class BenchmarkTests
{
    [Theory]
    [InlineData(1, 96, 0, 0.5f)]
    [InlineData(1, 0, 0, 0.5f)]
    [InlineData(4, 96, 0, 1)]
    [InlineData(20, 96, 0, 1)]
    [InlineData(30, 96, 1, 0.85f)]
    [InlineData(60, 440, 2, 0.75f)]
    [InlineData(144, 96, 2, 1)]
    public void The_first_start_with_a_window_chooses_the_graphics_by_the_frames_that_were_seen(int rate, float dpi, int level, float scale)
    {
        using var game = new TestGame();
        (Screen.Dpi, Screen.Visibility) = (dpi, ScreenVisibility.Covered);
        var measuring = Measure(game);
        // Three seconds at 10 frames a second pass while the window is covered. If they counted,
        // the faster cases would get worse graphics than expected.
        FrameLoop.RunFrames(30, 0.1);
        Screen.Visibility = ScreenVisibility.Seen;
        // Gives slightly more than two seconds at the tested rate: 10 frames at 4 a second, 122 at
        // 60.
        FrameLoop.RunFrames(2 * rate + 2, 1.0 / rate);
        Assert.True(measuring.IsCompletedSuccessfully);
        Assert.Equal(61, App.TargetFrameRate);

        game.Restart();
        Screen.Visibility = ScreenVisibility.Seen;

        // The choice was stored by the first start, so the second is done at once and only has to
        // show the same values.
        Assert.True(Measure(game).IsCompletedSuccessfully);
        var settings = game.Resolve<SettingsData>();
        // The scale is a computed float and is rounded to compare equal to the literals.
        Assert.Equal((level, scale), (settings.QualityLevel.Value, MathF.Round(settings.RenderScale, 3)));
    }

    [Theory]
    [InlineData(10, 0.5f)]
    [InlineData(60, 1)]
    public void Without_a_graphics_card_only_the_sharpness_is_measured(int rate, float scale)
    {
        var real = Machine.Graphics;
        Machine.Graphics = ("llvmpipe", "", "");
        try
        {
            using var game = new TestGame();
            Screen.Visibility = ScreenVisibility.Seen;
            var settings = game.Resolve<SettingsData>();
            var measuring = Measure(game);
            // The level is settled before a frame has run, and only the scale waits for the
            // measurement.
            Assert.Equal((0, 1), (settings.QualityLevel.Value, settings.RenderScale.Value));
            FrameLoop.RunFrames(2 * rate + 2, 1.0 / rate);
            Assert.True(measuring.IsCompletedSuccessfully);
            Assert.Equal((0, scale), (settings.QualityLevel.Value, settings.RenderScale.Value));
        }
        finally
        {
            // The graphics are static and would otherwise stay changed for the tests that follow.
            Machine.Graphics = real;
        }
    }

    [Theory]
    [InlineData(0, 4, 0, 0)]
    [InlineData(0.9f, 4, 0, 2)] // a slow frame was others' fault
    [InlineData(0.9f, 60, 2, 2)] // there is nothing better to be found
    public void Who_starts_it_first_while_others_keep_the_machine_busy_is_measured_again(float othersShare, int rate, int first, int second)
    {
        using var game = new TestGame();
        var settings = game.Resolve<SettingsData>();
        // Processor time adds up over all processors, so a share of 0.9 on 8 of them grows by 7.2
        // s each second.
        ProcessorTime.Read = () => (TimeSpan.FromSeconds(Time.RealNow * othersShare * Environment.ProcessorCount), TimeSpan.Zero);
        Run(rate);
        Assert.Equal(first, settings.QualityLevel.Value);
        ProcessorTime.Read = () => default;
        // Now the machine is idle and fast. A slow result from an idle machine stays at 0, whereas
        // one from a busy machine is measured again and rises to 2.
        Run(60);
        Assert.Equal(second, settings.QualityLevel.Value);

        void Run(int framesASecond)
        {
            Screen.Visibility = ScreenVisibility.Seen;
            var measuring = Measure(game);
            FrameLoop.RunFrames(2 * framesASecond + 5, 1.0 / framesASecond);
            Assert.True(measuring.IsCompletedSuccessfully);
        }
    }

    [Theory]
    [InlineData("settings.mid", true)]
    [InlineData("Sharpness", true)]
    [InlineData("Music", false)]
    public void A_player_who_has_chosen_his_graphics_keeps_them(string control, bool isKept)
    {
        using var game = new TestGame();
        ProcessorTime.Read = () => (TimeSpan.FromSeconds(Time.RealNow * Environment.ProcessorCount), TimeSpan.Zero);
        Screen.Visibility = ScreenVisibility.Seen;
        _ = Measure(game);
        // Five seconds at 4 frames a second on a busy machine give a result that the next start
        // would measure again, unless the player has made a choice since.
        FrameLoop.RunFrames(20, 0.25);
        game.Click("Settings");
        game.WaitFor<SettingsScreen>();
        game.Click(control);
        game.Click("Close");
        game.WaitFor<RaceStartScreen>();

        game.Restart();
        Screen.Visibility = ScreenVisibility.Seen;
        Assert.Equal(isKept, Measure(game).IsCompletedSuccessfully);
    }

    [Fact]
    public void The_levels_benchmark_rides_each_level_once_by_itself_and_reports()
    {
        using var game = new TestGame();
        var benchmark = game.Resolve<LevelsBenchmarkManager>();
        var report = "";
        // Keeps the latest message of the benchmark and passes over the rest of the log.
        Log.Written += entry => report = entry.Text.Contains("[FPSBenchmark]") ? entry.Text : report;
        benchmark.Run(" Nowhere ");
        Assert.EndsWith("No levels found for ' Nowhere '.", report);
        benchmark.Run("Neon");
        // No frame has run since the call before, so this one comes while the first level is still
        // loading and has to be turned down. The four seconds below let that load end before Stop.
        benchmark.Run("Beach");
        Assert.EndsWith("level load to finish.", report);
        TestGame.Run(4);
        benchmark.Stop();

        // Names are trimmed and match by a part, so "Har" finds Harbour. Naming it again in full
        // must not make it ride twice.
        benchmark.Run(" Har , Beach,Harbour");
        game.Expect(() => !benchmark.IsRunning, 600, "end of the benchmark");

        var results = JObject.Parse(report[report.IndexOf('{')..])["LevelsResults"]!;
        Assert.True(Debugging.DebugPanel.IsShown);
        Assert.Equal(["Harbour", "Beach"], results.Select(result => (string?)result["LevelName"]));
        // The first value is the level's name and the rest are frame rates, near 60 because the
        // simulated frames have that length.
        Assert.All(results.SelectMany(result => result.Values().Skip(1)), fps => Assert.Equal(60, (float)fps, 0.1f));
    }

    /// <summary>
    /// Single makes the test fail if the benchmark is missing from the start's services or stands
    /// there twice.
    /// </summary>
    static Task Measure(TestGame game) =>
        game.Resolve<IReadOnlyList<EntryPoint.IGameEntryPointLoadable>>().OfType<AdaptiveGraphicsSettingsBenchmark>().Single().OnEntryPointLoading();
}
