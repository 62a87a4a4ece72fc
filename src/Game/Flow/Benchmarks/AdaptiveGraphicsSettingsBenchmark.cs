/*
 * Draws the loaded level with one fixed set of graphics, takes the median frame rate, and picks
 * from the config's tiers the first whose threshold lies above it. OnEntryPointLoading runs the
 * whole course: it sets the measuring graphics, waits until they are in force, samples frames
 * through MeasureMedianFPS and hands the tier to ApplySettings. The frame rate limit, the camera
 * and the pipeline's sky are changed for the measurement and put back after it. The flag
 * isBenchmarkPerformed travels in the save and keeps later starts from measuring again.
 */
using Dova.Analytics;
using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Persistence;
using Dova.Prewarm;
using Dova.Settings;

namespace Dova.Benchmark;

/// <summary>Measures at the first start how fast the machine draws a level, and chooses the graphics by that.</summary>
public sealed class AdaptiveGraphicsSettingsBenchmark(AdaptiveGraphicsBenchmarkConfig config, SettingsData gameSettings)
    : IGameEntryPointLoadable, ISavable
{
    /// <summary>Nobody sees this sky, and a slow machine would paint a fine one for seconds.</summary>
    const int UnseenSkyResolution = 64;

    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly GameCamera gameCamera = null!;
    [Inject] readonly ShaderPrewarmSystem shaderPrewarmSystem = null!;

    bool isBenchmarkPerformed;

    /// <summary>
    /// The measurement needs a level to draw, so it can't come at an earlier stage.
    /// </summary>
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterLevelLoad;

    public void Load(SaveData saveData) => isBenchmarkPerformed = saveData.Settings.IsBenchmarkPerformed;

    public void Save(ref SaveData saveData) => saveData.Settings.IsBenchmarkPerformed = isBenchmarkPerformed;

    public async Task OnEntryPointLoading()
    {
        if (isBenchmarkPerformed)
        {
            Log("Skip adaptive benchmark. Already performed");
            return;
        }
        // A later start with a window measures.
        if (Screen.Visibility == ScreenVisibility.None)
            return;
        // Both are overwritten for the measurement and put back at the end.
        var (frameRate, wasFilming) = (App.TargetFrameRate, gameCamera.Camera.Enabled);
        var measured = config.BenchmarkGraphicsSettings;
        gameSettings.QualityLevel.Value = measured.QualityLevel;
        gameSettings.RenderScale.Value = measured.RenderScale;
        // The next line reads Quality.Current, which must be the measured level's pipeline by
        // then, or the sky and scale would be changed on another one.
        await Wait.Until(() => Quality.Level == measured.QualityLevel);
        var (pipeline, skyResolution) = (Quality.Current, Quality.Current.SkyResolution);
        (pipeline.SkyResolution, pipeline.RenderScale) = (UnseenSkyResolution, measured.RenderScale * FullScreenScale());
        // Awaited before the clock is read, so that its cost stays out of the samples.
        await shaderPrewarmSystem.WarmupSeen();
        // The load screen alone would be fast on any machine.
        (App.TargetFrameRate, gameCamera.Camera.Enabled) = (measured.FpsThreshold, true);
        await Wait.NextFrame();

        Log("Measuring median FPS...");
        var (start, begun) = (Time.RealNow, ProcessorTime.Read());
        var median = await MeasureMedianFPS();
        // Compared over the same span as the samples. The default limit of 0.2 is a fifth of all
        // processors.
        var isDisturbed = ProcessorTime.OthersSince(begun, Time.RealNow - start) > config.MostWorkOfOthers;
        (pipeline.SkyResolution, pipeline.RenderScale) = (skyResolution, measured.RenderScale);
        Log($"Median FPS is {median}");
        // The order of the tiers decides: with thresholds of 30 and 60, a median of 45 takes the
        // second. If no threshold lies above the median, the graphics of the measurement stay.
        var chosen = Array.Find(config.AdaptiveGraphicsSettings, tier => median < tier.FpsThreshold);
        if (chosen != null)
        {
            ApplySettings(chosen);
            analytics.TrackEvent(new PerformanceBenchmarkAnalyticsEvent((int)MathF.Round(median), chosen.QualityLevel));
        }
        (App.TargetFrameRate, gameCamera.Camera.Enabled) = (frameRate, wasFilming);
        // There is nothing better than the last that another measurement could find.
        isBenchmarkPerformed = !isDisturbed || chosen == config.AdaptiveGraphicsSettings[^1];
        if (isBenchmarkPerformed)
            return;
        // The handlers below are added after ApplySettings, whose own writes to the two settings
        // would otherwise pass for the player's choice.
        Log("Others kept the processors busy: the next start measures again");
        // Unless the player has chosen for himself by then.
        gameSettings.QualityLevel.Changed += _ => isBenchmarkPerformed = true;
        gameSettings.RenderScale.Changed += _ => isBenchmarkPerformed = true;
    }

    /// <summary>The player may fill the screen at any time.</summary>
    static float FullScreenScale() =>
        MathF.Sqrt(Math.Max(1, Screen.DisplaySize.X * Screen.DisplaySize.Y / (Screen.Width * Screen.Height)));

    static float CalculateMedian(List<float> samples)
    {
        samples.Sort();
        // With five samples both indices are 2, so the middle one is averaged with itself. With
        // four they are 1 and 2, the two in the middle.
        return samples.Count == 0 ? 0 : (samples[(samples.Count - 1) / 2] + samples[samples.Count / 2]) / 2;
    }

    static void Log(string message) => Engine.Log.Info($"<color=green>[AdaptiveGraphicsSettingsBenchmark]</color> {message}");

    async Task<float> MeasureMedianFPS()
    {
        var samples = new List<float>(config.MaxFpsSamplesCount);
        var seconds = 0f;
        // At 100 FPS the default 200 samples are full after two seconds. At 5 FPS three seconds
        // bring about 15, so it goes on to the minimum of 20. Frames that are skipped below add
        // nothing to the time.
        while (samples.Count < config.MaxFpsSamplesCount && (seconds <= config.MaxDuration || samples.Count < config.MinFpsSamplesCount))
        {
            // Checked on both sides of the wait, because the window can be covered or uncovered
            // during the frame.
            var wasSeen = Screen.Visibility == ScreenVisibility.Seen;
            await Wait.NextFrame();
            // A covered window draws nothing and takes its time over it.
            if (!wasSeen || Screen.Visibility != ScreenVisibility.Seen)
                continue;
            samples.Add(1 / Time.UnscaledDeltaTime);
            seconds += Time.UnscaledDeltaTime;
        }
        return CalculateMedian(samples);
    }

    void ApplySettings(AdaptiveGraphicsSettingsConfig tier)
    {
        var dpi = Screen.Dpi;
        // The tier's scale is held within a range of real sharpness: scale 1 at 440 DPI is cut to
        // 330, which the division below turns into 0.75.
        var effectiveDpi = Math.Min(Math.Max(tier.RenderScale * dpi, config.MinEffectiveDPI), config.MaxEffectiveDPI);
        gameSettings.QualityLevel.Value = tier.QualityLevel;
        // A screen that reports no DPI gets the tier's scale unchanged, which also avoids a
        // division by zero.
        gameSettings.RenderScale.Value = dpi > 0 ? effectiveDpi / dpi : tier.RenderScale;
        Log($"Applied settings: render scale = {gameSettings.RenderScale.Value} (native dpi = {dpi})");
    }
}
