using Dova.Audio;
using Dova.Benchmark;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.Postprocessing;

namespace Dova.Settings;

/// <summary>Brings each change of the settings to sound, gamepads and picture.</summary>
public sealed class SettingsController(SettingsData data, AdaptiveGraphicsBenchmarkConfig benchmark) : IInitializable, ITickable, IDisposable
{
    /// <summary>Seconds between two looks for gamepads, which come and go at any time.</summary>
    const float HapticsInterval = 0.5f;

    /// <summary>The preference by which the next start compiles the right shaders, long before the save is read.</summary>
    internal const string QualityKey = "startup-quality";

    static readonly string[] MaterialQualities = ["MATERIAL_QUALITY_LOW", "MATERIAL_QUALITY_MEDIUM", "MATERIAL_QUALITY_HIGH"];

    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly PostprocessingVolumeProvider volumeProvider = null!;

    double nextHapticsLook;
    bool hadHaptics, isQualityDue;

    public PipelineSettings CurrentPipelineAsset => Quality.Current;

    public void Initialize()
    {
        Screen.NeverSleep();
        // On even without a gamepad: one that is plugged in later shall shake.
        Haptics.IsEnabled = data.IsHapticEnabled.Value = true;
        data.IsHapticSupported.Value = hadHaptics = Haptics.IsSupported;
        data.RenderScale.Changed += ChangeRenderScale;
        data.IsSoundsEnabled.Changed += HandleSoundSettingChange;
        data.IsMusicEnabled.Changed += HandleMusicSettingChange;
        data.IsHapticEnabled.Changed += HandleHapticSettingChange;
        data.QualityLevel.Value = Math.Clamp(Preferences.GetInt(QualityKey, UnmeasuredQuality()), 0, Quality.LevelCount - 1);
        if (Quality.Level != data.QualityLevel)
            ApplyQuality();
        data.QualityLevel.Changed += HandleQualityLevelChange;
    }

    public void Tick()
    {
        if (Time.UnscaledNow < nextHapticsLook)
            return;
        nextHapticsLook = Time.UnscaledNow + HapticsInterval;
        if (Haptics.IsSupported != hadHaptics)
            data.IsHapticSupported.Value = hadHaptics = !hadHaptics;
    }

    public void Dispose()
    {
        data.RenderScale.Changed -= ChangeRenderScale;
        data.IsSoundsEnabled.Changed -= HandleSoundSettingChange;
        data.IsMusicEnabled.Changed -= HandleMusicSettingChange;
        data.IsHapticEnabled.Changed -= HandleHapticSettingChange;
        data.QualityLevel.Changed -= HandleQualityLevelChange;
    }

    public void RefreshMaterialQuality()
    {
        for (var level = 0; level < MaterialQualities.Length; level++)
            ShaderGlobals.SetKeyword(MaterialQualities[level], level == data.QualityLevel);
    }

    /// <summary>The one that the first start measures the machine with. Without a window it never does.</summary>
    int UnmeasuredQuality() => Screen.Visibility == ScreenVisibility.None ? data.QualityLevel : benchmark.BenchmarkGraphicsSettings.QualityLevel;

    void HandleSoundSettingChange(bool enableSounds) => audioManager.MuteSounds(!enableSounds);

    void HandleMusicSettingChange(bool enableMusic) => audioManager.MuteMusic(!enableMusic);

    static void HandleHapticSettingChange(bool enableHaptic) => Haptics.IsEnabled = enableHaptic;

    void ChangeRenderScale(float renderScale) => CurrentPipelineAsset.RenderScale = renderScale;

    void HandleQualityLevelChange(int qualityLevel)
    {
        Preferences.SetInt(QualityKey, qualityLevel);
        if (WorldRenderer.Current == null)
            ApplyQuality();
        else if (!isQualityDue)
            ApplyQualitySoon().Forget(this);
    }

    /// <summary>Without a graphics card it holds up the game for seconds: what the player has pressed lights up first.</summary>
    async Task ApplyQualitySoon()
    {
        isQualityDue = true;
        await Wait.NextFrame();
        await Wait.NextFrame();
        isQualityDue = false;
        ApplyQuality();
    }

    void ApplyQuality()
    {
        Quality.Level = data.QualityLevel;
        RefreshMaterialQuality();
        // Not by its intensity: each level writes its own.
        volumeProvider.GlobalVolumeProfile.Bloom.IsActive = Quality.Level > 0;
        ChangeRenderScale(data.RenderScale);
    }
}
